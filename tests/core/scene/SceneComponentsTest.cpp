/*
 * Checks parts of a battle that depend on the selected hero or on the pace of time: a detector, a
 * space that fades and the waits of a unit. The fixture puts a game manager and a battle into a
 * fresh world. Tests then change the state of the battle or the clock, let some frames run and
 * look at what followed.
 */
#include "app/Registration.h"
#include "combat/battle/CombatControllerBase.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "core/YieldWaitCache.h"
#include "core/scene/AvoidSpace.h"
#include "core/scene/EventDetector.h"
#include "engine/object/World.h"
#include "support/Play.h"

#include <gtest/gtest.h>

namespace {

class BattleTest : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterGame(); }
    BattleTest() {
        Object::Create("game").Add<GameManager>().InitializeDirect();
        battle = &Object::Create("battle").Add<CombatControllerBase>();
    }

    World world;
    CombatControllerBase* battle = nullptr;
};

TEST_F(BattleTest, DistanceDetectorsFollowTheSelectedHero) {
    auto& detector = Object::Create("detector").Add<DistanceEventDetector>();
    detector._isOnceOnEnter = true;
    std::string log;
    detector.onEnter.Add([&] { log += "enter "; });
    detector.onExit.Add([&] { log += "exit "; });
    // Without a selected hero nobody is near, so these frames leave the log empty.
    Frames(5);
    auto& hero = Object::Create("hero").Add<AIModule>();
    battle->SetSelectModule(&hero);
    Frames(5);
    EXPECT_EQ(log, "enter ");
    // Having no hero counts as leaving. Entering is told once only, so the second selection adds
    // no word.
    battle->SetSelectModule(nullptr);
    Frames(5);
    battle->SetSelectModule(&hero);
    Frames(5);
    EXPECT_EQ(log, "enter exit ");
}

TEST_F(BattleTest, ThePhaseSpaceFadesInUnitTime) {
    auto& space = Object::Create("space").Add<AvoidSpace>();
    Frames(10);
    space.Stop();
    // At scale 0 the fade stands still and the space stays; at 1 five frames finish it.
    battle->SetPlayerUnitTimeScale(0);
    Frames(10);
    EXPECT_TRUE(space.ActiveSelf());
    battle->SetPlayerUnitTimeScale(1);
    Frames(5);
    EXPECT_FALSE(space.ActiveSelf());
}

TEST_F(BattleTest, UnitWaitsCountTheUnitsOwnTime) {
    Clock::SetPhysicsStep(0.05f);
    auto& unit = Object::Create("unit").Add<AIModule>();
    EXPECT_FALSE(YieldWaitCache::WaitForSecondsAIModule(unit, 0).Running());
    // Half a second is ten physics steps of 0.05, and a stopped clock adds nothing to it.
    const RoutineHandle wait = YieldWaitCache::WaitForSecondsAIModule(unit, 0.5f);
    Clock::SetTimeScale(0);
    Frames(20);
    EXPECT_TRUE(wait.Running());
    Clock::SetTimeScale(1);
    Frames(11);
    EXPECT_FALSE(wait.Running());

    battle->SetTimeScale(2);
    // The doubled speed is taken out again: the wait outlasts 8 frames and ends within 12, much
    // like the one above.
    const RoutineHandle corrected = YieldWaitCache::WaitForUnitscaleSeconds(unit, 0.5f);
    Clock::SetTimeScale(2);
    Frames(8);
    EXPECT_TRUE(corrected.Running());
    Frames(4);
    EXPECT_FALSE(corrected.Running());
}

}  // namespace
