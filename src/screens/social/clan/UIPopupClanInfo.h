#pragma once

#include "net/RestRequest.h"
#include "screens/social/clan/ClanMemberList.h"
#include "ui/UIPopup.h"

#include <memory>

class ClanData;
class UIClanInfoObject;

// Another clan, which the player can join or ask to join.
//
// Options: Data (std::shared_ptr<ClanData>).
class UIPopupClanInfo final : public UIPopup {
public:
    void Init() override;
    void Show(const UIOptions& options) override;

    // Without drawing it.
    void UpdateClanData(std::shared_ptr<ClanData> clan) { _clanData = std::move(clan); }
    int CountGradeMembers(int grade) const;
    // Notes whether the player waits for this clan, and closes.
    void PostJoinClan();

    void OnClickJoinButton();
    void OnClickJoinCancle();

    FIELDS(UIPopupClanInfo, _uiClanInfoObject, _scroll, _joinButton, _joinCancleButton)
    OPERATIONS(UIPopupClanInfo, OnClickJoinButton, OnClickJoinCancle)

private:
    bool HasApplied() const;
    void SetJoinStateUI();
    void Join();
    void Withdraw();

    Ref<UIClanInfoObject> _uiClanInfoObject;
    Ref<RecycleScroll> _scroll;
    Ref<Object> _joinButton;
    Ref<Object> _joinCancleButton;

    ClanMemberList _members;
    std::shared_ptr<ClanData> _clanData;
    RestRequest _request;
};
