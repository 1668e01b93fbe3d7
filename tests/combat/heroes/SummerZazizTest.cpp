/*
 * Follows a hero who gathers stacks with her normal skills and spends them on second forms of
 * Skill2 and Skill3, which sit in Skill7 and Skill8. Using the normal skill opens its form;
 * spending it, waiting or leaving the battle closes it. The remaining tests cover the ring of her
 * special, which goes with the played hero, and her burn bonus.
 */
#include "HeroTest.h"

#include "combat/heroes/summer_zaziz/SummerZazizUnit.h"

#include <set>

namespace {

class SummerZazizTest : public HeroTest {
protected:
    SummerZazizUnit& Zaziz(int breakthrough = 0) { return Hero<SummerZazizUnit>("zaziz_02", breakthrough); }
};

TEST_F(SummerZazizTest, ASecondFormSpendsThreeStacksOrNone) {
    SummerZazizUnit& zaziz = Zaziz();
    AIUnit& noa = Mate("noa", {-3, 0, 0});
    noa.SetCurrentHitPoint(100);
    Target();
    Use(zaziz, Skill2);
    Use(zaziz, Skill3);
    EXPECT_EQ(zaziz.CurStack(), 2) << "one for each use, however often it hits";
    EXPECT_EQ(zaziz.SelectSkillState(Skill2), Skill7);
    EXPECT_EQ(zaziz.SelectSkillState(Skill3), Skill8);

    // Used with only 2 stacks, the form closes again but gives no buff and spends nothing. That is
    // why one Skill1 is enough to reach 3 below, which Skill7 then spends to heal.
    Use(zaziz, Skill8);
    EXPECT_EQ(zaziz.SelectSkillState(Skill3), Skill3);
    EXPECT_EQ(Stacks(noa, "buff_zaziz_swimsuit_atkup"), 0);

    Use(zaziz, Skill1);
    EXPECT_EQ(zaziz.CurStack(), 3);
    Use(zaziz, Skill7);
    EXPECT_EQ(zaziz.CurStack(), 0);
    EXPECT_GT(noa.CurrentHitPoint(), 300);

    zaziz.SkillButtonInputDown(Skill8);
    EXPECT_EQ(zaziz.GetCharacterState(), Skill1) << "in place of a form that is closed";
}

TEST_F(SummerZazizTest, BreakthroughsDoubleHerStacksAndBetterTheTeamsBuff) {
    SummerZazizUnit& zaziz = Zaziz(3);
    AIUnit& noa = Mate("noa");
    Target();
    // Each blow brings two stacks, and the repeated 6 shows the limit. Skill8 later takes three of
    // the six.
    for (const int stacks : {2, 4, 6, 6}) {
        Strike(zaziz, Skill1, 0, 3);
        EXPECT_EQ(zaziz.CurStack(), stacks);
    }
    Use(zaziz, Skill3);
    Use(zaziz, Skill8);
    EXPECT_EQ(Stacks(noa, "buff_zaziz_swimsuit_awaken_atkup"), 1);
    EXPECT_EQ(zaziz.CheckNeedHealAndHaveBuff(), SummerZazizUnit::TeamNeed::Buff);
    EXPECT_EQ(zaziz.CurStack(), 3);
}

TEST_F(SummerZazizTest, TheComputerTakesOpenFormsForNormalAttacksUntilTheyClose) {
    SummerZazizUnit& zaziz = Zaziz();
    const auto drawn = [&] {
        std::set<CharacterState> slots;
        // The choice is random, so the slots are gathered over many draws: a form that is open
        // must turn up and Skill1 must not, and the other way round once it has closed.
        for (int draw = 0; draw < 60; ++draw) {
            zaziz.SkillRandomSelect();
            slots.insert(zaziz.CurrentActiveSkill());
        }
        zaziz.SetCurrentActiveSkill(None);
        return slots;
    };
    Use(zaziz, Skill2);
    battle->SetAutoControllMode(AutoControllState::AllAuto);
    EXPECT_THAT(drawn(), testing::AllOf(testing::Contains(Skill7), testing::Not(testing::Contains(Skill1))));
    Pass(9);
    EXPECT_EQ(zaziz.SelectSkillState(Skill2), Skill2);
    EXPECT_THAT(drawn(), testing::AllOf(testing::Contains(Skill1), testing::Not(testing::Contains(Skill7))));
}

TEST_F(SummerZazizTest, TheRingFollowsThePlayedHeroAndGoesWithZaziz) {
    SummerZazizUnit& zaziz = Zaziz(6);
    AIUnit& noa = Mate("noa", {-10, 0, 0});
    CountedTarget({-10, 0, 8});
    Use(zaziz, Skill2);
    battle->SetSelectModule(&noa);
    zaziz.CustomUnitEvent("specialOn");
    EXPECT_EQ(Stacks(noa, "buff_zaziz_swimsuit_special_awaken"), 1);
    // Brings the ring within reach of the target, 2 units away instead of 8. Hits can only come if
    // it moves along with noa, not with Zaziz.
    noa.SetPosition({-10, 0, 6});
    Pass(2.5f);
    EXPECT_EQ(hits, 2);

    zaziz.SetActiveInBattle(false);
    EXPECT_EQ(zaziz.SelectSkillState(Skill2), Skill2);
    EXPECT_FALSE(world.FindComponent<SummerZazizSpecialProjectile>());
}

TEST_F(SummerZazizTest, TheRingStrikesOnceASecondForTenSecondsAtAnyFrameRate) {
    SummerZazizUnit& zaziz = Zaziz();
    CountedTarget();
    for (const int framesPerSecond : {20, 60}) {
        hits = 0;
        MakeReady(zaziz, Skill4);
        zaziz.SkillButtonInputDown(Skill4);
        // Both rates cover the same 13 seconds, 260 frames or 780, which leaves room after the
        // last of the ring's ten strikes for any extra one to show.
        Frames(13 * framesPerSecond, 1.0f / static_cast<float>(framesPerSecond));
        EXPECT_EQ(hits, 1 + 10) << framesPerSecond;
    }
}

TEST_F(SummerZazizTest, EveryBreakthroughHasABurnBonusWhichCountsOnce) {
    // Each value is the whole bonus, not an addition to the lower ones: breakthrough 10 gives 0.5,
    // not the sum of all four. Leaving and rejoining the battle must not add it a second time.
    for (const auto& [breakthrough, expected] : {std::pair{0, 0.1f}, {2, 0.2f}, {4, 0.35f}, {10, 0.5f}}) {
        SummerZazizUnit& zaziz = Zaziz(breakthrough);
        zaziz.SetActiveInBattle(false);
        zaziz.SetActiveInBattle(true);
        Frames(2);
        EXPECT_EQ(zaziz.Stats().Addtive_Status_Abnormality_Damage.GetPlusValue("burn"), expected);
    }
}

}  // namespace
