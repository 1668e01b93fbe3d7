#pragma once

#include "combat/battle/CombatController.h"
#include "combat/battle/script/EventController.h"
#include "combat/units/AIModule.h"
#include "support/game/SignedInTest.h"

// A signed-in player who fights the shipped stages, on automatic play unless a test takes over.
//
//     TEST_F(StageTest, TheFirstStageIsWon) {
//         UseTeam({"CH_noa_01", "CH_canna_01"}, 5);
//         ASSERT_TRUE(Enter("stage_main_01_01"));
//         EXPECT_EQ(PlayToTheEnd(), ResultType::Victory);
//     }
class StageTest : public SignedInTest {
protected:
    void SetUp() override;

    // Heroes that have nothing but a level; an empty id leaves its slot empty.
    static void UseTeam(const std::vector<std::string>& heroTids, int level, PlayType type = PlayType::Swarp);
    // Asks the server and goes through the loading screen and the stage's title, until the script has begun.
    [[nodiscard]] bool Enter(const std::string& stageTid);
    // The same for a scene by its name, without a stage and without the server.
    [[nodiscard]] static bool Open(const std::string& sceneName);
    // Until the result has been reported and answered. None when the battle takes longer.
    std::optional<ResultType> PlayToTheEnd(float longestSeconds = 240);

    static CombatController& Battle();
    static EventController& Script() { return *Battle().EventController(); }
    static AIModule& Hero(int index) { return *Battle().TryGetPlayer(index); }
    // Those that are on the field.
    static std::vector<AIModule*> LiveMonsters();
    // A monster that no spawner has brought, this far from the selected hero.
    static AIModule& BringMonster(const std::string& tid, glm::vec3 offset, int level = 1);
    static void Kill(AIModule& unit);
    // Who stands where and does what, for the message of a failure.
    static std::string Situation();

private:
    static bool WaitForBeginning();
};
