#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Component.h"

#include <vector>

class AIModule;
class ParticleEffect;
class ShionUnit;

// How a thread looks with one number of stacks.
struct ShionTreadObjectData {
    std::vector<Ref<ParticleEffect>> StartEffect, LoopEffect;
    std::vector<Ref<ParticleEffect>> EndEffect;  // of the cut; the thread is free when the first has ended
    Ref<ParticleEffect> ThreadEndParticle;
    FIELDS(ShionTreadObjectData, StartEffect, LoopEffect, EndEffect, ThreadEndParticle)

    void ShowTied(bool on) const;
    void ShowCut(bool on) const;
};

// The thread on a unit that Shion has marked. It follows the unit and shows its stacks, until Shion cuts it,
// the unit dies, or ten seconds pass without a new stack.
class ShionThreadObject final : public Component {
public:
    static constexpr int MostStacks = 10;

    void Init(ShionUnit& owner);
    void UpdateThreadStack(AIModule& unit, int stack);
    // The cut. The mark is gone at once, the thread when its effect is over.
    void UseEnd();
    // It stays where it is until it is given back.
    void StopCo() { _duringCo.Stop(); }
    int TargetInstanceID() const { return _tagetInstanceID; }
    // The look that it shows: its stacks, and one more for a full one while Canna is in the team.
    int Stack() const;

    OPTIONAL_FIELDS(ShionThreadObject, _effectDict, _particlePos, _threadObjectParent, _threadParticle,
                    _duringTime)

private:
    void CloseEffects() const;
    Routine DuringCo();
    Routine EndParticleCloseCo(Ref<ParticleEffect> effect);

    OrderedMap<int, ShionTreadObjectData> _effectDict;
    Ref<Object> _particlePos;         // of the stacks
    Ref<Object> _threadObjectParent;  // of the thread itself
    Ref<ParticleEffect> _threadParticle;
    float _duringTime = 10;

    Ref<ShionUnit> _shionUnit;
    Ref<AIModule> _unit;
    int _tagetInstanceID = 0;
    int _stack = 0;
    RoutineSlot _duringCo;
};
