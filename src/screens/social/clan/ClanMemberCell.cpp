/*
 * Draws a clan's members, or the applicants waiting to join, and carries out what the player may
 * do with them. The IsInfo flag of a row separates the two kinds: members can be managed or leave,
 * applicants can be accepted or refused. Changes of grade are written into the shared row and
 * reported through one callback, answers to applicants through the other.
 */
#include "screens/social/clan/ClanMemberCell.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "net/Replies.h"
#include "net/RestApiManager.h"
#include "screens/social/clan/ClanHelpers.h"
#include "screens/social/clan/UIClanInfo.h"
#include "screens/social/clan/UIPopupClanMemberInfo.h"
#include "state/Shorthands.h"
#include "state/clan/ClanInfo.h"
#include "ui/UIManager.h"
#include "ui/cells/CellHelpers.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;
using ExtensionMethod::ToTableArgs;
using ExtensionMethod::ToTableText;

// Only the address of the list is kept for UpdateGrade, so the list must outlive the cell's use of
// it.
void ClanMemberCell::SetDatas(SharedList<ClanMemberCellData>& rows, UpdateCells onChanged,
                              UpdateJoinCells onAnswered) {
    SetCellDatas(rows);
    _cellDatas = &rows;
    _updateCellsCallback = std::move(onChanged);
    _updateJoinCellsCallback = std::move(onAnswered);
}

void ClanMemberCell::ShowRecord(ClanMemberCellData& row) {
    const ClanConfig& member = *row.ClanConfig;
    // Only the player's own row among the members can offer to leave, and not while he is the
    // master.
    const bool isOwn = row.IsInfo && member.PublicKey == Session().GetPublicKey();
    const bool showsPoints = row.IsInfo && UIManager::Instance()->GetUI<UIClanInfo>();
    _memberInfoObj->SetActive(CanManage(row));
    _totalPointTMP->SetActive(showsPoints);
    _weekPointTMP->SetActive(showsPoints);
    _approveObj->SetActive(!row.IsInfo);
    _leaveBtn->SetActive(isOwn && member.Grade != ToInt(MemberGrade::master));

    ShowMemberPicture(*_icon, *_frame, member);
    if (member.Nation.empty())
        ExtensionMethod::SetSprite(*_nationImg, "UI_Intro_Flag_AU");
    else
        Utils::ShowFlag(*_nationImg, member.Nation);
    _gradeTMP->SetText(ToTableText(GameInfoManager::SetMemberGrade(member.Grade)));
    _levelTMP->SetText(ExtensionMethod::ToLevelText(member.Level));
    _nicknameTMP->SetText(member.Name);
    _totalpowerTMP->SetText(ToTableText("str_user_power_default") + ToText(member.TotalPower, "N0"));
    _totalPointTMP->SetText(ToTableText("str_clan_user_contribution_02") + ToText(member.Point));
    // The week's figure includes the current day: 120 and 30 points show as 150.
    _weekPointTMP->SetText(ToTableText("str_clan_user_contribution_01") +
                           ToText(member.WeekPoint + member.DailyPoint));
    _lastloginTMP->SetText(Player().GetLastLoginTime(isOwn, member.LastLoginTime));
}

// True only for a master looking at a member of his own clan. MyClanConfig may be null, which
// counts as no right to manage.
bool ClanMemberCell::CanManage(const ClanMemberCellData& row) {
    return row.IsInfo && row.MyClanConfig && row.MyClanConfig->Grade == ToInt(MemberGrade::master) &&
           Player().ClanInfo.IsJoinClan() && Player().ClanInfo.GetUserClanId() == row.ClanConfig->ClanId;
}

// Finds the row by its key instead of using Record, because the cell may have been given another
// row while the popup was open. An unknown key changes nothing.
void ClanMemberCell::UpdateGrade(const std::string& publicKey, int grade, bool redraw) {
    if (!_cellDatas) return;
    const auto row =
        std::ranges::find(*_cellDatas, publicKey, [](const auto& one) { return one->ClanConfig->PublicKey; });
    if (row == _cellDatas->end()) return;
    (*row)->ClanConfig->Grade = grade;
    if (redraw) Call(_updateCellsCallback);
}

void ClanMemberCell::OnClickMemeberCell() {
    const auto row = Record();
    if (!row || !CanManage(*row)) return;
    const UIPopupClanMemberInfo::GradeChanged onChanged =
        Guard(this, [this](const std::string& publicKey, int grade, bool redraw) {
            UpdateGrade(publicKey, grade, redraw);
        });
    UIManager::Instance()->Show<UIPopupClanMemberInfo>(
        {{UIOption::Data, row->ClanConfig}, {UIOption::Callback, onChanged}});
}

// The clan's id is taken when the question is asked. The callbacks hold nothing of this cell, so
// they still work after the screen has closed.
void ClanMemberCell::OnClickLeaveClan() {
    AskInClan({}, ToTableText("str_clan_out_msg_01"), [id = Player().ClanInfo.GetUserClanId()] {
        Session().RequestClanLeave(id, [](JToken reply) {
            Session().CheckIsEmptyResult(reply, [] {
                UIManager::Instance()->GoHome();
                Toast("str_clan_out_msg_02");
            });
        });
    });
}

void ClanMemberCell::Answer(bool accept) {
    const auto row = Record();
    const auto& clan = Player().ClanInfo.MyClanData;
    if (!row || !clan || !_request.Ended()) return;
    // The limit stops only an acceptance: with 30 of 30 members an applicant can still be refused.
    if (accept && std::ssize(clan->Configs) >= clan->MaxMemberCount)
        return Toast("str_clan_agree_deny_msg_01");
    // The name is copied for the message, since the cell may show somebody else when the reply
    // comes.
    const auto done = Guard(this, [this, name = row->ClanConfig->Name, accept](JToken reply) {
        TakeAnswer(reply, name, accept);
    });
    const std::string& applicant = row->ClanConfig->PublicKey;
    _request = accept ? Session().RequestClanJoinAccept(clan->Id, applicant, done)
                      : Session().RequestClanJoinReject(clan->Id, applicant, done);
}

// Somebody else may have answered first. Then the result is only a text.
void ClanMemberCell::TakeAnswer(JToken reply, const std::string& name, bool accepted) {
    Session().CheckIsEmptyResult(reply, [&] {
        // An acceptance counts as done only if the reply carries the new member's record, the
        // first entry under claninfos. A refusal has no such record, so there an object as the
        // result is enough.
        const JToken joined = At(NthOf(At(reply, {"result", "claninfos", "L"}), 0), {"M", "config", "M"});
        const JToken result = ResultOf(reply);
        const bool isDone = accepted ? joined != nullptr : result && result->is_object();
        // The member joins the local clan data before the callback runs, so that whatever it
        // redraws can already count him.
        if (isDone && accepted) Player().ClanInfo.UpdateClanMembers(std::make_shared<ClanConfig>(joined));
        Toast(isDone ? ToTableArgs(accepted ? "str_clan_join_apply" : "str_clan_join_refuse", {name})
                     : "str_clan_agree_deny_msg_02");
        // Called after a failed answer too, with false, as it is after a refusal.
        Call(_updateJoinCellsCallback, isDone && accepted);
    });
}
