#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Routine.h"

class AIModule;
class Object;

// Particles of a model that stay for as long as they are switched on, and then die out or fade.
class CustomParticleSystem : public Referable {
public:
    Ref<Object> ParticleParent;
    bool IsWhenExitOff = true;  // otherwise only force switches it off
    float WaitDisable = 0;      // from switching off to hiding, in the unit's time; 0: it is never hidden
    bool AlphaDisable = false;  // it fades meanwhile
    FIELDS(CustomParticleSystem, ParticleParent, IsWhenExitOff, WaitDisable, AlphaDisable)

    void On();
    void Off(AIModule* unit);

private:
    Routine WaitDisableIEnumerator(Ref<AIModule> unit);
    void SetAlpha(float alpha) const;

    RoutineSlot _waitDisableCoroutine;
};
