/*
 * Checks how skills, their hits, their reinforcement and their displayed texts work together
 * across tables. Steps and hits are tied by their tids, so two helpers build rows whose names fit
 * each other, and the tests give them to the tables of a fresh world. Queries then go from a tid
 * to its place in a skill, from a token to a number and from a number to the text a player reads.
 * The displayed values pass through the reinforcement rows first, and are cut and formatted after
 * that. Texts that need a translation also need a LocalizeManager and a string table.
 */
#include "core/LocalizeManager.h"
#include "tables/GivenTables.h"
#include "tables/battle/Buff_Table.h"
#include "tables/battle/PvpBattle.h"
#include "tables/battle/Skill_Hit_Table.h"
#include "tables/battle/Skill_Info_Table.h"
#include "tables/battle/Skill_Reinforce_Cost_Table.h"
#include "tables/battle/Skill_Reinforce_Item_Table.h"
#include "tables/battle/Skill_Reinforce_Table.h"
#include "tables/battle/Skill_Table.h"
#include "tables/screens/String_Table.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using AtkType = Consts::SKILL_ATK_TYPE;
using Desc = ReserveInfo::DescType;

// Counts from 1 and relies on the S tokens being numbered without gaps.
Desc S(int number) { return static_cast<Desc>(static_cast<int>(Desc::S1) + number - 1); }

// The tid is the group plus a two-digit step number, such as CH_a_01_skill_normal_02.
Skill_TableData Step(const std::string& group, int number, AtkType type = AtkType::a_normal) {
    Skill_TableData row;
    row.tid = fmt::format("{}_{:02}", group, number);
    row.skill_connect_group = group;
    row.skill_atk_type = type;
    return row;
}

// Puts the hit number behind the tid of its step, as in CH_a_01_skill_normal_02_hit_01. This name
// is what links the hit to the step, so both helpers must keep the same pattern.
Skill_Hit_TableData Hit(const std::string& group, int step, int number, int multiplier) {
    Skill_Hit_TableData row;
    row.tid = fmt::format("{}_{:02}_hit_{:02}", group, step, number);
    row.skill_multiplier = multiplier;
    return row;
}

class SkillTableTest : public testing::Test {
protected:
    // The question outlives a test, so it is cleared here even if an assertion ends the test
    // early. This body runs before the members are destroyed, while the world still exists.
    ~SkillTableTest() override { PvpBattle::SetQuestion({}); }

    World world;
    GivenTables& tables = GivenTables::Create();
};

TEST_F(SkillTableTest, StepsFindTheirHitsAndKeysTheirPlaces) {
    Skill_TableData bite;
    bite.tid = "MN_imp_bite";
    bite.first_sound = "bite_01-2";
    tables.Give<Skill_Hit_Table>({Hit("CH_a_01_skill_normal", 2, 1, 100),
                                  Hit("CH_a_01_skill_normal", 1, 1, 10),
                                  Hit("CH_a_01_skill_normal", 2, 2, 200)});
    tables.Give<Skill_Table>({Step("CH_a_01_skill_normal", 1), bite, Step("CH_a_01_skill_normal", 2),
                              Step("CH_a_01_skill_special", 1), Step("CH_b_01_skill_normal", 1)});
    const auto& skills = tables.Skill_Table();

    // Step 2 sums its own two hits, 100 + 200; the 10 belongs to step 1.
    EXPECT_EQ(skills["CH_a_01_skill_normal_02"]->GetTotalSkillMultiplier(), 300);
    const auto* place = skills.GetSkillPrograssHitIndex("CH_a_01_skill_normal_02_hit_02");
    ASSERT_TRUE(place);
    EXPECT_EQ(place->MainKey, "CH_a_01_skill_normal_01");
    EXPECT_EQ(place->CurrentKey, "CH_a_01_skill_normal_02");
    // Both indices count from 0, so step 2 and hit 2 each give 1. Asking with the tid of a step
    // instead of a hit leaves HitIndex negative.
    EXPECT_EQ(place->PrograssIndex, 1);
    EXPECT_EQ(place->HitIndex, 1);
    EXPECT_LT(skills.GetSkillPrograssHitIndex("CH_a_01_skill_normal_02")->HitIndex, 0);
    // bite has no connect group and is therefore its own main key, with no steps to reinforce
    // together.
    EXPECT_EQ(skills.GetSkillPrograssHitIndex("MN_imp_bite")->MainKey, "MN_imp_bite");

    EXPECT_EQ(skills.GetReinforceSkills("CH_a_01_skill_normal_02").size(), 2u);
    EXPECT_THAT(skills.GetReinforceSkills("MN_imp_bite"), IsEmpty());
    // A range in the sound name stands for several sounds: bite_01-2 becomes bite_01 and bite_02.
    EXPECT_THAT(skills.GetSkillAudioPack("MN_imp_bite")->FirstSound.Sounds(),
                ElementsAre("bite_01", "bite_02"));
    // The hero is taken from the beginning of the first name, so CH_b and the monster are left
    // out. The skill named second gets a star and moves to the front, although it was loaded after
    // the others.
    EXPECT_THAT(
        skills.SkillNameList("CH_a_event", "CH_a_01_skill_special"),
        ElementsAre("*CH_a_01_skill_special_01", "CH_a_01_skill_normal_01", "CH_a_01_skill_normal_02"));
}

TEST_F(SkillTableTest, LinkedStepsFollowByThemselves) {
    const std::string group = "CH_a_01_skill_normal";
    tables.Give<Skill_Table>({Step(group, 1, AtkType::a_combo), Step(group, 2, AtkType::a_combo_link),
                              Step(group, 3, AtkType::a_combo_link), Step(group, 4, AtkType::a_combo)});
    // Starting at index 0, the links at 1 and 2 follow by themselves and the chain ends at 2. From
    // there the next step is a plain combo, so there is nothing to follow.
    EXPECT_EQ(tables.Skill_Table().GetSkillLastPrograss(group, 0), 2);
    EXPECT_EQ(tables.Skill_Table().GetSkillLastPrograss(group, 2), std::nullopt);
    EXPECT_EQ(tables.Skill_Table().GetSkillLastPrograss("other", 0), std::nullopt);
}

TEST_F(SkillTableTest, PvpBattlesHaveStepsOfTheirOwn) {
    tables.Give<Skill_Table>({Step("CH_a_01_skill_normal", 1)});
    const auto& skills = tables.Skill_Table();
    const auto* plain = skills["CH_a_01_skill_normal_01"];
    EXPECT_EQ(skills.MuraMura("CH_a_01_skill_normal_01"), plain);
    PvpBattle::SetQuestion([] { return true; });
    // No correction was given, and the step still has a separate variant with the same tid.
    EXPECT_NE(skills.MuraMura("CH_a_01_skill_normal_01"), plain);
    EXPECT_EQ(skills.MuraMura("CH_a_01_skill_normal_01")->tid, plain->tid);
    EXPECT_EQ(skills.MuraMura("nothing"), nullptr);
}

TEST_F(SkillTableTest, DescriptionsShowTheValuesOfTheirTokens) {
    auto beam = Hit("CH_noa_01_skill_activeA", 1, 2, 1500);
    beam.custome_float_arg = {5, 2};
    auto rain = Hit("CH_riza_01_skill_activeC", 1, 2, 700);
    rain.projectile_loop_count = 6;
    auto flame = Hit("CH_zovur_01_skill_activeB", 1, 2, 300);
    flame.projectile_loop_time = 0.5f;
    // Where a skill has two hits they carry different multipliers, which shows from which hit a
    // token takes its value.
    tables.Give<Skill_Hit_Table>(
        {Hit("CH_noa_01_skill_activeA", 1, 1, 100), beam, Hit("CH_riza_01_skill_activeC", 1, 1, 1), rain,
         Hit("CH_zovur_01_skill_activeB", 1, 1, 200), flame, Hit("CH_a_01_skill_normal", 1, 1, 10000),
         Hit("CH_a_01_skill_normal", 2, 1, 2450)});
    auto first = Step("CH_a_01_skill_normal", 1);
    first.cooltime = 2500;
    first.str_desc = "str_a";
    tables.Give<Skill_Table>({Step("CH_noa_01_skill_activeA", 1), Step("CH_riza_01_skill_activeA", 1),
                              Step("CH_riza_01_skill_activeC", 1), Step("CH_zovur_01_skill_activeB", 1),
                              first, Step("CH_a_01_skill_normal", 2)});
    struct Case {
        std::string skill;
        Desc token;
        int value;
        bool isPercent;
    };
    // Some tokens have a source of their own for certain skills; S7 on the normal skill has none
    // and shows the total of both steps, 10000 + 2450 = 12450. Values that cannot be found become
    // 0 and still count as percent.
    for (const auto& [skill, token, value, isPercent] : std::vector<Case>{
             {"CH_noa_01_skill_activeA", S(1), 1500, true},
             {"CH_noa_01_skill_activeA", S(2), 2, false},  // 5 / 2, halves to even
             {"CH_noa_01_skill_activeA", S(4), 0, true},   // no such value
             {"CH_noa_01_skill_activeA", Desc::Mul, 0, true},
             {"CH_riza_01_skill_activeA", S(3), 700, true},  // another skill of the hero
             {"CH_riza_01_skill_activeA", S(4), 6, false},
             {"CH_riza_01_skill_activeA", S(1), 0, true},    // the content lacks the hit
             {"CH_zovur_01_skill_activeB", S(3), 9, false},  // 4.9 / 0.5
             {"CH_a_01_skill_normal", S(7), 12450, true},
             {"", Desc::Mul, 0, true},
         }) {
        const auto found = tables.Skill_Table().GetConnectSkillMultiplier(skill, token);
        EXPECT_EQ(found.Value, value) << skill << " " << static_cast<int>(token);
        EXPECT_EQ(found.IsPercent, isPercent) << skill << " " << static_cast<int>(token);
    }

    // No skill has reinforcement rows of its own here, so those of the base group apply. The
    // reinforce level picks the row, counted from 0.
    tables.Give<Skill_Reinforce_Table>(
        {{.tid = "base_1", .group_id = "base", .multiplier_multiply = 2, .multiplier_add = 100},
         {.tid = "base_2", .group_id = "base", .multiplier_multiply = 4}});
    const auto& step = *tables.Skill_Table()["CH_a_01_skill_normal_01"];
    const auto text = [&](std::string_view token, int reinforce) {
        return ReserveInfo(token).GetUpdateDesc(step, reinforce);
    };
    // Level 0 doubles the total and adds 100: 12450 * 2 + 100 = 25000, or 250%. Level 1 gives
    // 12450 * 4 = 49800, or 498%.
    EXPECT_EQ(text("[@mul]", 0), "<color=#df606c>250%</color>");
    EXPECT_EQ(text("[@s20]", 1), "<color=#df606c>498%</color>");
    // 2500 ms are shown as 2 whole seconds, untouched by the reinforcement.
    EXPECT_EQ(text("[@col]", 1), "<color=#df606c>2</color>");
    EXPECT_EQ(text("[@name]", 1), "");

    auto& language = Object::Create("Language").Add<LocalizeManager>();
    language.InitializeDirect();
    const auto& texts = tables.Give<StringTableCombiner>(
        {{.tid = "str_a", .ko = "[@name]: [@mul], again [@mul], every [@col] s; [@s1"}});
    // Step 2 has neither a description nor a cooltime, so both come from the first step of its
    // group. A repeated token is replaced each time, while an unknown token and an unclosed one
    // stay as written.
    EXPECT_EQ(texts.GetSkillDesc(*tables.Skill_Table()["CH_a_01_skill_normal_02"]),
              "[@name]: <color=#df606c>250%</color>, again <color=#df606c>250%</color>, every "
              "<color=#df606c>2</color> s; [@s1");
}

TEST_F(SkillTableTest, InfoLinesSumUpRowsAndPreviewTheNextLevel) {
    using Type = Consts::SKILL_INFO_VALUE_TYPE;
    tables.Give<Skill_Hit_Table>(
        {{.tid = "h1", .skill_multiplier = 10000}, {.tid = "h2", .skill_multiplier = 2345}});
    // cheer is an active skill and s1 is not, which decides below whether a buff grows with the
    // level.
    tables.Give<Skill_Table>(
        {{.tid = "s1", .cost_dp = 12, .cooltime = 2500},
         {.tid = "s2", .cost_dp = 3},
         {.tid = "cheer", .skill_type = Consts::SKILL_TYPE::s_active, .skill_connect_group = "cheer"}});
    tables.Give<Buff_Table>({{.tid = "courage", .buff_multiplier = 2000}});
    tables.Give<Skill_Reinforce_Table>({{.tid = "b0", .group_id = "base", .multiplier_multiply = 1},
                                        {.tid = "b1", .group_id = "base", .multiplier_multiply = 1.5f}});
    // Each value type reads its own list: the first sums the multipliers of hits, the second the
    // costs of skills. The tid unknown has no row and adds nothing.
    const Skill_Info_TableData damage{.skill_info_value_type = {Type::damage, Type::cost},
                                      .skill_value_01 = {"h1", "unknown", "h2"},
                                      .skill_value_sign_01 = "1",
                                      .skill_value_02 = {"s1", "s2"}};
    // For damage_mul the list alternates between a hit and the number of times it strikes.
    const Skill_Info_TableData times{.skill_info_value_type = {Type::damage_mul},
                                     .skill_value_01 = {"h1", "3", "h2", "2"}};
    const Skill_Info_TableData cooldown{.skill_info_value_type = {Type::cooltime}, .skill_value_01 = {"s1"}};
    Skill_Info_TableData courage{.skill_group = "cheer",
                                 .skill_info_value_type = {Type::buff_multiplier},
                                 .skill_value_01 = {"courage"}};
    const auto& infos = tables.Skill_Info_Table();
    // Level 1 picks the factor 1.5: 2000 * 1.5 = 3000, shown as 30%.
    EXPECT_EQ(infos.GetSkillInfoString(courage, 1, 0), "30%");
    courage.skill_group = "s1";
    EXPECT_EQ(infos.GetSkillInfoString(courage, 1, 0), "20%") << "its level raises other things";
    EXPECT_EQ(infos.GetSkillInfoString(damage, 0, 0), "123.4%/15");
    // The preview shows just the gain: 12345 * 0.5 = 6172.5, shown as 61.7. The cost does not
    // change with the level and gets no preview.
    EXPECT_EQ(infos.GetSkillInfoString(damage, 0, 1), "123.4<color=#4affd7>+61.7</color>%/15");
    // The spaces around the star do not break, so a hit and its count stay on one line.
    EXPECT_EQ(infos.GetSkillInfoString(times, 0, 0), "100%\u00A0*\u00A03 + 23.4%\u00A0*\u00A02");

    // Seconds are the first value here whose unit comes from the string table; the lines above
    // work without a language.
    Object::Create("Language").Add<LocalizeManager>().InitializeDirect();
    tables.Give<StringTableCombiner>({{.tid = "str_ui_skill_second", .ko = "{0} s"}});
    EXPECT_EQ(infos.GetSkillInfoString(cooldown, 0, 0), "2 s");
}

TEST_F(SkillTableTest, ReinforcingTakesTheItemsOfTheHerosKind) {
    using Category = Consts::SKILL_CATEGORY;
    // The rows name no level; their place within the category decides it, so n0 answers for level
    // 0 and n1 for level 1.
    tables.Give<Skill_Reinforce_Cost_Table>({{.tid = "n0",
                                              .group_id = Category::Normal,
                                              .skill_reinforce_item_value_01 = 5,
                                              .skill_reinforce_item_value_02 = 7,
                                              .skill_reinforce_gold = 100},
                                             {.tid = "n1", .group_id = Category::Normal}});
    tables.Give<Skill_Reinforce_Item_Table>({{.tid = "red",
                                              .char_pc_attribute = Consts::ATTRIBUTE::red,
                                              .char_pc_class = Consts::CLASS_TYPE::striker,
                                              .skill_reinforce_item_02_tid = "scroll"}});
    const auto& costs = tables.Skill_Reinforce_Cost_Table();
    const auto materials = [&](int level) {
        return costs.GetMaterialData(Consts::ATTRIBUTE::red, Consts::CLASS_TYPE::striker, Category::Normal,
                                     level);
    };
    // The hero's kind has no first item, so the amount 5 is dropped and just the 7 scrolls remain.
    EXPECT_EQ(materials(0), (OrderedMap<std::string, int>{{"scroll", 7}}));
    // At level 1 the scroll is still known but its amount is 0, and such entries are left out.
    EXPECT_THAT(materials(1), IsEmpty());
    EXPECT_EQ(costs.GetMaxLevel(), 1);
    // Past the last level gold falls back to 0, while the material count has no value at all, so a
    // caller can tell a missing level from a free one.
    EXPECT_EQ(costs.GetCostGold(Category::Normal, 2), 0);
    EXPECT_EQ(costs.GetReinforceMatCount(Category::Normal, 2), std::nullopt);
}

}  // namespace
