/*
 * Each wait is a routine that adds up time until the wanted seconds are reached, with functions
 * beside it that start it on a component. The waits differ in what they add: physics steps scaled
 * by the unit, real frame time, or game time corrected for the speed of the battle.
 */
#include "core/YieldWaitCache.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"

namespace {

// Outside a battle the factor is 1, which leaves plain game time.
float BattleSpeedCorrection() {
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    return battle ? battle->ConvertTimeScale() : 1;
}

}  // namespace

Routine YieldWaitCache::WaitForSecondsAIModuleIEnumerator(Ref<AIModule> aiModule, float seconds) {
    for (float localTime = 0; localTime < seconds;) {
        co_await PhysicsStep();
        // At a time scale of 0.5 a wait of 1 second takes 2 seconds of physics steps. The unit is
        // checked at each step because it may go during the wait.
        localTime += Clock::PhysicsStep() * (aiModule ? aiModule->UnitTimeScale() : 1);
    }
}

RoutineHandle YieldWaitCache::WaitForSecondsAIModule(Component& obj, AIModule& aiModule, float seconds) {
    return obj.StartRoutine(WaitForSecondsAIModuleIEnumerator(&aiModule, seconds));
}

RoutineHandle YieldWaitCache::WaitForSecondsAIModule(AIModule& aiModule, float seconds) {
    return WaitForSecondsAIModule(aiModule, aiModule, seconds);
}

Routine YieldWaitCache::WaitForUnscaleSecondsEnumerator(float seconds) {
    // The time is added after the frame has come, so it is the length of the frame that was waited
    // for.
    for (float localTime = 0; localTime < seconds; localTime += Clock::UnscaledDeltaTime())
        co_await NextFrame();
}

RoutineHandle YieldWaitCache::WaitForUnscaleSeconds(Component& obj, float seconds) {
    return obj.StartRoutine(WaitForUnscaleSecondsEnumerator(seconds));
}

Routine YieldWaitCache::WaitForUintScaleSecondsEnumerator(float seconds) {
    for (float localTime = 0; localTime < seconds; localTime += Clock::DeltaTime() * BattleSpeedCorrection())
        co_await NextFrame();
}

RoutineHandle YieldWaitCache::WaitForUnitscaleSeconds(Component& obj, float seconds) {
    return obj.StartRoutine(WaitForUintScaleSecondsEnumerator(seconds));
}
