/*
 * Plays a block in place of a dash. The first state locks cancelling and opens the block for its
 * two times, or gives up with "Block" 3 when the active skill isn't in the Dash slot. The second
 * borrows the dash of MoveStateMachine to slide back, and the last opens cancelling again and
 * closes the dash with DashEnd and DashRecycle.
 */
#include "combat/skills/states/BlockStateMachines.h"

#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"

void BlockStateMachine::Enter(AIModule& unit, const AnimatorStateInfo&) {
    unit.SetSkillCancelState(SkillCancelState::None);
    SkillData* skill = unit.GetActiveSkillData();
    if (!skill || skill->Slot != CharacterState::Dash) return unit.SetInt("Block", 3);
    skill->IsAniPlay = true;
    skill->IsMoveControl = false;
    skill->IsRotationControl = false;
    unit.ControllerVelocityClear();
    unit.BlockCheckInit(_blockTime, _blockBuffTime);
}

void BlockSuccessStateMachine::Enter(AIModule& unit, const AnimatorStateInfo& state) {
    MoveStateMachine::Enter(unit, state);
    if (unit.GetActiveSkillData()) unit.CustomUnitEvent("BlockSuccessStart");
}

glm::vec3 BlockSuccessStateMachine::DashStart(AIModule& unit) {
    return unit.Rotation() * glm::vec3(0, 0, -1);
}

// The base's Exit isn't called: it would already end the dash here, which BlockEndStateMachine
// does on leaving.
void BlockSuccessStateMachine::Exit(AIModule& unit, const AnimatorStateInfo&) {
    if (unit.CustomArg) unit.SetSkillCancelState(_skillCancelState);
    unit.CustomUnitEvent("BlockSuccessEnd");
}

void BlockEndStateMachine::Update(AIModule& unit, const AnimatorStateInfo& state) {
    if (state.normalizedTime >= _lerp && !std::exchange(_isCancelActive, true))
        unit.SetSkillCancelState(_skillCancelState);
}

void BlockEndStateMachine::Exit(AIModule& unit, const AnimatorStateInfo&) {
    unit.SetSkillCancelState(SkillCancelState::All);
    if (unit.CurrentActiveSkill() != CharacterState::Dash) return;
    unit.DashEnd(true);
    unit.DashRecycle();
}
