/*
 * Tests a hero and the monster that shares his name, called the shadow here. For the hero it
 * counts hits per target, to see where and how often the charge, the toad and the waves strike.
 * The shadow gets its skills through Order and is watched for where it lands, when its blow falls
 * and which states it leaves behind when cut off. The final case loads a stage with a wall and
 * checks that its leaps end on firm ground.
 */
#include "HeroTest.h"

#include "combat/visuals/IndicatorObject.h"
#include "support/game/StageTest.h"

#include <algorithm>

namespace {

class ZoderuraTest : public HeroTest {
protected:
    // Starts a monster's skill through the same button input that heroes use, so that the test
    // picks the moment.
    static void Order(AIUnit& monster, CharacterState slot) {
        monster.SkillButtonInputDown(slot, false, true);
    }
};

TEST_F(ZoderuraTest, HisChargeRamsEachEnemyOnItsWayOnce) {
    AIUnit& zoderura = Hero("zoderura");
    // Separate counters, because one total could not tell a double hit on the way from a hit on
    // the enemy aside.
    int onTheWay = 0, aside = 0;
    CountHits(Target({1, 0, 2}), onTheWay);
    CountHits(Target({4, 0, 2}), aside);
    Use(zoderura, Skill3);
    // He has to run past the enemies at z 2, so the single hit isn't due to stopping at the first
    // one.
    EXPECT_GT(zoderura.Position().z, 5);
    EXPECT_EQ(onTheWay, 1);
    EXPECT_EQ(aside, 0);
}

TEST_F(ZoderuraTest, HisToadStampsAsOftenInStoppedTime) {
    AIUnit& zoderura = Hero("zoderura");
    CountedTarget();
    int usual = 0;
    // The first round runs at normal speed and sets the measure. In the second, two of the three
    // scales drop to a twentieth while the middle one stays at 1.
    for (const float others : {1.0f, 0.05f}) {
        battle->TimeScaleManual(others, 1, others);
        // Both rounds must start from the same place, or the distance to the target would change
        // the count.
        zoderura.SetPosition({0, 0, 0});
        MakeReady(zoderura, Skill2);
        hits = 0;
        Use(zoderura, Skill2);
        Pass(6);
        if (others == 1) usual = hits;
    }
    // Guards the comparison below, which would also hold if the toad had not stamped at all.
    EXPECT_GT(usual, 3);
    EXPECT_EQ(hits, usual);
}

TEST_F(ZoderuraTest, OnlyAwakenedDoesAKillEndTheCooldown) {
    for (const int breakthrough : {5, 6}) {
        AIUnit& zoderura = Hero("zoderura", breakthrough);
        AIUnit& victim = Target({1, 0, 2});
        // One hit point is left, so the charge is sure to kill.
        victim.SetCurrentHitPoint(1);
        Use(zoderura, Skill3);
        EXPECT_TRUE(victim.IsDead());
        // The cooldown goes on at breakthrough 5 and is over at 6.
        EXPECT_EQ(zoderura.GetSkillData(Skill3)->IsCoolTime(), breakthrough == 5);
    }
}

TEST_F(ZoderuraTest, TheWavesComeWhereTheSpecialBeganEvenAfterHeHasLeft) {
    AIUnit& zoderura = Hero("zoderura");
    int atTheSpot = 0, whereHeGoes = 0;
    CountHits(Target(), atTheSpot);
    CountHits(Target({20, 0, 2}), whereHeGoes);
    zoderura.SkillButtonInputDown(Skill4);
    Pass(1);
    EXPECT_EQ(atTheSpot, 0);
    // He leaves before the first wave. Two hits at the old spot and none at the new one show that
    // the waves keep the place where he began.
    zoderura.SetPosition({20, 0, 0});
    Pass(1);
    EXPECT_EQ(atTheSpot, 2);
    // Taking him off the field must not cancel the third wave.
    zoderura.SetActiveInBattle(false);
    Pass(2);
    EXPECT_EQ(atTheSpot, 3);
    EXPECT_EQ(whereHeGoes, 0);
}

TEST_F(ZoderuraTest, TheShadowLeapsToThePlayedHeroIfThereIsOne) {
    battle->InitializeIndicatorCache("CircleIndicator");
    AIUnit& shadow = Dummy("MN_zoderura_01", {5, 0, -8});
    // Nobody is played yet, so the leap has no one to go to and the shadow has to stay near z -8.
    Order(shadow, Skill3);
    ASSERT_TRUE(WaitFor([&] { return !shadow.IsSkillActive(); }, 5));
    EXPECT_NEAR(shadow.Position().z, -8, 0.1f);

    const AIUnit& hero = Hero("noa");
    shadow.GetSkillData(Skill3)->CoolTimeClear();
    Order(shadow, Skill3);
    Pass(1);
    // It comes down two units from the hero, not on top of her.
    EXPECT_NEAR(glm::distance(shadow.Position(), hero.Position()), 2, 0.1f);
    // The warning circle counts as right when it lies within 0.2 units of the shadow itself.
    const auto marksItsPlace = [&](const IndicatorObject* mark) {
        return glm::distance(mark->GetTransform().Position(), shadow.Position()) < 0.2f;
    };
    EXPECT_TRUE(std::ranges::any_of(world.FindComponents<IndicatorObject>(), marksItsPlace));
    EXPECT_TRUE(WaitFor([&] { return Lost(hero) > 0; }, 2));
}

TEST_F(ZoderuraTest, TheShadowChargesWithItsSecondStep) {
    CountHits(Target({1, 0, 3}, "CH_noa_01"));
    AIUnit& shadow = Dummy("MN_zoderura_01");
    Order(shadow, Skill4);
    // Nothing may hit during the first step. The one hit has to come before the skill ends.
    Pass(0.8f);
    EXPECT_EQ(hits, 0);
    ASSERT_TRUE(WaitFor([&] { return !shadow.IsSkillActive(); }, 5));
    EXPECT_EQ(hits, 1);
}

TEST_F(ZoderuraTest, TheShadowWaitsBehindItsVictimAndThawsWhenCutOff) {
    const AIUnit& victim = Target({0, 0, 6}, "CH_noa_01");
    AIUnit& shadow = Dummy("MN_zoderura_01");
    Order(shadow, Skill2);
    // The victim stands at z 6 and the shadow starts far short of 4, so passing that mark means it
    // has moved in on its victim.
    ASSERT_TRUE(WaitFor([&] { return shadow.Position().z > 4; }, 3));
    // The blow falls between 1.3 and 1.8 seconds after the shadow has arrived.
    Pass(1.3f);
    EXPECT_EQ(Lost(victim), 0);
    Pass(0.5f);
    EXPECT_GT(Lost(victim), 0);

    ASSERT_TRUE(WaitFor([&] { return !shadow.IsSkillActive(); }, 5));
    shadow.GetSkillData(Skill2)->CoolTimeClear();
    Order(shadow, Skill2);
    // Early in the skill its hit lag is 0, which holds it still. Breaking the skill off at this
    // point must bring back 1, or the shadow would stay frozen.
    Pass(0.2f);
    EXPECT_EQ(shadow.HitLag(), 0);
    shadow.ForceDisposeSkill(true, false);
    EXPECT_EQ(shadow.HitLag(), 1);
}

TEST_F(ZoderuraTest, NothingHurtsTheShadowWhileItGathersItsGreatBlow) {
    AIUnit& shadow = Dummy("MN_zoderura_01");
    Order(shadow, Skill7);
    Pass(0.5f);
    EXPECT_TRUE(shadow.PerfectDefense());
    ASSERT_TRUE(WaitFor([&] { return !shadow.IsSkillActive(); }, 5));
    EXPECT_FALSE(shadow.PerfectDefense());

    shadow.GetSkillData(Skill7)->CoolTimeClear();
    Order(shadow, Skill7);
    Pass(0.5f);
    // The stun lands while the protection is on, which must go although the skill doesn't reach
    // its normal end.
    Afflict(shadow, Mate("noa"), "debuff_stun_01");
    Pass(4);
    EXPECT_FALSE(shadow.PerfectDefense()) << "after it was cut off";
}

using ZoderuraStageTest = StageTest;

TEST_F(ZoderuraStageTest, TheShadowFollowsNobodyIntoTheWall) {
    UseTeam({"CH_noa_01"}, 60);
    ASSERT_TRUE(Open("r_stage_main_02_03"));
    Battle().ToForceAutoOff();
    AIModule& victim = Hero(0);
    victim.NeverDie = true;
    // Called again at each check below, so that no blow can push the victim away from the wall.
    const auto standAtTheWall = [&] {
        victim.SetPosition({10.6f, 0, 0});
        // He looks away from the wall, so a place behind his back would lie inside it.
        victim.SetRotation(LookRotation({-1, 0, 0}));
    };
    standAtTheWall();
    AIModule& shadow = BringMonster("MN_zoderura_01", {-5, 0, 0});
    Pass(2);
    for (const CharacterState ambush : {CharacterState::Skill2, CharacterState::Skill3}) {
        WaitFor([&] { return !shadow.IsSkillActive(); }, 5);
        // The wait before may run out with a skill still active; this ends it so that the ambush
        // can start.
        shadow.ForceDisposeSkill(true, false);
        shadow.GetSkillData(ambush)->CoolTimeClear();
        shadow.SkillButtonInputDown(ambush, false, true);
        float farthest = 0;
        // Ends early just when the shadow falls below the ground. Otherwise it watches for the
        // full five seconds, and the result shows in the values checked afterwards.
        WaitFor(
            [&] {
                standAtTheWall();
                farthest = std::max(farthest, shadow.Position().x);
                return shadow.Position().y < -1;
            },
            5);
        // More than 10 proves that it leaped at all, as it stood at -5. Less than 11 keeps it in
        // front of the wall.
        EXPECT_GT(farthest, 10) << "it has come";
        EXPECT_LT(farthest, 11) << "where the wall begins";
        EXPECT_NEAR(shadow.Position().y, 0, 0.2f);
    }
}

}  // namespace
