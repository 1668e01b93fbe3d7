#pragma once

#include "combat/units/UnitStates.h"
#include "engine/animation/Curve.h"
#include "engine/base/Fields.h"
#include "engine/object/Routine.h"

class AIUnit;

// Turns a unit's motion into one smooth number for hair and clothes to swing by. It follows how fast the unit
// turns, starts and stops, and sinks to 0 during skills.
class BonePhysicsData : public Referable {
public:
    float _maxValue = 1;
    Curve _animationCurve1 = Curve::Linear();  // while turning gets faster, and while starting and stopping
    Curve _animationCurve2 = Curve::Linear();  // while turning gets slower
    FIELDS(BonePhysicsData, _maxValue, _animationCurve1, _animationCurve2)

    void Init(AIUnit& unit);
    bool HasAiModule() const { return static_cast<bool>(_aiModule); }
    // Shapes the number as suits a state from now on.
    void Active(CharacterState state);
    void UpdateBonePhysicsValue(float goal, float share);

private:
    Routine RotationIEnumerator();
    Routine RunStartIEnumerator();
    Routine RunEndIEnumerator();
    Routine SkillStartIEnumerator();

    Ref<AIUnit> _aiModule;
    float _lastTurn = 0;
};
