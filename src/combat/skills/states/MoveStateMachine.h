#pragma once

#include "combat/skills/states/AiBaseStateMachine.h"
#include "combat/units/UnitStates.h"
#include "engine/animation/Curve.h"

// Accompanies a dash: it carries the unit along a curve, the way that the player steers.
class MoveStateMachine : public AiBaseStateMachine {
public:
    bool _useRotate = true;
    Curve _animationCurve = Curve::Linear();
    bool _useAvoidObject = true;  // length and speed are those of the battle's options, not the next two
    float _dashLength = 3;
    float _dashSpeed = 2;  // the animator's number "DashSpeed"
    int _prograssIndex = 0;
    FIELDS(MoveStateMachine, _useRotate, _animationCurve, _useAvoidObject, _dashLength, _dashSpeed,
           _prograssIndex)

protected:
    void Enter(AIModule& unit, const AnimatorStateInfo& state) override;
    void Move(AIModule& unit, const AnimatorStateInfo& state) override;
    void Exit(AIModule& unit, const AnimatorStateInfo& state) override;

    // Starts the step, and gives the direction of the dash.
    virtual glm::vec3 DashStart(AIModule& unit);
    // Where the played hero shall dash, as a direction of the input; none: where it faces.
    virtual std::optional<glm::vec3> Steering(const AIModule& unit) const;
    virtual bool MayMove(const AIModule& unit) const;

private:
    glm::vec3 _dir{0};  // the whole way
    float _lerp = 0;
    CharacterState _slot = CharacterState::Dash;
};

// A dash that is a step of a skill.
class MoveAttackStateMachine final : public MoveStateMachine {
public:
    CharacterState _skillState = CharacterState::Skill1;
    SkillCancelState _skillCancelState = SkillCancelState::None;
    bool _superArmor = false;
    bool _perfectDefense = false;
    bool _useCustomArg = false;  // it stops when a script clears the unit's CustomArg
    FIELDS(MoveAttackStateMachine, _skillState, _skillCancelState, _superArmor, _perfectDefense,
           _useCustomArg)

private:
    void Enter(AIModule& unit, const AnimatorStateInfo& state) override;
    void Move(AIModule& unit, const AnimatorStateInfo& state) override;
    void Exit(AIModule& unit, const AnimatorStateInfo& state) override;
    std::optional<glm::vec3> Steering(const AIModule& unit) const override;
    bool MayMove(const AIModule& unit) const override;
};
