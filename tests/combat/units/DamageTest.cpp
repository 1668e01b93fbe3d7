/*
 * Checks what a blow does between two dummies: how much it takes, what wards it off, and what it
 * counts for afterwards. The fixture gives both known stats before each test, and a test changes
 * the few it is about. Amounts are read straight from CalculateDamage on the one who is hit, while
 * Strike sends a whole hit through CheckOnHit, so that events, battle counts and defences take
 * part. Effects that need time are followed by letting the arena's clock run with Pass or WaitFor.
 */
#include "combat/skills/SkillData.h"
#include "combat/units/DamageRules.h"
#include "combat/units/ScopedCounts.h"
#include "engine/device/Device.h"
#include "state/stats/RuntimeStat.h"
#include "support/game/Arena.h"
#include "tables/TableManager.h"
#include "tables/battle/Buff_Table.h"
#include "tables/battle/SkillHitRows.h"

namespace {

using testing::AllOf;
using testing::Ge;
using testing::Le;

class DamageTest : public ArenaTest {
protected:
    void SetUp() override {
        ArenaTest::SetUp();
        hero = &Dummy("CH_shion_01");
        // At 1.2 in front of the hero the goblin is within reach of the stroke that Strike deals.
        goblin = &Dummy("MN_kkaebi_01", {0, 0, 1.2f});
        GiveStats(*hero);
        GiveStats(*goblin);
    }

    // Damage is rolled, so an amount is accepted within three percent either way, with a hair's
    // breadth for rounding: for 1000 that is 969.9 to 1030.1.
    static auto Around(float damage) { return AllOf(Ge(damage * 0.9699f), Le(damage * 1.0301f)); }
    // The hero's first normal stroke.
    std::vector<AIModule*> Strike() {
        return hero->CheckOnHit({.skill = hero->GetSkillData(CharacterState::Skill1)});
    }

    Ref<AIUnit> hero, goblin;
};

TEST_F(DamageTest, DefenceTakesItsShareOfWhatPenetrationLeaves) {
    GiveStats(*goblin, [](auto& row) { row.defence = 1000, row.patience = 10; });
    // The expected numbers fit a defence of 1000 dividing the blow by 1.2, with patience taken off
    // the penetration first. 0 leaves the whole defence, 1000 / 1.2 = 833.33; 60 - 10 = 50 percent
    // leaves half, 1000 / 1.1 = 909.09; 210 goes past the whole defence and must not add damage
    // beyond 1000.
    for (const auto& [penetration, damage] :
         {std::pair(0.0f, 833.33f), {60.0f, 909.09f}, {210.0f, 1000.0f}}) {
        GiveStats(*hero, [&](auto& row) { row.penetration = penetration; });
        for (int roll = 0; roll < 50; ++roll)
            EXPECT_THAT(goblin->CalculateDamage(*hero, 1).damage, Around(damage));
    }
}

TEST_F(DamageTest, FinishBonusesCountByKindAndNeverBelowOnePoint) {
    hero->Stats().Addtive_NormalMonster_Finish_Damage_Up.AddPlus("test", 50);
    // The far larger boss bonus must not leak in, as the goblin counts as a normal monster.
    hero->Stats().Addtive_Boss_Finish_Damage_Up.AddPlus("test", 900);
    const float bonus = hero->Stats().Current_NormalMonster_Finish_Damage_Up();
    EXPECT_FLOAT_EQ(DamageRules::FinishFactor(*hero, *goblin, {}, false), 1 + bonus);

    // A malus this large would push the damage below zero; the floor of 1 catches it.
    hero->Stats().Addtive_Finish_Damage.AddPlus("test", -10000);
    EXPECT_EQ(goblin->CalculateDamage(*hero, 1).damage, 1);
}

TEST_F(DamageTest, CriticalHitsGainOnlyWhatTheDefenceAgainstThemLeaves) {
    GiveStats(*hero, [](auto& row) { row.critical_rate = 100, row.critical_damage = 50; });
    // A critical defence of 50 eats up the bonus of 50. At 90 the difference is negative, yet the
    // blow stays at 1000 and does not sink to 600. It is still shown as critical in all three
    // cases.
    for (const auto& [defence, damage] : {std::pair(0.0f, 1500.0f), {50.0f, 1000.0f}, {90.0f, 1000.0f}}) {
        GiveStats(*goblin, [&](auto& row) { row.critical_defence = defence; });
        const DamageResult blow = goblin->CalculateDamage(*hero, 1);
        EXPECT_EQ(blow.type, DamageUIType::Critical);
        EXPECT_THAT(blow.damage, Around(damage));
    }
}

TEST_F(DamageTest, EachAttributeBeatsTheNext) {
    using enum Consts::ATTRIBUTE;
    const auto advantage = [&](Consts::ATTRIBUTE attack, Consts::ATTRIBUTE defence) {
        GiveStats(*hero, [&](auto& row) { row.character_style = attack, row.character_style_value = 0.2f; });
        GiveStats(*goblin, [&](auto& row) { row.character_style = defence; });
        return DamageRules::Compatibility(goblin->Stats(), hero->Stats());
    };
    // The four pairs close a ring, each one's weak side being the next one's strong side. An
    // attribute against itself is neutral, and so is one against none.
    for (const auto& [strong, weak] : {std::pair(red, green), {green, purple}, {purple, blue}, {blue, red}}) {
        EXPECT_EQ(advantage(weak, strong).type, DamageUIType::Decrease);
        EXPECT_EQ(advantage(strong, strong).type, DamageUIType::Normal);
        EXPECT_EQ(advantage(strong, none).factor, 1);
        EXPECT_EQ(advantage(strong, weak).type, DamageUIType::Increase);
    }
    // This call also leaves the hero and the goblin with the red and green rows, which the next
    // expectation reads back from their stats.
    const float factor = advantage(red, green).factor;
    EXPECT_FLOAT_EQ(factor, hero->Stats().Current_Attribute_Attack_Red() *
                                (1 - goblin->Stats().Real_Attribute_Defence_Red()));
    EXPECT_GT(factor, 1);
}

TEST_F(DamageTest, AShareOfTheRemainingHitPointsComesOnTopAndLifeIsStolen) {
    GiveStats(*goblin, [](auto& row) { row.defence = 100; });
    GiveStats(*hero, [](auto& row) { row.attack = 0, row.life_steal = 10; });
    hero->SetCurrentHitPoint(100);
    const DamageResult blow = goblin->CalculateDamage(*hero, 1, {CustomDamageDataType::NowHp, 0.1f});
    // With an attack of 0 practically all the damage is the tenth of the current hit points. The
    // narrow tolerance shows that neither the roll nor the defence touches this share: three
    // percent of 500 would already be 15.
    EXPECT_NEAR(blow.damage, 500, 2);
    EXPECT_GT(blow.lifeSteal, 0);
    EXPECT_FLOAT_EQ(hero->CurrentHitPoint(), 100 + blow.lifeSteal);
}

TEST_F(DamageTest, AHitHurtsChargesAndCounts) {
    int hits = 0, kills = 0;
    goblin->OnHitEvent.Add([&](AIModule&) { ++hits; });
    hero->OnKillEvent.Add([&] { ++kills; });
    GiveStats(*hero, [](auto& row) { row.dp_charge_hit = 5; });
    // The blow is worth far more than 10, but both sides book just the 10 points that were there
    // to lose.
    goblin->SetCurrentHitPoint(10);

    EXPECT_THAT(Strike(), testing::ElementsAre(goblin.Get()));
    EXPECT_TRUE(goblin->IsDead());
    EXPECT_EQ(hero->GetLastTarget(), goblin);
    EXPECT_GE(hero->CurrentDp(), 5);
    EXPECT_EQ(hero->BattleStat->AttackDamage, 10);
    EXPECT_EQ(goblin->BattleStat->ReceiveDamage, 10);
    // A stroke at the dead goblin must raise neither event again.
    Strike();
    EXPECT_EQ(std::pair(hits, kills), std::pair(1, 1));
}

TEST_F(DamageTest, WhatBurnsToDeathCountsForWhoSetItOnFire) {
    int kills = 0;
    hero->OnKillEvent.Add([&] { ++kills; });
    const Buff_TableData* burn = TableManager::Instance()->Buff_Table()["debuff_burn_01"];
    goblin->SetCurrentHitPoint(200);
    // The burn carries its source, which is how damage dealt later by the buff finds its way to
    // the hero's count and kill event.
    goblin->AddBuff({.row = burn, .source = hero});
    ASSERT_TRUE(WaitFor([&] { return goblin->IsDead(); }, 5));
    EXPECT_EQ(hero->BattleStat->AttackDamage, 200);
    EXPECT_EQ(goblin->BattleStat->ReceiveDamage, 200);
    EXPECT_EQ(kills, 1);

    hero->AddBuff({.row = burn, .source = hero, .thisCheck = true});
    Pass(1.5f);
    EXPECT_EQ(hero->BattleStat->AttackDamage, 200) << "but not what he does to himself";
    EXPECT_GT(hero->BattleStat->ReceiveDamage, 0);
}

TEST_F(DamageTest, EveryHitIsFeltAlsoOneThatOnlyGivesABuff) {
    AIUnit& shion = Played("CH_shion_01");
    int felt = 0;
    Device::Vibrated().Add([&](int) { ++felt; });
    EXPECT_THAT(shion.CheckOnHit({.skill = shion.GetSkillData(CharacterState::Dash)}), testing::SizeIs(1));
    EXPECT_EQ(felt, 1);
    shion.CheckOnHit({.skill = shion.GetSkillData(CharacterState::Skill1)});
    EXPECT_EQ(felt, 2);
}

TEST_F(DamageTest, HitsAreDodgedBlockedAndWardedOffButHealsAreNot) {
    const auto hurts = [&] {
        // Hit points are filled up first, so a weight below 1 can come from this strike alone.
        goblin->SetMapHp();
        Strike();
        return goblin->HitPointWeight() < 1;
    };
    const ScopedSuperArmor standsStill(*goblin);
    {
        const ScopedPerfectDefense defence(*goblin);
        EXPECT_FALSE(hurts());
        // Perfect defence is still on here, and the heal comes through all the same: 1 + 2 * 1000
        // = 2001.
        goblin->SetCurrentHitPoint(1);
        hero->HitToOther({.target = goblin, .hitUseType = Consts::HIT_USE_TYPE::heal, .multiplier = 2});
        EXPECT_EQ(goblin->CurrentHitPoint(), 2001);
    }
    // The check takes itself off when asked and answers true, so it swallows exactly one strike
    // and the next one hurts.
    goblin->AddShieldObjectCheck(1,
                                 [&](AIModule&, float) { return goblin->RemoveShieldObjectCheck(1), true; });
    EXPECT_FALSE(hurts());
    EXPECT_TRUE(hurts());

    goblin->BlockCheckInit(0.5f, 1);
    EXPECT_FALSE(hurts());
    EXPECT_EQ(goblin->GetFloat("Block"), 1);
    Pass(0.9f);
    // The first guard still holds 0.9 seconds after a blocked blow, well beyond the 0.5 it was
    // opened with. The second one meets no blow, and 0.6 seconds later it is over.
    EXPECT_FALSE(hurts());
    Pass(0.2f);
    goblin->BlockCheckInit(0.5f, 1);
    Pass(0.6f);
    EXPECT_EQ(goblin->GetFloat("Block"), 2);
    EXPECT_TRUE(hurts());

    GiveStats(*hero, [](auto& row) { row.mark_rate = 30; });
    GiveStats(*goblin, [](auto& row) { row.dodge_rate = 30; });
    // Twenty tries, because a single miss could be luck: even a chance of one in ten to be hurt
    // would go unseen in only about 12 percent of runs.
    for (int roll = 0; roll < 20; ++roll) EXPECT_FALSE(hurts());
}

TEST_F(DamageTest, HealingOverTimeComesInTenPartsUntilDeath) {
    hero->SetCurrentHitPoint(1000);
    hero->DamageCheck({.amount = 100, .type = DamageUIType::ContinuousHeal});
    // The first tenth comes at once, the other nine follow within the two seconds.
    EXPECT_EQ(hero->CurrentHitPoint(), 1010);
    Pass(2);
    EXPECT_EQ(hero->CurrentHitPoint(), 1100);

    goblin->DamageCheck({.amount = 100, .type = DamageUIType::ContinuousHeal});
    // Nine parts are still due at this moment; none may lift the dead goblin off 0.
    goblin->Death();
    Pass(1);
    EXPECT_EQ(goblin->CurrentHitPoint(), 0);
}

TEST_F(DamageTest, ASecondHitLagRestartsTheFirst) {
    int ends = 0;
    hero->HitLagEndEvent.Add([&] { ++ends; });
    hero->HitLagActive(0.2f);
    Pass(0.1f);
    hero->HitLagActive(0.3f);
    // Now 0.3 seconds in: the first lag would have ended at 0.2, the second runs until 0.4.
    Pass(0.2f);
    EXPECT_EQ(hero->HitLag(), 0);
    // While the lag holds, its factor is 0, and a speed divided by it would be infinite or not a
    // number.
    EXPECT_TRUE(std::isfinite(hero->GetFloat("Speed")));
    Pass(0.2f);
    EXPECT_EQ(hero->HitLag(), 1);
    // The lag that was replaced must not raise the end event as well.
    EXPECT_EQ(ends, 1);

    hero->HitLagActive(5);
    hero->HitLagEnd();
    EXPECT_EQ(hero->HitLag(), 1);
}

}  // namespace
