/*
 * Runs the season screens of the raid, the challenge and the trial. A screen is drawn at once from
 * the player's local state and again when the server has answered; a countdown to the next change
 * of season asks the server anew. Subclasses supply the boss rows and the leaderboard id, which
 * selects the season, the rank and the tables. The id has to be set before ShowSeason, as each
 * step reads it.
 */
#include "screens/contents/ranked/UIRankContent.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Layout.h"
#include "engine/ui/RectTransform.h"
#include "net/RestApiManager.h"
#include "screens/contents/hub/UIContent.h"
#include "screens/contents/ranked/RankingReply.h"
#include "screens/contents/ranked/UITotalBoss.h"
#include "screens/contents/ranked/UITotalDetail.h"
#include "screens/stage/popups/RankedPopups.h"
#include "state/Shorthands.h"
#include "state/helpers/ContentHelpers.h"
#include "state/ranking/BossInfo.h"
#include "state/ranking/Leaderboards.h"
#include "tables/content/Content_Season_Table.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/cells/RankedTables.h"
#include "ui/cells/UITier.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/TimeLeft.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIRedDot.h"

using namespace shorthands;
using Consts::LEADERBOARDID;

void UIRankContent::Init() {
    constexpr float RoomBelow = 100;
    UIBase::Init();
    // Each entry gets a way back to this screen, through which it reports a season that turns out
    // to be over.
    for (const auto& boss : _bossList) boss->SetUIRankContent(*this);
    if (_bossList.empty()) return;
    // The layout's height is computed from the first entry, hence the return above for an empty
    // list. With entries 200 high, a spacing of 10, a top padding of 20 and 5 bosses it is 210 * 5
    // + 20 + 100 = 1170.
    const float step = RectTransform::Of(_bossList[0]->GetObject()).Height() + _layoutGroup->spacing;
    RectTransform::Of(_layoutGroup->GetObject())
        .SetHeight(step * static_cast<float>(_bossList.size()) + _layoutGroup->padding.top + RoomBelow);
}

void UIRankContent::Refresh() {
    UIBase::Refresh();
    ShowSeason();
}

BossInfo& UIRankContent::Season() const {
    return Player().GetBossInfo(ExtensionMethod::ToCombatContentID(_leaderboardId));
}

// Draws from local state and sends no request for the season, so AskForSeason can end in it
// without starting itself over. The label counts to the close of an open season, or else to the
// next opening.
void UIRankContent::UpdateUI() {
    const Leaderboards& seasons = Player().Leaderboards;
    ShowSeasonOpen(seasons.IsCanEnter(_leaderboardId));
    if (const auto* season = seasons.GetSetting(_leaderboardId))
        UpdateExpiredTime(season->IsOpen() ? season->CloseTime : season->NextOpenTime);
    ShowUIPopupTotalResult();
    SetupBossList();
    UpdateRank();
    UpdateRewardCount();
}

void UIRankContent::ShowSeasonOpen(bool isOpen) {
    _maskObj->SetActive(isOpen);
    _endObj->SetActive(!isOpen);
}

void UIRankContent::ShowSeason() {
    UpdateUI();
    AskForSeason();
}

// Whether a season is open is a matter of the server's clock, and of its dates once the next one has begun.
// What the player had in it ends with it.
void UIRankContent::AskForSeason() {
    // The answer may come after the player has left, so a screen that isn't active is not redrawn.
    const auto redraw = [this](bool) {
        if (ActiveInHierarchy()) UpdateUI();
    };
    // The time comes first because the questions below depend on it. An open season, or one
    // without a setting, needs only the redraw. For a closed one the player's data is fetched
    // again, and the dates as well once NextOpenTime has passed; the redraw waits for the player's
    // data.
    RestApiManager::Instance()->RequestGetNowTime().WhenEnded(Guard(this, [this, redraw](bool) {
        const LeaderboardSetting* season = Player().Leaderboards.GetSetting(_leaderboardId);
        if (!season || season->IsOpen()) return redraw(true);
        RestApiManager& session = *RestApiManager::Instance();
        if (season->NextOpenTime <= Player().NowTime()) session.RequestLeaderboardGetData();
        session.RequestTotalGetData(_leaderboardId).WhenEnded(Guard(this, redraw));
    }));
}

void UIRankContent::UpdateExpiredTime(DateTime end) {
    // The slot holds one countdown, so each redraw replaces the one before instead of letting two
    // write to the same label.
    _countdown.Restart(*this, CountDownSeason(_expiredTimeTMP, end, [this] { AskForSeason(); }));
}

void UIRankContent::ShowUIPopupTotalResult() {
    if (!Season().NeedShowResult()) return;
    // The popup opens from the callback of the request, not before it. The id is copied, so the
    // popup belongs to the season that was asked for.
    RestApiManager::Instance()->RequestTotalShowResult(
        _leaderboardId, Guard(this, [id = _leaderboardId] {
            UIManager::Instance()->Show<UIPopupTotalResult>({{UIOption::EnumType, id}});
        }));
}

void UIRankContent::SetupBossList() {
    const std::vector<std::string> tids = BossTids();
    // Without rows the entries stay as they are.
    if (tids.empty()) return;
    ShowFirst(_bossList, static_cast<int>(tids.size()));
    // A boss with an open raid moves himself to the front in Init, so the list order has to be
    // restored before that loop. With B fought among A, B and C, this gives A, B, C, and Init then
    // makes it B, A, C.
    for (const auto& entry : _bossList) entry->GetObject().SetAsLastSibling();
    // The smaller count is the limit: bosses beyond the number of entries are not shown.
    for (std::size_t i = 0; i < std::min(tids.size(), _bossList.size()); ++i)
        _bossList[i]->Init(_leaderboardId, Season(), tids[i]);
}

void UIRankContent::UpdateRank() {
    const BossInfo& season = Season();
    // A rank counts from 1. Missing rank data or a rank of 0 means unranked, which shows dashes
    // and no tier.
    const bool isRanked = season.RankData && season.RankData->Rank >= 1;
    _uiTier->SetActive(isRanked);
    _totalScoreTMP->SetText(isRanked ? ToText(season.TotalScore, "N0") : "-");
    if (!isRanked) return _rankTMP->SetText("-");
    _uiTier->ShowTotal(&*season.RankData, _leaderboardId);
    ExtensionMethod::ToTableArgs(*_rankTMP, {season.RankData->Rank});
}

void UIRankContent::UpdateRewardCount() {
    if (!_rewardCountTMP) return;
    const bool isLimited =
        _leaderboardId == LEADERBOARDID::Challenge || _leaderboardId == LEADERBOARDID::Trial;
    // Only the challenge and the trial limit their rewards. With a maximum of 3 and 1 already
    // taken the text gets 2 and 3; for the raid it gets 0 and 0.
    const int most = isLimited ? Define("qn_raid_reward_max_count").opt_01_int : 0;
    ExtensionMethod::ToTableArgs(*_rewardCountTMP, {isLimited ? most - Season().RewardedCount : 0, most});
}

void UIRankContent::UpdateReddotInfo(const std::string& tid, int index) {
    if (_uiRewardBtnReddot) _uiRewardBtnReddot->UpdateRedDot(tid, index, index);
}

void UIRankContent::OnClickRankInfo() {
    // The ranking is fetched before its screen opens, since UITotalDetail takes the lines as an
    // option. Positions 0 to 19 make a first page of twenty.
    RestApiManager::Instance()->RequestTotalGetRanking(
        _leaderboardId, 0, FirstRankingPageEnd, WhileInSight(this, [id = _leaderboardId](JToken reply) {
            UIManager::Instance()->Show<UITotalDetail>(
                {{UIOption::EnumType, id}, {UIOption::Data, ReadBossRanking(id, reply)}});
        }));
}

void UITotal::AskToGiveUp() {
    // Captures nothing, so it doesn't depend on the screen from which the player gave up. It goes
    // to GiveUp only after the OK button. The content screen is shown before the raid, so that the
    // raid ends up as the last one opened.
    const auto comeBack = [] {
        UIManager& screens = *UIManager::Instance();
        screens.GoHome();
        screens.Show<UIContent>({{UIOption::EnumType, Consts::CONTENTS_TYPE_ID::total}});
        screens.Show<UITotal>();
    };
    UIManager::Instance()->ShowAlert(
        {.buttonType = Consts::PopupButtonType::OK_CANCEL,
         .message = ExtensionMethod::ToTableText("str_ui_total_popup_giveup_info"),
         .isUseDimdClose = true,
         .onClickOK = [=] { Player().TotalInfo.GiveUp(comeBack); }});
}

std::vector<std::string> UITotal::BossTids() const { return Tables().Total_Table().GetBossTidList(); }

void UIChallenge::Show(const UIOptions& options) {
    const Value* id = options.Find(UIOption::EnumType);
    // Without an id the screen keeps its content and only the count of rewards is brought up to
    // date.
    if (!id) return UpdateRewardCount();
    _leaderboardId = id->Get<LEADERBOARDID>();
    ShowSeason();
}

std::vector<std::string> UIChallenge::BossTids() const {
    const TableManager& tables = Tables();
    // The season's row names the group of bosses, which is then looked up in the table of the
    // challenge or the trial. Without a row the list is empty, and SetupBossList changes nothing.
    const auto* season =
        tables.Content_Season_Table().TryGetData(ExtensionMethod::ToSeasonTid(_leaderboardId));
    if (!season) return {};
    return _leaderboardId == LEADERBOARDID::Challenge
               ? tables.Challenge_Table().GetBossTidList(season->boss_group_id)
               : tables.Trial_Table().GetBossTidList(season->boss_group_id);
}

void UIChallenge::UpdateUI() {
    using Consts::HELP_LOCATION_TYPE;
    // A refresh can arrive before Show has set an id, and then there is no season to draw.
    if (_leaderboardId == LEADERBOARDID::None) return;
    UIRankContent::UpdateUI();
    const bool isTrial = _leaderboardId == LEADERBOARDID::Trial;
    // The badges of both contents share their tids, and this number tells them apart: 0 for the
    // challenge, 1 for the trial.
    const int place = isTrial ? 1 : 0;
    if (_titleTMP) _titleTMP->SetLocalizeID(isTrial ? "str_instance_trial_00" : "str_instance_challenge_00");
    UpdateReddotInfo("reddot_content_battle_reward", place);
    SetHelpType(isTrial ? HELP_LOCATION_TYPE::content_trial : HELP_LOCATION_TYPE::content_challenge);
    if (_uiReceivableReddot)
        _uiReceivableReddot->UpdateRedDot("reddot_content_rank_reward_receivable", place, place);
}
