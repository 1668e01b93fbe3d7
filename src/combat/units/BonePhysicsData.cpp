/*
 * Eases a unit's BonePhysicsValue toward a goal that depends on its state, one step a frame. Init
 * must come first; Active then picks a coroutine and runs it in the unit's own slot, so that one
 * at a time writes the value. The two run coroutines end by themselves, the others go on until the
 * slot is stopped or restarted.
 */
#include "combat/units/BonePhysicsData.h"

#include "combat/units/AIUnit.h"
#include "engine/base/Numbers.h"

namespace {

// The share of the way to its goal that the value goes in a frame.
constexpr float BoneEasing = 0.05f;

}  // namespace

void BonePhysicsData::Init(AIUnit& unit) { _aiModule = &unit; }

void BonePhysicsData::Active(CharacterState state) {
    using enum CharacterState;
    if (!_aiModule || !_aiModule->ActiveInHierarchy()) return;
    RoutineSlot& routine = _aiModule->BonePhysicsCoroutine;
    // A state without a branch below thus leaves the value where it stands.
    routine.Stop();
    if (state == Idle || state == Run)
        routine.Restart(*_aiModule, RotationIEnumerator());
    else if (state == RunStart)
        routine.Restart(*_aiModule, RunStartIEnumerator());
    else if (state == RunEnd)
        routine.Restart(*_aiModule, RunEndIEnumerator());
    else if (state == Death || state == Dash || IsSkillSlot(state))
        routine.Restart(*_aiModule, SkillStartIEnumerator());
}

// With a goal of 1 and a share of 0.05, 0 becomes 0.05, then 0.0975.
void BonePhysicsData::UpdateBonePhysicsValue(float goal, float share) {
    _aiModule->BonePhysicsValue = Lerp(_aiModule->BonePhysicsValue, goal, share);
}

Routine BonePhysicsData::RotationIEnumerator() {
    glm::quat before = _aiModule->Rotation();
    while (true) {
        const glm::quat now = _aiModule->Rotation();
        // A quaternion and its negative are the same rotation, hence the abs. No turn gives 0, a
        // turn of 60 degrees about 0.13.
        const float turn = Clamp01(1 - std::abs(glm::dot(std::exchange(before, now), now)));
        const Curve& curve = std::exchange(_lastTurn, turn) < turn ? _animationCurve1 : _animationCurve2;
        // Dividing by the time makes the turn a rate; a frame in which no time passes is skipped.
        if (const float seconds = _aiModule->UnitDeltaTime(); seconds > 0)
            UpdateBonePhysicsValue(curve(turn / seconds) * _maxValue, BoneEasing);
        co_await NextFrame();
    }
}

Routine BonePhysicsData::RunStartIEnumerator() {
    while (true) {
        UpdateBonePhysicsValue(_animationCurve1(_aiModule->VelocityPrograss) * _maxValue, BoneEasing);
        if (_aiModule->VelocityPrograss >= 1) co_return;
        co_await NextFrame();
    }
}

Routine BonePhysicsData::RunEndIEnumerator() {
    while (true) {
        UpdateBonePhysicsValue(_animationCurve1(1 - _aiModule->VelocityPrograss) * _maxValue, BoneEasing);
        if (_aiModule->VelocityPrograss <= 0) co_return;
        co_await NextFrame();
    }
}

Routine BonePhysicsData::SkillStartIEnumerator() {
    while (true) {
        UpdateBonePhysicsValue(0, BoneEasing);
        co_await NextFrame();
    }
}
