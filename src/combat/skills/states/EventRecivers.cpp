/*
 * Turns the progress of animator states into calls: projectiles, plain models and units get the
 * events of their lists through FireDueEvents, while the groggy and shield states also switch
 * things at entry or exit. The lists keep their own fired marks, so an entry has to rearm them
 * before they can fire again. From there the state's time decides when an event is due.
 */
#include "combat/skills/states/EventRecivers.h"

#include "combat/units/AIModule.h"
#include "combat/visuals/RaidShieldObject.h"
#include "engine/animation/Animator.h"

void AnimationEventProjectileReciver::OnStateUpdated(Animator& animator, const AnimatorStateInfo& state,
                                                     int) {
    // An event is marked as fired before the endpoint is looked up, so without an endpoint it is
    // dropped and not tried again later in the state.
    FireDueEvents(_animationEventDatas, state, [&](const auto& event) {
        if (auto* endpoint = animator.Get<ProjectileAnimationEventBase>())
            endpoint->CustomEventActive(event.Eventkey);
    });
}

void AnimationEventProjectileReciver::OnStateLeft(Animator& animator, const AnimatorStateInfo&, int) {
    if (auto* endpoint = animator.Get<ProjectileAnimationEventBase>()) endpoint->AnimationEnd();
}

void AnimationEventReciver::OnStateEntered(Animator&, const AnimatorStateInfo&, int) {
    RearmEvents(_gunbitAnimationEventDatas);
}

void AnimationEventReciver::OnStateMoved(Animator& animator, const AnimatorStateInfo& state, int) {
    FireDueEvents(_gunbitAnimationEventDatas, state, [&](const auto& event) {
        if (auto* endpoint = animator.Get<AnimationEventBase>())
            endpoint->ActiveEvent(event.Eventkey, event.EventStringArg);
    });
}

// Exit calls this once more with its own time. If the last update came at 0.97 and the state is
// left at 1, an event at 0.98 still fires, and the marks keep earlier ones from firing twice.
void CustomAnimationEventReciver::Update(AIModule& unit, const AnimatorStateInfo& state) {
    FireDueEvents(_animationEventDatas, state,
                  [&](const auto& event) { unit.CustomUnitEvent(event.EventStringArg); });
}

void GroggyStartStateMachine::Enter(AIModule& unit, const AnimatorStateInfo&) {
    _isHitLink = false;
    RearmEvents(_animationEventDatas);
    unit.AiHitLinkOn1();
    unit.StartGroggy();
}

void GroggyStartStateMachine::Update(AIModule& unit, const AnimatorStateInfo& state) {
    FireDueEvents(_animationEventDatas, state, [&](const auto& event) {
        if (event.Eventkey == GroggyAnimationEventType::SoundPlay)
            unit.PlayCustomAudio(event.EventStringArg);
        else
            unit.CustomUnitEvent(event.EventStringArg);
    });
    // The exchange stands last, so the flag is set only once the time has passed; put first, it
    // would use up the one call too early.
    if (!_useEndHitLink && _hitLinkPrograss < state.normalizedTime && !std::exchange(_isHitLink, true))
        unit.AiHitLinkOn2();
}

void GroggyStartStateMachine::Exit(AIModule& unit, const AnimatorStateInfo&) {
    if (_useEndHitLink) unit.AiHitLinkOn2();
}

void GroggyEndStateMachine::Enter(AIModule& unit, const AnimatorStateInfo&) {
    unit.AiHitLinkOff();
    unit.ForceCC = true;
    HoldPerfectDefense(unit);
}

void GroggyEndStateMachine::Exit(AIModule& unit, const AnimatorStateInfo&) {
    unit.ForceCC = false;
    unit.MainTargetFindAndMove(true);
    unit.EndGroggy();
}

void GroggyEndStateMachine::Cut(AIModule& unit) { unit.ForceCC = false; }

void RaidShieldStateMachine::OnStateEntered(Animator& animator, const AnimatorStateInfo&, int) {
    auto* shield = animator.Get<RaidShieldObject>();
    if (!shield) return;
    if (_isStart)
        shield->On();
    else
        shield->Off();
}
