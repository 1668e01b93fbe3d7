/*
 * Checks a hero who throws rings and sets up a circle in which they go on striking. Blows are
 * counted through events on the target, so hits by projectiles show up along with those she
 * strikes herself. The circle's tests run at breakthrough 0 and 7, where costs, number of blows
 * and buffs differ. A stage test at the end covers strikers who are called in for a special.
 */
#include "HeroTest.h"

#include "combat/heroes/raraze/RarazeUnit.h"
#include "engine/physics/Body.h"
#include "support/game/StageTest.h"

namespace {

class RarazeTest : public HeroTest {
protected:
    // How often the unit loses hit points from now on.
    std::shared_ptr<int> CountBlows(AIModule& unit) {
        // The handler shares ownership of the counter, as it stays registered after this function
        // has returned.
        auto blows = std::make_shared<int>(0);
        unit.OnHitPointChangeRangeNoRegenEvent.Add([blows](float) { ++*blows; });
        return blows;
    }
};

TEST_F(RarazeTest, ARingStrikesAlongItsWayAtHerSpeedAndComesBack) {
    AIUnit& raraze = Hero("raraze");
    const auto rings = raraze.GetObject().GetAllInChildren<RarazeRing>();
    AIUnit &far = Target({0, 0, 7}), &beside = Target({4, 0, 4});
    raraze.CustomUnitEvent("activeA");
    Pass(0.1f);
    // She carries several rings, so the one just thrown is found by being active.
    const auto flying = std::ranges::find_if(rings, &RarazeRing::ActiveInHierarchy);
    ASSERT_NE(flying, rings.end());
    const Body& body = *(*flying)->Get<Body>();
    const float speed = body.Velocity().z;
    // A scale of 0 must leave the ring's speed as it is, while 0.5 halves it. The ring is thus
    // slowed with her but never halted in mid-air.
    raraze.SetUnitTimeScale(0);
    EXPECT_FLOAT_EQ(body.Velocity().z, speed);
    raraze.SetUnitTimeScale(0.5f);
    EXPECT_FLOAT_EQ(body.Velocity().z, speed / 2);
    raraze.SetUnitTimeScale(1);

    Pass(1.5f);
    EXPECT_GT(Lost(far), 0);
    EXPECT_EQ(Lost(beside), 0);
    EXPECT_FALSE((*flying)->ActiveSelf());
}

TEST_F(RarazeTest, TheRingOfHerSwapSkillCountsAsABlowAndThatOfActiveADoesNot) {
    AIUnit& raraze = Hero("raraze");
    AIUnit& target = Target({0, 0, 5});
    int heard = 0;
    target.OnHitEvent.Add([&](AIModule&) { ++heard; });
    // The count is never reset, so the slot that must stay unheard has to come first.
    for (const CharacterState slot : {Skill2, Skill6}) {
        const float before = Lost(target);
        Use(raraze, slot);
        Pass(1);
        EXPECT_GT(Lost(target), before);
        EXPECT_EQ(heard > 0, slot == Skill6);
    }
}

class RarazeCircleTest : public RarazeTest, public testing::WithParamInterface<int> {};

TEST_P(RarazeCircleTest, RingsBounceInTheCircleAndOtherBlowsUseUpItsOwn) {
    const bool isLast = GetParam() == 7;
    auto& raraze = Hero<RarazeUnit>("raraze", GetParam());
    AIUnit& target = Target({0, 0, 2.4f});
    const auto blows = CountBlows(target);
    const float cost = raraze.GetSkillData(Skill3)->GetCostDP(raraze);
    Use(raraze, Skill4);
    EXPECT_FLOAT_EQ(raraze.GetSkillData(Skill3)->GetCostDP(raraze), isLast ? cost / 2 : cost);
    Pass(7);
    // 16 blows at breakthrough 7 and 10 at 0.
    EXPECT_EQ(*blows, 2 * (isLast ? 8 : 5));

    *blows = 0;
    for (int blow = 0; blow < 25; ++blow) ASSERT_EQ(Strike(raraze, Skill1), 1);
    // Her 25 strikes count themselves, and the circle adds 10 or 20 more, 35 or 45 in all. That is
    // fewer than one for each strike, so its supply has to run out.
    EXPECT_EQ(*blows, 25 + (isLast ? 20 : 10));

    Pass(3.1f);
    EXPECT_FALSE(raraze.SpecialProjectile());
    EXPECT_FLOAT_EQ(raraze.GetSkillData(Skill3)->GetCostDP(raraze), cost);
}

TEST_P(RarazeCircleTest, HerDashAndLaterHerActiveBMakeHerStronger) {
    const bool isLast = GetParam() == 7;
    const std::string passive =
        isLast ? "buff_raraze_01_passive_breakthrough_01" : "buff_raraze_01_passive_01";
    AIUnit& raraze = Hero("raraze", GetParam());
    Use(raraze, Skill3);
    EXPECT_EQ(Stacks(raraze, passive), isLast ? 1 : 0);
    EXPECT_EQ(Stacks(raraze, "buff_raraze_01_activeB_breakthrough_01"), isLast ? 1 : 0);
    Use(raraze, Dash);
    // The dash adds one stack in both cases; at breakthrough 7 it comes on top of the one from
    // Skill3.
    EXPECT_EQ(Stacks(raraze, passive), isLast ? 2 : 1);
}

INSTANTIATE_TEST_SUITE_P(Breakthrough, RarazeCircleTest, testing::Values(0, 7));

TEST_F(StageTest, StrikersWhoseSpecialNeedsNoCastLeaveTheFieldAgain) {
    UseTeam({"CH_noa_01", "CH_raraze_01", "CH_daduvor_01"}, 5, PlayType::Striker);
    ASSERT_TRUE(Open("CombatScene"));
    Battle().ToForceAutoOff();
    for (const int index : {1, 2}) {
        AIModule& striker = Hero(index);
        // Taken off the field first, so being active below shows that the call brought the striker
        // in.
        striker.SetActiveInBattle(false);
        striker.GetSkillData(CharacterState::Skill4)->CoolTimeClear();
        Battle().ActiveStrikerSkill(index);
        EXPECT_TRUE(striker.Active()) << striker.TableKey();
        // The cooldown proves that the special was really used before the striker leaves.
        EXPECT_TRUE(striker.GetSkillData(CharacterState::Skill4)->IsCoolTime()) << striker.TableKey();
        EXPECT_TRUE(WaitFor([&] { return !striker.Active(); }, 3)) << striker.TableKey();
    }
}

}  // namespace
