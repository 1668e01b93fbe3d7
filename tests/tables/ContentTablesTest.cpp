/*
 * Checks the lookups of the tables for challenges, contents, collection missions, clan skills and
 * coupons. As the rows are loaded once and then only read, each test is a short list of questions
 * to one table. They dwell on the borders of ranges, on which row wins when several match, and on
 * what a missing row gives, which may be -1, 0, a null pointer, an empty text or an empty row.
 */
#include "tables/content/Challenge_Reward_Table.h"
#include "tables/content/Challenge_Table.h"
#include "tables/content/Challenge_Tier_Table.h"
#include "tables/content/Clan_Skill_Table.h"
#include "tables/content/Content_Table.h"
#include "tables/heroes/Collection_Mission_Table.h"
#include "tables/items/Coupon_Table.h"

#include <gmock/gmock.h>

namespace {

using Consts::CONTENTS_TAB_TYPE;
using Consts::CONTENTS_TYPE_ID;
using Consts::MISSION_CLEAR_CONDITION_TYPE;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(ContentTablesTest, RankingPlacesBelongToTiers) {
    Challenge_Tier_Table table;
    std::vector<Challenge_Tier_TableData> tiers(5);
    // Each tier names its last place, and begins one behind the last place of the next tier. Tier
    // 2 ends at 500, so tier 1 runs from 501 to 1000. The first tier's 0 means that it has no end,
    // and the last tier begins at 1.
    const int lastPlaces[] = {0, 1000, 500, 100, 10};
    for (std::size_t i = 0; i < tiers.size(); ++i) {
        tiers[i].tid = "tier" + std::to_string(i);
        tiers[i].tier_group = static_cast<int>(i / 2);
        tiers[i].ranking_point = lastPlaces[i];
    }
    table.Load(std::move(tiers));

    const std::vector<std::tuple<std::string, int, int>> ranges = {
        {"tier0", 1001, 0}, {"tier1", 501, 1000}, {"tier2", 101, 500}, {"tier3", 11, 100}, {"tier4", 1, 10}};
    for (const auto& [tid, start, end] : ranges) {
        EXPECT_EQ(table.GetTierRank(tid)->Start, start) << tid;
        EXPECT_EQ(table.GetTierRank(tid)->End, end) << tid;
    }
    EXPECT_EQ(table.GetTierRank("tier9"), nullptr);

    // Rank 0 is no place and gives -1, while 5000 falls into the open tier 0. Last places still
    // belong to their tier: 501 is in tier 1 and 500 in tier 2.
    for (const auto& [rank, tier] : {std::pair(0, -1), {5000, 0}, {700, 1}, {501, 1}, {500, 2}, {10, 4}})
        EXPECT_EQ(table.GetIndex(rank), tier) << rank;
    // The number is a `tier_group`, not a position. i / 2 puts tier0 and tier1 into group 0, of
    // which the later row is returned.
    EXPECT_EQ(table.GetTid(0), "tier1");
    EXPECT_EQ(table.GetTid(7), "");
}

TEST(ContentTablesTest, ScoresReachRewards) {
    Challenge_Reward_Table table;
    table.Load({{"a", 10, ""}, {"b", 100, ""}, {"c", 300, ""}});
    // The highest reward whose score is reached counts, so 299 is still 1. A score of 5 reaches
    // none and gives 0 all the same.
    for (const auto& [score, reward] : {std::pair(5, 0), {10, 0}, {100, 1}, {299, 1}, {1000, 2}})
        EXPECT_EQ(table.GetIndex(score), reward) << score;
    // An empty table gives 0 too, so a caller cannot take the index as proof that a row exists.
    EXPECT_EQ(Challenge_Reward_Table().GetIndex(5), 0);
}

TEST(ContentTablesTest, OnlyBossesInRotationAreListed) {
    std::vector<Challenge_TableData> bosses(2);
    bosses[0].tid = "resting";
    bosses[0].monster_skills = {"bite", "", "roar"};
    bosses[1].tid = "active";
    bosses[1].stage_tid = "stage";
    bosses[1].state = 1;
    bosses[0].group_tid = bosses[1].group_tid = "group";

    Challenge_Table table;
    table.Load(std::move(bosses));
    // Rows must have the state 1 to be listed. The skills below can be asked for a resting boss as
    // well, and its blank skill is dropped.
    EXPECT_THAT(table.GetBossTidList("group"), ElementsAre("active"));
    EXPECT_THAT(table.GetBossSkillList("resting"), ElementsAre("bite", "roar"));
    EXPECT_EQ(table.GetTid("stage"), "active");
    EXPECT_EQ(table.GetTid("elsewhere"), "");
}

TEST(ContentTablesTest, ContentsAreFoundByKindTabAndChapter) {
    std::vector<Content_TableData> contents(4);
    const std::tuple<CONTENTS_TYPE_ID, CONTENTS_TAB_TYPE, int, int, const char*> rows[] = {
        {CONTENTS_TYPE_ID::stage_main, CONTENTS_TAB_TYPE::none, 1, 0, "normal"},
        {CONTENTS_TYPE_ID::stage_main, CONTENTS_TAB_TYPE::none, 1, 1, "hard"},
        {CONTENTS_TYPE_ID::gold, CONTENTS_TAB_TYPE::resource, 1, 0, "gold"},
        {CONTENTS_TYPE_ID::pvp, CONTENTS_TAB_TYPE::pvp, 0, 0, "pvp"},
    };
    for (std::size_t i = 0; i < contents.size(); ++i) {
        auto& row = contents[i];
        std::tie(row.contents_type_id, row.contents_tab_type, row.content_chapter_id,
                 row.content_chapter_group, row.str) = rows[i];
    }
    Content_Table table;
    table.Load(std::move(contents));
    EXPECT_EQ(table.GetData(CONTENTS_TYPE_ID::stage_main, 1, 0), "normal");
    // A chapter group of -1 leaves the group open. Two rows fit chapter 1, and the later one,
    // "hard", is returned.
    EXPECT_EQ(table.GetData(CONTENTS_TYPE_ID::stage_main, 1, -1), "hard");
    EXPECT_EQ(table.GetData(CONTENTS_TYPE_ID::stage_main, 2, -1), "");
    // Tabs come in the order of the rows, and the main stages are missing because their tab is
    // none.
    EXPECT_THAT(table.GetContentTypes(), ElementsAre(CONTENTS_TAB_TYPE::resource, CONTENTS_TAB_TYPE::pvp));
    const std::vector tabs = {CONTENTS_TAB_TYPE::pvp, CONTENTS_TAB_TYPE::boss, CONTENTS_TAB_TYPE::resource};
    // The rows follow the order of the tabs asked for, not that of the table, so "pvp" stands
    // before "gold". No content has the boss tab, which adds nothing.
    EXPECT_THAT(ColumnOf(table.GetDataByContentTab(tabs), &Content_TableData::str),
                ElementsAre("pvp", "gold"));
}

TEST(ContentTablesTest, CollectionMissionsAreFoundByHeroAndCondition) {
    constexpr auto level = MISSION_CLEAR_CONDITION_TYPE::level;
    constexpr auto awaken = MISSION_CLEAR_CONDITION_TYPE::awaken;
    std::vector<Collection_Mission_TableData> missions(3);
    // The other two missions keep the default condition, which the query below finds as `level`.
    missions[0].mission_clear_condition_type = awaken;
    for (std::size_t i = 0; i < missions.size(); ++i) {
        missions[i].tid = "m" + std::to_string(i);
        missions[i].collection_tid = "friends";
        missions[i].char_tid = "canna";
    }
    Collection_Mission_Table table;
    table.Load(std::move(missions));
    EXPECT_THAT(table.GetCharacterMissionTidsByType("friends", "canna", level), ElementsAre("m1", "m2"));
    EXPECT_THAT(table.GetCharacterMissionTids("friends", "canna"), ElementsAre("m0", "m1", "m2"));
    EXPECT_THAT(table.GetCharacterMissionTids("friends", "noa"), IsEmpty());
}

TEST(ContentTablesTest, MissingClanSkillLevelsReadAsEmpty) {
    std::vector<Clan_Skill_TableData> levels(2);
    levels[0].tid = "a";
    levels[0].clan_skill_level = 1;
    levels[0].clan_item_tid = "icon";
    levels[1].tid = "b";
    levels[1].clan_skill_level = 2;
    levels[0].skill_group = levels[1].skill_group = "gold";
    Clan_Skill_Table table;
    table.Load(std::move(levels));
    EXPECT_EQ(table.GetSkillData("gold", 2).tid, "b");
    // A missing level gives a row with blank fields instead of a null pointer, so callers have to
    // look at the tid.
    EXPECT_EQ(table.GetSkillData("gold", 3).tid, "");
    // Just the first level has an icon, and the group is asked without a level.
    EXPECT_EQ(table.GetSkillIcon("gold"), "icon");
}

TEST(ContentTablesTest, TheFirstCouponKeepsASharedCode) {
    std::vector<Coupon_TableData> coupons(2);
    coupons[0].tid = "old";
    coupons[0].coupon_codes = {"HELLO", "WORLD"};
    coupons[1].tid = "new";
    coupons[1].coupon_codes = {"WORLD", "AGAIN"};
    Coupon_Table table;
    table.Load(std::move(coupons));
    // Both coupons contain "WORLD", and the earlier row keeps it. The later coupon is still found
    // by its other code. Codes are compared with their case, so "hello" finds nothing.
    EXPECT_EQ(table.GetTid("WORLD"), "old");
    EXPECT_EQ(table.GetTid("AGAIN"), "new");
    EXPECT_EQ(table.GetTid("hello"), "");
}

}  // namespace
