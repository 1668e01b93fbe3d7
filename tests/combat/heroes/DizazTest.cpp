/*
 * Checks a hero who charges a rush by holding its key and who can set himself on fire. Burning
 * stands in for a full charge and keeps his passive awake, but it also costs him hit points and
 * can kill him.
 */
#include "HeroTest.h"

#include "combat/heroes/dizaz/DizazUnit.h"

namespace {

// The charge grows with the time held and is full at 1.5: 0.3 / 1.5 = 0.2 and 0.9 / 1.5 = 0.6,
// while 2 stays at 1. The rush covers 6 times the charge, so 0.2 carries him 1.2 ahead.
struct RushCase {
    float held;
    bool burns;
    int blows;
    float charge;
};

class DizazRushTest : public HeroTest, public testing::WithParamInterface<RushCase> {};

TEST_P(DizazRushTest, TheChargeSaysHowFarHeRushesAndWhetherASecondBlowFollows) {
    const RushCase& rush = GetParam();
    auto& dizaz = Hero<DizazUnit>("dizaz");
    if (rush.burns) Afflict(dizaz, dizaz, "buff_dizaz_burn_01");
    Use(dizaz, Skill3, rush.held);
    EXPECT_NEAR(dizaz.ChargeValue(), rush.charge, 0.05f);
    EXPECT_NEAR(dizaz.Position().z, 6 * rush.charge, 0.4f);
    EXPECT_FALSE(dizaz.IsChargeAttackHit) << "it struck nobody";

    const glm::vec3 start = dizaz.Position();
    int blows = 0;
    Target(start + glm::vec3(1.5f, 0, 3.5f)).OnHitEvent.Add([&](AIModule&) { ++blows; });
    dizaz.GetSkillData(Skill3)->CoolTimeClear();
    Use(dizaz, Skill3, rush.held);
    EXPECT_EQ(blows, rush.blows);
    EXPECT_GT(dizaz.Position().x, start.x) << "he turns to the enemy";
    EXPECT_LT(glm::distance(dizaz.Position(), start), 2) << "and stops before it";
}

INSTANTIATE_TEST_SUITE_P(Charges, DizazRushTest,
                         testing::Values(RushCase{0.3f, false, 1, 0.2f}, RushCase{0.9f, false, 2, 0.6f},
                                         RushCase{2, false, 2, 1}, RushCase{0, true, 2, 1}));

TEST_F(HeroTest, DizazRushesAtTheNearestMonsterAhead) {
    auto& dizaz = Hero<DizazUnit>("dizaz");
    Target({2.5f, 0, 3.5f});
    // This one is about 2 away and the other about 4.3. They stand on different sides, so the sign
    // of x tells whom he chose.
    Target({-0.5f, 0, 2});
    dizaz.FindEnemy(5);
    EXPECT_LT(dizaz.GetTransform().Forward().x, 0);
}

TEST_F(HeroTest, DizazCanBurnHimselfToDeath) {
    AIUnit& dizaz = Hero("dizaz");
    dizaz.SetCurrentHitPoint(2);
    Strike(dizaz, Skill2, 0, 1);
    EXPECT_TRUE(WaitFor([&] { return dizaz.IsDead(); }, 7));
}

TEST_F(HeroTest, DizazDodgesWithoutACharge) {
    AIUnit& dizaz = Hero("dizaz");
    Use(dizaz, Dash);
    EXPECT_GT(dizaz.Position().z, 2);
}

TEST_F(HeroTest, DizazHasHisPassiveExactlyWhileHeBurns) {
    for (const auto& [breakthrough, passive] :
         {std::pair{5, "buff_dizaz_passive_01"}, {6, "buff_dizaz_awaken_passive_01"}}) {
        AIUnit& dizaz = Hero("dizaz", breakthrough);
        for (int fire = 0; fire < 2; ++fire) {
            EXPECT_EQ(Stacks(dizaz, passive), 0);
            Strike(dizaz, Skill2, 0, 1);
            EXPECT_EQ(Stacks(dizaz, passive), 1);
            // The fire is put out by hand, and the second round shows that the passive can return
            // after it was lost.
            dizaz.EndBuff("buff_dizaz_burn_01");
            Frames(3);
        }
        dizaz.SetActiveInBattle(false);
    }
}

}  // namespace
