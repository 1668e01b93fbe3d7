/*
 * Checks a heroine whose special stops the game clock and then puts her into another form with its
 * own skills and glow. The form is followed through its buff: while that lasts, buttons lead to
 * other skills and the special is locked, and its end restores both. Other cases break the special
 * off in several ways and demand that the clock runs again. The stage case uses the real camera
 * effect and counts the hits that land while time stands still.
 */
#include "HeroTest.h"

#include "combat/battle/hud/SkillButton.h"
#include "combat/battle/hud/SkillButtonController.h"
#include "combat/figures/Figure.h"
#include "combat/heroes/mechanics/CameraSkill.h"
#include "combat/heroes/zazu/ZazuUnit.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/base/Clock.h"
#include "support/game/StageTest.h"

namespace {

// Each parameter pairs a breakthrough with the name of the buff that her form uses at that level.
class ZazuFormTest : public HeroTest, public testing::WithParamInterface<std::pair<int, const char*>> {};

TEST_P(ZazuFormTest, LastsAsLongAsTheBuffOfHerBreakthrough) {
    const auto [breakthrough, buff] = GetParam();
    AIUnit& zazu = Hero("zazu", breakthrough);
    AIUnit& target = Target();
    // The fallback of -1 equals neither expected value, so a material without this property fails
    // instead of passing as dark.
    const auto glow = [&] { return zazu.GetInChildren<Figure>()->GetMaterial().Float("_EmissionLerp", -1); };
    // From breakthrough 7 on the cost falls by thirty percent: 25 * 0.7 = 17.5.
    EXPECT_NEAR(zazu.GetSkillData(Skill7)->GetCostDP(zazu), breakthrough >= 7 ? 17.5f : 25, 0.01f);
    // Emptied first, so that a full gauge after the special can come from nothing but the special.
    // Of the three cases, 0 and 2 leave it unfilled and 7 fills it.
    zazu.SetDPByRate(0);
    Use(zazu, Skill4);
    EXPECT_EQ(zazu.DeltaPointWeight() == 1, breakthrough >= 5);
    EXPECT_EQ(Stacks(zazu, buff), 1);
    EXPECT_EQ(glow(), 1);
    EXPECT_EQ(zazu.SelectSkillState(Skill2), Skill7);
    EXPECT_FALSE(zazu.GetSkillData(Skill4)->SkillUseData.SkillEnable());
    // The skills of the form are tried next, and a full gauge keeps their cost from stopping them.
    zazu.SetDPByRate(100);
    for (const CharacterState slot : {Skill11, Skill7, Skill8})
        EXPECT_GT(DamageBy(zazu, target, [&] { Use(zazu, slot); }), 0) << NameOf(slot);

    // Ends the form by hand rather than waiting for it to run out, then gives the glow half a
    // second to fade.
    zazu.EndBuff(buff);
    Pass(0.5f);
    EXPECT_EQ(glow(), 0);
    EXPECT_EQ(zazu.SelectNormalSkill(), Skill1);
    EXPECT_TRUE(zazu.GetSkillData(Skill4)->SkillUseData.SkillEnable());
}

INSTANTIATE_TEST_SUITE_P(Breakthrough, ZazuFormTest,
                         testing::Values(std::pair{0, "buff_zazu_special"},
                                         std::pair{2, "buff_zazu_special_ov_01"},
                                         std::pair{7, "buff_zazu_special_ov_03"}));

TEST_F(HeroTest, ZazuWhoComesBackInHerOtherFormStillGlows) {
    AIUnit& zazu = Hero("zazu");
    const auto& dial = *zazu.GetObject().Find("Midnight/Dial")->Get<ParticleEffect>();
    const auto glow = [&] { return zazu.GetInChildren<Figure>()->GetMaterial().Float("_EmissionLerp"); };
    Use(zazu, Skill4);
    // Switching her off and on may reset her visuals while the buff goes on, so glow and dial have
    // to match the form again afterwards.
    zazu.SetActive(false);
    zazu.SetActive(true);
    Pass(3);
    EXPECT_EQ(glow(), 1);
    EXPECT_GT(dial.ParticleCount(), 0);
    // The restored glow and particles must still be tied to the buff and go out with it.
    zazu.EndBuff("buff_zazu_special");
    Pass(3);
    EXPECT_EQ(glow(), 0);
    EXPECT_EQ(dial.ParticleCount(), 0);
}

TEST_F(HeroTest, WhateverTakesZazuOutOfHerSpecialLetsTheTimeGoOn) {
    AIUnit& zazu = Hero("zazu");
    // Every entry is one way to leave the special. Death comes last because the loop keeps using
    // the same heroine.
    const std::function<void()> endings[] = {[&] { zazu.ForceDisposeSkill(true, false); },
                                             [&] { Pass(4.5f); },  // nobody says that it is over
                                             [&] {
                                                 zazu.SetActiveInBattle(false);
                                                 zazu.SetActiveInBattle(true);
                                             },
                                             [&] {
                                                 battle->GameEnd = true;
                                                 Frames(2);
                                                 // Taken back at once, since the next ending needs a
                                                 // battle that is still going on.
                                                 battle->GameEnd = false;
                                             },
                                             [&] { zazu.Death(); }};
    for (const auto& end : endings) {
        // An ending may leave the skill running or on cooldown, so both are cleared before the
        // next press.
        zazu.ForceDisposeSkill(true, false);
        zazu.GetSkillData(Skill4)->CoolTimeClear();
        zazu.SkillButtonInputDown(Skill4);
        Frames(3);
        // Stops the clock at a known moment instead of waiting for the animation to send this
        // event.
        zazu.CustomUnitEvent("timestopstart");
        ASSERT_EQ(Clock::TimeScale(), 0);
        end();
        EXPECT_EQ(Clock::TimeScale(), 1);
    }
}

TEST_F(StageTest, ZazusCameraEffectStrikesWhileTheTimeStandsStill) {
    using enum CharacterState;
    UseTeam({"CH_zazu_01"}, 1);
    ASSERT_TRUE(Enter("stage_main_01_01"));
    Battle().ToForceAutoOff();
    AIModule &zazu = Hero(0), &target = BringMonster("MN_kkaebi_01", {0, 0, 6});
    // She has to survive two specials, as the hits are counted on this one target.
    target.NeverDie = true;
    target.BuffValue(1, 1, 1);
    Pass(0.5f);
    int frozenHits = 0;
    // Counts a hit just when the clock stands still at that instant; hits at normal speed add
    // nothing.
    target.OnHitEvent.Add([&](AIModule&) { frozenHits += Clock::TimeScale() == 0 ? 1 : 0; });
    // The counter runs on through both rounds, so two hits per special give 2 and then 4.
    for (const int hits : {2, 4}) {
        zazu.GetSkillData(Skill4)->CoolTimeClear();
        zazu.SkillButtonInputDown(Skill4, true);
        ASSERT_TRUE(WaitFor([] { return Clock::TimeScale() == 0; }, 2)) << Situation();
        const auto& effect = *World::Current().FindComponent<CameraSkill>();
        // A pause on top of the stopped clock must hold the effect as well: five seconds pass
        // without one more hit.
        Battle().Pause(true);
        const int hitsBefore = frozenHits;
        Pass(5);
        EXPECT_EQ(frozenHits, hitsBefore) << "she doesn't strike behind the pause";
        Battle().Pause(false);
        Pass(0.5f);
        // The effect's own time must move on although the game clock is at zero, or its strikes
        // would not come.
        EXPECT_GT(effect.GetInChildren<ParticleEffect>()->Overrides().Float("_TimeValue", 0), 0.3f);
        EXPECT_TRUE(WaitFor([&] { return !effect.ActiveSelf() && !zazu.IsSkillActive(); }, 3));
        EXPECT_EQ(frozenHits, hits);
        // Once the special is over, the button for the attack of her other form has to be on show.
        EXPECT_TRUE(Battle().SkillButtonController()->GetSkillButton(Skill11)->ActiveSelf());
    }
}

}  // namespace
