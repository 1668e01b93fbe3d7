/*
 * Plays two prologue battles by hand, from loading the scene until the account's progress reaches
 * the next step. Each parameter set gives the stage, the steps during and after it, and the hero
 * expected to be fighting at the end.
 */
#include "combat/battle/hud/AutoButtonController.h"
#include "core/GameManager.h"
#include "state/account/AccountInfo.h"
#include "support/game/StageTest.h"
#include "ui/SceneManager.h"

namespace {

using Step = AccountInfo::PrologueStep;

struct PrologueBattle {
    std::string stage;
    Step during, after;
    std::string lastHero;
};

class PrologueTest : public StageTest, public testing::WithParamInterface<PrologueBattle> {};

TEST_P(PrologueTest, IsPlayedByHandWithHeroesWhoCannotFall) {
    const PrologueBattle& battle = GetParam();
    State().AccountInfo.PrograssIndex = battle.during;
    State().EnteredLobby = false;
    State().EnterStageTid = battle.stage;
    SceneManager::Instance()->LoadCombatScene("r_" + battle.stage);
    ASSERT_TRUE(WaitFor([] { return GameManager::CurrentBattle() && !LiveMonsters().empty(); }));
    ASSERT_EQ(Battle().PlayerArray().size(), 1u);
    EXPECT_EQ(Hero(0).TableKey(), "CH_raraze_01");
    EXPECT_EQ(Hero(0).GetAiState(), AiState::Manual);
    EXPECT_FALSE(Battle().AutoButtonController()->ActiveSelf());

    std::string played;
    // Serves as the condition of WaitFor, so each poll also plays a move. The selected hero is
    // asked for anew because he can change: prologue_03 starts with CH_raraze_01 and must end with
    // CH_noa_01. The poll that sees the new step returns before touching played, which thus keeps
    // the last hero who fought.
    const auto fight = [&] {
        if (State().AccountInfo.PrograssIndex == battle.after) return true;
        AIModule& hero = *Battle().SelectModule();
        played = hero.TableKey();
        EXPECT_TRUE(hero.NeverDie);
        // He is moved next to a monster only between skills, so that a running one is not
        // disturbed.
        if (const auto monsters = LiveMonsters(); !monsters.empty() && !hero.IsSkillActive())
            hero.SetPosition(monsters.front()->Position() - hero.GetTransform().Forward());
        hero.SkillButtonInputDown(CharacterState::Skill1);
        return false;
    };
    ASSERT_TRUE(WaitFor(fight, 90)) << Situation();
    EXPECT_EQ(played, battle.lastHero);
}

INSTANTIATE_TEST_SUITE_P(Shipped, PrologueTest,
                         testing::Values(PrologueBattle{"prologue_01", Step::PrologueCombat1,
                                                        Step::PrologueSequnece2, "CH_raraze_01"},
                                         PrologueBattle{"prologue_03", Step::PrologueCombat3,
                                                        Step::PrologueSequnece4, "CH_noa_01"}),
                         [](const auto& info) { return info.param.stage; });

}  // namespace
