/*
 * Passes the animator's state events on to hooks that get the unit, and drops those of a pass that
 * a newer one has replaced. Entering stores the unit and the pass's entry number, which the later
 * events are checked against.
 */
#include "combat/skills/states/AiBaseStateMachine.h"

#include "combat/units/AIModule.h"
#include "engine/animation/Animator.h"

void AiBaseStateMachine::OnStateEntered(Animator& animator, const AnimatorStateInfo& state, int) {
    if (!_aiModule) _aiModule = animator.Get<AIModule>();
    _entry = state.entry;
    if (_aiModule) Enter(*_aiModule, state);
}

void AiBaseStateMachine::OnStateUpdated(Animator&, const AnimatorStateInfo& state, int) {
    if (IsLatestPass(state)) Update(*_aiModule, state);
}

void AiBaseStateMachine::OnStateMoved(Animator&, const AnimatorStateInfo& state, int) {
    if (IsLatestPass(state)) Move(*_aiModule, state);
}

void AiBaseStateMachine::OnStateLeft(Animator&, const AnimatorStateInfo& state, int) {
    // When a state fades into itself, the old pass leaves after the new one has entered. Returning
    // here keeps what the new pass holds.
    if (!IsLatestPass(state)) return;
    ReleaseCounts();
    Exit(*_aiModule, state);
}

void AiBaseStateMachine::OnStateCut(Animator&) {
    ReleaseCounts();
    if (_aiModule) Cut(*_aiModule);
}

void AiBaseStateMachine::HoldSuperArmor(AIModule& unit) {
    // The new hold is made before the old one is let go, so there is no gap between them.
    _heldSuperArmor = std::make_shared<ScopedSuperArmor>(unit);
}

void AiBaseStateMachine::HoldPerfectDefense(AIModule& unit) {
    _heldPerfectDefense = std::make_shared<ScopedPerfectDefense>(unit);
}

void AiBaseStateMachine::ReleaseCounts() {
    _heldSuperArmor.reset();
    _heldPerfectDefense.reset();
}

bool AiBaseStateMachine::IsPlaying(const AIModule& unit, std::string_view state) {
    const Animator* animator = unit.GetAnimator();
    return animator && (animator->CurrentState().name == state || animator->NextState().name == state);
}

void SpawnStateMachine::Exit(AIModule& unit, const AnimatorStateInfo&) { unit.WaitToIdle(); }

void StandUpStateMachine::Exit(AIModule& unit, const AnimatorStateInfo&) {
    // Skipped if something else has changed the hit state meanwhile.
    if (unit.GetHitState() == HitState::StandUp) unit.GroundInput();
}
