/*
 * Runs every test twice, at breakthrough 0 and 7, and picks the expected number with IsLast. Lady
 * makes the hero with fixed stats, which is why costs and heals can be checked as plain amounts.
 * Targets are placed just inside or outside a skill's reach, and their losses tell which form of
 * the skill was played.
 */
#include "HeroTest.h"

#include "combat/heroes/ruzudazuv/RuzudazuvUnit.h"

namespace {

class RuzudazuvTest : public HeroTest, public testing::WithParamInterface<int> {
protected:
    RuzudazuvUnit& Lady() {
        auto& hero = Hero<RuzudazuvUnit>("ruzudazuv", GetParam());
        GiveStats(hero);
        hero.SetDPByRate(100);
        return hero;
    }
    static bool IsLast() { return GetParam() == 7; }
    // The last breakthrough bleeds under a key of its own, so stacks have to be looked up and
    // given under the key that fits the run.
    static std::string Bleed() {
        return IsLast() ? "debuff_ruzudazuv_breakthrough_7_bleed_01" : "debuff_ruzudazuv_bleed_01";
    }
};

TEST_P(RuzudazuvTest, ThornsCostHerBloodAndNeedALivingEnemyInReach) {
    RuzudazuvUnit& hero = Lady();
    AIUnit& noa = Mate("noa", {1, 0, 0});
    noa.SetDPByRate(0);
    const AIUnit& far = Target({0, 0, 9});
    Frames(3);
    Use(hero, Skill2);
    // The only enemy stands at 9, out of reach, so the skill takes no blood.
    EXPECT_EQ(Lost(hero), 0);

    AIUnit &near = Target({-3, 0, 0}), &behind = Target({0, 0, -5});
    Frames(3);
    hero.SkillButtonInputDown(Skill1);
    hero.SkillButtonInputDown(Skill2);
    // Pressed during the first skill, the thorns take effect beside it and don't replace it.
    EXPECT_EQ(hero.CurrentActiveSkill(), Skill1);
    EXPECT_FLOAT_EQ(Lost(hero), IsLast() ? 600 : 200);
    EXPECT_EQ(Stacks(near, Bleed()), IsLast() ? 3 : 1);
    EXPECT_EQ(Lost(far) + Lost(behind), 0);
    EXPECT_NEAR(noa.CurrentDp(), IsLast() ? 1.54f : 0, 0.01f);

    // The thorns are refused here although 1000 and 500 are more than the 600 and 200 they have
    // just cost, so being able to pay isn't enough.
    hero.SetCurrentHitPoint(IsLast() ? 1000 : 500);
    Frames(2);
    EXPECT_FALSE(hero.IsUseableActiveA());
    hero.SetMapHp();
    Frames(2);
    EXPECT_TRUE(hero.IsUseableActiveA());
    near.Death();
    behind.Death();
    Frames(2);
    // The enemy at 9 is still alive, but it doesn't count.
    EXPECT_FALSE(hero.IsUseableActiveA());
}

TEST_P(RuzudazuvTest, HerScytheHealsUpToHalfAndBitesDeeperIntoWhoBleeds) {
    RuzudazuvUnit& hero = Lady();
    AIUnit& target = Target();
    Frames(2);
    // A strike heals 140, or 280 at the last breakthrough, but only up to 5000: from 4950 just 50
    // are gained, and 6000 stays as it is.
    for (const auto [before, after] :
         {std::pair{3000.0f, IsLast() ? 3280.0f : 3140.0f}, {4950, 5000}, {6000, 6000}}) {
        hero.SetCurrentHitPoint(before);
        Strike(hero, Skill1);
        EXPECT_FLOAT_EQ(hero.CurrentHitPoint(), after);
    }
    const auto tenBlows = [&] {
        return DamageBy(hero, target, [&] {
            for (int i = 0; i < 10; ++i) Strike(hero, Skill1);
        });
    };
    const float plain = tenBlows();
    for (int i = 0; i < 10; ++i) Afflict(target, hero, Bleed());
    // The same ten blows are dealt before and after the bleeding, so their ratio is the bonus
    // alone.
    EXPECT_NEAR(tenBlows() / plain, IsLast() ? 1.1f : 1.05f, 0.02f);

    Strike(hero, Skill4);
    EXPECT_EQ(Stacks(target, "debuff_ruzudazuv_special_01"), 1);
}

TEST_P(RuzudazuvTest, OnlyAFullChargeIsWideAndHeals) {
    RuzudazuvUnit& hero = Lady();
    AIUnit& noa = Mate("noa");
    const AIUnit &ahead = Target({0, 0, 3}), &beside = Target({2.2f, 0, 3});
    for (const bool isHeld : {false, true}) {
        // At the last breakthrough even a short tap counts as a full charge.
        const bool isFull = isHeld || IsLast();
        // The target keeps its wounds from the first round, so only a further loss counts.
        const float lostBefore = Lost(beside);
        hero.SetCurrentHitPoint(5000);
        hero.GetSkillData(Skill3)->CoolTimeClear();
        noa.SetDPByRate(0);
        hero.SkillButtonInputDown(Skill3);
        Frames(3);
        EXPECT_TRUE(battle->ActiveTimeScaleEvent());
        if (!isHeld) hero.SkillButtonInputUp(Skill3);
        // In the held round nobody lets go of the button: the charge has to end by itself.
        ASSERT_TRUE(WaitFor([&] { return !hero.IsSkillActive(); }, 3));
        EXPECT_FALSE(battle->ActiveTimeScaleEvent());
        EXPECT_GT(Lost(ahead), 0);
        EXPECT_EQ(Lost(beside) > lostBefore, isFull);
        EXPECT_EQ(hero.CurrentHitPoint(), !isFull ? 5000 : IsLast() ? 6000 : 5500);
        EXPECT_EQ(noa.CurrentDp() >= 10, isFull);
    }
}

TEST_P(RuzudazuvTest, AChargeThatIsCutOffLeavesNothingBehind) {
    RuzudazuvUnit& hero = Lady();
    const Object& mark = *hero.GetObject().Find("Gathering");
    hero.SkillButtonInputDown(Skill3);
    Frames(3);
    EXPECT_TRUE(mark.ActiveSelf());
    hero.ForceChangeToIdle();
    EXPECT_FALSE(mark.ActiveSelf());
    EXPECT_FALSE(battle->ActiveTimeScaleEvent());
}

TEST_P(RuzudazuvTest, HerSwapSkillIsWideAndDoesNotHeal) {
    RuzudazuvUnit& hero = Lady();
    // The same place that only a full charge reaches in the test above.
    const AIUnit& beside = Target({2.2f, 0, 3});
    hero.SetCurrentHitPoint(5000);
    Use(hero, Skill6);
    EXPECT_GT(Lost(beside), 0);
    EXPECT_EQ(hero.CurrentHitPoint(), 5000);
}

TEST_P(RuzudazuvTest, InPvpTheChargeRunsOutInHerOwnTime) {
    MakePvp();
    RuzudazuvUnit& hero = Lady();
    hero.SetCurrentHitPoint(5000);
    hero.SkillButtonInputDown(Skill3, false, true);
    // Nothing is released here either. After 0.8 seconds she has not yet healed, after 1.3 she
    // has, and the battle's time scale stays untouched while she charges.
    Pass(0.8f);
    EXPECT_FALSE(battle->ActiveTimeScaleEvent());
    EXPECT_EQ(hero.CurrentHitPoint(), 5000);
    Pass(0.5f);
    EXPECT_GT(hero.CurrentHitPoint(), 5000);
}

INSTANTIATE_TEST_SUITE_P(Breakthrough, RuzudazuvTest, testing::Values(0, 7));

}  // namespace
