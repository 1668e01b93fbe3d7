/*
 * Counts the hits of a heroine who throws blades and calls them back, and whose second skill
 * gathers towards a volley. Single shots raise a counter, and after enough of them the next shot
 * is a volley of six hits that resets it. The breakthrough sets how many singles that takes. Other
 * cases cover how wide the volley is, what a hit does to the cooldown of the special, and the
 * charges that combo steps add and the computer spends.
 */
#include "HeroTest.h"

#include "combat/heroes/zuvuze/ZuvuzeUnit.h"

namespace {

class ZuvuzeTest : public HeroTest {
protected:
    // Makes the skill ready before each use, so shots can follow each other without waiting for
    // the cooldown.
    static void Fire(AIUnit& zuvuze) {
        MakeReady(zuvuze, Skill2);
        Use(zuvuze, Skill2);
    }
};

TEST_F(ZuvuzeTest, HerBladesWaitAndCutAgainWhenSheCallsThemBack) {
    AIUnit& zuvuze = Hero("zuvuze");
    for (const float distance : {2.0f, 3.5f}) CountedTarget({0, 0, distance});
    // Throws, waits for the given time and sends the recall by hand, then lets the way back finish
    // before it reports the hits.
    const auto throwAndCall = [&](float seconds) {
        hits = 0;
        Strike(zuvuze, Skill1);
        Pass(seconds);
        zuvuze.CustomUnitEvent("ReturnObj");
        Pass(3);
        return hits;
    };
    // Two targets, each cut on the way out and on the way back, make four. A recall that comes too
    // early or too late leaves the two of the way out.
    EXPECT_EQ(throwAndCall(1), 4);
    EXPECT_EQ(throwAndCall(0.1f), 2) << "it hasn't arrived yet";
    EXPECT_EQ(throwAndCall(3.2f), 2) << "it has faded";
}

// Each parameter pairs a breakthrough with the number of single shots before the volley.
class ZuvuzeVolleyTest : public ZuvuzeTest, public testing::WithParamInterface<std::pair<int, int>> {};

TEST_P(ZuvuzeVolleyTest, AfterEnoughSingleBladesComesAVolley) {
    const auto [breakthrough, singles] = GetParam();
    auto& zuvuze = Hero<ZuvuzeUnit>("zuvuze", breakthrough);
    AIUnit& target = CountedTarget({0, 0, 4});
    const std::size_t listeners = zuvuze.OnTimeScaleChanged.Count();
    for (int shot = 0; shot < singles; ++shot) {
        // The side alternates with each shot: 0, 1, 0, 1 and so on.
        EXPECT_EQ(zuvuze.ActiveIndex, shot % 2);
        Fire(zuvuze);
    }
    Pass(1);
    EXPECT_EQ(hits, singles);

    const float damage = DamageBy(zuvuze, target, [&] {
        Fire(zuvuze);
        Pass(2);
    });
    // At breakthrough 1, for example, five singles and the volley make 5 + 6 = 11 hits.
    EXPECT_EQ(hits, singles + 6);
    EXPECT_EQ(zuvuze.ActiveCount, 0);
    // From breakthrough 3 on, the volley must do more than half a percent of the target's maximum
    // hit points, and below that it must not.
    EXPECT_EQ(damage > target.MaxHitPoint() * 0.005f, breakthrough >= 3) << damage;
    EXPECT_EQ(zuvuze.OnTimeScaleChanged.Count(), listeners);
}

INSTANTIATE_TEST_SUITE_P(Breakthrough, ZuvuzeVolleyTest,
                         testing::Values(std::pair(0, 6), std::pair(1, 5), std::pair(3, 4), std::pair(6, 3)));

TEST_F(ZuvuzeTest, HerVolleyIsAsWideWhicheverWaySheFaces) {
    AIUnit& zuvuze = Hero("zuvuze");
    AIUnit& target = CountedTarget();
    for (const float angle : {0.0f, 90.0f}) {
        const glm::quat facing = Euler({0, angle, 0});
        zuvuze.SetRotation(facing);
        // Turns the offset together with her, so the target keeps its place relative to her. At 90
        // degrees (1.7, 0, 5) becomes (5, 0, -1.7).
        target.SetPosition(facing * glm::vec3(1.7f, 0, 5));
        hits = 0;
        Strike(zuvuze, Skill2, 0, 1);
        Pass(2);
        EXPECT_EQ(hits, 3) << angle;
    }
}

TEST_F(ZuvuzeTest, ABladeOfActiveAShortensTheSpecialsCooldownOnce) {
    AIUnit& zuvuze = Hero("zuvuze", 1);
    Target({0, 0, 2});
    Target({0, 0, 4});
    SkillData& special = *zuvuze.GetSkillData(Skill4);
    special.CoolTimeOnly();
    Strike(zuvuze, Skill1);
    Strike(zuvuze, Skill2);
    Pass(1);
    // The blade passes two targets but takes off two percent once, and one second goes by. Of 20
    // seconds 20 * 0.98 - 1 = 18.6 remain, where two reductions would leave 18.2.
    EXPECT_NEAR(special.CurrentCoolTime, special.MaxCoolTime * 0.98f - 1, 0.1f);
}

TEST_F(ZuvuzeTest, LateStepsChargeActiveAAndTheComputerSpendsThat) {
    auto& zuvuze = Hero<ZuvuzeUnit>("zuvuze", 6);
    SkillUseData& charges = zuvuze.GetSkillData(Skill2)->SkillUseData;
    charges.SetLocalStack(0);
    // Five steps add three charges, so not every step gives one.
    for (int step = 0; step < 5; ++step) Strike(zuvuze, Skill1, step);
    EXPECT_EQ(charges.LocalStack(), 3);
    EXPECT_EQ(zuvuze.ActiveCount, 0);

    Use(zuvuze, Skill4);
    // The special adds three more to the three already there.
    EXPECT_EQ(charges.LocalStack(), 6);
    // Under the computer's control, Skill3 spends one charge on a shot, which also counts towards
    // the next volley.
    zuvuze.SetAiState(AiState::Hold);
    Strike(zuvuze, Skill3);
    EXPECT_EQ(charges.LocalStack(), 5);
    EXPECT_EQ(zuvuze.ActiveCount, 1);
}

}  // namespace
