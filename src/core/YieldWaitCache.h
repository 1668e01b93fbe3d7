#pragma once

#include "engine/object/Component.h"

class AIModule;

// Waits that keep a clock of their own. A wait of 0 seconds or less ends at once, without giving up the
// frame.
namespace YieldWaitCache {

// In the unit's own time, counted in physics steps: a slowed unit waits longer. It goes on at normal speed
// when the unit is gone.
Routine WaitForSecondsAIModuleIEnumerator(Ref<AIModule> aiModule, float seconds);
RoutineHandle WaitForSecondsAIModule(Component& obj, AIModule& aiModule, float seconds);
RoutineHandle WaitForSecondsAIModule(AIModule& aiModule, float seconds);

// In real time.
Routine WaitForUnscaleSecondsEnumerator(float seconds);
RoutineHandle WaitForUnscaleSeconds(Component& obj, float seconds);

// In the time of a battle at normal speed, however fast the battle runs.
Routine WaitForUintScaleSecondsEnumerator(float seconds);
RoutineHandle WaitForUnitscaleSeconds(Component& obj, float seconds);

}  // namespace YieldWaitCache
