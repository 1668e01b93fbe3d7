#pragma once

#include "screens/team/UICharacterList.h"
#include "state/heroes/SarnTeamData.h"

class UIToggleButtonBase;

// Base of the two pages on which a preset gets its heroes. It has the roster, with a tab for the player's own
// heroes and one for the clan's helpers, and a working copy of the team, which replaces the preset when it is
// submitted. The server never keeps a borrowed hero: that one stays in the team on this device only.
class UITeamOrganizationPopupBase : public Component {
public:
    using Hero = std::shared_ptr<SarnInfo>;

    struct Preset {
        Consts::CONTENTS_TYPE_ID content{};
        int index = 0;
        std::string eventTid;  // whose bonus heroes are marked
    };

    std::function<void()> CloseCallback;

    void Close() { SetActive(false); }
    // Hides the page, and forgets how its list was filtered and sorted.
    void Reset();

    virtual void OnClickSubmit() = 0;
    virtual void OnClickCharacterTab(int index);
    // The page is out of sight: closed, by the back key too, or only hidden with its screen.
    void OnCloseToUIInteractive();

    void OnCreated() override;

    FIELDS(UITeamOrganizationPopupBase, _charList, _characterTabButton, _helperCountText, _sumitDimmedObj)
    OPERATIONS(UITeamOrganizationPopupBase, OnClickSubmit, Close)
    OPTIONAL_OPERATIONS(UITeamOrganizationPopupBase, OnCloseToUIInteractive)

protected:
    static constexpr int OwnTab = 0;
    static constexpr int HelperTab = 1;

    // Says whether the content has such a preset.
    bool Open(Preset preset);
    virtual void CharacterClickCallback(const Hero& hero) = 0;
    // Marks these records and shows them.
    virtual void UpdateCharacterCellUIState(UICharacterList::Records records, bool useSort) = 0;
    // Says on a record where its hero stands in the team, and gives that member if it is this very hero and
    // not its like from somebody else.
    Hero MarkMember(CharacterCellData& record) const;
    UICharacterList::Records Sorted(const UICharacterList::Records& records, bool isHelper) const;

    // A borrowed hero that may not fight now blocks the submit button.
    void CheckSumitAble(const Hero& hero);
    // Tells why the chosen helper can't join today.
    bool RefusesHelper() const;
    void PlayOrganizationSound(const std::string& tid) const;
    void Save();

    Ref<UICharacterList> _charList;
    Ref<Object> _sumitDimmedObj;

    Preset _preset;
    SarnTeamData _team;
    int _tabIndex = OwnTab;
    bool _isNoSumit = false;

private:
    std::vector<Ref<UIToggleButtonBase>> _characterTabButton;
    Ref<ExTMPUI> _helperCountText;
};
