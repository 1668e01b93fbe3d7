#pragma once

#include "screens/social/clan/ClanMemberList.h"
#include "ui/UIPopup.h"

class ExTMPUI;

// The players who want to join the clan.
//
// Options: List (SharedList<ClanConfig>), Id (of the clan).
class UIPopupClanManagement final : public UIPopup {
public:
    // Fetches them first.
    static void Open(const std::string& clanId);

    void Init() override;
    void Show(const UIOptions& options) override;

    FIELDS(UIPopupClanManagement, _scroll, _joinListInfoTMP)

private:
    void SetClanJoinList(const SharedList<ClanConfig>& players);
    // One of them was answered.
    void UpdateJoinList(bool accepted);

    Ref<RecycleScroll> _scroll;
    Ref<ExTMPUI> _joinListInfoTMP;

    ClanMemberList _applicants;
    std::string _clanId;
};
