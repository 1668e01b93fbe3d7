/*
 * Puts two heroes and their summer selves in one team, compares the table rows each has been
 * given, and then plays the stage to its end. Similar ids are the risk: a row looked up for one
 * self must not come from the other.
 */
#include "combat/skills/SkillData.h"
#include "support/game/StageTest.h"
#include "tables/TableManager.h"
#include "tables/battle/SkillRows.h"
#include "tables/heroes/Breakthrough_Skill_Table.h"

namespace {

TEST_F(StageTest, HeroesAndTheirSummerSelvesKeepTheirOwnRowsInOneTeam) {
    const std::vector<std::string> team{"CH_reruz_01", "CH_reruz_02", "CH_vedodudir_01", "CH_vedodudir_02"};
    const auto& breakthroughs = TableManager::Instance()->Breakthrough_Skill_Table();
    UseTeam(team, 10, PlayType::Squad);
    ASSERT_TRUE(Enter("stage_main_01_01"));
    for (int i = 0; i < 4; ++i) {
        SCOPED_TRACE(team[i]);
        EXPECT_EQ(breakthroughs.GetBreakthroughStringList(team[i]).size(), 10);
        // Flipping the lowest bit of the index gives the other self: 0 pairs with 1, and 2 with 3.
        EXPECT_NE(breakthroughs.GetBreakthroughStringList(team[i]),
                  breakthroughs.GetBreakthroughStringList(team[i ^ 1]));
        for (const auto& [slot, skill] : Hero(i).SkillInventory())
            for (int step = 0; step < skill->SkillGroupCount(); ++step)
                EXPECT_TRUE(skill->GetSkillTableData(step)->tid.starts_with(team[i]));
    }
    EXPECT_EQ(PlayToTheEnd(), ResultType::Victory) << Situation();
}

}  // namespace
