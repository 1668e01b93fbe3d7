/*
 * Sets up the red badges of the menus and switches them on or off from the player's state. Renew
 * lays out a badge by name, index and parent index; SetActiveRedDot later addresses it by the same
 * name and indexes, so both sides must count places in the same way. UpdateReddotInfo runs the
 * general setup and ends in the season cycle as well: SetSeasonContetntTimer refreshes the badges
 * of ranked contents, waits for the next phase, reloads the settings and starts over.
 */
#include "state/GameInfoManager.h"
#include "core/Cases.h"
#include "core/TimerManager.h"
#include "engine/base/Numbers.h"
#include "net/RestApiManager.h"
#include "state/RedDotManager.h"
#include "state/Shorthands.h"
#include "state/account/TalkInfo.h"
#include "state/events/EventInfo.h"
#include "state/events/MiniGameInfo.h"
#include "state/helpers/ContentHelpers.h"
#include "state/items/StoreInfo.h"
#include "state/progress/DungeonInfo.h"
#include "state/progress/GuideInfo.h"
#include "state/progress/RewardInfo.h"
#include "state/progress/StageInfo.h"
#include "state/ranking/BossInfo.h"
#include "state/ranking/Leaderboards.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Challenge_Reward_Table.h"
#include "tables/content/Challenge_Tier_Table.h"
#include "tables/content/Content_Season_Table.h"
#include "tables/content/Content_Table.h"
#include "tables/content/Quest_Table.h"
#include "tables/content/Total_Reward_Table.h"
#include "tables/content/Total_Tier_Table.h"
#include "tables/content/Trial_Reward_Table.h"
#include "tables/content/Trial_Tier_Table.h"
#include "tables/items/Store_MainOption_Table.h"
#include "tables/items/Store_Option_Table.h"
#include "tables/items/Store_Table.h"
#include "tables/screens/RedDot_Table.h"
#include "tables/screens/SarnTalk_Room_Table.h"

using namespace shorthands;
using Consts::CONTENTS_TAB_TYPE;
using Consts::LEADERBOARDID;

namespace {

// Difficulties are numbered 0 to 2, both as badge indexes and as LEVEL_DIFFICULTY values.
constexpr int StoryDifficultyCount = 3;
// Added to the wait for the next season phase, so that the settings are asked for a little past
// the boundary and not right on it.
constexpr int SecondsAfterVerify = 10;

// The badges of one of the two store screens.
struct StoreDots {
    std::string classification;
    std::string mainTab;
    std::string subTab;
    int parentIndex;
};

// Gives null for a classification other than "none" and "cash". The pointer leads into a static
// table, so it stays valid.
const StoreDots* StoreDotsOf(std::string_view classification) {
    static const StoreDots screens[] = {{"none", "reddot_store_main_tab", "reddot_store_sub_tab", 6},
                                        {"cash", "reddot_cashstore_main_tab", "reddot_cashstore_sub_tab", 5}};
    const auto* found = std::ranges::find(screens, classification, &StoreDots::classification);
    return found == std::end(screens) ? nullptr : found;
}

RowList<Content_TableData> ContentsOfTab(CONTENTS_TAB_TYPE tab) {
    return Tables().Content_Table().GetDataByContentTab({&tab, 1});
}

// Takes the first parent row of the badge; without one the index is 0.
int IndexOfParentKind(std::string_view tid) {
    const auto* parent = ItemAt(Tables().RedDot_Table().GetParentDataList(tid), 0);
    return parent ? parent->rd_index : 0;
}

// The player's record in a boss content, if he has a rank there.
const BossInfo* RankedRecord(const GameInfoManager& player, LEADERBOARDID id) {
    using enum LEADERBOARDID;
    // The callers treat what is neither Total nor Trial as Challenge when they pick a table, so
    // other boards have to stop here.
    if (id != Total && id != Challenge && id != Trial) return nullptr;
    const BossInfo& record = player.GetBossInfo(ExtensionMethod::ToCombatContentID(id));
    return record.RankData && record.RankData->Rank != 0 ? &record : nullptr;
}

// Tiers stand from the lowest to the highest; those before `lowest` give no reward.
template <class Table>
std::vector<std::string> TierOfRank(const Table& tiers, int rank, int lowest) {
    // Goes from the highest tier down and takes the first one that admits the rank; a
    // ranking_point of 0 admits any rank. With points 0, 100 and 10, rank 50 fails at 10 and gets
    // the tier of 100; rank 500 falls to the first tier if `lowest` is 0 and gets nothing if it is
    // 1.
    for (int i = tiers.ArrayCount() - 1; i >= lowest; --i)
        if (tiers[i]->ranking_point == 0 || tiers[i]->ranking_point >= rank) return {tiers[i]->tid};
    return {};
}

// Relies on rows sorted by rising point, since the loop ends at the first one out of reach. With
// points 100, 200 and 300, a score of 200 gives the first two.
template <class Table>
std::vector<std::string> RewardsOfScore(const Table& rewards, int score) {
    std::vector<std::string> reached;
    for (const auto& reward : rewards.DataArray()) {
        if (reward.point > score) break;
        reached.push_back(reward.tid);
    }
    return reached;
}

}  // namespace

void GameInfoManager::UpdateReddotInfo() {
    SetBattlefieldReddot();
    RewardInfo.SetCharacterCollectionReddot();
    RewardInfo.UpdateCharacterCollectionReddot();

    // Each kind of room has its own running index: private, group, private become 0, 0 and 1.
    int privateRooms = 0, groupRooms = 0;
    for (const auto& room : Tables().SarnTalk_Room_Table().DataArray()) {
        if (room.sarn_talk_group_type == "private")
            RedDots().Renew("reddot_sarntalk_room_room", privateRooms++);
        if (room.sarn_talk_group_type == "group")
            RedDots().Renew("reddot_sarntalk_grouproom_room", groupRooms++);
    }
    const auto passes = std::ssize(EventInfo.GetPassList());
    for (int pass = 0; pass < passes; ++pass) RedDots().Renew("reddot_pass_tab", pass);
    TalkInfo.UpdateReddotData();
    EventInfo.UpdatePassReddot();

    // The store tabs have to be renewed before UpdateStoreReddot switches their badges further
    // down.
    SetStoreReddotInfo();
    SetCashStoreReddotInfo();
    GuideInfo.UpdateReddotDatas();
    DungeonInfo.UpdateStarRewardStates(Consts::CONTENTS_TYPE_ID::manjang);
    SetSeasonContetntTimer();
    UpdateStoreReddot();
    MiniGameInfo.UpdateReddotData();
    SetHelperDefineInfo();
    InitializeOpenPopupData();
}

void GameInfoManager::UpdateRedDotStoryData() {
    for (int chapter = 0; chapter < std::ssize(_chapterList); ++chapter) {
        RedDots().Renew("reddot_story_chapter", chapter, IndexOfParentKind("reddot_story_chapter"));
        RedDots().Renew("reddot_area_liberations", chapter, chapter);
        // Each chapter has three reward badges: chapter 2 gets the indexes 0, 1 and 2, each with
        // parent index 2.
        for (int level = 0; level < StoryDifficultyCount; ++level)
            RedDots().Renew("reddot_story_rewards", level, chapter);
    }
}

// Uses the same pair of level and chapter place as UpdateRedDotStoryData, which lays these badges
// out.
void GameInfoManager::CheckChapterRewardStar() {
    for (int place = 0; place < std::ssize(_chapterList); ++place)
        for (int level = 0; level < StoryDifficultyCount; ++level)
            RedDots().SetActiveRedDot("reddot_story_rewards", level, place,
                                      StageInfo.IsActivateChapterReward(ItemAt(_chapterList, place),
                                                                        Consts::LEVEL_DIFFICULTY{level}));
}

void GameInfoManager::UpdateRedDotQuestData() {
    for (const auto type : Tables().Quest_Table().GetQuestTypeList())
        RedDots().Renew("reddot_quests_" + NameOf(type), ToInt(type));
}

// Lays out a small tree for each ranked content: the item holds the battle reward and the
// receivable rank reward, and the battle reward holds its tab. All share index i, the content's
// place in the rank tab, which SetActiveContentReddot uses again.
void GameInfoManager::SetBattlefieldReddot() {
    RedDotManager& dots = RedDots();
    const std::string rankItem = "reddot_content_rank_item", battleReward = "reddot_content_battle_reward";
    const auto ranked = std::ssize(ContentsOfTab(CONTENTS_TAB_TYPE::rank));
    for (int i = 0; i < ranked; ++i) {
        dots.Renew(rankItem, i, IndexOfParentKind(rankItem));
        dots.Renew(battleReward, i, rankItem, i);
        dots.Renew("reddot_content_battle_reward_tab", i, battleReward, i);
        dots.Renew("reddot_content_rank_reward_receivable", i, rankItem, i);
    }
    const std::string arenaItem = "reddot_content_pvp_item";
    const auto arenas = std::ssize(ContentsOfTab(CONTENTS_TAB_TYPE::pvp));
    for (int i = 0; i < arenas; ++i) dots.Renew(arenaItem, i, IndexOfParentKind(arenaItem));
}

void GameInfoManager::SetStoreReddotInfo() { SetStoreTabsReddotInfo("none"); }
void GameInfoManager::SetCashStoreReddotInfo() { SetStoreTabsReddotInfo("cash"); }

// The classification must be one that StoreDotsOf knows, because its result is dereferenced right
// away.
void GameInfoManager::SetStoreTabsReddotInfo(const std::string& classification) {
    const StoreDots& kinds = *StoreDotsOf(classification);
    int place = 0;
    for (const auto* tab : Tables().Store_MainOption_Table().SortedStoreMainOptions(classification)) {
        RedDots().Renew(kinds.mainTab, place, kinds.parentIndex);
        // Each tid returned here needs a row in Store_Option_Table; the sub tab takes its index
        // from that row's order and its parent index from the main tab's place.
        for (const std::string& store : CheckIsSubTabDisable(tab->tid))
            RedDots().Renew(kinds.subTab, Tables().Store_Option_Table()[store]->order, place);
        ++place;
    }
}

void GameInfoManager::UpdateStoreReddot() {
    for (const auto& [tid, store] : _storeInfoDic) {
        const auto* option = Tables().Store_Option_Table().TryGetData(tid);
        const auto* tab =
            option ? Tables().Store_MainOption_Table().GetMainOpData(option->main_option_group_tid) : nullptr;
        // Stores whose option, main tab or screen can't be found are passed over.
        const StoreDots* kinds = tab ? StoreDotsOf(tab->store_classification) : nullptr;
        if (!kinds) continue;
        bool hasFreeGoods = false, waits = false;
        for (const auto* goods : store.StoreItemList) {
            // Only the purchase types "free" and "ad" count; one such item that can still be
            // bought is enough to light the badge.
            if (goods->purchase_type != "free" && goods->purchase_type != "ad") continue;
            hasFreeGoods = true;
            waits |= GetAbleBuyItemCount(goods->group_id, goods->tid) > 0;
        }
        // A store without such goods has its badge left alone instead of switched off.
        if (hasFreeGoods)
            RedDots().SetActiveRedDot(kinds->subTab, option->order,
                                      GetMainTabIndex(tab->store_classification, tab->tid), waits);
    }
}

void GameInfoManager::SetContentsTIcketsRedDot() {
    using enum CONTENTS_TAB_TYPE;
    for (const auto& content : Tables().Content_Table().DataArray()) {
        const CONTENTS_TAB_TYPE tab = content.contents_tab_type;
        if (tab != resource && tab != boss && tab != pvp) continue;
        const std::string ticket = Tables().Stage_Table().GetStageNeedCostType(content.contents_type_id);
        const int held = GetAmount(ticket);
        // Contents that need no ticket are skipped. For the badge to be set, CheckIsLocked and
        // IsContetnOpend both have to return true.
        if (ticket.empty() || held < 0 || !CheckIsLocked(NameOf(tab)) || !IsContetnOpend(tab)) continue;
        // A content without seasons counts as in season; for the others the leaderboard decides
        // whether it can be entered.
        const bool inSeason =
            !Tables().Content_Season_Table().IsSeasosContent(NameOf(tab)) ||
            Leaderboards.IsCanEnter(ExtensionMethod::ToLeaderboardId(content.contents_type_id));
        RedDots().SetActiveRedDot(fmt::format("reddot_content_{}_ticket", NameOf(tab)), held > 0 && inSeason);
    }
}

void GameInfoManager::SetEnableRewardContent() {
    for (const auto* content : ContentsOfTab(CONTENTS_TAB_TYPE::rank)) {
        const LEADERBOARDID id = ExtensionMethod::ToLeaderboardId(content->contents_type_id);
        if (id == LEADERBOARDID::Trial)
            RedDots().SetActiveRedDot("reddot_content_trial_reward", EnableGetRankReward(id));
        if (id == LEADERBOARDID::Challenge)
            RedDots().SetActiveRedDot("reddot_content_challange_reward", EnableGetRankReward(id));
    }
}

void GameInfoManager::SetActiveContentReddot() {
    // While the rank tab is not open, the badges stay as they are.
    if (!IsContetnOpend(CONTENTS_TAB_TYPE::rank)) return;
    const auto contents = ContentsOfTab(CONTENTS_TAB_TYPE::rank);
    const DateTime now = NowTime();
    for (int i = 0; i < std::ssize(contents); ++i) {
        const LEADERBOARDID id = ExtensionMethod::ToLeaderboardId(ItemAt(contents, i)->contents_type_id);
        const LeaderboardSetting* season = Leaderboards.GetSetting(id);
        if (!season) continue;
        const bool isPlayed = season->OpenTime <= now && now <= season->CloseTime;
        // Can light up only for Trial and Challenge, as EnableGetRankReward returns false for
        // other boards.
        RedDots().SetActiveRedDot("reddot_content_rank_reward_receivable", i, i,
                                  isPlayed && EnableGetRankReward(id));
        // VerifyTime is included and NextOpenTime is not. If a season closes at 10:00, is verified
        // at 11:00 and the next opens at 12:00, this holds from 11:00 to just before 12:00, and at
        // 10:30 neither badge is lit.
        const bool isTallied = season->VerifyTime <= now && now < season->NextOpenTime;
        RedDots().SetActiveRedDot("reddot_content_battle_reward_tab", i, i,
                                  isTallied && GetRankRewardKeys(GetRewardType(id), id));
    }
}

// The badges of the ranked contents change whenever a season opens, closes or has been tallied.
void GameInfoManager::SetSeasonContetntTimer() {
    Session().RequestGetNowTime(Guard(this, [this] {
        SetActiveContentReddot();
        SetContentsTIcketsRedDot();
        // Without a next phase the cycle ends here and no timer is started.
        const auto next = Leaderboards.GetNextPhase();
        if (!next) return;
        // Both times are the server's: the device's clock may be wrong.
        const int seconds = SaturatingCast((*next - NowTime()).TotalSeconds() + SecondsAfterVerify);
        // If the next phase is 3600 seconds away, the timer runs for 3610.
        TimerManager::Instance()->StartStopwatchEvent(
            TimerKey::ContentVerifyTime, seconds, Guard(this, [this] {
                // The settings are loaded again before the cycle restarts, so that GetNextPhase
                // can work with new times. The outcome is ignored, so a failed request doesn't
                // stop the cycle.
                Session().RequestLeaderboardGetAllSetting().WhenEnded(
                    Guard(this, [this](bool) { SetSeasonContetntTimer(); }));
            }));
    }));
}

int GameInfoManager::SetContentReddotIndex(Consts::CONTENTS_TYPE_ID content) {
    using enum Consts::CONTENTS_TYPE_ID;
    return CaseOf<int>(content, {{challenge, 0}, {trial, 1}}, 2);
}

bool GameInfoManager::EnableGetRankReward(LEADERBOARDID leaderboardId) const {
    // The board is checked first, so GetChallengeInfo is asked for these two alone. With a limit
    // of 3, a RewardedCount of 2 gives true and 3 gives false.
    return (leaderboardId == LEADERBOARDID::Trial || leaderboardId == LEADERBOARDID::Challenge) &&
           GetChallengeInfo(leaderboardId).RewardedCount < Define("qn_raid_reward_max_count").opt_01_int;
}

RewardType GameInfoManager::GetRewardType(LEADERBOARDID leaderboardId) {
    return CaseOf<RewardType>(
        leaderboardId,
        {{LEADERBOARDID::Total, RewardType::totalcontent}, {LEADERBOARDID::Challenge, RewardType::challenge}},
        RewardType::trial);
}

bool GameInfoManager::GetRankRewardKeys(RewardType rewardType, LEADERBOARDID id) const {
    const BossInfo* record = RankedRecord(*this, id);
    if (!record) return false;
    const int rank = record->RankData->Rank;
    // Total starts at tier 1, so its lowest tier, index 0, brings no reward.
    return RewardInfo.IsReceivable(
        rewardType, id == LEADERBOARDID::Total   ? TierOfRank(Tables().Total_Tier_Table(), rank, 1)
                    : id == LEADERBOARDID::Trial ? TierOfRank(Tables().Trial_Tier_Table(), rank, 0)
                                                 : TierOfRank(Tables().Challenge_Tier_Table(), rank, 0));
}

bool GameInfoManager::GetTotalRewardKeys(RewardType rewardType, LEADERBOARDID id) const {
    const BossInfo* record = RankedRecord(*this, id);
    // A rank is needed here too, although the score alone picks the rewards.
    if (!record) return false;
    const int score = record->TotalScore;
    return RewardInfo.IsReceivable(
        rewardType, id == LEADERBOARDID::Total   ? RewardsOfScore(Tables().Total_Reward_Table(), score)
                    : id == LEADERBOARDID::Trial ? RewardsOfScore(Tables().Trial_Reward_Table(), score)
                                                 : RewardsOfScore(Tables().Challenge_Reward_Table(), score));
}
