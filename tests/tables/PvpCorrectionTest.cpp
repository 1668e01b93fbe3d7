/*
 * Checks that corrections for player-against-player battles change separate variants of heroes,
 * skills and hits and leave the plain rows alone. The fixture gives two heroes, a monster, a skill
 * and a hit; each test then adds its corrections and reads the outcome from the variants or from
 * the error log. Which version a skill or hit look-up returns depends on the question set in
 * PvpBattle, a shared state that the first test switches on and clears again at its end.
 */
#include "support/TestLog.h"
#include "tables/GivenTables.h"
#include "tables/battle/PvP_Correction_Table.h"
#include "tables/battle/PvpBattle.h"
#include "tables/battle/Skill_Hit_Table.h"
#include "tables/battle/Skill_Table.h"
#include "tables/heroes/CharacterTableCombiner.h"
#include "tables/heroes/Character_Monster_Table.h"
#include "tables/heroes/Character_PC_Table.h"

#include <gmock/gmock.h>

namespace {

using enum Consts::PVP_CORRECTION_TYPE;

class PvpCorrectionTest : public testing::Test {
protected:
    PvpCorrectionTest() {
        std::vector<Character_PC_TableData> heroes(2);
        // CH_a is also how CH_ab begins, so a target matched by its bare beginning would wrongly
        // hit both heroes.
        heroes[0].tid = "CH_a_01";
        heroes[1].tid = "CH_ab_01";
        for (auto& hero : heroes) hero.hp = 100, hero.dp_max = 25;
        std::vector<Character_Monster_TableData> monsters(1);
        monsters[0].tid = "MN_a_01";
        // The monster has the same hp as the heroes, which would reveal a hero correction that
        // spills over to it.
        monsters[0].hp = 100;
        tables.Give<Character_PC_Table>(std::move(heroes));
        tables.Give<Character_Monster_Table>(std::move(monsters));
        tables.Give<Skill_Table>({{.tid = "CH_a_01_skill", .cooltime = 4000, .attack_voice = "loud"}});
        tables.Give<Skill_Hit_Table>({{.tid = "CH_a_01_skill_hit_01", .abnormal_state_time = 1000}});
    }

    // Dereferences without a check, so tid must be one of the characters given above. The variant
    // is returned whether or not a battle is on.
    const CharacterTableExtension& Variant(std::string_view tid) {
        return *tables.CharacterTableCombiner().GetPvpData(tid);
    }

    World world;
    // Members are built in the order of their declaration, so the world exists before the tables
    // are created.
    GivenTables& tables = GivenTables::Create();
};

TEST_F(PvpCorrectionTest, ChangesTheVariantsOfItsTargetsInOrder) {
    // Each correction carries both a text and a ratio; the kind of column decides which is used.
    // The column doubles as tid, so the two hp corrections share one, and both still apply.
    const auto correction = [](Consts::PVP_CORRECTION_TYPE type, const char* column, const char* target,
                               float ratio) {
        return PvP_Correction_TableData{.tid = column,
                                        .pvp_correction_type = type,
                                        .correction_column_name = column,
                                        .correction_target_tid = target,
                                        .correction_str = "quiet",
                                        .correction_ratio = ratio};
    };
    tables.Give<PvP_Correction_Table>({correction(pc, "hp", "", 1.5f), correction(pc, "hp", "CH_a", 2),
                                       correction(pc, "dp_max", "CH_ab_01", 0.5f),
                                       correction(skill, "cooltime", "CH_a_01", 0.25f),
                                       correction(skill, "attack_voice", "", 0),
                                       correction(hit, "abnormal_state_time", "CH_a_01_skill_hit_01", 0.5f)});
    tables.ConnectTables();

    // An empty target means every hero and CH_a means just CH_a_01: 100 * 1.5 * 2 = 300, while
    // CH_ab_01 stops at 150.
    EXPECT_EQ(Variant("CH_a_01").hp, 300);
    EXPECT_EQ(Variant("CH_ab_01").hp, 150);
    // 25 * 0.5 = 12.5, which a whole-number column stores as 12.
    EXPECT_EQ(Variant("CH_ab_01").dp_max, 12) << "whole numbers are rounded";
    EXPECT_EQ(Variant("MN_a_01").hp, 100);
    EXPECT_EQ(tables.Character_PC_Table()["CH_a_01"]->hp, 100);

    const auto* hit = tables.Skill_Hit_Table()["CH_a_01_skill_hit_01"];
    const auto* step = tables.Skill_Table()["CH_a_01_skill"];
    EXPECT_EQ(hit->HitPhysics().Time, 1);
    EXPECT_EQ(step->cooltime, 4000);
    PvpBattle::SetQuestion([] { return true; });
    // The same row pointer now answers with the variant's physics: 1000 ms * 0.5 is half a second.
    // Plain fields such as cooltime do not switch this way, so the step has to be fetched again
    // through MuraMura.
    EXPECT_EQ(hit->HitPhysics().Time, 0.5f);
    EXPECT_EQ(tables.Skill_Table().MuraMura(step->tid)->cooltime, 1000);
    EXPECT_EQ(tables.Skill_Table().MuraMura(step->tid)->attack_voice, "quiet");
    PvpBattle::SetQuestion({});
}

TEST_F(PvpCorrectionTest, OneThatMeetsNothingIsReported) {
    // Three ways to miss: no character fits the target, no column has the name, or the column
    // cannot take a number. Each must log one error with its tid, and no ConnectTables call is
    // needed first.
    tables.Give<PvP_Correction_Table>(
        {{.tid = "nobody", .correction_column_name = "hp", .correction_target_tid = "CH_b"},
         {.tid = "no column", .correction_column_name = "hitpoints"},
         {.tid = "no number", .correction_column_name = "class_type"}});
    for (const char* tid : {"nobody", "no column", "no number"})
        EXPECT_EQ(TestLog::TakeErrors(tid), 1) << tid;
}

}  // namespace
