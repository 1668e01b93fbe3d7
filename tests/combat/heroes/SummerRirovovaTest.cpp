/*
 * Checks a hero whose skills grow with the length of the charge, mostly by counting how often the
 * target is hit after a given hold. The breakthrough passed when she is set up decides which
 * extras apply, so the same hold can give different counts from test to test. Other tests cover
 * who gets her buffs, what a dash does to a charge, and the treats she throws. Several depend on
 * the order of skill uses, since earlier ones change what later ones do.
 */
#include "HeroTest.h"

#include "combat/heroes/summer_rirovova/SummerRirovovaUnit.h"
#include "engine/physics/BoxCollider.h"

namespace {

class SummerRirovovaTest : public HeroTest {
protected:
    AIUnit& Rirovova(int breakthrough) { return Hero("vedodudir_02", breakthrough); }

    // How often the skill strikes after a charge of so many seconds.
    static int HitsAfter(AIUnit& hero, AIUnit& target, CharacterState slot, float held) {
        // Held by a shared pointer because the handler stays on the target after this returns.
        // Each call adds a handler with a counter of its own, so older handlers can't spoil a
        // later count.
        const auto blows = std::make_shared<int>(0);
        target.OnHitEvent.Add([blows](AIModule&) { ++*blows; });
        MakeReady(hero, slot);
        Use(hero, slot, held);
        return *blows;
    }

    // Gathers her items first, then sends the event until one of them shows. No treat may be out
    // beforehand, as that one would be returned at once. The loop has no other way to end.
    static SummerRirovovaBuffItem& Throw(AIUnit& hero) {
        const auto idle = hero.GetObject().GetAllInChildren<SummerRirovovaBuffItem>(true);
        for (;;) {
            hero.CustomUnitEvent("buffItem");
            for (SummerRirovovaBuffItem* item : idle)
                if (item->ActiveInHierarchy()) return *item;
        }
    }
};

TEST_F(SummerRirovovaTest, ALongerChargeStrikesMoreOftenAndLaterEverySecondOneIsQuick) {
    AIUnit &rirovova = Rirovova(3), &target = Target();
    // The order matters: of the four normal charges, the second and fourth are quick and reach 7
    // hits from a hold of only 0.2 seconds. The special in between must not use up a turn, or the
    // last count would be 2.
    EXPECT_EQ(HitsAfter(rirovova, target, Skill2, 0.2f), 2);
    EXPECT_EQ(HitsAfter(rirovova, target, Skill3, 0.2f), 7);
    EXPECT_EQ(HitsAfter(rirovova, target, Skill2, 0.6f), 4);
    EXPECT_EQ(HitsAfter(rirovova, target, Skill4, 0.2f), 2) << "the special has no turn in that";
    EXPECT_EQ(HitsAfter(rirovova, target, Skill2, 0.2f), 7);
}

TEST_F(SummerRirovovaTest, ALongFrameBringsAllRanksOfAFullCharge) {
    AIUnit &rirovova = Rirovova(0), &target = CountedTarget();
    MakeReady(rirovova, Skill4);
    rirovova.SkillButtonInputDown(Skill4);
    // A single frame of 2.5 seconds spans the whole charge, so the ranks have to be caught up
    // within one update rather than gained one per frame.
    Frames(1, 2.5f);
    rirovova.SkillButtonInputUp(Skill4);
    EXPECT_TRUE(WaitFor([&] { return !rirovova.IsSkillActive(); }, 10));
    EXPECT_EQ(hits, 10) << Lost(target);
}

TEST_F(SummerRirovovaTest, OnlyUnderTheBuffsOfAChargedSpecialDoHerHitsWeaken) {
    constexpr std::string_view weakness = "debuff_vedodudir_02_awaken_passive";
    AIUnit &rirovova = Rirovova(6), &target = Target();
    Use(rirovova, Skill1);
    EXPECT_EQ(Stacks(target, weakness), 0);
    EXPECT_EQ(HitsAfter(rirovova, target, Skill4, 0.2f), 10);
    EXPECT_EQ(Stacks(rirovova, "buff_rirovova_02_awaken_move_speed_up_01"), 1);
    EXPECT_EQ(Stacks(target, weakness), 1);
    Use(rirovova, Dash);
    EXPECT_EQ(Stacks(rirovova, weakness), 0);
}

TEST_F(SummerRirovovaTest, UnplayedSheFiresAFullSpecialAtOnceWithoutItsBuffs) {
    AIUnit& rirovova = Dummy("CH_vedodudir_02");
    EXPECT_EQ(HitsAfter(rirovova, Target(), Skill4, 0), 10);
    EXPECT_EQ(Stacks(rirovova, "buff_rirovova_02_damage_up_01"), 0);
}

TEST_F(SummerRirovovaTest, ABreakthroughStrengthensOnlyItsOwnHit) {
    AIUnit &rirovova = Rirovova(1), &target = Target();
    // Divides the damage by the hit's share, so hits of different weight can be compared, and
    // seeds the random numbers anew so that each measurement draws from the same start. Only hit 2
    // of Skill2's step 1 may come out at 1.5 times the plain value; the same hit in step 0 and a
    // hit of Skill3 stay plain.
    const auto perShare = [&](CharacterState slot, int step, int hit, float share) {
        Random::Seed(1);
        return DamageBy(rirovova, target, [&] { Strike(rirovova, slot, step, hit); }) / share;
    };
    const float plain = perShare(Skill2, 1, 0, 0.7f);
    EXPECT_NEAR(perShare(Skill2, 1, 2, 0.8f), plain * 1.5f, 4);
    EXPECT_NEAR(perShare(Skill2, 0, 2, 0.3f), plain, 4);
    EXPECT_NEAR(perShare(Skill3, 1, 3, 1.2f), plain, 4);
}

class SummerRirovovaDashTest : public SummerRirovovaTest, public testing::WithParamInterface<int> {};

TEST_P(SummerRirovovaDashTest, ADashOutOfAChargeCostsItsCooldown) {
    AIUnit& rirovova = Rirovova(GetParam());
    rirovova.SuperArmorActive();
    rirovova.SkillButtonInputDown(Skill3);
    Pass(0.3f);
    // One count is the armor given above; with the breakthrough the charge adds another. The dash
    // must take back just the charge's own.
    EXPECT_EQ(rirovova.GetsuperArmorCount(), 1 + GetParam());
    rirovova.SkillButtonInputDown(Dash);
    EXPECT_NEAR(rirovova.GetSkillData(Skill3)->CoolTimeWeight(), GetParam() == 0 ? 1 : 0.9f, 0.01f);
    EXPECT_EQ(rirovova.GetsuperArmorCount(), 1) << "that of another source stays";

    ASSERT_TRUE(WaitFor([&] { return !rirovova.IsSkillActive(); }, 1));
    Frames(2);
    Use(rirovova, Skill2);
    // With the breakthrough, the Skill2 used after the dash finds or leaves the dash ready again;
    // without it the cooldown is still running.
    EXPECT_EQ(rirovova.GetSkillData(Dash)->IsCoolTime(), GetParam() == 0);
}

INSTANTIATE_TEST_SUITE_P(Breakthrough, SummerRirovovaDashTest, testing::Values(0, 1));

TEST_F(SummerRirovovaTest, OnlySheCanPickUpATreatAndItCleansesHer) {
    AIUnit &rirovova = Rirovova(3), &noa = Mate("noa");
    Afflict(rirovova, Target({20, 0, 0}), "debuff_heal_down_01");
    const SummerRirovovaBuffItem& treat = Throw(rirovova);
    Pass(1.1f);
    // The height is dropped so that units can be put on the ground at that spot.
    const glm::vec3 place = treat.LandingPoint() * glm::vec3(1, 0, 1);
    EXPECT_NEAR(glm::length(place), 2.3f, 0.1f);
    noa.SetPosition(place);
    Pass(0.2f);
    EXPECT_TRUE(treat.ActiveInHierarchy());

    rirovova.SetPosition(place);
    Pass(0.2f);
    EXPECT_FALSE(treat.ActiveInHierarchy());
    // A single entry with her own prefix shows both halves at once: the affliction is gone and the
    // treat's buff has come.
    ASSERT_EQ(rirovova.GetActiveBuffs().size(), 1);
    EXPECT_THAT(rirovova.GetActiveBuffs().front()->BuffTableData().tid,
                testing::StartsWith("buff_rirovova_02_"));
}

TEST_F(SummerRirovovaTest, TreatsFlyAwayFromAWallAndVanishAfterSixSeconds) {
    AIUnit& rirovova = Rirovova(0);
    Object& wall = Object::Create("Wall");
    wall.SetLayer(30);
    // Centred on 1.1 and one wide, the wall has its near face at x = 0.6, well within the 2.3 a
    // treat flies. Several throws are made so that one lucky direction can't pass the test.
    wall.GetTransform().SetPosition({1.1f, 1, 0});
    wall.GetTransform().SetLocalScale({1, 2, 20});
    wall.Add<BoxCollider>();
    for (int i = 0; i < 4; ++i) {
        const SummerRirovovaBuffItem& treat = Throw(rirovova);
        Pass(5.8f);
        EXPECT_LT(treat.LandingPoint().x, 0.6f);
        EXPECT_TRUE(treat.ActiveInHierarchy());
        Pass(0.4f);
        EXPECT_EQ(treat.GetObject().Parent(), &rirovova.GetObject());
    }
}

TEST_F(SummerRirovovaTest, AsAStrikerSheNeverChargesAndHerSpecialIsAFullOne) {
    AIUnit &rirovova = Rirovova(0), &target = Target();
    rirovova.SetIsStriker(true);
    // A hold of 1.1 seconds would raise the count if she charged, as 0.6 already gives 4 hits
    // elsewhere; 2 is the uncharged number.
    EXPECT_EQ(HitsAfter(rirovova, target, Skill2, 1.1f), 2);
    EXPECT_EQ(HitsAfter(rirovova, target, Skill4, 0), 10);
    EXPECT_EQ(Stacks(rirovova, "buff_rirovova_02_damage_up_01"), 0);
}

}  // namespace
