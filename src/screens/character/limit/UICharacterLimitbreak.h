#pragma once

#include "screens/character/UICharacterBase.h"

#include <functional>
#include <vector>

class ExTMPUI;
class Image;
class ScrollView;
class UICharacterLimitObject;
class UICharacterLimitbreakDetailPopup;

// One breakthrough in the page's list.
class UICharacterLimitSlot final : public Component {
public:
    std::function<void(int index)> OnClickCallback;

    int Index() const { return _index; }
    void UpdateUI(const SarnInfo& hero);
    void ActiveSlot(bool isReached);
    void OnClickSlot();

    FIELDS(UICharacterLimitSlot, _index, _slotIndexText, _slotActiveImage)
    OPERATIONS(UICharacterLimitSlot, OnClickSlot)

private:
    int _index = 0;  // from 0; it stands for the level after it
    Ref<ExTMPUI> _slotIndexText;
    Ref<Image> _slotActiveImage;
};

// The page of a hero's breakthroughs. Each has a slot in its list and a part of the totem beside it.
class UICharacterLimitbreak final : public UICharacterBase {
public:
    void OnCreated() override;
    void Show(const std::string& tid) override;
    void Close() override;
    void PutAway() override { CloseLimitObject(); }

    void UpdateUI();
    void OnClickSlot(int index);
    // The next level.
    void OnClickQuickSelectButton();
    void CloseLimitObject();
    // Made when it is first needed; none where the content has none.
    UICharacterLimitObject* LimitObject();

    FIELDS(UICharacterLimitbreak, _slotList, _detailInfoPopup)
    OPTIONAL_FIELDS(UICharacterLimitbreak, _scrollRect, _quickSelect)
    OPERATIONS(UICharacterLimitbreak, OnClickQuickSelectButton)

private:
    std::vector<Ref<UICharacterLimitSlot>> _slotList;
    Ref<UICharacterLimitbreakDetailPopup> _detailInfoPopup;
    Ref<ScrollView> _scrollRect;
    Ref<Object> _quickSelect;
    Ref<UICharacterLimitObject> _limitObject;
};
