/*
 * Lists what a board pays for rank or for score, and lets the player claim it. The chosen tab
 * decides nearly everything: which table fills the list, when claiming begins and which rewards
 * count as earned. Show draws all of this and is run again when the tab changes. A claim first
 * checks that something is left to take, then asks the server for the time, checks the period and
 * only then sends the request; OnReceived redraws afterwards.
 */
#include "screens/contents/ranked/UITotalReward.h"

#include "core/TimeHelpers.h"
#include "core/text/TextHelpers.h"
#include "net/RestApiManager.h"
#include "screens/contents/ranked/TotalRewardCell.h"
#include "screens/store/UIStore.h"
#include "state/Shorthands.h"
#include "state/helpers/ContentHelpers.h"
#include "state/progress/RewardInfo.h"
#include "state/ranking/BossInfo.h"
#include "state/ranking/Leaderboards.h"
#include "tables/items/Store_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/RankedTables.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>

using namespace shorthands;
using Consts::LEADERBOARDID;

namespace {

// Both are text ids: `name` goes into the line about the period, `store` onto the store's label.
struct RankedWords {
    const char* name;
    const char* store;
};

RankedWords WordsOf(LEADERBOARDID id) {
    if (id == LEADERBOARDID::Challenge) return {"str_instance_challenge_00", "str_ui_challenge_store"};
    if (id == LEADERBOARDID::Trial) return {"str_instance_trial_00", "str_ui_trial_store"};
    // All other boards end up here, including None.
    return {"str_stage_total_00", "str_ui_total_store"};
}

}  // namespace

void UITotalRewardTab::Active(bool isOn) {
    _on->SetActive(isOn);
    _off->SetActive(!isOn);
}

void UITotalReward::Init() {
    _rewardScroll->Init();
    for (const auto& cell : _rewardScroll->GetCellToList<TotalRewardCell>()) cell->SetDatas(_cellDatas);
}

void UITotalReward::Show(LEADERBOARDID id) {
    _leaderboardId = id;
    SetActive(true);
    _storeTMP->SetLocalizeID(WordsOf(id).store);
    // Marks one tab by its position. Tab 0 is the one for ranks, as ShowsRankRewards has it.
    for (int i = 0; const auto& tab : _rewardTabs) tab->Active(i++ == _tabIndex);
    _rankRewardObj->SetActive(ShowsRankRewards());
    _scoreRewardObj->SetActive(!ShowsRankRewards());
    UpdateCell();
    // Drawn at once with the time already known, and again below when the server has answered.
    UpdateButton();
    // The season may have been counted since the server last told the time.
    RestApiManager::Instance()->RequestGetNowTime(Guard(this, [this] { UpdateButton(); }));
}

void UITotalReward::OnClickRewardTab(int index) {
    // Stores the new tab and compares the old one in one step. Going from 0 to 1 yields 0 and goes
    // on; a second click on 1 yields 1 and stops.
    if (std::exchange(_tabIndex, index) == index) return;
    Show(_leaderboardId);
    _rewardScroll->FocusLine(0);
}

void UITotalReward::UpdateCell() {
    _cellDatas.clear();
    // Generic because the tables of tiers and scores have different row types; all it needs of a
    // row is its tid.
    const auto list = [&](const auto& table) {
        for (const auto& row : table.DataArray())
            _cellDatas.push_back(std::make_shared<TotalRewardCellData>(
                TotalRewardCellData{_leaderboardId, row.tid, ShowsRankRewards()}));
    };
    WithRankedTables(_leaderboardId, [&](const auto&, const auto& tiers, const auto& scores) {
        ShowsRankRewards() ? list(tiers) : list(scores);
    });
    // The table of tiers runs from the lowest up, and the list shows the highest first. Scores
    // keep the order of their table.
    if (ShowsRankRewards()) std::ranges::reverse(_cellDatas);
    _rewardScroll->ActivateCells(static_cast<int>(_cellDatas.size()));
}

// The button is dimmed unless the period is open and something earned is still to be taken.
// Without a setting for the board the line about the period is hidden.
void UITotalReward::UpdateButton() {
    _rewardDimmed->SetActive(!IsInPeriod() || !IsReceivable());
    const LeaderboardSetting* season = Player().Leaderboards.GetSetting(_leaderboardId);
    _rewardPeriodTMP->SetActive(season != nullptr);
    if (!season) return;
    // Must agree with the start used in IsInPeriod, or the text would promise another time than
    // the button keeps.
    const DateTime begin = ShowsRankRewards() ? season->VerifyTime : season->OpenTime;
    ExtensionMethod::ToTableArgs(
        *_rewardPeriodTMP,
        {ExtensionMethod::ToDeviceTime(begin), ExtensionMethod::ToDeviceTime(season->NextOpenTime),
         ExtensionMethod::ToTableText(WordsOf(_leaderboardId).name)});
}

bool UITotalReward::IsInPeriod() const {
    const LeaderboardSetting* season = Player().Leaderboards.GetSetting(_leaderboardId);
    const DateTime now = Player().NowTime();
    // The start belongs to the period and the end does not: at NextOpenTime itself claiming is
    // already over.
    return season && (ShowsRankRewards() ? season->VerifyTime : season->OpenTime) <= now &&
           now < season->NextOpenTime;
}

std::vector<std::string> UITotalReward::EarnedRewards() const {
    const BossInfo& season = Player().GetBossInfo(ExtensionMethod::ToCombatContentID(_leaderboardId));
    std::vector<std::string> earned;
    // Without a rank nothing is earned, on the tab for scores either.
    if (!season.RankData || season.RankData->Rank == 0) return earned;
    WithRankedTables(_leaderboardId, [&](const auto&, const auto& tiers, const auto& scores) {
        if (ShowsRankRewards()) {
            // Each match replaces the one before, so the last fitting row wins, which relies on
            // the table running from the lowest tier up. A ranking_point of 0 admits every rank.
            // With limits 0, 100 and 10, rank 50 ends with the row of 100 and rank 5 with that of
            // 10.
            for (const auto& tier : tiers.DataArray())
                if (tier.ranking_point == 0 || tier.ranking_point >= season.RankData->Rank)
                    earned = {tier.tid};
        } else {
            // Here the rewards add up: with points 1000, 2000 and 3000, a score of 2500 earns the
            // first two.
            for (const auto& reward : scores.DataArray())
                if (reward.point <= season.TotalScore) earned.push_back(reward.tid);
        }
    });
    return earned;
}

bool UITotalReward::IsReceivable() const {
    const std::vector<std::string> earned = EarnedRewards();
    return !earned.empty() &&
           Player().RewardInfo.IsReceivable(TotalRewardCellData{_leaderboardId}.RewardType(), earned);
}

bool UITotalReward::CheckReceivable() const {
    if (!IsReceivable()) Toast("str_ui_toast_message_receive_deny_01");
    return IsReceivable();
}

bool UITotalReward::CheckPeriod() const {
    if (!IsInPeriod()) Toast("str_ui_toast_message_receive_deny_02");
    return IsInPeriod();
}

void UITotalReward::OnClickTotalRewardDimmed() {
    RestApiManager::Instance()->RequestGetNowTime(Guard(this, [this] {
        UpdateButton();
        // The period is checked first and the rewards only if it is open, so the player gets one
        // message at most. The results are dropped, as the messages are all that is wanted here.
        if (CheckPeriod()) CheckReceivable();
    }));
}

void UITotalReward::OnClickGetRankReward() {
    AskTimeAndClaim([this] {
        RestApiManager::Instance()->RequestTotalGetRankReward(_leaderboardId,
                                                              Guard(this, [this] { OnReceived(); }));
    });
}

void UITotalReward::OnClickGetScoreReward() {
    AskTimeAndClaim([this] {
        RestApiManager::Instance()->RequestTotalGetScoreReward(_leaderboardId,
                                                               Guard(this, [this] { OnReceived(); }));
    });
}

// The check that needs no server comes first and spares a request when there is nothing to take.
// The reply captures `claim` by copy, because the caller's function object is gone by the time it
// arrives.
void UITotalReward::AskTimeAndClaim(const std::function<void()>& claim) {
    if (!CheckReceivable()) return;
    RestApiManager::Instance()->RequestGetNowTime(Guard(this, [this, claim] {
        if (CheckPeriod()) claim();
    }));
}

void UITotalReward::OnReceived() {
    // A claim changes the state of the rows but not which rows there are, so the cells are redrawn
    // without filling the list again.
    _rewardScroll->UpdateAllActivedCellData();
    Player().SetActiveContentReddot();
    UpdateButton();
}

// The same store opens whichever board is shown. If the table gives no type for it, nothing opens.
void UITotalReward::OnClickTotalStore() {
    const std::string store = "store_con_02";
    const std::string type = Tables().Store_Table().GetStoreType(store);
    if (!type.empty())
        UIManager::Instance()->Show<UIStore>({{UIOption::Index, type}, {UIOption::Tid, store}});
}
