/*
 * Checks a hero whose normal hits fill a counter, whose blink stops at walls and whose thrown ring
 * returns to her. The tests strike or fire events directly, then compare counters, buffs,
 * animation parameters and positions. Breakthrough, the second argument of Hero, decides which
 * variant of a skill is expected.
 */
#include "HeroTest.h"

#include "combat/heroes/nano/NanoActiveBProjectile.h"
#include "combat/heroes/nano/NanoUnit.h"
#include "engine/physics/BoxCollider.h"

namespace {

TEST_F(HeroTest, RadusHitsFillACounterThatMakesHerFaster) {
    auto& radu = Hero<NanoUnit>("nano");
    Strike(radu, Skill1);
    EXPECT_EQ(radu.CurrentStack(), 0) << "for a hit that strikes nobody";
    // Two targets stand in front of her, yet eleven strikes have to give 11 stacks, so the counter
    // goes by strikes and not by those struck.
    Target({-0.5f, 0, 1.5f});
    Target({0.5f, 0, 1.5f});
    for (int hit = 0; hit < 11; ++hit) Strike(radu, Skill1);
    EXPECT_EQ(radu.CurrentStack(), 11);
    EXPECT_EQ(radu.GetFloat("SubSpeed"), 1);
    // The twelfth strike empties the counter and turns it into one stack of the passive.
    Strike(radu, Skill1);
    Frames(2);
    EXPECT_EQ(radu.CurrentStack(), 0);
    EXPECT_EQ(Stacks(radu, "buff_nano_passive"), 1);
    EXPECT_NEAR(radu.GetFloat("SubSpeed"), 1.08f, 0.001f);
    // The parameter stays between 1 and 1.5: half speed still gives 1, double speed only 1.5.
    for (const auto& [speed, subSpeed] : {std::pair{0.5f, 1.0f}, {2.0f, 1.5f}}) {
        radu.SetAttackSpeedMultiply(speed);
        EXPECT_EQ(radu.GetFloat("SubSpeed"), subSpeed);
    }
}

TEST_F(HeroTest, RadusSpecialIsStrongerOnlyWhileHerPassiveHasStacks) {
    AIUnit& radu = Hero("nano", 7);
    Target();
    EXPECT_NEAR(radu.GetSkillData(Skill3)->GetCostDP(radu), 21, 0.01f);
    const auto special = [&] { return radu.GetSkillData(Skill4)->GetSkillMultiplier(0, 0, 0); };
    const float plain = special();
    // Six strikes are enough here, where the test above needs twelve.
    for (int hit = 0; hit < 6; ++hit) Strike(radu, Skill1);
    Pass(1);
    EXPECT_EQ(Stacks(radu, "buff_nano_passive_ov_01"), 1);
    EXPECT_FLOAT_EQ(special(), plain * 1.4f);
    Pass(10);
    EXPECT_FLOAT_EQ(special(), plain);
}

TEST_F(HeroTest, RaduBlinksForwardButNotThroughWalls) {
    AIUnit& radu = Hero("nano");
    const float radius = radu.Motor()->Radius();
    radu.CustomUnitEvent("Teleport");
    EXPECT_NEAR(radu.Position().z, 0, 0.01f) << "outside a skill";
    Object& node = Object::Create("What the stage's script waits in");
    node.GetTransform().SetPosition({0, 0.5f, 2});
    // A trigger in her way must not stop her, unlike the solid wall below.
    node.Add<BoxCollider>().SetTrigger(true);
    Use(radu, Skill2);
    EXPECT_NEAR(radu.Position().z, 4 - radius, 0.05f);

    Object& wall = Object::Create("Wall");
    // The wall's near side is at z = 6 and it begins at x = 0.3, so a ray from her centre would
    // miss it. She has to be stopped by her full width, one radius before it.
    wall.GetTransform().SetPosition({0.8f, 0.5f, 6.5f});  // only her shoulder would touch it
    wall.Add<BoxCollider>();
    radu.GetSkillData(Skill2)->CoolTimeClear();
    Use(radu, Skill2);
    EXPECT_NEAR(radu.Position().z, 6 - radius, 0.05f);
}

TEST_F(HeroTest, RadusRingComesBackToHerAndFeedsOnlyAfterHerThirdBreakthrough) {
    AIUnit& target = Target({0, 0, 6});
    for (const int breakthrough : {3, 2}) {
        AIUnit& radu = Hero("nano", breakthrough);
        int feeds = 0;
        battle->OnChargePointEvent.Add(&radu, [&](int, float dp, float) { feeds += dp > 0 ? 1 : 0; });
        target.SetMapHp();
        Strike(radu, Skill3);
        const auto& ring = *World::Current().FindComponent<NanoActiveBProjectile>();
        // She steps aside while the ring is out, so it has to head for where she is now and not
        // for where it was thrown.
        radu.SetPosition({6, 0, 6.6f});
        Pass(1.5f);
        EXPECT_GT(Lost(target), 0);
        EXPECT_NEAR(ring.GetTransform().Position().x, 6, 0.4f);
        EXPECT_EQ(feeds, breakthrough == 3 ? 8 : 0);
        Pass(1);
        EXPECT_FALSE(ring.IsOut());
        // The handler refers to the local counter, which is gone after this round, so it must not
        // stay registered.
        battle->OnChargePointEvent.RemoveAll(&radu);
        radu.SetActiveInBattle(false);
    }
}

}  // namespace
