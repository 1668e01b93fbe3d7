/*
 * Loads stage, mission, option, star, buff and boss raid tables from rows built in code and checks
 * the lookups made from them. The stage tests share a fixture whose constructor loads one set of
 * rows, so their expected lists all depend on that set and its order. The other tests build small
 * tables of their own, mostly rows with numbered columns left blank, to show which lists close the
 * gaps and which keep a column's position. No files are read: rows go straight into Load, and the
 * lookups come after it.
 */
#include "tables/GivenTables.h"
#include "tables/battle/Stage_Buff_Table.h"
#include "tables/battle/Stage_Mission_Table.h"
#include "tables/battle/Stage_Option_Table.h"
#include "tables/battle/Stage_Star_Table.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Total_Table.h"
#include "tables/content/Total_Tier_Table.h"

#include <gmock/gmock.h>

namespace {

using Consts::CONTENTS_TYPE_ID;
using Consts::LEVEL_DIFFICULTY;
using Consts::LEVEL_TYPE;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr auto normal = LEVEL_DIFFICULTY::normal, hard = LEVEL_DIFFICULTY::hard;
constexpr auto stage_main = CONTENTS_TYPE_ID::stage_main;

// Defaults to a normal, basic stage, so a row in the list below spells out a level or type just
// where it departs from that.
Stage_TableData Stage(std::string tid, CONTENTS_TYPE_ID type, int theme, int stage,
                      LEVEL_DIFFICULTY level = normal, LEVEL_TYPE levelType = LEVEL_TYPE::basic) {
    Stage_TableData row;
    row.tid = std::move(tid);
    row.contents_type_id = type;
    row.theme_id = theme;
    row.stage_id = stage;
    row.level_difficulty = level;
    row.level_type = levelType;
    return row;
}

std::vector<std::string> Tids(const RowList<Stage_TableData>& rows) {
    return ColumnOf(rows, &Stage_TableData::tid);
}

class StageTableTest : public testing::Test {
protected:
    StageTableTest() {
        // The rows stand out of stage order, with 1-2 before 1-1, so that results in load order
        // can be told from sorted ones. The assignments further down address rows by position, so
        // a row inserted in the middle would move the scene, the boss and the disabled flag to
        // other stages.
        std::vector<Stage_TableData> rows = {
            Stage("1-1h", stage_main, 1, 1, hard),
            Stage("1-2", stage_main, 1, 2),
            Stage("1-1", stage_main, 1, 1),
            Stage("1-s", stage_main, 1, 2, normal, LEVEL_TYPE::story),
            Stage("1-3", stage_main, 1, 3, normal, LEVEL_TYPE::boss),
            Stage("side", CONTENTS_TYPE_ID::stage_sub, 1, 1),
            Stage("tale", CONTENTS_TYPE_ID::story_main, 1, 1),
            Stage("fair", CONTENTS_TYPE_ID::story_event, 7, 1),
            Stage("cave", CONTENTS_TYPE_ID::manjang, 50, 1),
            Stage("off", stage_main, 9, 1),
        };
        rows[0].stage_scene = rows[1].stage_scene = "r_field";
        rows[4].boss_info = "MN_boss";
        rows[4].enemy_all_info = {"MN_boss", "", "MN_imp"};
        rows[4].stage_attribute = "blue";
        rows[9].stage_disable = 1;
        table.Load(std::move(rows));
    }

    Stage_Table table;
};

TEST_F(StageTableTest, ListsAChaptersStages) {
    // Without a type filter the chapter comes back in load order, side stage and story stage
    // included. The story_main row "tale" has theme 1 too but is left out.
    EXPECT_THAT(Tids(table.GetDatas(1)), ElementsAre("1-1h", "1-2", "1-1", "1-s", "1-3", "side"));
    // With type and level given but no level type, basic and boss stages come back and the story
    // stage does not.
    EXPECT_THAT(Tids(table.GetDatas(1, stage_main, normal)), ElementsAre("1-2", "1-1", "1-3"));
    EXPECT_THAT(Tids(table.GetDatas("1", normal, LEVEL_TYPE::story)), ElementsAre("1-s"));
    // A theme given as text that is no number yields an empty list.
    EXPECT_THAT(Tids(table.GetDatas("one", normal, LEVEL_TYPE::story)), IsEmpty());
    // This list is sorted by stage_id and keeps story stages. 1-2 and 1-s share stage_id 2 and
    // come out as they were loaded.
    EXPECT_THAT(Tids(table.GetMainStageListByLevel(1, stage_main, normal)),
                ElementsAre("1-1", "1-2", "1-s", "1-3"));
    // Theme 9 is absent because its one stage is disabled.
    EXPECT_THAT(table.GetThemeIds(stage_main), ElementsAre(1));
    EXPECT_THAT(table.GetContentIdList(), ElementsAre("manjang"));
    EXPECT_THAT(Tids(table.SortedDataList()).front(), "1-1");
    // Difficulty outweighs theme in the sort: the hard stage of theme 1 comes after the normal
    // stage of theme 50.
    EXPECT_THAT(Tids(table.SortedDataList()).back(), "1-1h");
}

TEST_F(StageTableTest, NumbersStoryStagesByThemselvesAndLeadsFromStageToStage) {
    struct Case {
        std::string tid;
        LEVEL_TYPE type;
        int number;
        std::string next;
    };
    // A stage's number is its place among the loaded stages of its kind, not its stage_id: 1-2 was
    // loaded first, so it is number 1 and leads to 1-1. Basic and boss stages are counted
    // together, which makes 1-3 the third. The last stage leads to itself, a story stage leads
    // nowhere, and a stage that isn't in the list asked for has number 0.
    for (const auto& [tid, type, number, next] : std::vector<Case>{
             {"1-2", LEVEL_TYPE::basic, 1, "1-1"},
             {"1-3", LEVEL_TYPE::boss, 3, "1-3"},
             {"1-s", LEVEL_TYPE::story, 1, ""},
             {"1-s", LEVEL_TYPE::basic, 0, ""},
             {"cave", LEVEL_TYPE::basic, 0, "cave"},
         }) {
        const auto* row = table[tid];
        EXPECT_EQ(table.GetStageNumber(row->theme_id, normal, type, tid), number) << tid;
        EXPECT_EQ(table.GetNextStageId(*row), next) << tid;
    }
    // Going back follows stage_id instead: before stage 3 comes stage_id 2, although 1-1 was
    // loaded right before the boss among these stages.
    EXPECT_EQ(table.GetPrevStageData(1, 3, stage_main, normal)->tid, "1-2");
    EXPECT_EQ(table.GetPrevStageData(1, 3, stage_main, normal, LEVEL_TYPE::story)->tid, "1-s");
    EXPECT_EQ(table.GetPrevStageData(1, 1, stage_main, normal), nullptr);
    EXPECT_EQ(table.GetLastStageData(1, normal, stage_main)->tid, "1-3");
}

TEST_F(StageTableTest, StoriesStandBesideTheChapters) {
    EXPECT_THAT(table.GetStoryDatas(CONTENTS_TYPE_ID::story_main), ElementsAre(1));
    EXPECT_THAT(Tids(table.GetStoryDatas(CONTENTS_TYPE_ID::story_event, 7)), ElementsAre("fair"));
    EXPECT_THAT(Tids(table.GetDatas(7)), ElementsAre("fair"));
    EXPECT_THAT(Tids(table.GetStoryList(stage_main).Get(1)), ElementsAre("1-s"));
    // Theme 9 has an entry although it holds no story stage and its one stage is disabled.
    EXPECT_TRUE(table.GetStoryList(stage_main).Contains(9));
}

TEST_F(StageTableTest, KnowsScenesMonstersAndAttributes) {
    // Two rows share this scene, and the first one loaded wins.
    EXPECT_EQ(table.GetTid("r_field"), "1-1h");
    // Most rows have no scene, yet an empty name must not match them.
    EXPECT_EQ(table.GetTid(""), "");
    EXPECT_THAT(table.GetEnemyTidList("1-3"), ElementsAre("MN_boss", "MN_imp"));
    EXPECT_TRUE(Stage_Table::IsBoss(*table["1-3"], "MN_boss"));
    EXPECT_FALSE(Stage_Table::IsBoss(*table["1-3"], "MN_imp"));
    // 1-1 has no boss, so its empty boss_info equals the empty name asked for; that still doesn't
    // count as a boss.
    EXPECT_FALSE(Stage_Table::IsBoss(*table["1-1"], ""));
    EXPECT_EQ(table["1-3"]->StageAttribute, Consts::ATTRIBUTE::blue);
}

TEST(StageCompanionTablesTest, RowsBecomeListsOfWhatTheyHold) {
    using Mission = Consts::STAGE_CLEAR_MISSION_TYPE;
    Stage_Mission_Table missions;
    missions.Load(
        {{.tid = "m1", .stage_clear_mission_type_01 = Mission::clear},
         {.tid = "m2", .stage_clear_mission_type_02 = Mission::die, .stage_clear_mission_value_02 = 4}});
    // The list holds all three mission slots, used or not, so index 1 is mission 02 even when 01
    // is blank. GetMissionCount counts the used ones.
    EXPECT_EQ(missions.GetStageMissionList("m1").size(), 3u);
    EXPECT_EQ(missions.GetMissionCount("m1"), 1);
    EXPECT_EQ(missions.GetStageMissionList("m2")[1].stage_clear_mission_value, 4);
    EXPECT_EQ(missions.GetMissionCount("m3"), 0);

    Stage_Option_Table options;
    options.Load({{.tid = "set", .special_team = true, .fixed_char_02 = "CH_a", .need_char_02 = "CH_b"},
                  {.tid = "free", .fixed_char_01 = "CH_a", .impossible_char_05 = "CH_c"}});
    // Fixed heroes keep their column's place, so fixed_char_02 is index 1. Needed heroes close the
    // gaps, so need_char_02 moves to index 0.
    EXPECT_EQ(options.GetStageOptionInfo("set")->GetFixedTid(1), "CH_a");
    EXPECT_EQ(options.GetStageOptionInfo("set")->GetNeedTid(0), "CH_b");
    EXPECT_EQ(options.GetStageOptionInfo("set")->GetNeedTid(1), "");
    // Without special_team the fixed hero in the row is ignored.
    EXPECT_THAT(options.GetStageOptionInfo("free")->FixedList, IsEmpty());
    EXPECT_THAT(options.GetStageOptionInfo("free")->ImpossibleList, ElementsAre("CH_c"));

    Stage_Star_Table stars;
    stars.Load({{.tid = "stage", .theme_id = 1, .stage_id = 3, .stage_clear_mission_position_01 = 99},
                {.tid = "chapter",
                 .theme_id = 1,
                 .level_difficulty = hard,
                 .stage_clear_mission_position_01 = 10,
                 .stage_clear_reward_id_01 = "r10",
                 .stage_clear_mission_position_10 = 30,
                 .stage_clear_reward_id_10 = "r30"}});
    // The row with a stage_id yields no star info for the chapter.
    EXPECT_EQ(stars.GetStarInfo(1, normal), nullptr);
    // Positions 01 and 10 are filled and the blanks between them dropped, so the second reward
    // sits at index 1.
    EXPECT_THAT(stars.GetStarInfo(1, hard)->StarCounts, ElementsAre(10, 30));
    EXPECT_EQ(stars.GetStarInfo(1, hard)->GetReward(1), "r30");

    Stage_Buff_Table buffs;
    buffs.Load({{.tid = "b", .apply_buff_01 = "one", .apply_buff_04 = "four"}});
    EXPECT_THAT(buffs.GetBuffList("b"), ElementsAre("one", "four"));
}

TEST(BossRaidTablesTest, TiersAndRewardsAreFoundByRankAndScore) {
    Total_Tier_Table tiers;
    tiers.Load({{.tid = "bronze", .ranking_point = 1000},
                {.tid = "silver", .ranking_point = 500},
                {.tid = "gold", .ranking_point = 100}});
    // A tier reaches down to its ranking_point: rank 300 is past gold's 100 but within silver's
    // 500, which gives index 1. Rank 0 means unranked, and ranks beyond 1000 stay in the lowest
    // tier.
    for (const auto& [rank, index] : std::map<int, int>{{0, -1}, {50, 2}, {300, 1}, {700, 0}, {5000, 0}})
        EXPECT_EQ(tiers.GetIndex(rank), index) << rank;
    // A tier starts one rank after the end of the better one: 500 + 1.
    EXPECT_EQ(tiers.GetTierRank("bronze")->Start, 501);
    EXPECT_EQ(tiers.GetTierRank("silver")->End, 500);
    EXPECT_EQ(tiers.GetTierRank("gold")->Start, 1);

    Total_Table bosses;
    bosses.Load({{.tid = "a", .stage_tid = "s1", .state = 1}, {.tid = "b", .stage_tid = "s2"}});
    // Only bosses whose state is set are listed, while the lookup by stage finds the others as
    // well.
    EXPECT_THAT(bosses.GetBossTidList(), ElementsAre("a"));
    EXPECT_EQ(bosses.GetTid("s2"), "b");
}

}  // namespace
