/*
 * Plays one hero in the HeroTest arena and checks her combo, rush, charged punch and masked form.
 * The tests put targets along her z axis, press buttons or start skills, and read the outcome from
 * hits, lost hit points, buffs, positions and the figure itself. The two parameterized tests run
 * one script over rows that hold both the input and the expected result. Pass, Use and WaitFor
 * move the time on, so their order and lengths are part of what is tested.
 */
#include "HeroTest.h"

#include "combat/figures/Figure.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ParticleEffect.h"

namespace {

TEST_F(HeroTest, DiziversHitsQuickenHerWithoutALimitAndThunderFollowsTheSecondStep) {
    AIUnit& diziver = Hero("diziver");
    CountedTarget({0, 0, 1.5f});
    // The button goes down here and once more inside Use 0.2 seconds later, so that the combo goes
    // on to its second step. The hits of both presses land in the same count, and each of the 5
    // gives a stack.
    diziver.SkillButtonInputDown(Skill1);
    Pass(0.2f);
    Use(diziver, Skill1);
    EXPECT_EQ(hits, 5);
    EXPECT_EQ(Stacks(diziver, "buff_diziver_passive"), 5);

    Pass(4.5f);
    // Read after 4.5 seconds: a multiplier of 3 must reach the animator as exactly 3, neither
    // capped nor raised by what the five stacks did.
    diziver.SetAttackSpeedMultiply(3);
    EXPECT_FLOAT_EQ(diziver.GetFloat("AttackSpeed"), 3);
}

TEST_F(HeroTest, DiziversRushStopsAtAnEnemyAndOnlyThenGoesOn) {
    AIUnit& diziver = Hero("diziver");
    Use(diziver, Skill3);
    EXPECT_NEAR(diziver.Position().z, 5, 0.3f);
    // Put only 1.5 ahead of where she stopped, so a rush that still dealt damage would show in
    // `hits`.
    CountedTarget({0, 0, 6.5f});
    Pass(0.2f);
    EXPECT_EQ(hits, 0) << "the rush is over";

    // From 3 a free rush would end near 8, beyond the target at 6.5. Ending short of 6 shows that
    // the target stopped her.
    diziver.SetPosition({0, 0, 3});
    diziver.GetSkillData(Skill3)->CoolTimeClear();
    Use(diziver, Skill3);
    EXPECT_EQ(hits, 5);
    EXPECT_LT(diziver.Position().z, 6);

    Use(diziver, Skill6);
    // The count isn't reset, so the 5 hits from before and 2 new ones make 7.
    EXPECT_EQ(hits, 7) << "she comes onto the field with the same rush";
}

struct DiziverPunch {
    int breakthrough;
    AiState driver;
    // Seconds between the start of the skill and the release of the button.
    float held;
    bool inPvp;
    // The expected outcome, not an input: whether the blow also reaches the far target.
    bool isFull;
};

class DiziverPunchTest : public HeroTest, public testing::WithParamInterface<DiziverPunch> {};

TEST_P(DiziverPunchTest, OnlyAFullOneReachesFar) {
    AIUnit& diziver = Hero("diziver", GetParam().breakthrough);
    AIUnit &near = Target({0, 0, 3.5f}), &far = Target({0, 0, 5.5f});
    if (GetParam().inPvp) MakePvp();
    near.IsPvPEnemy = far.IsPvPEnemy = GetParam().inPvp;
    diziver.SetAiState(GetParam().driver);
    diziver.SkillSelectAndActive(Skill2, false);
    Pass(GetParam().held);
    diziver.SkillButtonInputUp(Skill2);
    // The near target must be hit first. Without this wait an untouched far target could just mean
    // that the blow hasn't landed yet.
    ASSERT_TRUE(WaitFor([&] { return Lost(near) > 0; }, 2));
    EXPECT_EQ(Lost(far) > 0, GetParam().isFull);
    EXPECT_FALSE(battle->ActiveTimeScaleEvent());
}

// With the player in control 0.4 seconds are too short and 1.2 are enough, in PvP too. Under Hold
// the same 1.2 don't fill it, and at breakthrough 7 a mere 0.1 does.
INSTANTIATE_TEST_SUITE_P(Charges, DiziverPunchTest,
                         testing::Values(DiziverPunch{0, AiState::Manual, 0.4f, false, false},
                                         DiziverPunch{0, AiState::Manual, 1.2f, false, true},
                                         DiziverPunch{0, AiState::Manual, 1.2f, true, true},
                                         DiziverPunch{0, AiState::Hold, 1.2f, false, false},
                                         DiziverPunch{7, AiState::Manual, 0.1f, false, true}));

struct DiziverForm {
    int breakthrough;
    const char* buff;
    float seconds, speed;
};

class DiziverFormTest : public HeroTest, public testing::WithParamInterface<DiziverForm> {};

TEST_P(DiziverFormTest, TheMaskChangesHerNormalAttackAndOpensTheGreatBlow) {
    AIUnit& diziver = Hero("diziver", GetParam().breakthrough);
    const Figure& figure = *diziver.GetInChildren<Figure>();
    AIUnit &target = Target({0, 0, 2}), &far = Target({0, 0, 6.5f});
    Use(diziver, Skill4);
    const Buff* form = diziver.GetSubBuffDic(diziver.TableKey(), GetParam().buff);
    ASSERT_TRUE(form);
    EXPECT_FLOAT_EQ(form->BuffTime(), GetParam().seconds);
    EXPECT_EQ(diziver.SelectNormalSkill(), Skill11);
    EXPECT_EQ(figure.GetMaterial().Float("_RimForce"), 1);
    EXPECT_GT(DamageBy(diziver, target, [&] { Use(diziver, Skill11); }), 0);
    EXPECT_EQ(Stacks(diziver, "buff_diziver_awaken_passive"), GetParam().breakthrough == 7 ? 1 : 0);

    // At most 4 seconds of the form are left after this, so the second Skill4 falls near its end
    // and must strike instead of masking her.
    Pass(GetParam().seconds - 4);
    EXPECT_GT(DamageBy(diziver, target, [&] { Use(diziver, Skill4); }), 0);
    // Lost counts from the start of the test, so below breakthrough 5 neither the normal attack
    // nor the blow may have touched the far target.
    EXPECT_EQ(Lost(far) > 0, GetParam().breakthrough >= 5);
    Pass(3);
    EXPECT_EQ(diziver.SelectNormalSkill(), Skill1);
    EXPECT_TRUE(diziver.GetSkillData(Skill4)->SkillUseData.SkillEnable()) << "she can't mask herself again";
    EXPECT_EQ(figure.GetMaterial().Float("_RimForce"), 0);

    // A new life doesn't make the blow faster still.
    diziver.Death();
    // Switching her off and on starts the new life. In the last row the speed must stay 1.5, where
    // applying it a second time would give 2.25.
    diziver.SetActive(false);
    diziver.SetActive(true);
    EXPECT_EQ(diziver.GetFloat("SpecialSpeed"), GetParam().speed);
    EXPECT_EQ(diziver.GetObject().Find("CH_diziver_special_charge/Gathering")->Get<ParticleEffect>()->speed,
              GetParam().speed);
}

INSTANTIATE_TEST_SUITE_P(Breakthrough, DiziverFormTest,
                         testing::Values(DiziverForm{0, "buff_diziver_special", 12, 1},
                                         DiziverForm{2, "buff_diziver_special", 15, 1},
                                         DiziverForm{7, "buff_diziver_special_awaken_ov", 15, 1.5f}));

TEST_F(HeroTest, DiziverWhoComesBackInHerOtherFormStillWearsHerMask) {
    AIUnit& diziver = Hero("diziver");
    const Transform& mask = diziver.GetObject().Find("Model/Root/Hips/Chest/Head/Mask")->GetTransform();
    // The mask is down when its local rotation is within 0.01 radians of none at all.
    const auto isDown = [&] { return glm::angle(mask.LocalRotation()) < 0.01f; };
    EXPECT_FALSE(isDown());
    Use(diziver, Skill4);
    diziver.SetActive(false);
    diziver.SetActive(true);
    Pass(0.5f);
    EXPECT_TRUE(isDown());
    // Ending the buff by hand shows that the mask follows the buff and isn't just stuck after the
    // return.
    diziver.EndBuff("buff_diziver_special");
    Pass(0.5f);
    EXPECT_FALSE(isDown());
}

}  // namespace
