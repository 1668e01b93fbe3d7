/*
 * Shows one clan member and lets the player change his grade or remove him. Each action asks first
 * and then sends a request through the shared _request, which lets only one run at a time. A new
 * grade is passed to whoever opened the popup through _callback; a removal is written into the
 * player's ClanInfo and drawn on the clan's screen from here. Either way the popup closes after
 * success.
 */
#include "screens/social/clan/UIPopupClanMemberInfo.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "net/Replies.h"
#include "net/RestApiManager.h"
#include "screens/social/clan/ClanHelpers.h"
#include "screens/social/clan/UIClanInfo.h"
#include "state/Shorthands.h"
#include "state/clan/ClanInfo.h"
#include "ui/UIManager.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;
using ExtensionMethod::ToTableArgs;

void UIPopupClanMemberInfo::Show(const UIOptions& options) {
    UIPopup::Show(options);
    // Options left out keep their earlier values. The empty member below lets the rest use
    // _clanConfig without asking.
    if (const auto* given = options.Find(UIOption::Data))
        _clanConfig = given->Get<std::shared_ptr<ClanConfig>>();
    if (const auto* given = options.Find(UIOption::Callback)) _callback = given->Get<GradeChanged>();
    if (!_clanConfig) _clanConfig = std::make_shared<ClanConfig>();

    const ClanConfig& member = *_clanConfig;
    ShowMemberPicture(*_icon, *_frame, member);
    _nicnameTMP->SetText(member.Name);
    _gradeTMP->SetText(ExtensionMethod::ToTableText(GameInfoManager::SetMemberGrade(member.Grade)));
    _levelTMP->SetText("Lv." + ToText(member.Level));
    _totalPowrtTMP->SetText(ToText(member.TotalPower, "N0"));
    _totalPointTMP->SetText(ToText(member.Point, "N0"));
    // The week's figure adds the daily points: 120 and 30 show as 150.
    _weekPointTMP->SetText(ToText(member.WeekPoint + member.DailyPoint, "N0"));
    _lastLoginTimeTMP->SetText(
        Player().GetLastLoginTime(member.PublicKey == Session().GetPublicKey(), member.LastLoginTime));
    SetButtonsStateByGrade(member.Grade);
}

void UIPopupClanMemberInfo::SetButtonsStateByGrade(int grade) {
    const bool isMaster = grade == ToInt(MemberGrade::master),
               isManager = grade == ToInt(MemberGrade::manager);
    // A master gets none of the four buttons. A manager can be made master or member or be
    // removed; anyone else can be made master or manager or be removed.
    _delegationMasterBtn->SetActive(!isMaster);
    _delegationManagerBtn->SetActive(!isMaster && !isManager);
    _delegationMemberBtn->SetActive(isManager);
    _kickOutBtn->SetActive(!isMaster);
}

void UIPopupClanMemberInfo::OnClickDelifationMaster() {
    OfferGrade(MemberGrade::master, "str_clan_master_grant_msg_01", "str_clan_master_grant_msg_02");
}

void UIPopupClanMemberInfo::OnClickDelifationManager() {
    const auto* clan = UIManager::Instance()->GetUI<UIClanInfo>();
    if (clan &&
        clan->CountGradeMembers(ToInt(MemberGrade::manager)) >= Define("qn_clan_max_manager").opt_01_int)
        return Toast("str_clan_manager_grant_deny_msg_01");
    OfferGrade(MemberGrade::manager, "str_clan_manager_grant_msg_01", "str_clan_manager_grant_msg_02");
}

void UIPopupClanMemberInfo::OnClickDelifationMember() {
    OfferGrade(MemberGrade::member, "str_clan_member_grant_msg_01", "str_clan_member_grant_msg_02");
}

void UIPopupClanMemberInfo::OfferGrade(MemberGrade grade, const std::string& question,
                                       const std::string& news) {
    // Runs only after the server has accepted the grade, since SetGrade calls it as done.
    const auto announce = [this, news] {
        Toast(ToTableArgs(news, {_clanConfig->Name}));
        Close();
    };
    AskInClan({}, ToTableArgs(question, {_clanConfig->Name}),
              Guard(this, [this, grade, announce] { SetGrade(ToInt(grade), announce); }));
}

void UIPopupClanMemberInfo::SetGrade(int grade, const std::function<void()>& done) {
    if (!_request.Ended()) return;
    const auto read = [this, done](JToken reply) {
        Session().CheckIsEmptyResult(reply, [&] {
            // The callback gets the new grades before done closes the popup.
            UpdateMemberInfo(reply);
            Call(done);
        });
    };
    _request =
        Session().RequestClanSetGrade(_clanConfig->PublicKey, _clanConfig->ClanId, grade, Guard(this, read));
}

// Who hands over the clan gets a new rank, too.
void UIPopupClanMemberInfo::UpdateMemberInfo(JToken reply) {
    const auto gradeIn = [&](const char* part) {
        return ClanConfig(At(reply, {"result", part, "M", "config", "M"})).Grade;
    };
    // The reply has a claninfo part only if the player's own grade changed with the member's.
    const bool hasOwn = At(reply, {"result", "claninfo"});
    // The last argument is true on the final call. An ordinary change makes one call with true; a
    // handover makes one for the member with false, then one for the player with true.
    Call(_callback, _clanConfig->PublicKey, gradeIn("targetinfo"), !hasOwn);
    if (hasOwn) Call(_callback, Session().GetPublicKey(), gradeIn("claninfo"), true);
}

void UIPopupClanMemberInfo::OnClickKickOut() {
    AskInClan({}, ToTableArgs("str_clan_fire_msg_01", {_clanConfig->Name}),
              Guard(this, [this] { KickOut(); }));
}

void UIPopupClanMemberInfo::KickOut() {
    if (!_request.Ended()) return;
    const auto done = [this](JToken reply) {
        Session().CheckIsEmptyResult(reply, [&] {
            // One player is removed at a time, so the first entry is the one. Without it the data
            // stays as it was and the popup stays open.
            const JToken gone = At(NthOf(At(reply, {"result", "claninfos", "L"}), 0), {"M", "config", "M"});
            if (!gone) return Toast("str_ui_data_error_01");
            ClanInfo& clans = Player().ClanInfo;
            // Must come before the screen is drawn, which shows the members from MyClanData.
            clans.UpdateClanMembersOut(std::make_shared<ClanConfig>(gone));
            auto* screen = UIManager::Instance()->GetUIInSight<UIClanInfo>();
            if (screen && clans.MyClanData) screen->UpdateUI(clans.MyClanData);
            Toast(ToTableArgs("str_clan_fire_msg_02", {_clanConfig->Name}));
            Close();
        });
    };
    _request = Session().RequestClanOut(_clanConfig->ClanId, _clanConfig->PublicKey, Guard(this, done));
}
