/*
 * Checks a hero whose attacks build up to five stacks, which then pay for an active skill. It
 * follows the stacks through gain and spending and reads the effects on speed, cost and cooldown.
 */
#include "HeroTest.h"

#include "combat/heroes/ravav/RavavUnit.h"

namespace {

TEST_F(HeroTest, RavavsFullStacksPayForOneActiveSkill) {
    auto& ravav = Hero<RavavUnit>("ravav");
    ravav.AddStack(4);
    ASSERT_TRUE(WaitFor(
        [&] {
            // The condition presses the button at each poll, so she keeps attacking until the
            // fifth stack comes.
            ravav.SkillButtonInputDown(Skill1);
            return ravav.CurrentPassiveStack() == 5;
        },
        4));
    EXPECT_EQ(ravav.GetSkillData(Skill1)->PrograssIndex, 3);
    Pass(1);

    // With no DP left, only the stacks can pay for the skill.
    ravav.SetDPByRate(0);
    const float speed = ravav.AttackSpeed();
    Use(ravav, Skill2);
    EXPECT_EQ(ravav.CurrentPassiveStack(), 0);
    EXPECT_LT(ravav.GetTransform().Forward().z, -0.99f) << "she has turned round";
    EXPECT_EQ(Stacks(ravav, "buff_ravav_passive"), 1) << "though the skill has two steps";
    EXPECT_GT(ravav.AttackSpeed(), speed);
    EXPECT_EQ(ravav.GetFloat("NormalAttackSpeed"), ravav.AttackSpeed());
    EXPECT_EQ(ravav.GetSkillData(Skill3)->GetCostDP(ravav), 30);
}

TEST_F(HeroTest, RavavsBreakthroughsTradeStacksAndCooldown) {
    auto& ravav = Hero<RavavUnit>("ravav", 7);
    const SkillData& special = *ravav.GetSkillData(Skill4);
    Use(ravav, Skill4);
    EXPECT_EQ(ravav.CurrentPassiveStack(), 5);
    Use(ravav, Skill3);
    EXPECT_EQ(ravav.CurrentPassiveStack(), 1);

    const float left = special.CurrentCoolTime;
    // The stacks go from 1 to 4 and then to 5, but the cooldown may fall by only 4% of its maximum
    // in all.
    ravav.AddStack(3);
    ravav.AddStack(1);
    EXPECT_NEAR(special.CurrentCoolTime, left - special.MaxCoolTime * 0.04f, 0.001f)
        << "nothing for the last";
}

TEST_F(HeroTest, RavavsSkillsFollowHerAttackSpeedOnlySoFar) {
    AIUnit& ravav = Hero("ravav", 3);
    EXPECT_FLOAT_EQ(ravav.GetFloat("NormalAttackSpeed"), 1.15f);
    ravav.SetAttackSpeedMultiply(1.5f);
    // One multiplier of 1.5 gives each skill its own value, and the special stays at 1.
    ravav.AttackSpeedUpdate();
    EXPECT_FLOAT_EQ(ravav.GetFloat("ActiveAAttackSpeed1"), 1.1f);
    EXPECT_FLOAT_EQ(ravav.GetFloat("ActiveAAttackSpeed2"), 1.25f);
    EXPECT_FLOAT_EQ(ravav.GetFloat("ActiveBAttackSpeed"), 1.75f);
    EXPECT_FLOAT_EQ(ravav.GetFloat("SpecialAttackSpeed"), 1);
}

}  // namespace
