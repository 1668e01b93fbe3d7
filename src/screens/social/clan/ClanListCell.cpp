/*
 * Draws one clan in a list and offers one of two actions: looking at the clan or withdrawing an
 * application to it. SetDatas decides which for the whole list, and both actions share one
 * request, so neither starts while the other is under way.
 */
#include "screens/social/clan/ClanListCell.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "net/Replies.h"
#include "net/RestApiManager.h"
#include "screens/social/clan/ClanHelpers.h"
#include "screens/social/clan/UIPopupClanInfo.h"
#include "state/Shorthands.h"
#include "ui/UIManager.h"
#include "ui/helpers/Shown.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;
using ExtensionMethod::ToTableArgs;
using ExtensionMethod::ToTableText;

void ClanListCell::SetDatas(SharedList<ClanData>& clans, bool isShowInfo, std::function<void()> onCancelled) {
    SetCellDatas(clans);
    _isShowInfo = isShowInfo;
    _onCancleJoin = std::move(onCancelled);
}

void ClanListCell::ShowRecord(ClanData& clan) {
    ShowClanEmblem(*_iconImage, clan.Icon, "IC_MN_dongjasam_elite_01_result");
    _nameTMP->SetText(clan.Name);
    _levelTMP->SetText(ExtensionMethod::ToLevelText(clan.Level));
    _joinTypeTMP->SetText(ToTableText(GameInfoManager::GetClanApproveString(clan.JoinType)));
    _memberCountTMP->SetText(
        ToTableArgs("str_ui_collection_monster_cost", {clan.CurrentMemberCount, clan.MaxMemberCount}));
    _noticeTMP->SetText(clan.Notice);
    _infoBtn->SetActive(_isShowInfo);
    _joinCancleBtn->SetActive(!_isShowInfo);
}

void ClanListCell::OnClickInfo() {
    const auto clan = Record();
    if (!clan || !_request.Ended()) return;
    const auto show = [](JToken reply) {
        Session().CheckIsEmptyResult(reply, [&] {
            UIManager::Instance()->Show<UIPopupClanInfo>(
                {{UIOption::Data, std::make_shared<ClanData>(ResultOf(reply))}});
        });
    };
    // The reply opens the window only while this cell is in sight.
    _request = Session().RequestClanGetClanData(clan->Id, {}, false, false, WhileInSight(this, show));
}

void ClanListCell::OnClickJoinCancle() {
    const auto clan = Record();
    if (!clan || !_request.Ended()) return;
    // The clan and the callback are captured by value, since the cell may show another clan by the
    // time of the reply. The application is removed from the player's state before the callback
    // runs, so a list redrawn there no longer contains it.
    _request = Session().RequestClanJoinCancel(clan->Id, [clan, done = _onCancleJoin](JToken reply) {
        Session().CheckIsEmptyResult(reply, [&] {
            Toast("str_clan_join_cancel_msg");
            Player().CancleJoinClan(*clan);
            Call(done);
        });
    });
}
