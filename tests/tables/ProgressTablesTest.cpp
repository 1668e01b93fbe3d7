/*
 * Checks how the tables that pace a player's progress answer look-ups: quests, badges, abilities,
 * affection, tutorials, supplies, passes, teams and draws. Each test builds its own tables, fills
 * them with a handful of rows through Load and then queries them, so no test leans on the rows of
 * another. Many rows come out of order, doubled or pointing at nothing, because the look-ups have
 * to sort, merge or fall back by themselves. Questions beyond the loaded range count as much as
 * those inside it: depending on the table they yield the nearest row, zero, an empty result or
 * null.
 */
#include "tables/GivenTables.h"
#include "tables/battle/Team_Table.h"
#include "tables/content/Quest_Table.h"
#include "tables/content/User_Ability_Table.h"
#include "tables/heroes/LikeAbility_Level_Table.h"
#include "tables/heroes/LikeAbility_Stat_Table.h"
#include "tables/items/Draw_Table.h"
#include "tables/items/Pass_Reward_Table.h"
#include "tables/items/Supplies_Table.h"
#include "tables/screens/RedDot_Table.h"
#include "tables/screens/Tutorial_Table.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// f1 and f2 both share the condition kill/imp with d1. The achievement loaded first wins, so d1
// leads to hunter and not to slayer.
TEST(ProgressTablesTest, QuestsFeedTheFirstAchievementWithTheirCondition) {
    using Type = Consts::QUEST_TYPE;
    Quest_Table quests;
    quests.Load(
        {{.tid = "d1",
          .quest_event_group_id = "fair",
          .quest_type = Type::daily,
          .quest_condition_type = "kill",
          .quest_condition_value = "imp"},
         {.tid = "f1",
          .quest_type = Type::feat,
          .group_id = "hunter",
          .quest_condition_type = "kill",
          .quest_condition_value = "imp"},
         {.tid = "f2",
          .quest_type = Type::feat,
          .group_id = "slayer",
          .quest_condition_type = "kill",
          .quest_condition_value = "imp"},
         {.tid = "s1", .quest_event_group_id = "fair", .quest_type = Type::special, .group_id = "no feat"},
         {.tid = "d2", .quest_event_group_id = "fair", .quest_type = Type::daily}});
    EXPECT_EQ(quests.GetFeatGroupId("d1"), "hunter");
    // s1 has no condition at all, which must give an empty id instead of a match.
    EXPECT_EQ(quests.GetFeatGroupId("s1"), "");
    // d1 and d2 are both daily quests of the fair, yet their tab is listed once.
    EXPECT_THAT(quests.GetEventQuestTabs("fair"), ElementsAre(Type::daily, Type::special));
    // The special quest s1 names a group too, but that does not make it a quest group.
    EXPECT_FALSE(quests.QuestGroupDic().Contains("no feat"));
    EXPECT_EQ(quests.GetDatasQuestGroup("hunter", "").size(), 1u);
    // The second argument narrows the group to one event. f1 belongs to no event, so "fair" leaves
    // nothing, while the empty argument above keeps it.
    EXPECT_THAT(quests.GetDatasQuestGroup("hunter", "fair"), IsEmpty());
}

TEST(ProgressTablesTest, BadgesAreNumberedByTheirPlaceInTheTree) {
    RedDot_Table badges;
    // mail names menu twice and also a lobby that has no row; lost hangs below a parent that does
    // not exist.
    badges.Load({{.tid = "menu", .rd_index = 3},
                 {.tid = "mail", .rd_level = 1, .rd_index = 2, .parent_tids = {"menu", "menu", "lobby"}},
                 {.tid = "letter", .rd_level = 2, .rd_index = 1, .parent_tids = {"mail"}},
                 {.tid = "lost", .rd_level = 1, .parent_tids = {"nowhere"}}});
    // mail comes before letter, so its key 132 is already set when letter asks for its parent's.
    // With two different parents mail itself gets parent key 0. A badge whose parent is unknown
    // and a tid without a row both get key 0.
    for (const auto& [tid, key, parentKey] : std::vector<std::tuple<std::string, int, int>>{
             {"menu", 13, 0}, {"mail", 132, 0}, {"letter", 1021, 132}, {"lost", 0, 0}, {"none", 0, 0}}) {
        EXPECT_EQ(badges.SetRedDotKeys(tid), key) << tid;
        EXPECT_EQ(badges.GetParentRedDotKey(tid), parentKey) << tid;
    }
    // The doubled menu is dropped, while lobby stays although no row describes it.
    EXPECT_THAT(badges.GetParentIds("mail"), ElementsAre("menu", "lobby"));
    EXPECT_EQ(badges.GetChildDataList("menu").size(), 1u);
}

TEST(ProgressTablesTest, TheAbilityTreeIsClimbedLevelByLevel) {
    constexpr auto red = Consts::ATTRIBUTE::red;
    constexpr auto attack = Consts::STAT_APPLY::attack, hp = Consts::STAT_APPLY::hp;
    User_Ability_Table abilities;
    // The rows arrive as 3, 1, 2, so the checks below hold only if the table sorts each style by
    // ability_level.
    abilities.Load({{.tid = "r3", .ability_level = 3, .ability_style = red, .cost_point = 3},
                    {.tid = "r1",
                     .ability_level = 1,
                     .ability_style = red,
                     .cost_point = 1,
                     .stat_apply = attack,
                     .apply_stat_value = 5,
                     .stat_apply2 = hp,
                     .opt_type2 = 1,
                     .apply_stat_value2 = 150},
                    {.tid = "r2",
                     .ability_level = 2,
                     .ability_style = red,
                     .cost_point = 2,
                     .stat_apply3 = attack,
                     .apply_stat_value3 = 7}});
    EXPECT_THAT(abilities.GetTidsByStyle(red), ElementsAre("r1", "r2", "r3"));
    // Level 0 has no row; this look-up still answers with the lowest one.
    EXPECT_EQ(abilities.GetDataByStyleLevel(red, 0)->tid, "r1");
    EXPECT_EQ(abilities.TryGetDataByStyleLevel(red, 1)->tid, "r1");
    // Points are spent level by level: 1 + 2 = 3 reaches level 2, and 6 points also pay the 3 for
    // level 3. From the top level, spare points change nothing.
    EXPECT_EQ(abilities.GetReachableLevel(red, 0, 3), 2);
    EXPECT_EQ(abilities.GetReachableLevel(red, 0, 6), 3);
    EXPECT_EQ(abilities.GetReachableLevel(red, 3, 9), 3);
    // The starting level is already paid for and levels past the end cost nothing: 2 + 3 = 5.
    EXPECT_EQ(abilities.GetPointBetweenLevel(red, 1, 9), 5);
    // The range leaves out its start and includes its end, so -5 to 2 covers r1 and r2. Attack
    // sums to 5 + 7 = 12 across different stat columns, and with opt_type2 = 1 the 150 counts in
    // hundredths, as 1.5.
    EXPECT_EQ(abilities.GetStat(red, -5, 2),
              (OrderedMap<Consts::STAT_APPLY, float>{{attack, 12}, {hp, 1.5f}}));
    EXPECT_THAT(abilities.GetStat(red, 2, 2), IsEmpty());
    EXPECT_EQ(abilities.GetStat("r1").size(), 2u);
}

TEST(ProgressTablesTest, AffectionReachesLevelsAndAddsStats) {
    LikeAbility_Level_Table levels;
    // The cumulative value is the total at which a level begins: level 2 at 100, level 3 at 300. A
    // total exactly on the border already belongs to the higher level, and the last level has no
    // upper end.
    levels.Load({{.tid = "1", .likeability_exp = 100},
                 {.tid = "2", .likeability_exp = 200, .likeability_cumulative_exp = 100},
                 {.tid = "3", .likeability_exp = 50, .likeability_cumulative_exp = 300}});
    for (const auto& [exp, level] :
         std::map<int, int>{{0, 1}, {99, 1}, {100, 2}, {299, 2}, {300, 3}, {5000, 3}})
        EXPECT_EQ(levels.GetLevelByTotalExp(exp), level) << exp;
    // The need is read from the row after the level: level 2 gives the 50 of row 3, not its own
    // 200. The last level needs nothing more.
    EXPECT_EQ(levels.GetNeedExpByLevel(2), 50);
    EXPECT_EQ(levels.GetNeedExpByLevel(3), 0);
    EXPECT_EQ(levels.GetDataByLevel(99)->tid, "3");

    constexpr auto type = Consts::LIKEABILITY_STAT_TYPE::str_atk;
    constexpr auto attack = Consts::STAT_APPLY::attack;
    LikeAbility_Stat_Table stats;
    // Attack stands twice in row b and both entries count. Level 99 adds up the rows of levels 1
    // and 2: 10 + 1 + 2 = 13.
    stats.Load({{.tid = "b",
                 .likeability_stat_type = type,
                 .likeability_lv = 2,
                 .likeability_stat_apply = {attack, attack},
                 .stat_value = {1, 2}},
                {.tid = "a",
                 .likeability_stat_type = type,
                 .likeability_lv = 1,
                 .likeability_stat_apply = {attack},
                 .stat_value = {10}}});
    EXPECT_EQ(stats.GetStatByLevel(type, 1).Get(attack), 10);
    EXPECT_EQ(stats.GetStatByLevel(type, 99).Get(attack), 13);
    EXPECT_THAT(stats.GetStatByLevel(type, 0), IsEmpty());
}

TEST(ProgressTablesTest, TutorialsRunTheirStepsInOrder) {
    Tutorial_Table tutorials;
    tutorials.Load({{.tid = "c", .group_id = "first", .group_order = 3},
                    {.tid = "x", .out_tutorial_type = 1, .group_id = "started"},
                    {.tid = "a", .out_tutorial_type = 1, .group_id = "first", .group_order = 1},
                    {.tid = "y", .group_id = "started", .group_order = 5}});
    EXPECT_THAT(tutorials.GetTidsByGroupId("first"), ElementsAre("a", "c"));
    // Both groups hold one step with out_tutorial_type 1 and one without, so the mere presence of
    // such a step does not decide whether a group is listed.
    EXPECT_THAT(tutorials.NormalTutorialList(), ElementsAre("first"));
    EXPECT_TRUE(tutorials.IsFirst("a"));
    EXPECT_FALSE(tutorials.IsFirst("c"));
    EXPECT_FALSE(tutorials.IsFirst("none"));
}

TEST(ProgressTablesTest, SuppliesAndPassesAnswerByLevel) {
    Supplies_Table supplies;
    supplies.Load({{.tid = "l1",
                    .supplies_lv = 1,
                    .supplies_time_value = 4,
                    .supplies_reward_01 = "a",
                    .supplies_reward_03 = "c"},
                   {.tid = "l2", .supplies_lv = 2, .supplies_lv_condition = "cave_2"}});
    EXPECT_EQ(supplies.GetTimeValue(0), 4);
    // Level 0 falls back to the row of level 1. The unset second reward keeps its place as an
    // empty string, so the third stays third.
    EXPECT_THAT(supplies.GetItemList(0), ElementsAre("a", "", "c"));
    EXPECT_THAT(supplies.GetItemList(9), IsEmpty());
    EXPECT_EQ(supplies.GetData("cave_2").supplies_lv, 2);
    // An unknown condition yields a row with an empty tid, so callers must check the tid and not
    // look for a null.
    EXPECT_EQ(supplies.GetData("cave_9").tid, "");

    Pass_Reward_Table rewards;
    rewards.Load({{.tid = "3", .group_id = "p", .pass_lv = 3},
                  {.tid = "1", .group_id = "p", .pass_lv = 1},
                  {.tid = "2", .group_id = "p", .pass_lv = 2}});
    EXPECT_THAT(rewards.GetTidListByGroupId("p"), ElementsAre("1", "2", "3"));
    EXPECT_EQ(rewards.GetDataByLevel("p", 3)->tid, "3");
    // Unlike the supplies, pass levels are matched exactly: 0 and 4 lie outside the loaded 1 to 3
    // and give null.
    EXPECT_EQ(rewards.GetDataByLevel("p", 4), nullptr);
    EXPECT_EQ(rewards.GetDataByLevel("p", 0), nullptr);
}

TEST(ProgressTablesTest, FixedTeamsFillTheirSlots) {
    Team_Table teams;
    teams.Load({{.tid = "a", .team_change_type = 1, .team_group_tid = "t", .team_slot = 9},
                {.tid = "b", .team_change_type = 1, .team_group_tid = "t", .team_slot = 9},
                {.tid = "c", .team_group_tid = "t", .team_slot = 1}});
    // Three rows end up as two entries, so a row may give way to another. The checks fix the count
    // and the owner of slot 1, not which of a and b remains.
    EXPECT_EQ(teams.GetGroupData("t").size(), 2u);
    EXPECT_EQ((*teams.GetGroupData("t").Find(1))->tid, "c");
}

TEST(ProgressTablesTest, DrawRewardsCountFromTheFirstDraw) {
    Draw_Table draws;
    draws.Load({{.tid = "d",
                 .draw_list_order = 2,
                 .draw_count_01 = 10,
                 .draw_count_02 = 20,
                 .draw_count_04 = 30,
                 .draw_count_reward_04 = "r"},
                {.tid = "e", .draw_list_order = 1}});
    // Points add up from the first count on: 10 + 20 = 30. An index past the end gives the full
    // sum, 10 + 20 + 30 = 60.
    EXPECT_EQ(draws.GetPoint("d", 2), 30);
    EXPECT_EQ(draws.GetPoint("d", 9), 60);
    // The third count is unset but still takes up a place, so the fourth reward is found at index
    // 3.
    EXPECT_EQ(draws.GetPointRewardList("d")[3].RewardGroupId, "r");
    EXPECT_EQ(draws.GetPoint("none", 0), 0);
    EXPECT_EQ(draws.GetSortedDatas().front()->tid, "e");
}

}  // namespace
