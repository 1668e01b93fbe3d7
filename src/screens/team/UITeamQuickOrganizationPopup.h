#pragma once

#include "screens/team/UITeamOrganizationPopupBase.h"

class Image;

// One place of the team on the quick page. A tap empties it.
class UITeamQuickTeamSlot final : public Component {
public:
    void UpdateUI(const std::string& tid, bool isSupport);
    bool GetEmpty() const { return _characterTid.empty(); }
    void SetCallback(std::function<void(int index)> callback) { _onClickCallback = std::move(callback); }
    void OnClickSlot();

    int Index = 0;

    FIELDS(UITeamQuickTeamSlot, Index, _characterLayer, _emptyLayer, _charIcon, _slotNumberText, _supportIcon)
    OPERATIONS(UITeamQuickTeamSlot, OnClickSlot)

private:
    Ref<Object> _characterLayer;
    Ref<Object> _emptyLayer;
    Ref<Image> _charIcon;
    Ref<ExTMPUI> _slotNumberText;
    Ref<Object> _supportIcon;

    std::string _characterTid;
    std::function<void(int)> _onClickCallback;
};

// The page for the whole team: a tap on a hero puts it into the first free place, or takes it out again.
class UITeamQuickOrganizationPopup final : public UITeamOrganizationPopupBase {
public:
    void Show(Preset preset);
    void Refresh();
    void SetEmptySlot(int index);
    // -1 when the team is full.
    int GetEmptySlotIndex() const;
    bool IsIncludeHelperCharacter() const { return _team.IsIncludeHelper(); }
    // Tells the player why not.
    bool CheckOrganizationAble() const;

    void OnClickSubmit() override;

    void OnCreated() override;

    FIELDS(UITeamQuickOrganizationPopup, _teamSlotArr)

private:
    void CharacterClickCallback(const Hero& hero) override;
    void UpdateCharacterCellUIState(UICharacterList::Records records, bool useSort) override;
    void ShowTeam();
    void GreetNewcomer() const;

    std::vector<Ref<UITeamQuickTeamSlot>> _teamSlotArr;
    std::vector<std::string> _firstCharList;  // who was in the team when the page opened
};
