#include "combat/skills/SkillData.h"
#include "combat/units/ScopedCounts.h"
#include "state/stats/RuntimeStat.h"
#include "support/game/Arena.h"
#include "tables/TableManager.h"
#include "tables/battle/Buff_Table.h"

namespace {

class UnitLifeTest : public ArenaTest {};

TEST_F(UnitLifeTest, HitPointsAndDpStayWithinTheirBounds) {
    AIUnit& hero = Dummy("CH_shion_01");
    GiveStats(hero);
    int deaths = 0, losses = 0;
    hero.OnDeathEvent.Add([&](AIModule&) { ++deaths; });
    hero.OnHitPointChangeRangeNoRegenEvent.Add([&](float) { ++losses; });

    hero.UpdateHp(-10);
    hero.UpdateHp(50);
    EXPECT_EQ(hero.HitPointStr(), "10000/10000");
    EXPECT_EQ(hero.BattleStat->Recovery, 10);
    hero.SetHitPointFromServer(1e9f);
    EXPECT_EQ(hero.HitPointWeight(), 1);
    hero.NeverDie = true;
    hero.Death();
    EXPECT_EQ(hero.CurrentHitPoint(), 1);
    hero.SetHitPointFromServer(-5);
    hero.UpdateHp(-5);
    hero.UpdateHp(5);
    EXPECT_EQ(hero.CurrentHitPoint(), 0);
    EXPECT_EQ(std::pair(deaths, losses), std::pair(1, 2));

    hero.DpChange(500);
    EXPECT_EQ(hero.CurrentDp(), 100);
    hero.DpChange(-500);
    EXPECT_TRUE(hero.IsGroggy());
}

TEST_F(UnitLifeTest, RegeneratesEachSecondOfItsOwnTime) {
    AIUnit& unit = Dummy("MN_kkaebi_01");
    GiveStats(unit, [](auto& row) { row.hp_regen = 10; });
    unit.SetCurrentHitPoint(100);
    unit.SetUnitTimeScale(0.5f);
    Pass(4.5f);
    EXPECT_EQ(unit.CurrentHitPoint(), 120);
}

TEST_F(UnitLifeTest, ADeadUnitLeavesTheFieldAndComesBackAsNew) {
    for (const char* tid : {"CH_noa_01", "MN_seonangnamu_01"}) {
        SCOPED_TRACE(tid);
        AIUnit& unit = Dummy(tid);
        Frames(2);
        const auto looks = [&] {
            return std::tuple(unit.HitPointStr(), unit.Stats().Current_Defence(), unit.GetsuperArmorCount(),
                              unit.GetAllBuff().size(), unit.GetObject().Layer(), unit.BuffPassAttack());
        };
        const auto atFirst = looks();
        {
            const ScopedSuperArmor ofItsLastLife(unit);
            for (const char* debuff : {"debuff_defence_down_01", "debuff_stun_01"})
                unit.AddBuff({.row = TableManager::Instance()->Buff_Table()[debuff], .source = &unit});
            unit.Death();
            EXPECT_FALSE(unit.isActive());
            ASSERT_TRUE(WaitFor([&] { return !unit.ActiveSelf(); }));
            unit.GenObject();
        }
        EXPECT_TRUE(unit.isActive());
        EXPECT_EQ(looks(), atFirst);
    }
}

TEST_F(UnitLifeTest, AnotherHeroTakesOverFromThePlayedOne) {
    AIUnit& second = Spawn("CH_canna_01", {2, 0, 0});
    Played("CH_noa_01").Death();
    EXPECT_EQ(battle->SelectModule(), &second);
    EXPECT_TRUE(second.Focurs());
}

TEST_F(UnitLifeTest, AHeroLeavesAfterAChangeAsSoonAsItsSkillHasEnded) {
    AIUnit& benched = Spawn("CH_canna_01", {9, 0, 9});
    AIUnit& first = Played("CH_noa_01", {1, 0, 2});
    Frames(2);
    benched.SetActiveInBattle(false);
    first.SkillButtonInputDown(CharacterState::Skill1);
    first.SkillButtonInputUp(CharacterState::Skill1);
    Frames(2);

    first.ChangeModule(benched, false);
    EXPECT_EQ(battle->SelectModule(), &benched);
    EXPECT_LT(glm::distance(benched.Position(), first.Position()), 0.1f);
    EXPECT_TRUE(first.IsSkillPlay() && first.PerfectDefense());
    ASSERT_TRUE(WaitFor([&] { return !first.Active(); }, 5));
    EXPECT_FALSE(first.ActiveSelf() || first.ChangeDisableSoon || first.IsSkillActive());

    // And back, twice, before the other has dissolved.
    benched.ChangeModule(first, false);
    Frames(2);
    first.ChangeModule(benched, false);
    Pass(3);
    EXPECT_TRUE(benched.isActive() && benched.Focurs() && !benched.PerfectDefense());
    EXPECT_FALSE(first.Active());
}

TEST_F(UnitLifeTest, AStrikerComesForOneSkill) {
    AIUnit& striker = Spawn("CH_bangno_01");
    AIUnit& hero = Played("CH_noa_01", {3, 0, 0});
    Frames(2);
    striker.SetIsStriker(true);
    striker.SetActiveInBattle(false);
    striker.SetDPByRate(100);
    striker.GetSkillData(CharacterState::Skill4)->CoolTimeClear();

    striker.LinkReady = true;
    hero.StrikerShowModule(striker);
    striker.SkillButtonInputDown(CharacterState::Skill4, true, true);
    Frames(3);
    EXPECT_TRUE(striker.IsSkillPlay());
    EXPECT_TRUE(WaitFor([&] { return !striker.Active(); }, 10));
    EXPECT_EQ(battle->SelectModule(), &hero);
}

TEST_F(UnitLifeTest, PacksGrowEveryTenLevels) {
    using enum Consts::INFINITY_PACK_TYPE;
    AIUnit& hero = Dummy("CH_shion_01");
    hero.AddInfinityPack(Red, 30);
    EXPECT_FALSE(hero.GetSkillData(CharacterState::Skill100));

    struct Case {
        Consts::INFINITY_PACK_TYPE type;
        int level;
        std::pair<int, bool> custom;
    };
    for (const auto& [type, level, custom] : {Case{Chain, 9, {4, false}},
                                              {Chain, 10, {8, false}},
                                              {Chain, 30, {8, true}},
                                              {Void, 19, {1, false}},
                                              {Void, 30, {2, true}},
                                              {Bombing, 30, {3, true}}}) {
        hero.AddInfinityPack(type, level);
        EXPECT_EQ(std::pair(hero.InfinityCustomInt1, hero.InfinityCustomBool1), custom)
            << NameOf(type) << level;
    }
    const SkillData& skill = *hero.GetSkillData(CharacterState::Skill100);
    const float usual = skill.GetSkillMultiplier(0, 0, 0);
    State().EnterStageTid = "con_infinity_01";
    hero.AddInfinityPack(Bombing, 30);
    EXPECT_FLOAT_EQ(hero.GetSkillData(CharacterState::Skill100)->GetSkillMultiplier(0, 0, 0), 5 * usual);
}

}  // namespace
