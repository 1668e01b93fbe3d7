/*
 * Checks a hero whose hits can wake a passive that makes him faster and lets him glow, and who
 * strikes more often with a repeated skill from a certain breakthrough on.
 */
#include "HeroTest.h"

#include "combat/figures/Figure.h"

namespace {

TEST_F(HeroTest, DezidevAloneGlowsWhileHisHitsKeepHisPassiveAwake) {
    AIUnit &dezidev = Hero("dezidev"), &twin = Mate("dezidev");
    Target();
    const auto glow = [](const AIUnit& hero) {
        return hero.GetInChildren<Figure>()->GetMaterial().Float("_RimForce");
    };
    // How many hits wake the passive isn't fixed, so he strikes until his speed leaves 1, at most
    // 200 times.
    for (int i = 0; i < 200 && dezidev.AttackSpeed() == 1; ++i) {
        Strike(dezidev, Skill1);
        Frames(1);
    }
    EXPECT_FLOAT_EQ(dezidev.AttackSpeed(), 1.25f);
    EXPECT_LT(glow(dezidev), 0.5f);
    Pass(0.4f);
    EXPECT_EQ(glow(dezidev), 1);
    EXPECT_EQ(glow(twin), 0);
    Pass(5.2f);
    EXPECT_EQ(dezidev.AttackSpeed(), 1);
    EXPECT_EQ(glow(dezidev), 0);
}

class DezidevTest : public HeroTest, public testing::WithParamInterface<int> {};

TEST_P(DezidevTest, OnceAwakenedHeUsesASkillTwiceInARow) {
    AIUnit& dezidev = Hero("dezidev", GetParam());
    CountedTarget({0, 0, 3.5f});
    Use(dezidev, Skill3);
    Use(dezidev, Skill3);
    Pass(2);
    // Two uses make 2 * 3 = 6 hits before he is awakened and twice as many after.
    EXPECT_EQ(hits, GetParam() == 5 ? 6 : 12);
}

INSTANTIATE_TEST_SUITE_P(Breakthrough, DezidevTest, testing::Values(5, 6));

}  // namespace
