/*
 * Checks what the tables about heroes, monsters, buffs and costumes derive from their rows. Each
 * test fills plain rows, sets just the fields that matter, moves them into `Load` and then asks
 * the table, so the expected values follow from the few fields given. Many checks are about edges:
 * blank columns, unknown keys and steps past the end. The last test joins two tables and switches
 * a question that is shared by the whole process.
 */
#include "tables/battle/Buff_Table.h"
#include "tables/battle/PvP_Correction_Table.h"
#include "tables/battle/PvpBattle.h"
#include "tables/heroes/Breakthrough_Skill_Table.h"
#include "tables/heroes/CharacterTableCombiner.h"
#include "tables/heroes/Character_Awakening_Table.h"
#include "tables/heroes/Character_Breakthrough_Table.h"
#include "tables/heroes/Character_Monster_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/heroes/Character_Voice_Table.h"
#include "tables/heroes/Costume_Table.h"

#include <gmock/gmock.h>

namespace {

using Consts::ATTRIBUTE;
using Consts::CLASS_TYPE;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(CharacterTablesTest, HeroesKnowTheirSkillsAndAttributes) {
    std::vector<Character_PC_TableData> heroes(3);
    heroes[0].tid = "CH_canna_01";
    heroes[0].skill_passive = "passive";
    heroes[0].skill_01 = "one";
    heroes[0].skill_03 = "three";
    heroes[0].skill_04 = "four";
    heroes[0].hp = 1000;
    heroes[0].attack = 100;
    heroes[0].defence = 50;
    heroes[0].character_style = ATTRIBUTE::blue;
    heroes[0].character_style_value = 0.1f;
    // A range of numbered sounds in one text. It unfolds into "hello_01" and "hello_02", with the
    // zero kept.
    heroes[0].change_sound = "hello_01-2";
    heroes[0].superarmor_display = true;
    heroes[1].tid = "rival";
    heroes[1].char_type = Consts::CHAR_TYPE::npc;
    heroes[1].tier_grade = 2;
    heroes[2].tid = "left out";
    heroes[2].char_type = Consts::CHAR_TYPE::npc;
    heroes[2].tier_grade = -1;

    Character_PC_Table table;
    table.Load(std::move(heroes));
    // `skill_02` was left blank and takes no place in the list.
    EXPECT_THAT(table.GetSkillTidList("CH_canna_01"), ElementsAre("passive", "one", "three", "four"));
    EXPECT_EQ(table.GetCombatPower("CH_canna_01"), 1725);
    EXPECT_EQ(table.GetIndex("rival"), 1);
    // An unknown hero has the index 999, not -1, so a caller must not use the result as a position
    // unchecked.
    EXPECT_EQ(table.GetIndex("nobody"), 999);
    // One row alone is an npc of grade 2, which makes the random pick certain. Grade -1 finds
    // nothing, although a row has it.
    EXPECT_EQ(table.GetPickRandomMonster(2), "rival");
    EXPECT_EQ(table.GetPickRandomMonster(-1), "");

    const auto* canna = table["CH_canna_01"];
    EXPECT_EQ(canna->attribute_attack, ATTRIBUTE::blue);
    // One value works both ways: 0.1 gives 1 + 0.1 = 1.1 for the attack and 1 - 0.1 = 0.9 for the
    // defence.
    EXPECT_FLOAT_EQ(canna->character_style_attack_up, 1.1f);
    EXPECT_FLOAT_EQ(canna->character_style_defence_up, 0.9f);
    // The row was given with true; the flag reads false once the table is loaded.
    EXPECT_FALSE(canna->superarmor_display);
    EXPECT_THAT(canna->Change_Sounds.Sounds(), ElementsAre("hello_01", "hello_02"));
}

TEST(CharacterTablesTest, MonstersStandInTwoKindsOfGroups) {
    std::vector<Character_Monster_TableData> monsters(3);
    monsters[0].tid = "wolf";
    monsters[0].ec_group_id = "gate";
    monsters[1].tid = "bear";
    monsters[1].monster_group = 4;
    monsters[1].skill_02 = "roar";
    monsters[2].tid = "boar";
    monsters[2].ec_group_id = "gate";

    Character_Monster_Table table;
    table.Load(std::move(monsters));
    EXPECT_THAT(table.GetMonsterGroupIdList("gate"), ElementsAre("wolf", "boar"));
    // The bear has no `ec_group_id`, yet a blank name is not a group of its own. The same holds
    // for group 0 below, as wolf and boar set no `monster_group`.
    EXPECT_THAT(table.GetMonsterGroupIdList(""), IsEmpty());
    EXPECT_THAT(table.GetMonsterGroups(4), ElementsAre("bear"));
    EXPECT_THAT(table.GetMonsterGroups(0), IsEmpty());
    EXPECT_THAT(table["bear"]->GetSkillTids(), ElementsAre("roar"));
}

TEST(CharacterTablesTest, BuffsCountInSecondsAndFactors) {
    std::vector<Buff_TableData> buffs(2);
    buffs[0].tid = "burn";
    buffs[0].buff_group = "fire";
    buffs[0].buff_time = 1500;
    buffs[0].interval = 250;
    buffs[0].buff_multiplier = 12000;
    buffs[1].tid = "alone";

    Buff_Table table;
    table.Load(std::move(buffs));
    // Times are given in thousandths of a second and the multiplier in ten-thousandths: 1500 /
    // 1000 = 1.5 and 12000 / 10000 = 1.2.
    EXPECT_FLOAT_EQ(table["burn"]->buff_time_second, 1.5f);
    EXPECT_FLOAT_EQ(table["burn"]->interval_second, 0.25f);
    EXPECT_FLOAT_EQ(table["burn"]->buff_skill_multiplier, 1.2f);
    // The buff "alone" names no group, so it adds no blank key.
    EXPECT_THAT(KeysOf(table.Buff_GroupDic()), ElementsAre("fire"));
}

TEST(CharacterTablesTest, AwakeningStepsOfAClassAndAttribute) {
    std::vector<Character_Awakening_TableData> steps(4);
    // The steps cover levels 20 to 30, 30 to 40, 40 to 50 and 50 to 60.
    for (int i = 0; i < 4; ++i) {
        auto& step = steps[i];
        step.tid = "step" + std::to_string(i);
        step.group_id = "awaken_gua_red_01";
        step.base_lv = 20 + 10 * i;
        step.max_lv = 30 + 10 * i;
    }
    steps[1].item_01 = "stone";
    steps[1].item_value_01 = 3;
    steps[1].item_03 = "dust";
    steps[1].item_value_03 = 5;
    // Marks step 2 as the last that can be applied, although step 3 follows it.
    steps[2].max_apply = 1;

    Character_Awakening_Table table;
    table.Load(std::move(steps));
    constexpr auto guardian = CLASS_TYPE::guardian;
    constexpr auto red = ATTRIBUTE::red;
    // A class or attribute of none adds an empty part, so its underscores stand side by side.
    // Guardian and red give "awaken_gua_red_01", the group of the rows above.
    EXPECT_EQ(Character_Awakening_Table::GetGroupID(CLASS_TYPE::none, ATTRIBUTE::none), "awaken___01");
    EXPECT_EQ(table.GetMaxAwaken(guardian, red), 2);
    // 40 is both the `max_lv` of step 1 and the `base_lv` of step 2, so this number does not tell
    // which of them is read.
    EXPECT_EQ(table.GetMaxLevel(guardian, red), 40);
    EXPECT_EQ(table.GetAwakenAbleLevel(guardian, red, 2), 40);
    // Four steps have the numbers 0 to 3, and 4 is past the end. A group without rows gives -1 as
    // well.
    EXPECT_EQ(table.GetAwakenAbleLevel(guardian, red, 4), -1);
    EXPECT_EQ(table.GetMaxLevel(guardian, ATTRIBUTE::blue), -1);
    const auto materials = table.GetMaterialData(guardian, red, 1);
    // `item_02` is blank and skipped, and the others keep the order of their columns.
    EXPECT_THAT(KeysOf(materials), ElementsAre("stone", "dust"));
    EXPECT_EQ(materials.Get("dust"), 5);
    EXPECT_TRUE(table.GetMaterialData(guardian, red, 9).empty());
}

TEST(CharacterTablesTest, BreakthroughLevelsUnlockTuningSlots) {
    std::vector<Character_Breakthrough_TableData> levels(4);
    for (auto& level : levels) level.piece_cost = 10;
    levels[1].tuning = levels[3].tuning = 1;

    Character_Breakthrough_Table table;
    table.Load(std::move(levels));
    // The cost of all four rows together, 4 * 10 = 40, while the highest level is the position of
    // the last row, 3.
    EXPECT_EQ(table.GetMaxLimit(), 40);
    EXPECT_EQ(table.GetMaxLimitAble(), 3);
    // Slots are counted over the rows with `tuning`: row 1 opens slot 0 and row 3 opens slot 1. No
    // row is left for slot 2, which gives -1.
    EXPECT_EQ(table.GetSlotUnlockBreakthrough(0), 1);
    EXPECT_EQ(table.GetSlotUnlockBreakthrough(1), 3);
    EXPECT_EQ(table.GetSlotUnlockBreakthrough(2), -1);
}

// The count starts anew for each pair of hero and title. "v4" is canna's second greeting and gets
// 1, though noa's greeting and a battle voice stand between.
TEST(CharacterTablesTest, VoicesAreNumberedWithinTheirTitle) {
    std::vector<Character_Voice_TableData> voices(5);
    const std::vector<std::tuple<std::string, std::string, std::string, int>> cases = {
        {"v1", "canna", "greeting", 0}, {"v2", "noa", "greeting", 0},   {"v3", "canna", "battle", 0},
        {"v4", "canna", "greeting", 1}, {"v5", "canna", "greeting", 2},
    };
    // The expected number in each case is no column of the table, so the tie drops it.
    for (std::size_t i = 0; i < cases.size(); ++i)
        std::tie(voices[i].tid, voices[i].voice_character, voices[i].voice_str, std::ignore) = cases[i];

    Character_Voice_Table table;
    table.Load(std::move(voices));
    for (const auto& [tid, hero, title, number] : cases)
        EXPECT_EQ(table.GetVoiceStringIndex(hero, tid), number) << tid;
    // A voice of another hero gives 0, the same as a hero's first voice, so the result cannot show
    // that a voice is missing.
    EXPECT_EQ(table.GetVoiceStringIndex("canna", "v2"), 0);
}

TEST(CharacterTablesTest, TheLastCostumeWithAnArtNamesTheHero) {
    std::vector<Costume_TableData> costumes(2);
    costumes[0].tid = "first";
    costumes[0].costume_character = "canna";
    costumes[1].tid = "second";
    costumes[1].costume_character = "noa";
    // Both costumes share the art, so the later row decides and noa is the answer.
    costumes[0].costume_art_01 = costumes[1].costume_art_01 = "art";

    Costume_Table table;
    table.Load(std::move(costumes));
    EXPECT_EQ(table.GetOriginalTid("art"), "noa");
    EXPECT_EQ(table.GetOriginalTid("other"), "");
    EXPECT_EQ(table.GetDatas("canna").size(), 1u);
    EXPECT_THAT(table.GetDatas(""), IsEmpty());
}

// The first row has 12 texts, of which 10 are taken, and the second gives its 2: 10 + 2 = 12.
// Taking all texts would make 14.
TEST(CharacterTablesTest, BreakthroughTextsAreTenOfEachRow) {
    std::vector<Breakthrough_Skill_TableData> rows(3);
    rows[0].tid = "a";
    rows[0].str_breakthrough_all.assign(12, "long");
    rows[1].tid = "b";
    rows[1].str_breakthrough_all.assign(2, "short");
    rows[0].breakthrough_charcter = rows[1].breakthrough_charcter = "canna";

    Breakthrough_Skill_Table table;
    table.Load(std::move(rows));
    EXPECT_EQ(table.GetBreakthroughStringList("canna").size(), 12u);
}

TEST(CharacterTablesTest, BattlesSeeHeroesAndMonstersAlike) {
    std::vector<Character_PC_TableData> heroes(1);
    heroes[0].tid = "canna";
    heroes[0].hp = 100;
    std::vector<Character_Monster_TableData> monsters(1);
    monsters[0].tid = "wolf";
    monsters[0].spawn_fx = "howl";
    Character_PC_Table heroTable;
    heroTable.Load(std::move(heroes));
    Character_Monster_Table monsterTable;
    monsterTable.Load(std::move(monsters));

    CharacterTableCombiner combiner;
    combiner.Combine(heroTable, monsterTable, {});
    // The same pointer, not an equal copy: outside PvP the combiner hands out the hero table's own
    // row.
    EXPECT_EQ(combiner.GetData("canna"), heroTable["canna"]);
    EXPECT_EQ(combiner.GetData("wolf")->spawn_fx, "howl");
    EXPECT_EQ(combiner.GetData("nobody"), nullptr);
    // Monsters are numbered behind the heroes: canna is 0 and wolf is 1. An unknown name gets the
    // number of rows, 2, which is one past the end.
    EXPECT_EQ(combiner.GetIndex("wolf"), 1);
    EXPECT_EQ(combiner.GetIndex("nobody"), 2);

    // While the answer is yes, `GetData` gives the separate PvP row. Its hp stays 100, as no
    // corrections were passed to `Combine`.
    PvpBattle::SetQuestion([] { return true; });
    EXPECT_EQ(combiner.GetData("canna"), combiner.GetPvpData("canna"));
    EXPECT_NE(combiner.GetData("canna"), heroTable["canna"]);
    EXPECT_FLOAT_EQ(combiner.GetData("canna")->hp, 100);
    // The question outlives this test, and later tests in the process would otherwise still be in
    // PvP.
    PvpBattle::SetQuestion({});
}

}  // namespace
