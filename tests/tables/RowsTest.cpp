/*
 * Checks the calculations that single rows do on their own fields: hero stats and combat power,
 * hit lag and reactions, chances, collection bonuses, boss health and speech texts. Most tests
 * fill a row by hand and call its methods without a table. The boss test needs a world with a
 * monster table, since a stage knows its boss just by tid, and the variant test loads a hit table
 * and switches the PvpBattle question. Random draws are repeated often enough to see each outcome.
 */
#include "tables/GivenTables.h"
#include "tables/battle/PvP_Correction_Table.h"
#include "tables/battle/PvpBattle.h"
#include "tables/battle/SkillRows.h"
#include "tables/battle/Skill_Hit_Table.h"
#include "tables/battle/SpeechRows.h"
#include "tables/battle/StageRows.h"
#include "tables/heroes/CharacterRows.h"
#include "tables/heroes/Character_Monster_Table.h"
#include "tables/heroes/CollectionRows.h"

#include <gmock/gmock.h>

#include <set>

namespace {

using Consts::SKILL_CATEGORY;
using Consts::STAT_APPLY;
using testing::AllOf;
using testing::ElementsAre;
using testing::Ge;
using testing::Le;

TEST(HeroRowTest, StatsGrowWithTheLevel) {
    Character_PC_TableData hero;
    hero.dp_max = 300;
    hero.hp = 1000;
    hero.hp_growth = 10;
    hero.critical_rate = 5;
    hero.dp_regen = 7;

    // Level 1 is the base, so level 11 adds ten steps of growth: 1000 + 10 * 10 = 1100.
    // critical_rate stays at 5, TMP is answered from dp_max, and dp_regen gives 0 although its
    // field holds 7.
    const std::vector<std::tuple<STAT_APPLY, int, float>> cases = {
        {STAT_APPLY::hp, 1, 1000},
        {STAT_APPLY::hp, 11, 1100},
        {STAT_APPLY::hp_growth, 11, 10},
        {STAT_APPLY::critical_rate, 11, 5},
        {STAT_APPLY::TMP, 11, 300},
        {STAT_APPLY::attribute_defence_red, 11, 50},
        {STAT_APPLY::attribute_attack_purple, 11, 0},
        {STAT_APPLY::dp_regen, 11, 0},
    };
    for (const auto& [stat, level, value] : cases)
        EXPECT_FLOAT_EQ(hero.GetStat(stat, level), value) << NameOf(stat) << " at " << level;
    // hp_growth and dp_regen are filled as well, but stay out of this list.
    EXPECT_THAT(hero.GetMonsterStatApplyList(),
                ElementsAre(STAT_APPLY::TMP, STAT_APPLY::hp, STAT_APPLY::critical_rate));
}

TEST(HeroRowTest, CombatPowerIsRoundedUp) {
    Character_PC_TableData hero;
    hero.hp = 1000;
    hero.attack = 100;
    hero.defence = 50;
    EXPECT_EQ(hero.GetCombatPower(1), 500);
    hero.hp = 1001;
    // One more point of hp is worth a fraction of a point of power, and that fraction lifts the
    // result to the next whole number.
    EXPECT_EQ(hero.GetCombatPower(1), 501);
    hero.attack_growth = 10;
    // At level 3 attack has grown twice, from 100 to 120. Those 20 points add 40 to the power.
    EXPECT_EQ(hero.GetCombatPower(3), 541);
}

TEST(HeroRowTest, SkillSlotsDoNotFollowTheirNumbers) {
    Character_PC_TableData hero;
    // skill_special is filled as a trap: the Special category reads skill_04, and the field
    // skill_dash belongs to Action, not to Dash.
    hero.skill_special = "special";
    hero.skill_dash = "dash";
    hero.skill_04 = "four";
    hero.skill_05 = "five";
    hero.skill_06 = "six";
    EXPECT_EQ(hero.GetSkill(SKILL_CATEGORY::Special), "four");
    EXPECT_EQ(hero.GetSkill(SKILL_CATEGORY::Dash), "five");
    EXPECT_EQ(hero.GetSkill(SKILL_CATEGORY::Swap), "six");
    EXPECT_EQ(hero.GetSkill(SKILL_CATEGORY::Action), "dash");
    EXPECT_EQ(hero.GetSkill(SKILL_CATEGORY::None), "");
}

TEST(SkillHitRowTest, HitLagGrowsWithTheNumberOfTargets) {
    Skill_Hit_TableData hit;
    hit.hit_lag = 0.1f;
    hit.hit_lag_max = 0.3f;
    // Without a hit_lag_count the number of targets has no effect and the base lag applies.
    EXPECT_FLOAT_EQ(hit.GetHitLag(2), 0.1f);
    hit.hit_lag_count = 4;
    // Two targets out of four give 0.2, halfway between 0.1 and 0.3. Nine targets stop at the
    // maximum.
    EXPECT_FLOAT_EQ(hit.GetHitLag(2), 0.2f);
    EXPECT_FLOAT_EQ(hit.GetHitLag(9), 0.3f);
    hit.hit_lag_max = 0.05f;
    // A maximum below the base does not shorten the lag.
    EXPECT_FLOAT_EQ(hit.GetHitLag(2), 0.1f);
}

TEST(SkillHitRowTest, ReactionTakesTheHorizontalShareOfTheTime) {
    Skill_Hit_TableData hit;
    hit.abnormal_state_time = 1000;
    hit.abnormal_state_forcey = 4;
    // A purely vertical push has no horizontal share, yet it keeps the full second and does not
    // drop to zero.
    EXPECT_FLOAT_EQ(HitPhysics(hit).ConvertTime, 1);
    hit.abnormal_state_forcex = -3;
    // The force is the length of the push, sqrt(3 * 3 + 4 * 4) = 5. The horizontal share is 3 / 5,
    // so one second becomes 0.6; the sign of forcex does not matter.
    EXPECT_FLOAT_EQ(HitPhysics(hit).ConvertForce, 5);
    EXPECT_FLOAT_EQ(HitPhysics(hit).ConvertTime, 0.6f);
    EXPECT_FLOAT_EQ(HitPhysics(hit).PowerHalfTime, 0.25f);
}

TEST(SkillHitRowTest, ChanceDecidesOverBuffsEffectsAndTurns) {
    Skill_Hit_TableData hit;
    hit.buff_names = {"always", "never", "without a rate"};
    // 10000 is certain and -1 impossible. The third buff has no rate of its own and must fail
    // without reading past the list.
    hit.buff_rates = {10000, -1};
    hit.hit_fxs = {"a", "b", "c"};
    hit.collider_rotate = 10;
    hit.collider_rotate_max = 30;
    hit.Prepare();

    std::set<std::string> effects;
    for (int i = 0; i < 200; ++i) {
        EXPECT_TRUE(hit.HitBuffDatas().IsSuccess(0));
        EXPECT_FALSE(hit.HitBuffDatas().IsSuccess(1));
        EXPECT_FALSE(hit.HitBuffDatas().IsSuccess(2));
        effects.insert(hit.Hit_Fx());
        const float turn = glm::degrees(glm::angle(hit.ColliderRotateQuaternion()));
        // The maximum is added on top of the base, so turns lie between 10 and 10 + 30 degrees.
        // The small margin absorbs float error.
        EXPECT_THAT(turn, AllOf(Ge(9.99f), Le(40.01f)));
    }
    EXPECT_THAT(effects, ElementsAre("a", "b", "c"));
    // Effects are read from the list at each call, so emptying it after Prepare takes effect and
    // yields an empty name.
    hit.hit_fxs.clear();
    EXPECT_EQ(hit.Hit_Fx(), "");
}

TEST(SkillRowTest, StepsAndHitsHaveVariantsForPvpBattles) {
    Skill_Hit_Table hits;
    Skill_Hit_TableData row;
    row.tid = "CH_canna_01_skill_normal_01_hit_01";
    row.skill_multiplier = 12000;
    row.abnormal_state_time = 500;
    hits.Load({row});
    // Even without corrections each hit gets a variant at an address of its own.
    hits.MakePvpHits({});
    const auto* normal = hits[row.tid];
    const auto* variant = hits.GetPvpData(row.tid);
    ASSERT_NE(normal, variant);

    Skill_TableData step;
    // The step is linked by hand to the plain hit; it looks up the variant itself once a battle is
    // on.
    step._hitData = {normal};
    EXPECT_EQ(step.GetSkillHitTableData(0), normal);
    EXPECT_EQ(step.GetSkillHitTableData(1), nullptr);
    EXPECT_EQ(step.GetTotalSkillMultiplier(), 12000);
    EXPECT_EQ(hits.MuraMura(row.tid), normal);

    PvpBattle::SetQuestion([] { return true; });
    EXPECT_EQ(step.GetSkillHitTableData(0), variant);
    EXPECT_EQ(hits.MuraMura(row.tid), variant);
    // During a battle both rows lead to the same physics object, so code that holds on to a plain
    // row still gets the variant's values. Indexing the table keeps returning the plain row.
    EXPECT_EQ(&normal->HitPhysics(), &variant->HitPhysics());
    EXPECT_FLOAT_EQ(variant->HitPhysics().Time, 0.5f);
    EXPECT_EQ(hits[row.tid], normal);
    PvpBattle::SetQuestion({});
}

TEST(CollectionRowTest, RatesCountInHundredths) {
    Collection_Monster_TableData monster;
    monster.stat_upgrade_value = 5;
    // Three upgrades of 5 make 15. rate and float_value are divided by 100; add_rate is not,
    // despite its name.
    for (const auto& [type, value] : {std::pair(Consts::OPT_TYPE::value, 15.0f),
                                      {Consts::OPT_TYPE::rate, 0.15f},
                                      {Consts::OPT_TYPE::float_value, 0.15f},
                                      {Consts::OPT_TYPE::add_rate, 15.0f}}) {
        monster.stat_upgrade_type = type;
        EXPECT_FLOAT_EQ(monster.GetStatValue(3), value) << NameOf(type);
    }
}

TEST(StageRowTest, BossesGrowWithTheStage) {
    World world;
    std::vector<Character_Monster_TableData> monsters(1);
    monsters[0].tid = "boss";
    monsters[0].hp = 1000;
    monsters[0].hp_growth = 50;
    GivenTables::Create().Give<Character_Monster_Table>(std::move(monsters));

    // Growth comes first, then the factor: (1000 + 10 * 50) * 1.5 = 2250. A factor of 0 counts as
    // unset and leaves 1500. Level 0 turns off both, so the 1.5 is ignored there.
    for (const auto& [level, factor, hp] :
         {std::tuple(11, 1.5f, 2250), {11, 0.0f, 1500}, {1, 0.0f, 1000}, {0, 1.5f, 1000}}) {
        const Stage_TableData stage{.boss_info = "boss", .apply_level = level, .s_hp = factor};
        EXPECT_EQ(stage.GetBossMaxHp(), hp) << level << " x " << factor;
    }
    // A stage without a boss has no health to report.
    EXPECT_EQ(Stage_TableData().GetBossMaxHp(), 0);
}

TEST(SpeechRowTest, DrawsAmongTheFilledTexts) {
    Speech_TableData speech;
    // Equal bounds make the random delay predictable.
    speech.speech_target_01_delaytime_min = speech.speech_target_01_delaytime_max = 800;
    EXPECT_EQ(speech.GetStringId(), "");
    EXPECT_EQ(speech.GetDelayTime(), 800);

    speech.speech_str_tid_01 = "first";
    speech.speech_str_tid_02 = "second";
    std::set<std::string> texts;
    for (int i = 0; i < 100; ++i) texts.insert(speech.GetStringId());
    // Unfilled text slots must not be drawn, or an empty string would show up in the set.
    EXPECT_THAT(texts, ElementsAre("first", "second"));
}

}  // namespace
