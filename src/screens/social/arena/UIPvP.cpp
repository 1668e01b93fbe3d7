/*
 * Draws the arena from the state that Player() holds and asks the server for the rest, so a part
 * may be drawn at once and again when a reply arrives. _tabIndex decides which part is visible and
 * which records are filled. The season runs in a circle: ShowSeasonEnd starts a countdown, its end
 * calls AskForSeason, and that leads to RedrawSeason, which starts the next countdown. _request
 * keeps a second list refresh or defence request from starting while one is under way.
 */
#include "screens/social/arena/UIPvP.h"

#include "core/TimeHelpers.h"
#include "core/TimerManager.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Numbers.h"
#include "net/RestApiManager.h"
#include "screens/social/arena/PvPBattleCell.h"
#include "screens/social/arena/PvpRewardCell.h"
#include "screens/social/arena/UIPvpDefenceTeam.h"
#include "screens/store/UIStore.h"
#include "screens/store/popups/UIPopupRefresh.h"
#include "screens/team/UIPvpTab.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/ranking/Leaderboards.h"
#include "state/ranking/PvpInfo.h"
#include "tables/PlainTables.h"
#include "tables/items/Store_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/UITier.h"
#include "ui/helpers/Gauge.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/TimeLeft.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExInputField.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>
#include <cmath>
#include <ranges>

using namespace shorthands;

namespace {

enum ListRequest { FreeRefresh = 1, PaidRefresh = 2 };

const LeaderboardSetting* Season() { return Player().Leaderboards.GetSetting(Consts::LEADERBOARDID::PvP); }
bool IsOpen() { return Season() && Season()->IsOpen(); }
bool IsRefreshFree() { return TimerManager::Instance()->IsEndTimer(TimerKey::PvpBattleTimer); }

// The player's defence, with his present looks.
PvpConfig OwnDefence() {
    // UserDefenceConfig must be set, as it is dereferenced here; both callers check it first.
    // OfPlayer builds the team anew, then combat power and levels are put back to the saved ones.
    const PvpConfig& saved = *Player().PvpInfo.UserDefenceConfig;
    PvpConfig own = PvpConfig::OfPlayer(saved.Team, saved.Positions);
    own.CombatPower = saved.CombatPower;
    own.Levels = saved.Levels;
    return own;
}

// Each list is made when it first shows, so that the arena itself opens at once.
template <class Cell>
void ShowList(RecycleScroll& list, int count, auto&... records) {
    // A missing ScrollRect marks a list not yet made. The records are handed to the cells only on
    // this first pass, so callers refill the same member list in place, and later calls just
    // activate the new count.
    const bool isMade = list.ScrollRect() != nullptr;
    if (!isMade) {
        list.Init();
        for (const auto& cell : list.GetCellToList<Cell>()) (cell->SetCellDatas(records), ...);
    }
    list.ActivateCells(count);
}

}  // namespace

void UIPvP::Show(const UIOptions& options) {
    SetShown(_targetObj, Player().UseCheat);
    SetShown(_forceObj, false);
    // No tab has this index, so OnClickTab below cannot take the wanted tab for the open one and
    // return early.
    _tabIndex = -1;
    AskForSeason();
    RestApiManager& session = *RestApiManager::Instance();
    if (!Player().PvpInfo.BattleData) session.RequestGetPvpList(0, Guard(this, [this] { RefreshList(); }));
    session.RequestGetDefenceList(Guard(this, [this] { OnAttacksKnown(); }));
    ShowSeasonEnd();
    OnClickTab(options.Get(UIOption::Index).Get(int{Battle}));
    RefreshList();
}

// The countdowns of revenges have ended while the screen was hidden.
void UIPvP::Refresh() {
    UIBase::Refresh();
    RedrawSeason();
    RefreshRecords();
}

void UIPvP::RefreshList() {
    UpdateSeasonInfo();
    UpdatePvPList();
    // CountDownRefresh reads the end time once, when it starts, so a new list with a new end needs
    // the countdown restarted.
    _refreshCountdown.Restart(*this, CountDownRefresh());
}

// The score on its way from the player's tier to the next.
void UIPvP::UpdateSeasonInfo() {
    const auto& tiers = Tables().PvP_Tier_Table().DataArray();
    const auto& rank = Player().PvpInfo.UserRankData;
    const bool isRanked = rank && rank->Rank != 0;
    _uiPvpTier->ShowPvp(rank.get());
    const int tier = isRanked ? Parse<int>(rank->Tier).value_or(1) : 1;
    // Tier n stands in row n - 1, and the clamp keeps tier + 1 inside the table. With 10 tiers,
    // tier 3 runs from row 2 to row 3, while tier 10 asks for 11 and gets row 9 again, so start
    // and goal are equal and the text below shows the score alone. An empty table gives 0.
    const auto pointOf = [&](int number) {
        const int last = static_cast<int>(tiers.size());
        return last == 0 ? 0 : tiers[std::clamp(number, 1, last) - 1].pvp_point;
    };
    const int goal = pointOf(tier + 1), score = isRanked ? rank->Score : 0;
    const int start = isRanked ? pointOf(tier) : 0;
    ShowScore(*_scoreSlider, start, goal, score);
    _tierScoreTMP->SetText(tier < std::ssize(tiers) ? fmt::format("{}/{}", score, goal) : ToText(score));
}

void UIPvP::UpdatePvPList() {
    _pvpListObj->SetActive(IsOpen());
    _seasonEndObj->SetActive(!IsOpen());
    const auto opponents = Player().PvpInfo.BattleData;
    // A closed season counts as no opponents, which hides the cells. With 3 opponents and 5 cells,
    // cells 0 to 2 are filled and 3 and 4 hidden; opponents beyond the last cell are left out.
    const int count = opponents && IsOpen() ? static_cast<int>(opponents->Configs.size()) : 0;
    for (int i = 0; i < std::ssize(_pvpCells); ++i) {
        const auto& cell = _pvpCells[i];
        cell->SetActive(i < count);
        if (i < count)
            cell->UpdateUI(opponents->GetConfig(i), opponents->GetRankData(i), opponents->GetState(i));
    }
}

Routine UIPvP::CountDownRefresh() {
    const DateTime end = TimerManager::Instance()->GetTime(TimerKey::PvpBattleTimer);
    const auto secondsLeft = [end] {
        // Rounded up, so the last fraction of a second still reads 00:01 and the loop ends only
        // when the time is over.
        return SaturatingCast<int>(std::ceil(ExtensionMethod::GetRemainTime(end).TotalSeconds()));
    };
    const char* text = "str_ui_user_ability_rest_button_001";
    // The rest is worked out from the end time on each pass, so late wake-ups do not add up; 125
    // seconds read 02:05. The closing text differs by whether the loop had to wait at all.
    for (int seconds = secondsLeft(); seconds > 0; seconds = secondsLeft()) {
        _refreshTimeTMP->SetText(fmt::format("{:02}:{:02}", seconds / 60 % 60, seconds % 60));
        co_await RealSeconds(1);
        text = "str_ui_pvp_refresh_free";
    }
    ExtensionMethod::ToTableText(*_refreshTimeTMP, text);
}

void UIPvP::ShowSeasonEnd() {
    const LeaderboardSetting* season = Season();
    // An open season counts down to its close, a closed one to the next opening. Only the first is
    // visible, but the second must run too, since its end makes the arena ask again.
    const DateTime end = !season ? DateTime() : IsOpen() ? season->CloseTime : season->NextOpenTime;
    _resetTimeObject->SetActive(IsOpen() && ExtensionMethod::GetRemainTime(end).Ticks() > 0);
    if (season)
        _seasonCountdown.Restart(*this, CountDownSeason(_resetTimeTMP, end, [this] { AskForSeason(); }));
}

// Whether a season is open is a matter of the server's clock, and of its dates once the next one has begun.
// What the last one has brought, and the defence, comes by mail, and the score begins lower.
void UIPvP::AskForSeason() {
    const auto askForDates = [this](bool isAnswered) {
        if (!isAnswered || !Season()) return RedrawSeason();
        RestApiManager& session = *RestApiManager::Instance();
        session.RequestPvpGetReward();
        // A next opening still ahead means that the dates are current. Once it has passed, rank
        // and dates are fetched anew, and the redraw waits for the leaderboard request to end,
        // whether or not it succeeded.
        if (Season()->NextOpenTime > Player().NowTime()) return RedrawSeason();
        session.RequesetPvpGetRankData();
        session.RequestLeaderboardGetData().WhenEnded(Guard(this, [this](bool) { RedrawSeason(); }));
    };
    RestApiManager::Instance()->RequestGetNowTime().WhenEnded(Guard(this, askForDates));
}

void UIPvP::RedrawSeason() {
    UpdateObj();
    RefreshList();
    ShowSeasonEnd();
}

void UIPvP::OnClickTab(int index) {
    if (index == _tabIndex) return;
    _tabIndex = index;
    for (int i = 0; i < std::ssize(_tabs); ++i) _tabs[i]->Active(i == index);
    UpdateObj();
    RefreshRecords();
    if (index == Rewards) SetupReward();
}

void UIPvP::UpdateObj() {
    _pvpObj->SetActive(_tabIndex == Battle);
    _refreshListObj->SetActive(_tabIndex == Battle && IsOpen());
    _defenceObj->SetActive(_tabIndex == Defence);
    _rankObj->SetActive(_tabIndex == Ranking);
    _rewardObj->SetActive(_tabIndex == Rewards);
}

// Attacks cost points.
void UIPvP::OnAttacksKnown() {
    UpdateSeasonInfo();
    RefreshRecords();
}

// Only the open tab is drawn; the others are filled when OnClickTab opens them.
void UIPvP::RefreshRecords() {
    if (_tabIndex == Defence) UpdateDefenceList();
    if (_tabIndex == Ranking) SetupRanking();
}

void UIPvP::UpdateDefenceList() {
    const auto attacks = Player().PvpInfo.DefenceList;
    const int count = attacks ? static_cast<int>(attacks->Configs.size()) : 0;
    _noDataObj->SetActive(count == 0);
    ShowList<PvpDefenceCell>(*_defenceScroll, count);
}

void UIPvP::SetupRanking() {
    UpdatePlayerRank();
    // While PvpRankingTimer runs, the ranking in hand is drawn without a request. After that the
    // list is drawn only when the reply is there.
    if (!TimerManager::Instance()->IsEndTimer(TimerKey::PvpRankingTimer)) return UpdateRankList();
    constexpr int last = 29;
    RestApiManager::Instance()->RequestPvpGetRanking(0, last, Guard(this, [this] { UpdateRankList(); }));
}

void UIPvP::UpdateRankList() {
    const PvpInfo& arena = Player().PvpInfo;
    const auto& configs = arena.GetRankingConfigs();
    const auto& ranks = arena.GetRankingRankDatas();
    _rankCellDatas.clear();
    // The two lists are matched by index, so the shorter one sets the count: 30 configs with 28
    // ranks give 28 rows. The player's own row shows OwnDefence if he has saved a defence.
    for (std::size_t i = 0; i < std::min(configs.size(), ranks.size()); ++i) {
        const bool isOwn = ranks[i].PublicKey == RestApiManager::Instance()->publicKey;
        _rankCellDatas.push_back(std::make_shared<PvPRankCellData>(
            isOwn && arena.UserDefenceConfig ? OwnDefence() : configs[i], ranks[i]));
    }
    ShowList<PvpRankCell>(*_rankScroll, static_cast<int>(_rankCellDatas.size()), _rankCellDatas);
}

void UIPvP::UpdatePlayerRank() {
    const PvpInfo& arena = Player().PvpInfo;
    const RankData rank = arena.UserRankData ? *arena.UserRankData : RankData();
    if (!arena.UserDefenceConfig)
        return _playerRankCell->AllEmpty(arena.UserRankData.get(), RestApiManager::Instance()->publicKey,
                                         Player().AccountInfo.Name);
    const PvpConfig own = OwnDefence();
    _playerRankCell->UpdateMain(own, rank);
    _playerRankCell->UpdateSlot(&own, rank);
    _playerRankCell->UpdateRank(rank);
}

void UIPvP::SetupReward() {
    _rewardCellDatas.clear();
    // Rows rise with the tier, so in reverse the highest tier comes first.
    for (const auto& tier : Tables().PvP_Tier_Table().DataArray() | std::views::reverse)
        _rewardCellDatas.push_back(std::make_shared<PvpRewardCellData>(
            tier.tid, tier.reward_daily, tier.reward_weekly, tier.reward_season));
    ShowList<PvpRewardCell>(*_rewardScroll, static_cast<int>(_rewardCellDatas.size()), _rewardCellDatas);
}

void UIPvP::OnClickRefreshPvPList() {
    if (!_request.Ended()) return;
    const auto refresh = [this](int type) {
        _request =
            RestApiManager::Instance()->RequestGetPvpList(type, Guard(this, [this] { RefreshList(); }));
    };
    if (IsRefreshFree()) return refresh(FreeRefresh);
    // The timer can end while the popup is open, so it is looked at again on confirmation, and the
    // request then goes out as FreeRefresh.
    const auto refreshNow = [refresh] { refresh(IsRefreshFree() ? FreeRefresh : PaidRefresh); };
    UIManager::Instance()->Show<UIPopupRefresh>(
        {{UIOption::Desc, std::string("str_ui_pvp_refresh_02")},
         {UIOption::Tid, std::string("i_cash")},
         {UIOption::Count, Define("qn_pvp_free_refresh").opt_02_int},
         {UIOption::Callback, std::function<void()>(Guard(this, refreshNow))}});
}

void UIPvP::OnClickDefenceTeam() {
    if (!_request.Ended()) return;
    const auto open = [this] {
        // The reply can come after the player has left this screen, and the team editor must not
        // open over another one.
        if (ActiveInHierarchy()) UIManager::Instance()->Show<UIPvpDefenceTeam>();
    };
    if (Player().PvpInfo.OffenceData) return open();
    _request = RestApiManager::Instance()->RequestPvpGetDefenceConfig(Guard(this, open));
}

void UIPvP::OnClickPvpStore() {
    constexpr const char* group = "store_con_01";
    if (const std::string type = Tables().Store_Table().GetStoreType(group); !type.empty())
        UIManager::Instance()->Show<UIStore>({{UIOption::Index, type}, {UIOption::Tid, std::string(group)}});
}

void UIPvP::OnClickBattleTarget() {
    Player().PvpInfo.RevengeIndex = -1;
    RestApiManager::Instance()->RequestGetTargetList(_targetKey);
    RestApiManager::Instance()->RequestPvpGetBattleData(_targetKey, false,
                                                        [](auto) { PvPBattleCell::ShowReadyScreen(); });
}

void UIPvP::OnClickForceBattle() { SetShown(_forceObj, true); }

void UIPvP::OnClickReadyForceBattle() {
    const std::string key = _inputField ? _inputField->GetText() : "";
    // A missing input field counts as an empty key, and neither sends a request. The panel closes
    // only when the battle data arrives.
    if (key.empty()) return;
    Player().PvpInfo.RevengeIndex = -1;
    RestApiManager::Instance()->RequestPvpGetBattleData(key, true, Guard(this, [this](auto) {
                                                            SetShown(_forceObj, false);
                                                            PvPBattleCell::ShowReadyScreen();
                                                        }));
}
