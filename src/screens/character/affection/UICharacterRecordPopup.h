/*
 * Declares the record pop-up and its tab buttons, which know nothing of each other's state beyond
 * an index and a callback. The pop-up gives each button its callback in OnCreated, and a click
 * comes back to it as that button's Index.
 */
#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <string>
#include <vector>

class Animator;
class ExTMPUI;
class Image;
class ScrollView;

// The tab of one record in the pop-up. A locked one can't be chosen.
class UICharacterRecordPopupIndexButton final : public Component {
public:
    int Index = 0;  // from 0
    std::function<void(int index)> OnClickCallback;

    void InitState(bool isLocked);
    void UpdateSelcetState(bool isSelect);
    void OnClickButton();

    FIELDS(UICharacterRecordPopupIndexButton, Index, _indexText, _lockLayer)
    OPTIONAL_FIELDS(UICharacterRecordPopupIndexButton, _anim)
    OPERATIONS(UICharacterRecordPopupIndexButton, OnClickButton)

private:
    Animator* Anim();

    // Shown while the tab is open; _lockLayer takes its place while it is locked.
    Ref<ExTMPUI> _indexText;
    Ref<Object> _lockLayer;
    Ref<Animator> _anim;  // none: the one beside it
    // Remembers the last state played, so that only a change starts an animation.
    bool _isSelect = false;
};

// A hero's records, and who the hero is.
class UICharacterRecordPopup final : public Component {
public:
    void OnCreated() override;
    void Show(const std::string& tid, int index);
    void Close() { SetActive(false); }
    void OnClickIndexTab(int index);
    void OnClickClose() { Close(); }

    FIELDS(UICharacterRecordPopup, _titleText, _characterIcon, _nameText, _heightText, _birthText,
           _specialNoteText, _categoryText, _characterDescText, _scrollRect, _indexButtonList)
    OPERATIONS(UICharacterRecordPopup, OnClickClose)

private:
    void UpdateIndex(int index);

    Ref<ExTMPUI> _titleText;
    Ref<Image> _characterIcon;
    Ref<ExTMPUI> _nameText;
    Ref<ExTMPUI> _heightText;
    Ref<ExTMPUI> _birthText;
    Ref<ExTMPUI> _specialNoteText;
    Ref<ExTMPUI> _categoryText;
    Ref<ExTMPUI> _characterDescText;
    Ref<ScrollView> _scrollRect;
    // Matched to records by each button's Index, not by its place here; those at or past the
    // hero's record count are hidden.
    std::vector<Ref<UICharacterRecordPopupIndexButton>> _indexButtonList;
    // Set at the start of Show, since the tab clicks find their records by it.
    std::string _charTid;
};
