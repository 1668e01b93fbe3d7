/*
 * Plays one healer through her bubbles, whirlpools, held current and spring, with mates and
 * targets placed by hand. The parameter 0 or 1 reaches her as the breakthrough given to Hero or,
 * for characters made with Spawn, as the battle's TestAwaken. Each case sets positions and hit
 * points first, lets game time pass, then reads damage, stacks or cooldowns. The last fixture
 * enters a real stage instead, because who gets healed there depends on the play mode of the team.
 */
#include "HeroTest.h"

#include "combat/heroes/vodidere/VodidereUnit.h"
#include "combat/visuals/BRG_DamageUI.h"
#include "support/game/StageTest.h"

namespace {

class VodidereTest : public HeroTest, public testing::WithParamInterface<int> {};

TEST_P(VodidereTest, HerBubblesHealTheLivingAndBurstOnThoseWhoStayAlive) {
    AIUnit& vodidere = Hero("vodidere", GetParam());
    // Two pairs stand 20 units apart, each a mate with a target one unit away, so that damage to a
    // target tells whose bubble burst.
    AIUnit &noa = Mate("noa", {-10, 0, 0}), &sinsi = Mate("sinsi", {10, 0, 0});
    AIUnit &besideNoa = Target({-10, 0, 1}), &besideSinsi = Target({10, 0, 1});
    noa.SetCurrentHitPoint(100);
    vodidere.SkillButtonInputDown(Skill2);
    EXPECT_EQ(vodidere.IsSkillActive(), GetParam() == 0) << "later it needs no cast";
    // Asserted, because the burst times below count from the moment this heal is seen.
    ASSERT_TRUE(WaitFor([&] { return noa.CurrentHitPoint() > 100; }, 1));
    // The heal is one and a half times her attack: with an attack of 200, noa would go from 100 to
    // 400.
    EXPECT_NEAR(noa.CurrentHitPoint(), 100 + 1.5f * vodidere.Stats().Current_Attack(), 1);
    EXPECT_FLOAT_EQ(vodidere.GetSkillData(Skill2)->MaxCoolTime, GetParam() == 0 ? 15 : 12);

    // He falls while the bubbles still wait, so the target beside him must stay unhurt when noa's
    // bubble bursts.
    sinsi.Death();
    // Nothing may burst after 0.7 seconds, but by 2.0 seconds in total noa's bubble must have hurt
    // her neighbour.
    Pass(0.7f);
    EXPECT_EQ(Lost(besideNoa), 0);
    Pass(1.3f);
    EXPECT_GT(Lost(besideNoa), 0);
    EXPECT_EQ(Lost(besideSinsi), 0);
    EXPECT_EQ(vodidere.GetObject().GetAllInChildren<VodidereBubble>(true).size(), 4) << "all three are back";
}

TEST_P(VodidereTest, TheComputerHealsAtSeventyPercentAndFightsOn) {
    // Spawn is given no breakthrough here, so the parameter goes in through the battle, before she
    // is created.
    battle->TestAwaken = GetParam();
    AIUnit &vodidere = Spawn("CH_vodidere_01"), &noa = Mate("noa", {-2, 0, 0});
    AIUnit& target = Target({0, 0, 11});
    Frames(2);
    vodidere.SetActive(false);
    vodidere.SetActive(true);
    vodidere.GetSkillData(Skill2)->Weight = 0;
    // A slow walk towards a target 11 units off stretches her approach, which leaves time to try
    // both health levels before the fight.
    vodidere.SetMoveSpeedMultiply(0.2f);
    vodidere.SetMainTarget(&target, true);
    // The two values lie just on either side of seventy percent. At 0.71 her heal must stay off
    // cooldown for 1.2 seconds, and at 0.69 noa must climb past 0.75, which takes a real heal.
    noa.SetCurrentHitPoint(0.71f * noa.MaxHitPoint());
    Pass(1.2f);
    EXPECT_FALSE(vodidere.GetSkillData(Skill2)->IsCoolTime());
    noa.SetCurrentHitPoint(0.69f * noa.MaxHitPoint());
    EXPECT_TRUE(WaitFor([&] { return noa.HitPointWeight() > 0.75f; }, 2));
    // Healing must not have switched the automatic mode off, and she still has to reach and hurt
    // her target afterwards.
    EXPECT_EQ(battle->AutoControllMode(), AutoControllState::AllAuto);
    EXPECT_TRUE(WaitFor([&] { return Lost(target) > 0; }, 8));
}

TEST_P(VodidereTest, WhenSheComesOntoTheFieldWithAHealInMindSheFightsOn) {
    battle->TestAwaken = GetParam();
    AIUnit &vodidere = Spawn("CH_vodidere_01"), &target = Target({0, 0, 4});
    battle->SetSelectModule(&vodidere);
    vodidere.SetAiState(AiState::Automatic);
    // Her own low health calls for a heal at the same time as an enemy stands in front of her, and
    // neither may keep her from attacking within five seconds.
    vodidere.SetCurrentHitPoint(100);
    vodidere.SetMainTarget(&target, true);
    EXPECT_TRUE(WaitFor([&] { return Lost(target) > 0; }, 5));
}

TEST_P(VodidereTest, SheAlsoHealsWhileSomebodyElseIsPlayed) {
    battle->TestAwaken = GetParam();
    // Noa is the played hero here, and vodidere joins the battle as a follower who acts by
    // herself.
    AIUnit &noa = Played("CH_noa_01", {-3, 0, 0}), &vodidere = Spawn("CH_vodidere_01");
    battle->AddPlayer(vodidere);
    battle->UpdateFollowObjects();
    battle->SetAutoControllMode(AutoControllState::AllAuto);
    vodidere.SetAiState(AiState::Automatic);
    vodidere.SetMainTarget(&Target({0, 0, 4}), true);
    noa.SetCurrentHitPoint(100);
    EXPECT_TRUE(WaitFor([&] { return noa.CurrentHitPoint() > 100; }, 5));
}

TEST_P(VodidereTest, APressThatIsRefusedLeavesHerChaseAlone) {
    battle->TestAwaken = GetParam();
    AIUnit &vodidere = Spawn("CH_vodidere_01"), &target = Target({0, 0, 11});
    battle->SetSelectModule(&vodidere);
    vodidere.SetAiState(AiState::Automatic);
    vodidere.SetMainTarget(&target, true);
    // Repeated three times for each slot, so that a skill which holds several stacks runs dry too
    // and the presses below are refused.
    for (const CharacterState slot : {Skill2, Skill3, Dash})
        for (int stack = 0; stack < 3; ++stack) vodidere.GetSkillData(slot)->CoolTimeOnly();
    EXPECT_TRUE(WaitFor(
        [&] {
            // The condition itself presses all three buttons at each check, so refused presses
            // keep arriving during the whole walk of 11 units.
            for (const CharacterState slot : {Skill2, Skill3, Dash}) vodidere.SkillButtonInputDown(slot);
            return Lost(target) > 0;
        },
        8));
}

INSTANTIATE_TEST_SUITE_P(Breakthrough, VodidereTest, testing::Values(0, 1));

TEST_F(HeroTest, VodideresWhirlpoolsStrengthenHerAndStayOpenWhileSheStirsThem) {
    AIUnit& vodidere = Hero("vodidere");
    const auto whirlpools = [&] { return Stacks(vodidere, "buff_vodidere_passive"); };
    AIUnit& target = Target({0, 0, 4});
    const auto special = [&] {
        // The same seed before each blow gives the same random rolls, so two results differ by the
        // buff alone.
        Random::Seed(1);
        return DamageBy(vodidere, target, [&] { Strike(vodidere, Skill4); });
    };
    const float plain = special();
    CountHits(target);
    Strike(vodidere, Skill1);
    // One whirlpool strikes four times in all and has closed after 3.3 seconds, taking its stack
    // with it. The part about stirring below relies on this lifetime.
    Pass(3.3f);
    EXPECT_EQ(hits, 4);
    EXPECT_EQ(whirlpools(), 0);

    // The first whirlpool is cast with the enemy at 6 and the second with the enemy at 3, so a
    // single hit shows that they opened at different places.
    target.SetPosition({0, 0, 6});
    Strike(vodidere, Skill1);
    target.SetPosition({0, 0, 3});
    hits = 0;
    Strike(vodidere, Skill1);
    EXPECT_EQ(hits, 1) << "the second one opens at the enemy, not at the first";
    // Two whirlpools are open now, and together they add six percent: a blow of 1000 would become
    // 1060.
    EXPECT_NEAR(special(), plain * 1.06f, 2);

    // Beside the current, but in reach of the nearer whirlpool's surge.
    target.SetPosition({2.1f, 0, 3});
    // Stops shortly before the whirlpools would close, so that Skill3 finds them still open.
    // Without it they would be gone at 2.9 + 0.4 = 3.3 seconds, yet both are still counted then.
    Pass(2.9f);
    hits = 0;
    Strike(vodidere, Skill3, 1);
    EXPECT_EQ(hits, 1);
    Pass(0.4f);
    EXPECT_EQ(whirlpools(), 2);
    Pass(0.2f);
    EXPECT_EQ(whirlpools(), 0);
    // The same strike at the same place reaches nobody once the whirlpools are closed, so the
    // count stays at one.
    Strike(vodidere, Skill3, 1);
    EXPECT_EQ(hits, 1);
}

TEST_F(HeroTest, AnAwakenedVodidereGetsCooldownBackForAShortCurrentAndHerSpringIsWider) {
    AIUnit& vodidere = Hero("vodidere", 6);
    SkillData& current = *vodidere.GetSkillData(Skill3);
    // Pairs the seconds held with the share of the cooldown that is left. Held for 0.9 seconds it
    // is 0.9 / 4 = 0.225, while a mere tap still costs 0.1 and not zero.
    for (const auto [held, left] : {std::pair(0.9f, 0.225f), std::pair(0.0f, 0.1f)}) {
        current.CoolTimeClear();
        vodidere.SkillButtonInputDown(Skill3);
        Pass(held);
        vodidere.SkillButtonInputUp(Skill3);
        EXPECT_NEAR(current.CoolTimeWeight(), left, 0.02f);
        // The next press must find her idle, or it would not start a new current.
        ASSERT_TRUE(WaitFor([&] { return !vodidere.IsSkillActive(); }, 1));
        Frames(2);
    }
    AIUnit& target = Target({4.1f, 0, 3.5f});
    EXPECT_EQ(Strike(vodidere, Skill4, 0, 3), 1);
    EXPECT_GT(Lost(target), 0);
}

// Runs each case on a loaded stage, once for every play type given below.
class VodidereInATeamTest : public StageTest, public testing::WithParamInterface<PlayType> {};

TEST_P(VodidereInATeamTest, SheHealsThoseWhoWaitTooButAmongStrikersOnlyHerself) {
    UseTeam({"CH_vodidere_01", "CH_noa_01"}, 10, GetParam());
    ASSERT_TRUE(Enter("stage_main_01_01"));
    ASSERT_EQ(Battle().PlayMode(), GetParam());
    AIModule &vodidere = Hero(0), &noa = Hero(1);
    for (AIModule* hero : {&vodidere, &noa}) hero->SetCurrentHitPoint(100);
    // Sends the event directly, so neither a cast nor a cooldown stands between the test and the
    // heal.
    vodidere.CustomUnitEvent("Heal");
    EXPECT_GT(vodidere.CurrentHitPoint(), 100);
    // Compares two truths: noa must be healed in Swarp and must stay at 100 in Striker.
    EXPECT_EQ(noa.CurrentHitPoint() > 100, GetParam() != PlayType::Striker);
    Frames(1);
    // The display holds one entry per digit. An attack of 234 heals 351, which makes three
    // entries. The same count is expected in both play types, so the heal of a waiting hero shows
    // no number.
    const std::string healed = std::to_string(static_cast<int>(vodidere.Stats().Current_Attack() * 1.5f));
    EXPECT_EQ(Battle().GetInChildren<BRG_DamageUI>()->GetCount(), healed.size()) << "digits";
    Pass(2);
    EXPECT_EQ(vodidere.GetObject().GetAllInChildren<VodidereBubble>(true).size(), 2) << "one is back";
}

INSTANTIATE_TEST_SUITE_P(PlayTypes, VodidereInATeamTest, testing::Values(PlayType::Swarp, PlayType::Striker));

}  // namespace
