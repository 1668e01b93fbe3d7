/*
 * Puts one hero on a field with a target, works her skills through button input, and reads the
 * outcome in hits, stacks, gauge, damage or position. Battle time moves only when a test lets it
 * pass, so the seconds given to the helpers are part of what is checked. Where one hero serves
 * several rounds, the slot is made ready again before it is used, and any shared hit count is set
 * back to zero.
 */
#include "HeroTest.h"

#include "combat/heroes/kit/WallLayers.h"
#include "combat/heroes/summer_reruz/SummerReruzSpecialProjectile.h"
#include "combat/heroes/summer_reruz/SummerReruzUnit.h"
#include "engine/physics/BoxCollider.h"

namespace {

class SummerReruzTest : public HeroTest {
protected:
    SummerReruzUnit& Reruz(int breakthrough = 0) { return Hero<SummerReruzUnit>("reruz_02", breakthrough); }
};

TEST_F(SummerReruzTest, AFullGaugeMakesHerHitsBleedUntilItHasDrained) {
    constexpr std::string_view bleeding = "debuff_PC_reruz_swimsuit_bleed_01";
    constexpr std::string_view tide = "buff_reruz_swimsuit_passive";
    SummerReruzUnit& reruz = Reruz();
    AIUnit& target = Target();
    Target({1, 0, 2});
    Use(reruz, Skill1);
    EXPECT_EQ(reruz.CurPassiveValue(), 5 + 5 + 2 + 7);
    EXPECT_EQ(Stacks(target, bleeding), 0);

    // The gauge is put just short of full, so a single blow tops it up, and that same blow must
    // already leave the bleed.
    reruz.SetPassiveStack(95);
    Strike(reruz, Skill1);
    EXPECT_EQ(Stacks(target, bleeding), 1);
    Pass(5);
    // Leaving the battle and coming back halfway must neither stop nor restart the drain: the tide
    // still stands after 5 + 4.5 seconds and is gone one second later.
    reruz.SetActiveInBattle(false);
    reruz.SetActiveInBattle(true);
    Pass(4.5f);
    EXPECT_EQ(Stacks(reruz, tide), 1);
    Pass(1);
    EXPECT_FALSE(reruz.IsPassiveOn());
    EXPECT_EQ(Stacks(reruz, tide), 0);
}

TEST_F(SummerReruzTest, AwakenedSheGainsMoreAndPunishesTheBleeding) {
    SummerReruzUnit& reruz = Reruz(6);
    AIUnit& target = Target();
    const auto blow = [&] { return DamageBy(reruz, target, [&] { Strike(reruz, Skill1); }); };
    // Measured before the target bleeds, as the base for both ratios. The first blow after the
    // affliction still has to match it; the second deals about a tenth more.
    const float plain = blow();
    EXPECT_EQ(reruz.CurPassiveValue(), 10);
    Afflict(target, reruz, "debuff_bleed_01");
    EXPECT_NEAR(blow() / plain, 1, 0.06f) << "only from the next blow on";
    EXPECT_NEAR(blow() / plain, 1.1f, 0.06f);

    Use(reruz, Skill4);
    EXPECT_TRUE(reruz.IsPassiveOn());
    EXPECT_GT(Stacks(target, "debuff_PC_reruz_swimsuit_awaken_bleed_01"), 0);
}

TEST_F(SummerReruzTest, TheWhirlpoolEndsInFullOnlyWhenHeldToTheEnd) {
    SummerReruzUnit& reruz = Reruz();
    CountedTarget();
    // The second number in each sum is the ending: 2 hits when the button is let go early, 4 when
    // it is held to the end. The rest grows with the hold, from none to 3 at 0.55 seconds and 9 at
    // 2.
    for (const auto& [held, expected] : {std::pair{0.0f, 2}, {2.0f, 9 + 4}, {0.55f, 3 + 2}}) {
        hits = 0;
        MakeReady(reruz, Skill2);
        Use(reruz, Skill2, held);
        EXPECT_EQ(hits, expected) << "held for " << held;
    }
}

TEST_F(SummerReruzTest, HerPoolsShowInHerBlowsAndNoDodgeLeavesOneBehind) {
    SummerReruzUnit& reruz = Reruz();
    for (const auto& [skill, name] : {std::pair{Skill1, "Eddy"}, {Skill2, "Whirlpool"}}) {
        const Object& pool = *reruz.GetObject().FindDescendant(name);
        reruz.SkillButtonInputDown(skill);
        EXPECT_TRUE(WaitFor([&] { return pool.ActiveSelf(); }, 1));
        for (int frames = 1; frames <= 14; ++frames) {
            // This dash cuts off the skill begun at the bottom of the pass before, which has run
            // one frame longer each time. That spreads the cut over the frames around the pool's
            // appearance. Both slots are made ready afterwards, or the next press could be
            // refused.
            Use(reruz, Dash);
            ASSERT_FALSE(pool.ActiveSelf()) << name << " after " << frames;
            for (const CharacterState slot : {skill, Dash}) MakeReady(reruz, slot);
            reruz.SkillButtonInputDown(skill);
            Frames(frames);
        }
    }
}

TEST_F(SummerReruzTest, SheSurfsWhileTheButtonIsHeldWithinHerTimes) {
    SummerReruzUnit& reruz = Reruz();
    const float speed = reruz.Stats().Current_Move_Speed() * 1.5f;
    // The ride follows the hold between two limits: a tap still gives 0.5 seconds, 1.2 stays 1.2,
    // and 3 is cut to 2.5. Starting from z = -10, the way covered is z + 10.
    for (const auto& [held, seconds] : {std::pair{0.0f, 0.5f}, {1.2f, 1.2f}, {3.0f, 2.5f}}) {
        reruz.SetPosition({0, 0, -10});
        MakeReady(reruz, Skill3);
        Use(reruz, Skill3, held);
        EXPECT_NEAR(reruz.Position().z + 10, speed * seconds, 1) << "held for " << held;
    }

    MakeReady(reruz, Skill3);
    battle->SetAutoControllMode(AutoControllState::AllAuto);
    // The slot is ready, so only the ride just finished can keep the computer from choosing it.
    // The choice is random, hence many draws.
    for (int draw = 0; draw < 60; ++draw) {
        reruz.SkillRandomSelect();
        ASSERT_NE(reruz.CurrentActiveSkill(), Skill3) << "so soon after a ride";
    }
}

TEST_F(SummerReruzTest, HerRideIsAsLongHoweverFastTheTimeRuns) {
    SummerReruzUnit& reruz = Reruz();
    const float way = reruz.Stats().Current_Move_Speed() * 1.5f * 2.5f;
    for (const float scale : {0.3f, 1.0f, 3.0f}) {
        battle->TimeScaleManual(scale, scale, scale);
        reruz.SetPosition({0, 0, -10});
        MakeReady(reruz, Skill3);
        // Dividing by the scale makes each hold cover the same 2.5 seconds of battle time: about
        // 8.3 seconds at 0.3, and about 0.83 at 3.
        Use(reruz, Skill3, 2.5f / scale);
        EXPECT_NEAR(reruz.Position().z + 10, way, 2) << "time runs at " << scale;
    }
}

TEST_F(SummerReruzTest, AFullRideStrikesSixTimesASecond) {
    SummerReruzUnit& reruz = Reruz();
    AIUnit& target = CountedTarget();
    reruz.SkillButtonInputDown(Skill3);
    ASSERT_TRUE(WaitFor(
        [&] {
            // She would leave a standing target behind, so it is put one unit ahead of her at each
            // check. The 15 hits in the middle are then 2.5 seconds at six a second.
            target.SetPosition(reruz.Position() + glm::vec3(0, 0, 1));
            return !reruz.IsSkillActive();
        },
        5));
    EXPECT_EQ(hits, 1 + 15 + 1) << "with a blow as she gets on, and one as she gets off";
}

TEST_F(SummerReruzTest, HerBoardTurnsAtAFixedRate) {
    SummerReruzUnit& reruz = Reruz();
    reruz.SkillButtonInputDown(Skill3);
    Pass(0.5f);
    reruz.MoveUpdate(0, 1, {0, 0, 1});
    const float turned = glm::degrees(std::acos(reruz.GetTransform().Forward().z));
    // The arc cosine of the forward z is her angle away from +z after one update. A frame time of
    // zero would satisfy this check too, which is why the next one asks for a real turn.
    EXPECT_NEAR(turned, 200 * reruz.UnitDeltaTime(), 0.1f);
    EXPECT_GT(turned, 0);
}

TEST_F(SummerReruzTest, WhateverCutsARideOffLeavesHerFitForTheNext) {
    SummerReruzUnit& reruz = Reruz();
    const std::function<void()> cuts[] = {[&] { reruz.ToStiffness({}, 0.1f); },
                                          [&] { reruz.ToAerial({0, 2, 0}); },
                                          [&] { reruz.SkillButtonInputDown(Dash); },
                                          [&] {
                                              reruz.SetActiveInBattle(false);
                                              reruz.SetActiveInBattle(true);
                                          }};
    for (const auto& cut : cuts) {
        MakeReady(reruz, Skill3);
        reruz.SkillButtonInputDown(Skill3);
        Pass(0.7f);
        ASSERT_TRUE(reruz.IsSurfing());
        cut();
        EXPECT_FALSE(reruz.IsSurfing());
        // Gives the cut time to wear off. The next round's check that she is surfing then proves
        // that nothing of the last ride was left to block a new one.
        Pass(2);
    }
}

TEST_F(SummerReruzTest, TheWaveStopsAtAWallStrikesToTheEndAndGoesBack) {
    Object& wall = Object::Create("Wall");
    wall.SetLayer(WallLayers::OuterWalls);
    // The wall's centre is half a unit behind z = 3, where the wave is expected to stop, at the
    // near face.
    wall.GetTransform().SetPosition({0, 0, 3.5f});
    wall.Add<BoxCollider>();
    SummerReruzUnit& reruz = Reruz();
    CountedTarget({0, 0, 1.5f});
    Strike(reruz, Skill4);
    const auto* wave = world.FindComponent<SummerReruzSpecialProjectile>();
    ASSERT_TRUE(wave);
    Pass(4.2f);
    EXPECT_NEAR(wave->GetTransform().Position().z, 3, 0.1f);
    EXPECT_EQ(hits, 15 + 1 + 2);
    // The same 18 hits seen as gauge: fifteen bring 1 each, one brings 2 and two bring 3 each, 23
    // in all.
    EXPECT_EQ(reruz.CurPassiveValue(), 15 * 1 + 2 + 2 * 3);
    Pass(1);
    // Asked through the pointer found while the wave was out, so the projectile has to outlive its
    // flight and not be destroyed at the end.
    EXPECT_FALSE(wave->IsOut());
}

}  // namespace
