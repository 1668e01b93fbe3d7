#pragma once

#include "ui/UIPopup.h"

class AlertInfo;
class SarnInfo;
class UICharacterList;

// Where the player picks the hero that he lends to his clan in one of his slots, or takes it back.
//
// Options: Index (the title), Int (the slot's number), Action (`Chosen`, which gets the hero's id; empty for
// none).
class UIPopupHelperSelect final : public UIPopup {
public:
    using Chosen = std::function<void(const std::string& tid)>;

    void Show(const UIOptions& options) override;
    void Close(bool needCached = true) override;

    // The key of the slot that lends a hero; empty for none.
    static std::string SlotOf(const std::string& tid);

    void OnclickCharacterBtn(SarnInfo& hero);
    void OnClickOk();
    void RefreshCharacterList();

    FIELDS(UIPopupHelperSelect, _characterListPopup, _charList)

private:
    // Lists sort by the marks on the heroes, which choosing changes.
    static void MarkLentHeroes();
    void Deselect();

    Ref<AlertInfo> _characterListPopup;
    Ref<UICharacterList> _charList;

    Chosen _onChosen;
    std::string _title;
    int _slotIndex = 0;
    std::string _selectCharacter;
};
