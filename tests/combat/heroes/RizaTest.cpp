/*
 * Checks a hero whose dance, begun with Skill4, swaps two of her skills for others until one of
 * them is cast. The first test drives the dance through interruption, fading, restart and death,
 * reading the skill mapping and the alpha of its picture. The others count hits along the way of
 * her projectiles, compare cooldowns and follow her when she is called in as a striker or led by
 * the computer.
 */
#include "HeroTest.h"

#include "combat/heroes/riza/RizaUnit.h"
#include "engine/render/Renderer.h"
#include "state/stats/SkillInfo.h"

namespace {

TEST_F(HeroTest, RizasDanceChangesHerSkillsUntilSheCastsOne) {
    auto& riza = Hero<RizaUnit>("riza");
    const Object& dance = *riza.GetObject().Find("Dance");
    const auto alpha = [&] { return dance.GetInChildren<Renderer>()->GetMaterial().Float("_Alpha"); };
    const auto beginDance = [&] {
        riza.GetSkillData(Skill4)->CoolTimeClear();
        riza.SkillButtonInputDown(Skill4);
    };
    riza.SkillButtonInputDown(Skill1);
    beginDance();
    // Beginning the dance must not interrupt the skill that is running, although its cooldown
    // starts.
    EXPECT_EQ(riza.CurrentActiveSkill(), Skill1);
    EXPECT_TRUE(riza.GetSkillData(Skill4)->IsCoolTime());
    beginDance();
    EXPECT_EQ(riza.SelectSkillState(Skill2), Skill7);
    EXPECT_EQ(riza.SelectSkillState(Skill3), Skill8);
    // Leaving the field and coming back has to keep the dance.
    riza.SetActiveInBattle(false);
    riza.SetActiveInBattle(true);
    EXPECT_TRUE(dance.ActiveSelf());
    Frames(3);

    riza.SkillButtonInputDown(Skill7);
    EXPECT_EQ(riza.SelectSkillState(Skill3), Skill3);
    Pass(0.15f);
    EXPECT_THAT(alpha(), testing::AllOf(testing::Gt(0.2f), testing::Lt(0.8f)));
    // Begun while the last dance is still fading out, so that fade must not go on and hide the new
    // one.
    beginDance();
    Pass(1.5f);
    EXPECT_EQ(alpha(), 1) << "the last fade hides the new dance";

    Use(riza, Skill8);
    EXPECT_EQ(alpha(), 0);
    riza.GetSkillData(Skill7)->CoolTimeClear();
    Use(riza, Skill7);
    EXPECT_EQ(riza.SelectSkillState(Skill2), Skill2) << "a skill of the dance without the dance";

    beginDance();
    // Without this she might not die, and the picture would have no reason to vanish.
    riza.NeverDie = false;
    riza.SetCurrentHitPoint(0);
    riza.Death();
    Pass(0.5f);
    EXPECT_EQ(alpha(), 0) << "nobody dances on the ground";
}

TEST_F(HeroTest, RizasWhirlwindGoesAheadPastWhoStandsRightBeforeHer) {
    AIUnit& riza = Hero("riza");
    // Somebody stands almost inside her, and the whirlwind still has to reach the target at 4.5
    // more than once.
    Target({0, 0, 0.1f});
    CountedTarget({0, 0, 4.5f});
    Use(riza, Skill2);
    Pass(3);
    EXPECT_GT(hits, 1);
}

TEST_F(HeroTest, RizasSwallowsComeBackOnlyInHerDance) {
    AIUnit& riza = Hero("riza");
    CountedTarget({0, 0, 4});
    const auto hitsOf = [&](CharacterState slot) {
        hits = 0;
        Use(riza, slot);
        Pass(3);
        return hits;
    };
    const int out = hitsOf(Skill3);
    EXPECT_GT(out, 1);
    // The swallows of the dance strike on the way out and on the way back, hence twice the hits,
    // give or take one.
    EXPECT_NEAR(hitsOf(Skill8), 2 * out, 1);
}

TEST_F(HeroTest, RizasSpecialGrowsWithHerBreakthroughAndLendsAStrikerItsCooldown) {
    AIUnit& riza = Hero("riza", 6);
    // Both are references, so the checks below read the cooldowns as they change with her role.
    const SkillData &special = *riza.GetSkillData(Skill4), &flock = *riza.GetSkillData(Skill8);
    EXPECT_FLOAT_EQ(special.MaxCoolTime, 18);
    riza.SetIsStriker(false);
    EXPECT_FLOAT_EQ(flock.MaxCoolTime, 11);
    riza.SetIsStriker(true);
    EXPECT_FLOAT_EQ(flock.MaxCoolTime, 18);
}

TEST_F(HeroTest, CalledInForHerSpecialRizaSendsHerSwallowsAndLeaves) {
    AIUnit &noa = Hero("noa"), &riza = Spawn("CH_riza_01");
    const AIUnit& target = Target({0, 0, 4});
    // The round without DP comes first, as the target keeps its loss: she has to leave without
    // having struck.
    for (const bool hasDp : {false, true}) {
        riza.SetActiveInBattle(false);
        riza.SetDPByRate(hasDp ? 100 : 0);
        riza.GetSkillData(Skill4)->CoolTimeClear();
        noa.StrikerShowModule(riza);
        riza.SkillButtonInputDown(Skill4);
        EXPECT_TRUE(riza.Active());
        EXPECT_TRUE(WaitFor([&] { return !riza.Active(); }, 5));
        EXPECT_EQ(Lost(target) > 0, hasDp);
    }
    // Her visit must not take the selection away from the hero who called her.
    EXPECT_EQ(battle->SelectModule(), &noa);
}

TEST_F(HeroTest, ASkillWithoutACastDoesNotStopTheComputerOnItsWay) {
    AIUnit& riza = Spawn("CH_riza_01");
    const AIUnit& target = Target({0, 0, 11});
    battle->SetAutoControllMode(AutoControllState::AllAuto);
    battle->SetSelectModule(&riza);
    ASSERT_TRUE(WaitFor([&] { return riza.IsSkillActive(); }, 3));
    // The target is 11 away and she is already busy with a skill. The dance begun here must not
    // keep her from reaching and striking it.
    riza.GetSkillData(Skill4)->CoolTimeClear();
    riza.SkillButtonInputDown(Skill4, false, true);
    EXPECT_TRUE(WaitFor([&] { return Lost(target) > 0; }, 6));
}

}  // namespace
