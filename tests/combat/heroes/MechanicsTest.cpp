/*
 * Tests what heroes and bosses have in common: skills without a cast, charges, movement in stopped
 * time, argument lists, groggy bosses, scripted boss skills and sounds. QuickHero and ChargingHero
 * each switch one mechanic on for Skill2, and Make puts them onto a figure in place of the unit it
 * came with. The other tests take heroes and bosses by their table ids, or read a breakthrough
 * list directly. Where a test loops over several cases, they share one arena, so each round has to
 * leave the field ready for the next.
 */
#include "HeroTest.h"

#include "combat/heroes/mechanics/NoCastUnit.h"
#include "combat/heroes/mechanics/PreChargeUnit.h"
#include "core/ResourceManager.h"
#include "engine/audio/AudioSource.h"
#include "engine/object/Registration.h"
#include "engine/physics/BoxCollider.h"

namespace {

struct QuickHero : NoCastUnit {
    // Being listed here is all that sends Skill2 down the path without a cast.
    QuickHero() { _noCastSkill = {CharacterState::Skill2}; }
};

struct ChargingHero : PreChargeUnit {
    ChargingHero() {
        PreChargeSkillData& charge = _preChargeSkill[CharacterState::Skill2];
        // Two ranks, at 0.5 and 1. The charge test holds the button for 0.2 and 2 seconds, below
        // the first and above the last.
        charge.ChargeRank = {{.ChargeValue = 0.5f}, {.ChargeValue = 1}};
    }
    std::string StepAnimation(SkillData& skill, const Skill_TableData& row) override {
        // Read before the base class goes on, so it tells whether a rank had been reached at the
        // moment of firing.
        firedWithRank = _preChargeSkill[CharacterState::Skill2].GetAnimationKey().has_value();
        return PreChargeUnit::StepAnimation(skill, row);
    }
    bool firedWithRank = false;
};

// The shared mechanics, each on the rows and the figure of Sinsi.
class MechanicsTest : public HeroTest {
protected:
    static void SetUpTestSuite() {
        HeroTest::SetUpTestSuite();
        REGISTER_COMPONENT(QuickHero, NoCastUnit);
        REGISTER_COMPONENT(ChargingHero, PreChargeUnit);
    }

    template <class Kind>
    Kind& Make() {
        Object& object = *ResourceManager::Instance()->Create("FAB_CH_sinsi_01");
        // The unit that came with the figure has to be gone at once, or the object would hold two
        // when the new one is added.
        Object::DestroyNow(*object.Get<AIUnit>());
        Kind& hero = object.Add<Kind>();
        // The new unit gets its table key before Init and Setting run.
        hero.SetTableKey("CH_sinsi_01");
        hero.Init();
        hero.Setting();
        // With auto play off and this hero selected, only the test's own presses start skills.
        battle->SetAutoControllMode(AutoControllState::AutoOff);
        battle->SetSelectModule(&hero);
        hero.SetDPByRate(100);
        Frames(3);
        return hero;
    }
};

TEST_F(MechanicsTest, InStoppedTimeALungeAndADashGoAsFarAsUsual) {
    AIUnit& shion = Hero("shion");
    for (const CharacterState slot : {Skill2, Dash, Skill1}) {
        // The target stays on the field, so the skill that needs it comes last and the others have
        // a free way.
        if (slot == Skill1) Target({0, 0, 4});  // a step out of her reach
        float ways[2] = {};
        for (const bool stopped : {false, true}) {
            const float others = stopped ? 0.05f : 1;
            battle->TimeScaleManual(others, 1, others);
            // Starting from the origin, the length of the end position is the way covered.
            shion.SetPosition({0, 0, 0});
            MakeReady(shion, slot);
            Use(shion, slot);
            ways[stopped] = glm::length(shion.Position());
        }
        // Without this, a hero who doesn't move at either speed would pass the comparison below.
        EXPECT_GT(ways[0], 0.9f);
        EXPECT_NEAR(ways[1], ways[0], 0.3f) << NameOf(slot);
    }
}

TEST_F(MechanicsTest, ASkillWithoutACastIsPaidAtOnceAndLeavesTheRunningOneAlone) {
    auto& hero = Make<QuickHero>();
    hero.SkillButtonInputDown(Skill1);
    Frames(3);
    hero.SkillButtonInputDown(Skill2);
    // The first skill stays the current one while the second already runs beside it.
    EXPECT_EQ(hero.CurrentActiveSkill(), Skill1);
    EXPECT_EQ(hero.RealActiveSkill(), Skill2);
    EXPECT_TRUE(hero.IsSkillPlay());
    // The press takes about 25 of the 100 DP right away.
    EXPECT_NEAR(hero.CurrentDp(), 75, 2);

    Pass(1);
    hero.SkillButtonInputDown(Skill2);
    // A second payment would leave about 50, so 74 or more shows that the press was refused.
    EXPECT_GE(hero.CurrentDp(), 74) << "it cools down";
    EXPECT_FALSE(hero.IsSkillActive());
}

TEST_F(MechanicsTest, AChargeWaitsForTheReleaseAndTakesNoOtherPress) {
    auto& hero = Make<ChargingHero>();
    for (const auto& [held, hasRank] : {std::pair(0.2f, false), {2.0f, true}}) {
        hero.GetSkillData(Skill2)->CoolTimeClear();
        hero.SkillButtonInputDown(Skill2);
        Pass(held);
        // Other buttons are turned down while the charge runs, and nothing is played until the
        // release.
        EXPECT_FALSE(hero.SkillButtonInputDown(Skill3));
        EXPECT_FALSE(hero.IsSkillPlay());
        hero.SkillButtonInputUp(Skill2);
        EXPECT_TRUE(hero.IsSkillPlay());
        EXPECT_EQ(hero.firedWithRank, hasRank);
        // Lets the skill finish before the next round charges it again.
        Pass(2);
    }
}

TEST_F(MechanicsTest, AChargeIsLostWithAStaggerAndOnLeavingTheField) {
    auto& hero = Make<ChargingHero>();
    const std::function<void()> mishaps[] = {
        [&] { hero.ToStiffness({1, 0, 0}, 0.2f); },
        [&] { hero.SetActiveInBattle(false), hero.SetActiveInBattle(true); }};
    for (const auto& mishap : mishaps) {
        hero.SkillButtonInputDown(Skill2);
        Pass(0.3f);
        ASSERT_TRUE(hero.IsCharging());
        mishap();
        // The late release must not fire what was lost.
        hero.SkillButtonInputUp(Skill2);
        EXPECT_FALSE(hero.IsCharging() || hero.IsSkillPlay());
        // The next round starts without clearing the cooldown, so it also relies on the skill
        // being ready again after a lost charge.
        Pass(1.5f);
    }
}

TEST_F(MechanicsTest, AListThatIsTooShortIsReportedAndNotReadPastItsEnd) {
    const BreakthroughArgs canna("canna");
    // Positions count from 0: the third list holds a 5 at position 1 and nothing at position 2.
    // Asking for that one gives the fallback 42 and an error that asks for 3 values.
    EXPECT_EQ(canna.Number(3, 1), 5);
    EXPECT_EQ(canna.Number(3, 2, 42), 42);
    TestLog::ExpectError("breakthrough_float_arg_03 of breakthrough_canna needs at least 3 values");
}

TEST_F(MechanicsTest, ABossWithoutDpIsGroggyUntilItsOwnDebuffEnds) {
    for (const auto& [tid, debuff] : {std::pair("MN_jangseunggwi_01", "debuff_base_groggy"),
                                      {"MN_seonangnamu_01", "debuff_seonangnamu_groggy"}}) {
        AIUnit& boss = Dummy(tid);
        boss.SetDPByRate(100);
        Pass(2);
        const Object& dazed = *boss.GetObject().Find("Dazed");
        boss.SetDPByRate(0);
        Pass(0.5f);
        EXPECT_EQ(Stacks(boss, debuff), 1) << tid;
        EXPECT_TRUE(dazed.ActiveSelf()) << tid;
        EXPECT_TRUE(WaitFor([&] { return !boss.IsGroggy(); }, 15)) << tid;
        EXPECT_EQ(boss.DeltaPointWeight(), 1);
        EXPECT_FALSE(dazed.ActiveSelf() || boss.PerfectDefense());

        // The second time the boss dies while groggy, so its debuff doesn't run out by itself and
        // death has to clear the sign.
        boss.SetDPByRate(0);
        ASSERT_TRUE(WaitFor([&] { return boss.IsGroggy(); }, 5)) << tid;
        boss.Death();
        Pass(0.2f);
        ASSERT_TRUE(boss.IsDead());
        EXPECT_FALSE(dazed.ActiveSelf()) << tid;
    }
}

TEST_F(MechanicsTest, TheTreeOfTheTrialBleedsLess) {
    AIUnit& hero = Hero("noa");
    const auto bleeding = [&](bool isTrial) {
        Object& object =
            *ResourceManager::Instance()->Create(isTrial ? "stage/bosses/TrialTree" : "stage/bosses/Tree");
        AIUnit& tree = *object.Get<AIUnit>();
        // The trees stand 100 apart, one on each side.
        tree.SetPosition({isTrial ? 50 : -50, 0, 0});
        Pass(2);
        Afflict(tree, hero, "debuff_bleed_01");
        EXPECT_TRUE(WaitFor([&] { return Lost(tree) > 0; }, 5));
        // Taken as soon as anything is lost, so it is the first loss of each tree that is
        // compared, not a sum over time.
        return Lost(tree);
    };
    const float usual = bleeding(false);
    EXPECT_NEAR(bleeding(true), usual / 2, 1);
}

TEST_F(MechanicsTest, TheBossesScriptedSkillsStrike) {
    AIUnit& hero = Hero("noa");
    hero.NeverDie = true;
    AIUnit& totem = Dummy("MN_jangseunggwi_01", {0, 0, 2});
    Pass(2);
    totem.SkillSelectAndActive(Skill7, false);
    const Object* refuge = world.Find("safeObj");
    ASSERT_TRUE(refuge);
    // The mirror image of the refuge on the other side of the boss: with the boss at (0, 0, 2) and
    // a refuge at (3, 0, 2) she goes to (-3, 0, 2).
    hero.SetPosition(2.0f * totem.Position() - refuge->GetTransform().Position());
    Pass(1.5f);
    EXPECT_EQ(Lost(hero), 0) << "there is no time to get away";
    EXPECT_TRUE(WaitFor([&] { return Lost(hero) > 0; }, 2));
    // Still active when the blow lands, so the wait below sees the skill really end.
    EXPECT_TRUE(totem.IsSkillActive());
    EXPECT_TRUE(WaitFor([&] { return !totem.IsSkillActive(); }, 2)) << "it never moves again";

    // So that every branch finds her, wherever it comes up.
    auto& field = hero.GetObject().Add<BoxCollider>();
    field.SetTrigger(true);
    field.SetSize({80, 2, 80});
    // Counting starts only now, and the totem leaves next, so the 8 hits below belong to the tree.
    CountHits(hero);
    totem.SetActiveInBattle(false);
    AIUnit& tree = Dummy("MN_seonangnamu_01", {20, 0, 0});
    Pass(2);
    tree.SkillSelectAndActive(Skill7, false);
    Pass(4);
    EXPECT_EQ(hits, 8);
}

TEST_F(MechanicsTest, WhatNeedsNoCastIsHeard) {
    Target();
    for (const auto& [name, slot] :
         {std::pair("reruz", Skill3), std::pair("riza", Skill4), std::pair("verorov", Skill2),
          std::pair("ruzudazuv", Skill2), std::pair("zivuve", Skill2), std::pair("zuvuze", Skill2)}) {
        AIUnit& hero = Hero(name);
        Pass(1);
        hero.SkillButtonInputDown(slot);
        // No time passes between the press and this check, so the sound has to be started by the
        // press itself.
        EXPECT_TRUE(std::ranges::any_of(hero.GetObject().GetAll<AudioSource>(), &AudioSource::IsPlaying))
            << name;
        // Each hero is gone before the next one is made.
        hero.GetObject().DestroyNow();
    }
}

}  // namespace
