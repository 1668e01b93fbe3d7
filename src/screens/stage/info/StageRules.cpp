/*
 * Answers what the screens ask about a stage by first mapping its content type to a family and a
 * few switches, then asking the part of the player's state where that family keeps its progress.
 * Clears, stars, closing times and raid state are read from the player afresh on each call, and
 * nothing is cached here. The two story functions at the end build on each other: WatchStory plays
 * through PlayStory, then reports a first viewing to the server and shows the rewards.
 */
#include "screens/stage/info/StageRules.h"

#include "core/Call.h"
#include "core/Cases.h"
#include "core/GameManager.h"
#include "core/text/TextHelpers.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/events/EventInfo.h"
#include "state/helpers/ContentHelpers.h"
#include "state/helpers/RewardHelpers.h"
#include "state/progress/DungeonInfo.h"
#include "state/progress/EventStoryInfo.h"
#include "state/progress/StageInfo.h"
#include "state/ranking/BossInfo.h"
#include "state/ranking/Leaderboards.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Challenge_Table.h"
#include "tables/content/Event_Story_Table.h"
#include "tables/content/Total_Table.h"
#include "tables/content/Trial_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCellData.h"
#include "ui/cells/RankedTables.h"

using namespace shorthands;
using Consts::CONTENTS_TYPE_ID;

namespace {

// Callers use the result as a yes or no as well: null means that the content has no leaderboard
// season.
const LeaderboardSetting* SeasonOf(const Stage_TableData& stage) {
    return Player().Leaderboards.GetSetting(ExtensionMethod::ToLeaderboardId(stage.contents_type_id));
}

}  // namespace

// Contents that are not in the list, such as story_event, get the defaults: family Other, no
// title, no sweep, but with the time shown and a restart allowed. Code that needs story_event
// therefore has to ask for it by its content type.
ContentRules StageRules::Of(CONTENTS_TYPE_ID content) {
    using enum CONTENTS_TYPE_ID;
    using enum StageFamily;
    // Shared by the three story contents, which differ from the ranked ones in hiding the time
    // during a pause.
    constexpr ContentRules chapter{.family = Story, .canSweep = true, .showsTime = false};
    constexpr ContentRules ranked{.family = Ranked, .canSweep = true};
    return CaseOf<ContentRules>(
        content,
        {{stage_main, chapter},
         {stage_sub, chapter},
         {stage_character, chapter},
         {event_main, {.family = Event, .canSweep = true}},
         {manjang, {.family = Road, .canSweep = true}},
         {elemental, {.family = Dungeon, .title = "str_ui_content_elemental_title", .canSweep = true}},
         {gold, {.family = Dungeon, .title = "str_ui_content_gold_title", .canSweep = true}},
         {exp,
          {.family = Dungeon, .title = "str_ui_content_exp_title", .canSweep = true, .showsTime = false}},
         {relay_boss, {.family = Dungeon, .title = "str_ui_content_boss_title", .canSweep = true}},
         {content_class, {.family = Dungeon, .title = "str_ui_content_position_title", .canSweep = true}},
         {infinity, {.family = Dungeon, .title = "str_instance_road"}},
         {challenge, ranked},
         {total, ranked},
         {trial, ranked},
         {pvp, {.showsTime = false, .canRestart = false}},
         {pvpline, {.canRestart = false}},
         {prologue, {.showsTime = false}}},
        {});
}

ContentRules StageRules::Of(const Stage_TableData& stage) { return Of(stage.contents_type_id); }

// Each family looks in its own store, so a new family needs its own branch here unless DungeonInfo
// keeps its clears.
bool StageRules::IsCleared(const Stage_TableData& stage) {
    const StageFamily family = FamilyOf(stage);
    // Ranked clears are kept by leaderboard and boss, not by stage, hence the way through
    // BossTidOf.
    if (family == StageFamily::Ranked)
        return Player()
            .GetBossInfo(stage.contents_type_id)
            .IsClear(ExtensionMethod::ToLeaderboardId(stage.contents_type_id), BossTidOf(stage));
    if (family == StageFamily::Story) return Player().StageInfo.IsClear(stage.tid);
    // story_event has the family Other, and without its own check it would fall through to
    // DungeonInfo.
    if (family == StageFamily::Event || stage.contents_type_id == CONTENTS_TYPE_ID::story_event)
        return Player().EventStoryInfo.IsClear(stage.tid);
    // What remains are the road, the dungeons and the contents of family Other.
    return Player().DungeonInfo.IsClear(stage.contents_type_id, stage.tid);
}

bool StageRules::CanClose(const Stage_TableData& stage) {
    return FamilyOf(stage) == StageFamily::Event || SeasonOf(stage);
}

// A season is looked at before the family, so a stage with a season is judged by that alone.
// Stages with neither a season nor an event never close.
std::string StageRules::ClosedReason(const Stage_TableData& stage) {
    if (const LeaderboardSetting* season = SeasonOf(stage))
        return season->IsOpen() ? "" : "str_ui_ranked_season_over";
    if (FamilyOf(stage) != StageFamily::Event) return {};
    const auto& story = Tables().Event_Story_Table().GetEventData(stage.theme_id);
    const EventData* event = Player().EventInfo.Event.Find(story.event_connect_tid);
    // An event that the player's list doesn't hold counts as over. The end itself is already too
    // late: with End at 100, a time of 99 still passes and 100 doesn't.
    return event && Player().NowTime().Ticks() < event->End ? "" : "str_ui_event_story_end_01";
}

std::vector<int> StageRules::StarsOf(const Stage_TableData& stage) {
    const StageFamily family = FamilyOf(stage);
    // The road's list holds stars alone, so it is returned whole, without the cut that the other
    // families need below.
    if (family == StageFamily::Road) {
        const auto* stars = Player().DungeonInfo.GetStarValue(stage.contents_type_id, stage.tid);
        return stars ? *stars : std::vector<int>();
    }
    // Everything but an event looks in StageInfo. An entry needs at least its closing count: {1,
    // 0, 1, 5} gives the stars {1, 0, 1} after five clears.
    const StageClear* clear = family == StageFamily::Event ? Player().EventStoryInfo.GetStars(stage.tid)
                                                           : Player().StageInfo.GetCompleStage(stage.tid);
    // The last number counts the clears.
    return clear ? std::vector<int>(clear->begin(), clear->end() - 1) : std::vector<int>();
}

std::string StageRules::BossTidOf(const Stage_TableData& stage) {
    if (FamilyOf(stage) != StageFamily::Ranked) return {};
    // WithRankedTables hands over three tables for the leaderboard; only the first, with the
    // bosses, matters here.
    return WithRankedTables(
        ExtensionMethod::ToLeaderboardId(stage.contents_type_id),
        [&](const auto& bosses, const auto&, const auto&) { return bosses.GetTid(stage.tid); });
}

bool StageRules::HasOpenRaid(const Stage_TableData& stage) {
    return stage.contents_type_id == CONTENTS_TYPE_ID::total && !Player().TotalInfo.Tid.empty();
}

bool StageRules::CountsRewardedRuns(const Stage_TableData& stage) {
    return stage.contents_type_id == CONTENTS_TYPE_ID::challenge ||
           stage.contents_type_id == CONTENTS_TYPE_ID::trial;
}

int StageRules::RewardedRunsLeft(const Stage_TableData& stage) {
    const int rewarded = Player().GetBossInfo(stage.contents_type_id).RewardedCount;
    // Held at zero in case more runs were rewarded than the limit allows: a limit of 3 with 5
    // rewarded gives 0, not -2.
    return std::max(Define("qn_raid_reward_max_count").opt_01_int - rewarded, 0);
}

std::string StageRules::CostName(const Stage_TableData& stage) {
    const auto* item = Tables().Item_Table().TryGetData(stage.need_cost_type);
    return item ? ExtensionMethod::ToTableText(item->item_name_text_id) : "";
}

void StageRules::PlayStory(const Stage_TableData& stage, std::function<void()> watched) {
    const std::string& story = stage.stage_scene;
    // The sheet is named after the part of the story id before its second underscore: "a_b_c"
    // leads to "Sequence_Table_a_b". With fewer than two underscores the search finds nothing, and
    // the whole id is used.
    const std::string sheet = "Sequence_Table_" + story.substr(0, story.find('_', story.find('_') + 1));
    // Both callbacks outlive this function, so they share the flag on the heap. It keeps an end
    // without a beginning from counting as watched.
    const auto hasBegun = std::make_shared<bool>(false);
    const bool plays = GameManager::Instance()->StoryPlay(
        sheet, story, [hasBegun] { *hasBegun = true; },
        [hasBegun, watched = std::move(watched)] {
            if (*hasBegun) Call(watched);
        });
    if (!plays) Toast("str_content_update_lock_01");
}

void StageRules::WatchStory(const Stage_TableData& stage, std::function<void()> cleared) {
    // Asks the player's state on each call instead of keeping one answer, because it is needed
    // before the story and again at its end.
    const auto isNew = [tid = stage.tid] { return !Player().StageInfo.IsClear(tid); };
    // Only a first viewing brings rewards, so a full inventory doesn't stop the player from
    // reading a story again.
    if (isNew() && Player().InventoryIsFullInStage(stage)) return Toast("str_stage_play_deny_01");
    PlayStory(stage, [isNew, tid = stage.tid, cleared = std::move(cleared)] {
        // A story cleared before ends here: no request, no rewards and no call of `cleared`.
        if (!isNew()) return;
        Session().RequestStageClear({.resultType = ResultType::Victory, .stageTid = tid}, [=](JToken reply) {
            // The request has booked the rewards already.
            std::vector<ItemCellData> rewards;
            const JToken given = ExtensionMethod::Member(ExtensionMethod::Member(reply, "result"), "reward");
            for (const auto& reward : Utils::ToRewardCellDatas(given)) rewards.push_back(*reward);
            if (!rewards.empty()) UIManager::Instance()->ShowRewardItem(rewards);
            // Runs even when the reply held no rewards and no pop-up was opened.
            Call(cleared);
        });
    });
}
