/*
 * Checks how this hero's running speed dies away and when an attack blends out of it. Speed and
 * animator are read at set moments after a start, an attack or an interruption.
 */
#include "HeroTest.h"

#include "combat/heroes/rudarezura/RudarezuraUnit.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/PathFollower.h"

namespace {

TEST_F(HeroTest, RudarezuraLetsHerSpeedRunDown) {
    auto& hero = Hero<RudarezuraUnit>("rudarezura");
    hero.SetFloatSpeed(1);
    hero.RudarezuraStandUpStart();
    Pass(0.25f);
    // Starting from 1, half the speed is gone after 0.25 seconds, and after 0.6 nothing is left.
    EXPECT_NEAR(hero.GetSpeed(), 0.5f, 0.15f);
    Pass(0.35f);
    EXPECT_EQ(hero.GetSpeed(), 0);
}

TEST_F(HeroTest, RudarezuraBlendsIntoAnAttackOnlyOutOfAGlide) {
    auto& hero = dynamic_cast<RudarezuraUnit&>(Spawn("CH_rudarezura_01"));
    // With the other skills switched off, her choice can't fall on them.
    for (const CharacterState slot : {Skill2, Skill3, Skill4})
        hero.GetSkillData(slot)->SkillUseData.SetSkillEnable(false);
    // At 11.5 she has to run up first, which gives the glide that the attack blends out of.
    const AIUnit& target = Target({0, 0, 11.5f});
    battle->SetAutoControllMode(AutoControllState::AllAuto);
    battle->SetSelectModule(&hero);
    EXPECT_EQ(hero.AiPath()->maxAcceleration, 4);
    const auto blends = [&] {
        EXPECT_TRUE(WaitFor([&] { return hero.IsSkillPlay(); }, 6));
        Pass(0.1f);
        return hero.GetAnimator()->InTransition();
    };
    EXPECT_TRUE(blends());
    EXPECT_GT(hero.GetSpeed(), 1);
    Pass(0.2f);
    EXPECT_FALSE(hero.GetAnimator()->InTransition());

    // Cut off, she must not glide on the spot.
    hero.ForceChangeToIdle();
    Frames(2);
    EXPECT_EQ(hero.GetSpeed(), 0);
    // The second attack starts near the target from a standstill, so there is no run to blend
    // from, yet it must still hit.
    hero.Recycle();
    EXPECT_FALSE(blends());
    EXPECT_TRUE(WaitFor([&] { return Lost(target) > 0; }, 3));
}

}  // namespace
