/*
 * Breaks off swaps, skills, button presses and a time stop partway through and checks that the
 * heroes come to rest again. Most tests call Begin, which puts the hero under test first, so
 * Hero(0) is the one named there and Hero(1) and Hero(2) are the ones to swap to. The waits
 * between an order and the one that disturbs it choose the moment that is hit, so their lengths
 * are part of each case.
 */
#include "combat/skills/SkillData.h"
#include "combat/units/Buff.h"
#include "support/game/StageTest.h"
#include "tables/TableManager.h"
#include "tables/battle/Buff_Table.h"

namespace {

// Things that happen to a team at the worst moment, and must leave nobody stuck.
class MishapsTest : public StageTest {
protected:
    using enum CharacterState;

    // A failing ASSERT in here only leaves this function, so the tests wrap the call in
    // ASSERT_NO_FATAL_FAILURE to stop as well.
    void Begin(const std::string& first, PlayType type = PlayType::Swarp) {
        UseTeam({first, "CH_canna_01", "CH_shion_01"}, 5, type);
        ASSERT_TRUE(Enter("stage_main_01_01"));
        Battle().ToForceAutoOff();
        for (AIModule* monster : LiveMonsters()) monster->BuffValue(1, 1, 1);
        Pass(0.5f);
        Hero(0).SetDPByRate(100);
    }
};

TEST_F(MishapsTest, AHeroWhoIsCalledBackWhileHeFadesOutStaysAndCanLeaveAgain) {
    ASSERT_NO_FATAL_FAILURE(Begin("CH_noa_01", PlayType::Squad));
    Hero(0).ChangeModule(Hero(1), false);
    Pass(0.3f);
    Battle().ChangePreSelectCharacter();
    // Long enough for a departure that was not called off to finish; checked at once, the hero
    // might still be active only because he is fading.
    Pass(1.5f);
    EXPECT_TRUE(Battle().SelectModule() == &Hero(0) && Hero(0).Active());

    Hero(0).ChangeModule(Hero(2), false);
    Pass(0.3f);
    // The hero he was making way for dies during the fade, so the selection has to fall back to
    // him before he can leave a second time.
    Kill(Hero(2));
    ASSERT_EQ(Battle().SelectModule(), &Hero(0));
    Hero(0).ChangeModule(Hero(1), false);
    EXPECT_TRUE(WaitFor([] { return !Hero(0).Active(); }, 3));
}

TEST_F(MishapsTest, VirezidsRideEndsThoughSheIsSwappedOutAndCalledBackInIt) {
    ASSERT_NO_FATAL_FAILURE(Begin("CH_virezid_01"));
    for (const float ridden : {0.4f, 1.2f, 1.7f}) {
        // The round before has used the skill, so its cooldown and cost are restored each time.
        Hero(0).GetSkillData(Skill3)->CoolTimeClear();
        Hero(0).SetDPByRate(100);
        Hero(0).SkillButtonInputDown(Skill3);
        Pass(ridden);
        Hero(0).ChangeModule(Hero(1), false);
        Battle().SetNewSelectModule(true);
        ASSERT_TRUE(WaitFor([] { return !Hero(0).IsSkillActive(); }, 5)) << ridden;
    }
}

TEST_F(MishapsTest, AButtonThatIsLetGoAfterASwapFreesTheHeroWhomItHeld) {
    ASSERT_NO_FATAL_FAILURE(Begin("CH_vedodudir_02"));
    const KeyCode key = Battle().GetStateToKeycode(Skill2);
    Battle().ForceSkillActive(key);
    Pass(0.3f);
    // Without a hold that is known to exist, finding none after the release would prove nothing.
    ASSERT_TRUE(Hero(0).IsPress(Skill2));
    Hero(0).ChangeModule(Hero(1), false);
    Pass(0.3f);
    // Hero(1) has been swapped to by now, yet the release has to reach Hero(0), who still holds
    // the key.
    Battle().ForceSkillUnActive(key);
    EXPECT_FALSE(Hero(0).IsPress(Skill2));
    EXPECT_TRUE(WaitFor([] { return !Hero(0).Active(); }, 5));
}

TEST_F(MishapsTest, ASwapSkillThatCoolsDownGivesNoDefence) {
    ASSERT_NO_FATAL_FAILURE(Begin("CH_noa_01"));
    Hero(1).GetSkillData(Skill6)->CoolTimeOnly();
    Battle().ActiveLinkSkill(1, true);
    // The swap itself must go through, or the lack of a defence would say nothing about the
    // cooldown.
    ASSERT_EQ(Battle().SelectModule(), &Hero(1));
    EXPECT_FALSE(Hero(1).PerfectDefense());
}

TEST_F(MishapsTest, AHeroWhoIsThrownAsTheTimeStopEndsComesDownNearby) {
    ASSERT_NO_FATAL_FAILURE(Begin("CH_noa_01"));
    const glm::vec3 start = Hero(0).Position();
    Battle().TheWorldPointChange(1e6f);
    Battle().TheWorldEvent();
    ASSERT_TRUE(WaitFor([] { return Hero(0).UnitTimeScale() > 1; }));
    Hero(0).ToAerial({1, 5, 0});
    Frames(2);
    Battle().TheWorldEventStop();
    EXPECT_TRUE(WaitFor([] { return Hero(0).GetHitState() == HitState::None; }, 4));
    // With a start at x = 0, a landing anywhere from 0 to 2 passes.
    EXPECT_NEAR(Hero(0).Position().x, start.x + 1, 1);
}

TEST_F(MishapsTest, ASkillThatIsStunnedInItsFirstFrameCanBeUsedAgain) {
    ASSERT_NO_FATAL_FAILURE(Begin("CH_vedodudir_02"));
    AIModule& hero = Hero(0);
    AIModule& goblin = BringMonster("MN_kkaebi_01", {40, 0, 0});
    // The first round is cut short by the stun; the second, without one, shows that the same skill
    // starts again.
    for (const bool isStunned : {true, false}) {
        hero.GetSkillData(Skill3)->CoolTimeClear();
        hero.SkillButtonInputDown(Skill3);
        Frames(2);
        hero.SkillButtonInputUp(Skill3);
        ASSERT_TRUE(WaitFor([&] { return hero.GetCharacterState() == Skill3; }, 3));
        if (isStunned)
            hero.AddBuff({.row = TableManager::Instance()->Buff_Table().TryGetData("debuff_stun_01"),
                          .source = &goblin,
                          .applyTarget = Consts::APPLY_TARGET::tg_enemy});
        ASSERT_TRUE(WaitFor([&] { return hero.BuffPassSkill() && !hero.IsSkillActive(); }));
    }
}

TEST_F(MishapsTest, AStrikerWhoCannotPayForHerSpecialLeavesAgain) {
    UseTeam({"CH_noa_01", "CH_virezid_01"}, 5);
    ASSERT_TRUE(Enter("stage_main_01_01"));
    Hero(1).SetDPByRate(100);
    Battle().ActiveStrikerSkill(1);
    // She must have come in first, or the wait below would pass at once.
    ASSERT_TRUE(Hero(1).Active());
    EXPECT_TRUE(WaitFor([] { return !Hero(1).Active(); }, 3));
}

}  // namespace
