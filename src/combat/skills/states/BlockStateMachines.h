#pragma once

#include "combat/skills/states/MoveStateMachine.h"

// The three states of a hero who blocks in place of dashing. The animator's count "Block" leads from one to
// the next: 0 while the hero waits for a blow, 1 when it came, 2 when none did, 3 when he can't block.

class BlockStateMachine final : public AiBaseStateMachine {
public:
    float _blockTime = 0.5f;
    float _blockBuffTime = 1;  // seconds of perfect defence after a success
    FIELDS(BlockStateMachine, _blockTime, _blockBuffTime)

private:
    void Enter(AIModule& unit, const AnimatorStateInfo& state) override;
};

// He slides back from the blow.
class BlockSuccessStateMachine final : public MoveStateMachine {
public:
    SkillCancelState _skillCancelState = SkillCancelState::None;
    FIELDS(BlockSuccessStateMachine, _skillCancelState)

private:
    void Enter(AIModule& unit, const AnimatorStateInfo& state) override;
    void Exit(AIModule& unit, const AnimatorStateInfo& state) override;
    glm::vec3 DashStart(AIModule& unit) override;
};

class BlockEndStateMachine final : public AiBaseStateMachine {
public:
    float _lerp = 0;  // from when on he may be interrupted so
    SkillCancelState _skillCancelState = SkillCancelState::None;
    FIELDS(BlockEndStateMachine, _lerp, _skillCancelState)

private:
    void Enter(AIModule&, const AnimatorStateInfo&) override { _isCancelActive = false; }
    void Update(AIModule& unit, const AnimatorStateInfo& state) override;
    void Exit(AIModule& unit, const AnimatorStateInfo& state) override;

    bool _isCancelActive = false;
};
