/*
 * Shows a clan with its members and lets the player join it, apply to it or withdraw an
 * application. Which button appears follows from the player's own membership: the JoinList tells
 * whether he has applied, and his own clan gets neither button. Both actions ask first, then send
 * a request through the shared _request, so one can't start while the other still runs. The clan's
 * join type decides whether a successful reply takes him into the clan or only notes his
 * application.
 */
#include "screens/social/clan/UIPopupClanInfo.h"

#include "core/TimeHelpers.h"
#include "core/text/TextHelpers.h"
#include "net/RestApiManager.h"
#include "screens/social/clan/ClanHelpers.h"
#include "screens/social/clan/UIClanInfoObject.h"
#include "state/Shorthands.h"
#include "state/clan/ClanInfo.h"
#include "ui/UIManager.h"

using namespace shorthands;
using ExtensionMethod::ToTableText;

namespace {

// Somebody who has been away for so long will hardly answer an application.
bool IsMasterAway(const ClanData& clan) {
    const std::int64_t lastSeen = clan.GetClanMasterInfo()->LastLoginTime;
    // A master without a recorded login, with 0 here, does not count as away.
    return lastSeen > 0 && (ExtensionMethod::ServerNow() - DateTime(lastSeen)).TotalSeconds() >
                               Define("qn_clan_auto_commission").opt_01_int;
}

}  // namespace

void UIPopupClanInfo::Init() {
    UIPopup::Init();
    _members.Init(*_scroll);
}

void UIPopupClanInfo::Show(const UIOptions& options) {
    UIPopup::Show(options);
    // Without the option the clan set before stays, for instance by UpdateClanData. The empty one
    // after it lets the rest use _clanData without asking.
    if (const auto* given = options.Find(UIOption::Data)) _clanData = given->Get<std::shared_ptr<ClanData>>();
    if (!_clanData) _clanData = std::make_shared<ClanData>();
    _uiClanInfoObject->InitData(_clanData);
    _members.ShowMembers(_clanData->Configs, [this] { _members.Redraw(); });
    SetJoinStateUI();
}

bool UIPopupClanInfo::HasApplied() const {
    const auto& membership = Player().ClanInfo.UserClanData;
    return membership && std::ranges::count(membership->JoinList, _clanData->Id) > 0;
}

int UIPopupClanInfo::CountGradeMembers(int grade) const {
    return static_cast<int>(std::ranges::count(_clanData->Configs, grade, &ClanConfig::Grade));
}

void UIPopupClanInfo::PostJoinClan() {
    // Goes by the JoinList at the moment of the call: a clan listed there is added to the player's
    // applications, any other is taken out.
    HasApplied() ? Player().AddJoinClan(_clanData) : Player().CancleJoinClan(*_clanData);
    Close();
}

void UIPopupClanInfo::SetJoinStateUI() {
    const bool isOwn = Player().ClanInfo.IsJoinClan() && Player().ClanInfo.GetUserClanId() == _clanData->Id;
    _joinButton->SetActive(!isOwn && !HasApplied());
    _joinCancleButton->SetActive(!isOwn && HasApplied());
}

void UIPopupClanInfo::OnClickJoinButton() {
    const auto& membership = Player().ClanInfo.UserClanData;
    if (!membership || HasApplied()) return;
    // The checks run in this order and the first that fails ends the call, so the later ones are
    // not made.
    if (!GameInfoManager::CheckIsClanFullMember(*_clanData, false) ||
        !GameInfoManager::CheckCanJoinClanCount(*membership) ||
        !GameInfoManager::CheckCanJoinClanTime(membership.get(), false))
        return;
    // An absent master changes only the question; the player can still go on.
    const char* question = IsMasterAway(*_clanData) ? "str_ui_clan_enter_check_02" : "str_clan_join_msg_01";
    AskInClan(ToTableText("str_clan_join_title"), ToTableText(question) + "\n" + _clanData->Name,
              Guard(this, [this] { Join(); }));
}

void UIPopupClanInfo::Join() {
    if (!_request.Ended()) return;
    const auto enter = [] {
        Player().IsCheckAttendance = false;
        UIManager::Instance()->GoHome();
        Player().CheckClanConfig();
        Toast("str_clan_join_complete_01");
    };
    const auto wait = [this] {
        Player().AddJoinClan(_clanData);
        SetJoinStateUI();
        Toast("str_clan_join_complete_02");
    };
    // Taken before the request, so that the reply is handled by the join type he saw even if
    // UpdateClanData puts in another clan meanwhile.
    const bool isOpen = _clanData->JoinType == ToInt(ApproveClanType::Immediately);
    _request = Session().RequestClanJoin(_clanData->Id, Player().ClanInfo.GetUserClanConfig().get(),
                                         Guard(this, [wait, enter, isOpen](JToken reply) {
                                             // The two lambdas have different types, so one is
                                             // turned into a std::function to give the choice a
                                             // common type.
                                             Session().CheckIsEmptyResult(
                                                 reply, isOpen ? std::function<void()>(enter) : wait);
                                         }));
}

void UIPopupClanInfo::OnClickJoinCancle() {
    if (HasApplied())
        AskInClan(ToTableText("str_clan_join_cancel_title"), ToTableText("str_clan_join_cancel_question"),
                  Guard(this, [this] { Withdraw(); }));
}

void UIPopupClanInfo::Withdraw() {
    if (!_request.Ended()) return;
    // PostJoinClan closes the popup, so it comes last.
    const auto done = [this] {
        Toast("str_clan_join_cancel_msg");
        PostJoinClan();
    };
    _request = Session().RequestClanJoinCancel(
        _clanData->Id, Guard(this, [done](JToken reply) { Session().CheckIsEmptyResult(reply, done); }));
}
