#pragma once

#include "combat/skills/RotationSubData.h"
#include "combat/skills/states/AiBaseStateMachine.h"
#include "combat/units/SkillStep.h"
#include "combat/units/UnitStates.h"

#include <optional>
#include <string>

// Accompanies one step of a skill: it tells the unit when the step starts, goes on and ends, says what may
// cut it off, and carries the unit along a curve. Times are shares of the state.
class SkillStateMachine final : public AiBaseStateMachine {
public:
    // The skill by its slot, or by its name where the slot isn't known beforehand.
    CharacterState _skillState = CharacterState::None;
    std::string _key;
    int _prograssIndex = 0;

    float _moveLength = 0;  // what the curves are multiplied with; in PvP a step never moves its unit
    Curve _animationCurve = Curve::Linear();
    // Two curves in place of that one, sideways and forward, over `_clipLight` seconds.
    bool _useAnimationClipCurve = false;
    float _clipLight = 1;
    float _fixedValue = 0;  // they are read so many physics steps ahead
    Curve _animationClipCurveX, _animationClipCurveZ;
    bool _mirrorX = false, _mirrorZ = false;
    bool _isKeyInputMove = false;  // the curves move the unit only while the player steers

    bool _useNeck = false;  // the camera follows the neck
    bool _useRotate = true;
    RotationSubData _rotationSubData;
    bool _useMoveInput = false;
    Curve _moveCurve = Curve::Constant(1);  // the share of its speed at which the player may then move it
    bool _useRotationInput = false;
    bool _useAITargetRotation = false;
    bool _superArmor = false;
    bool _perfectDefense = false;  // in PvP only super armour
    SkillCancelState _skillCancle = SkillCancelState::None;
    float _skillProgressBar = 0;  // from when on that holds
    FIELDS(SkillStateMachine, _skillState, _key, _prograssIndex, _moveLength, _animationCurve,
           _useAnimationClipCurve, _clipLight, _fixedValue, _animationClipCurveX, _animationClipCurveZ,
           _mirrorX, _mirrorZ, _isKeyInputMove, _useNeck, _useRotate, _rotationSubData, _useMoveInput,
           _moveCurve, _useRotationInput, _useAITargetRotation, _superArmor, _perfectDefense, _skillCancle,
           _skillProgressBar)

    // What may cut the step off at a time.
    SkillCancelState CancelStateAt(float time) const;

private:
    void Enter(AIModule& unit, const AnimatorStateInfo& state) override;
    void Move(AIModule& unit, const AnimatorStateInfo& state) override;
    void Exit(AIModule& unit, const AnimatorStateInfo& state) override;
    void Cut(AIModule& unit) override;

    CharacterState SlotIn(const AIModule& unit) const;
    bool Drives(const AIModule& unit) const;
    SkillStep StepAt(float time) const;
    glm::vec3 WayAt(float time) const;
    bool MayMove(const AIModule& unit) const;

    CharacterState _slot = CharacterState::None;
    glm::vec3 _lerp{0};  // how far the curves have come
};
