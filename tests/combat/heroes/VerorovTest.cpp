/*
 * Checks a hero who fights through two drones, one for defence and one for attack, that take turns
 * on the field. The drone that is out pulses or shoots by itself, fills her gauge, follows the
 * hero being played and decides which skill her button stands for. The tests swap drones by the
 * button or directly through ChangeDroneState, then read the drones, the gauge, the buffs and the
 * hit counter. The level tests run with two breakthroughs, and the last test looks at the buttons
 * in a real stage.
 */
#include "HeroTest.h"

#include "combat/battle/hud/SkillButton.h"
#include "combat/battle/hud/SkillButtonController.h"
#include "combat/heroes/verorov/VerorovAttackDroneUnit.h"
#include "combat/heroes/verorov/VerorovDefenceDroneUnit.h"
#include "combat/heroes/verorov/VerorovUnit.h"
#include "server/Player.h"
#include "support/game/StageTest.h"

namespace {

using enum VEROROV_DRONE_MODE_STATE;

class VerorovTest : public HeroTest {
protected:
    // A swap takes about a second, so this returns when the other drone is out. Clearing the
    // cooldown first lets it be used repeatedly.
    static void Swap(VerorovUnit& verorov) {
        verorov.GetSkillData(Skill2)->CoolTimeClear();
        verorov.SkillButtonInputDown(Skill2);
        Pass(1.1f);
    }
};

TEST_F(VerorovTest, PulsesFillTheGaugeThatOverchargesHerNormalAttack) {
    auto& verorov = Hero<VerorovUnit>("verorov");
    AIUnit& noa = Mate("noa");
    Pass(1.5f);
    EXPECT_EQ(verorov.GaugeValue(), 0) << "for a pulse that strikes nobody";
    const AIUnit& target = CountedTarget({0, 0, 2});
    // Three pulses in three seconds, each worth 10 of gauge because it strikes somebody.
    Pass(3);
    EXPECT_EQ(hits, 3);
    EXPECT_EQ(verorov.GaugeValue(), 30);
    EXPECT_NE(target.MainTarget(), verorov.DefenceDrone());

    // The gauge stops at 100 however much is added. When full it turns the normal attack into
    // Skill11, and ordering that empties it at once.
    verorov.AddGauge(500);
    EXPECT_EQ(verorov.GaugeValue(), 100);
    ASSERT_EQ(verorov.SelectNormalSkill(), Skill11);
    verorov.SkillButtonInputDown(Skill11);
    EXPECT_EQ(verorov.GaugeValue(), 0);
    EXPECT_EQ(verorov.SelectNormalSkill(), Skill1);
    EXPECT_EQ(Stacks(noa, "buff_verorov_01_normal_01"), 1);
}

TEST_F(VerorovTest, ASwapTakesItsTimeAndRefusesOrdersMeanwhile) {
    auto& verorov = Hero<VerorovUnit>("verorov");
    // Both drones exist for as long as she does and a swap merely changes which is active, so
    // these references stay good throughout.
    const AIModule &attack = *verorov.AttackDrone(), &defence = *verorov.DefenceDrone();
    EXPECT_EQ(Stacks(verorov, "buff_verorov_drone_def_passive_01"), 1);
    verorov.SkillButtonInputDown(Skill2);
    // At 0.8 seconds the old drone is still out and an order is refused. By 1.2 the other has
    // taken its place, with its own buff and its own skill on the same button.
    Pass(0.8f);
    EXPECT_TRUE(defence.Active() && !attack.Active());
    verorov.SkillButtonInputDown(Skill3);
    EXPECT_FALSE(verorov.IsSkillActive());
    Pass(0.4f);
    EXPECT_TRUE(!defence.Active() && attack.Active());
    EXPECT_EQ(verorov.SelectSkillState(Skill3), Skill8);
    EXPECT_EQ(Stacks(verorov, "buff_verorov_drone_def_passive_01"), 0);
    EXPECT_EQ(Stacks(verorov, "buff_verorov_drone_atk_passive_01"), 1);

    verorov.GetSkillData(Skill2)->CoolTimeClear();
    // Her own slowness must not stretch the swap: it still ends between 0.9 and 1.1 seconds, not
    // after two. The drone that arrives takes over her time scale.
    verorov.SetUnitTimeScale(0.5f);
    verorov.SkillButtonInputDown(Skill2);
    Pass(0.9f);
    EXPECT_TRUE(!defence.Active() && !attack.Active());
    Pass(0.2f);
    EXPECT_TRUE(defence.Active());
    EXPECT_EQ(defence.UnitTimeScale(), 0.5f);
    EXPECT_EQ(verorov.SelectSkillState(Skill3), Skill3);
}

TEST_F(VerorovTest, TheDronesFollowThePlayedHeroAndComeBackWithHerFromDeath) {
    auto& verorov = Hero<VerorovUnit>("verorov");
    AIUnit& noa = Mate("noa");
    battle->SetSelectModule(&noa);
    verorov.SetLevel(40);
    Frames(2);
    EXPECT_EQ(verorov.DefenceDrone()->Level(), 40) << "which counts against higher levels in PvP";
    // The drone goes to the hero being played, not to its owner, and its buff moves along with it.
    EXPECT_EQ(verorov.DefenceDrone()->Position(), noa.Position());
    EXPECT_EQ(Stacks(noa, "buff_verorov_drone_def_passive_01"), 1);
    EXPECT_EQ(Stacks(verorov, "buff_verorov_drone_def_passive_01"), 0);

    verorov.ChangeDroneState();
    verorov.Death();
    ASSERT_TRUE(WaitFor([&] { return !verorov.Active(); }, 10));
    EXPECT_FALSE(verorov.DefenceDrone()->Active() || verorov.AttackDrone()->Active());
    verorov.SetActiveInBattle(true);
    // The drone that was out when she died is the one that returns, so her skill button still
    // stands for Skill8.
    EXPECT_TRUE(verorov.AttackDrone()->Active() && !verorov.DefenceDrone()->Active());
    EXPECT_EQ(verorov.SelectSkillState(Skill3), Skill8);
}

TEST_F(VerorovTest, ADronesGiftIsForWhoIsPlayedAndGoesWithTheDrone) {
    auto& verorov = Hero<VerorovUnit>("verorov");
    AIUnit &noa = Mate("noa"), &canna = Mate("canna");
    // Adds up the buffs of both drones, so a zero means that neither has left anything on the
    // hero.
    const auto gifts = [](const AIModule& hero) {
        return Stacks(hero, "buff_verorov_drone_atk_passive_01") +
               Stacks(hero, "buff_verorov_drone_def_passive_01");
    };
    verorov.ChangeDroneState();
    battle->SetSelectModule(&noa);
    Pass(1.1f);
    EXPECT_EQ(Stacks(noa, "buff_verorov_drone_atk_passive_01"), 1);
    EXPECT_EQ(gifts(verorov), 0);

    verorov.Death();
    Frames(2);
    EXPECT_EQ(gifts(noa), 0);
    // With the owner dead, choosing another hero must not hand the gift out again.
    battle->SetSelectModule(&canna);
    Frames(2);
    EXPECT_EQ(gifts(canna), 0);
}

TEST_F(VerorovTest, TheAttackDroneShootsAtWhatIsNearAlsoWhileSheIsOffTheField) {
    auto& verorov = Hero<VerorovUnit>("verorov");
    AIUnit& target = CountedTarget({7.2f, 0, 0});
    Swap(verorov);
    Pass(2.5f);
    EXPECT_EQ(hits, 0);
    // Moves him from 7.2 to 6.8, which is from just outside the drone's reach to just inside it.
    target.Teleport({6.8f, 0, 0});
    Pass(3);
    EXPECT_EQ(verorov.AttackDrone()->LockOnTarget(), &target);
    EXPECT_GT(hits, 0);

    verorov.ChangeModule(Spawn("CH_noa_01"), false);
    ASSERT_TRUE(WaitFor([&] { return !verorov.Active(); }, 5));
    hits = 0;
    // Read after she has left the field, so the 20 gained below come from the drone's two hits
    // while she is away.
    const float gauge = verorov.GaugeValue();
    Pass(2.1f);
    EXPECT_EQ(hits, 2);
    EXPECT_EQ(verorov.GaugeValue(), gauge + 20);
}

TEST_F(VerorovTest, ADronesBuffsAddToItsMultiplierUntilTheyEnd) {
    auto& verorov = Hero<VerorovUnit>("verorov");
    GiveStats(verorov);
    AIUnit& target = CountedTarget({0, 0, 2});
    VerorovDroneUnit& drone = *verorov.DefenceDrone();
    const auto pulse = [&] {
        // Waits for the next hit and returns the damage it brought. The count is copied when the
        // inner lambda is made, while hits itself is read anew at each check.
        return DamageBy(verorov, target, [&] { WaitFor([&, before = hits] { return hits > before; }); });
    };
    const float buffed = pulse();
    EXPECT_FLOAT_EQ(drone.BuffMultiplier(), 0.05f);
    Pass(5);
    EXPECT_EQ(drone.BuffMultiplier(), 0);
    // The bonus is added to the multiplier, not multiplied with it: 0.30 against 0.25 gives a
    // ratio of 1.2.
    EXPECT_NEAR(buffed / pulse(), (0.25f + 0.05f) / 0.25f, 0.08f);
}

TEST_F(VerorovTest, HerSwapSkillOrdersTheDroneThatIsOutForNoGauge) {
    auto& verorov = Hero<VerorovUnit>("verorov");
    CountedTarget({0, 0, 2});
    verorov.SkillButtonInputDown(Skill6);
    Pass(2.1f);
    EXPECT_EQ(hits, 16);
    // Sixteen hits and still no gauge, unlike the drone's ordinary pulses, which give 10 each.
    EXPECT_EQ(verorov.GaugeValue(), 0);
}

TEST_F(VerorovTest, WhatHerDroneDoesCountsAsHers) {
    auto& verorov = Hero<VerorovUnit>("verorov");
    AIUnit& target = CountedTarget({0, 0, 2});
    int kills = 0;
    verorov.OnKillEvent.Add([&] { ++kills; });
    Pass(2.5f);
    ASSERT_GT(Lost(target), 0);
    EXPECT_NEAR(verorov.BattleStat->AttackDamage, Lost(target), 2);
    // Leaves him one point, so the drone's next pulse kills him. The kill must be reported to her,
    // and once.
    target.SetCurrentHitPoint(1);
    Pass(1.1f);
    EXPECT_TRUE(target.IsDead());
    EXPECT_EQ(kills, 1);
}

TEST_F(VerorovTest, InTheArenaHerDroneComesAndStopsWithHer) {
    MakePvp();
    auto& verorov = Hero<VerorovUnit>("verorov");
    CountedTarget({0, 0, 2}).IsPvPEnemy = true;
    verorov.SetActiveInBattle(false);
    hits = 0;
    Pass(3);
    EXPECT_EQ(hits, 0);
    verorov.SetActiveInBattle(true);
    Pass(3);
    // Reads the hits and sets them to 0 in one step, ready for the check after the end of the
    // stage.
    EXPECT_GT(std::exchange(hits, 0), 0);
    battle->IsEndStage = true;
    Pass(3);
    EXPECT_EQ(hits, 0);
}

TEST_F(VerorovTest, ADroneKeepsTheTimeOfTheHeroThatItFollows) {
    auto& verorov = Hero<VerorovUnit>("verorov");
    AIUnit& noa = Mate("noa");
    battle->SetSelectModule(&noa);
    battle->TimeScaleManual(0.05f, 1, 0.05f);
    verorov.SkillButtonInputDown(Skill2);
    // She leaves in the middle of the swap. Her own time returns to 1, the drone keeps the time of
    // the hero it follows, and the swap is still completed.
    verorov.SetActiveInBattle(false);
    Frames(2);
    EXPECT_EQ(verorov.UnitTimeScale(), 1);
    EXPECT_EQ(verorov.DefenceDrone()->UnitTimeScale(), noa.UnitTimeScale());
    Pass(1.1f);
    EXPECT_TRUE(verorov.AttackDrone()->Active());
}

// The parameter is her breakthrough. The tests run at 0 and at 7, and 7 is the value for which
// they expect the stronger numbers.
class VerorovLevelTest : public VerorovTest, public testing::WithParamInterface<int> {};

TEST_P(VerorovLevelTest, TheGuardSpinsEverFasterExplodesAndProtectsTheTeam) {
    const bool isLast = GetParam() == 7;
    auto& verorov = Hero<VerorovUnit>("verorov", GetParam());
    EXPECT_FLOAT_EQ(verorov.DefenceDrone()->ActiveACooltime(), isLast ? 5 : 10);
    AIUnit& noa = Mate("noa");
    CountedTarget({0, 0, 2});
    verorov.SkillButtonInputDown(Skill3);
    EXPECT_EQ(verorov.GaugeValue(), isLast ? 30 : 20);
    Pass(0.95f);
    EXPECT_EQ(hits, 3);
    verorov.SkillButtonInputDown(Skill2);
    // A swap ordered while the guard spins is refused, so the mode stays as it was.
    EXPECT_EQ(verorov.DroneMode(), defense);
    Pass(1.15f);
    // Three hits came in the first 0.95 seconds and thirteen more in the next 1.15, the explosion
    // included.
    EXPECT_EQ(hits, 16);
    EXPECT_EQ(Stacks(noa, isLast ? "buff_verorov_drone_activeB_def_breakthrough_01"
                                 : "buff_verorov_drone_activeB_def_01"),
              1);
    Pass(0.5f);
    EXPECT_EQ(hits, 17) << "the pulse has waited for it";
}

TEST_P(VerorovLevelTest, ASalvoFollowsItsTargetOrLandsAheadOfHer) {
    const int missiles = GetParam() == 7 ? 7 : 5;
    auto& verorov = Hero<VerorovUnit>("verorov", GetParam());
    AIUnit& target = CountedTarget({-7.5f, 0, 0});
    const auto salvo = [&] {
        MakeReady(verorov, Skill8);
        verorov.AttackDrone()->SetActiveInBattle(true);  // its timers start over
        hits = 0;
        Use(verorov, Skill8);
    };
    Swap(verorov);
    salvo();
    // The target is moved far away after the launch, and still the full salvo of 5 or 7 has to hit
    // him.
    target.Teleport({-30, 0, 0});
    Pass(2);
    EXPECT_EQ(hits, missiles);

    // The same missiles again, which must have forgotten him.
    Pass(1);
    // Turns her to face along z, so that the new target 8 ahead lies where missiles without a
    // target come down.
    verorov.SetRotation({1, 0, 0, 0});
    salvo();
    const AIUnit& ahead = Target({0, 0, 8});
    Pass(2);
    // The counter belongs to the first target. Zero means that none of the reused missiles went
    // after him again.
    EXPECT_EQ(hits, 0);
    EXPECT_GT(Lost(ahead), 0);
}

INSTANTIATE_TEST_SUITE_P(Breakthrough, VerorovLevelTest, testing::Values(0, 7));

using VerorovStageTest = StageTest;

TEST_F(VerorovStageTest, HerButtonsShowWhatTheyStandFor) {
    Edit([](server::Player& player) {
        // She has to belong to the player before she can be put into the team.
        if (!player.Owns("CH_verorov_01")) player.AddHero("CH_verorov_01");
    });
    UseTeam({"CH_noa_01", "CH_verorov_01"}, 30);
    ASSERT_TRUE(Enter("stage_main_01_01"));
    Battle().ToForceAutoOff();
    auto& verorov = dynamic_cast<VerorovUnit&>(Hero(1));
    EXPECT_EQ(verorov.DefenceDrone()->FollowTarget(), &Hero(0));
    using enum CharacterState;
    const auto button = [](CharacterState slot) {
        return Battle().SkillButtonController()->GetSkillButton(slot);
    };

    verorov.ChangeDroneState();
    // A swap dims the button while it lasts, but not when another hero is being played, since the
    // buttons then show his skills.
    EXPECT_FALSE(button(Skill2)->_customDimmed->ActiveSelf()) << "they are Noa's";
    Pass(1.1f);
    EXPECT_TRUE(button(Skill3)->ActiveSelf());
    Battle().SelectCharacterSwap(1, true);
    EXPECT_TRUE(button(Skill8)->ActiveSelf() && !button(Skill3)->ActiveSelf());

    // Now she is the one played, so the swap dims the button for a while. The full gauge also puts
    // Skill11 in the place of Skill1.
    verorov.ChangeDroneState();
    verorov.AddGauge(100);
    EXPECT_TRUE(button(Skill2)->_customDimmed->ActiveSelf());
    EXPECT_TRUE(button(Skill11)->ActiveSelf() && !button(Skill1)->ActiveSelf());
    Pass(0.6f);
    EXPECT_FALSE(button(Skill2)->_customDimmed->ActiveSelf());
    EXPECT_TRUE(button(Skill3)->ActiveSelf() && !button(Skill8)->ActiveSelf());
}

}  // namespace
