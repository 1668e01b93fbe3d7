#pragma once

#include "combat/skills/AnimationEventBase.h"
#include "combat/skills/states/AiBaseStateMachine.h"

#include <string>
#include <vector>

// Behaviours with plain lists of events, each of which fires once in a state.

template <class Kind>
struct StateEvent {
    float ProgressBar = 0;  // when, as a share of the state
    Kind Eventkey{};
    std::string EventStringArg;
    FIELDS(StateEvent, ProgressBar, Eventkey, EventStringArg)

    bool isActive = false;  // it has fired
};

template <class Kind>
void RearmEvents(std::vector<StateEvent<Kind>>& events) {
    for (StateEvent<Kind>& event : events) event.isActive = false;
}

template <class Kind>
void FireDueEvents(std::vector<StateEvent<Kind>>& events, const AnimatorStateInfo& state, auto fire) {
    for (StateEvent<Kind>& event : events)
        if (state.normalizedTime >= event.ProgressBar && !std::exchange(event.isActive, true)) fire(event);
}

// For an animated projectile, which also hears of the state's end.
class AnimationEventProjectileReciver final : public StateBehaviour {
public:
    std::vector<StateEvent<ProjectileCustomAnimationEvent>> _animationEventDatas;
    FIELDS(AnimationEventProjectileReciver, _animationEventDatas)

    void OnStateEntered(Animator&, const AnimatorStateInfo&, int) override {
        RearmEvents(_animationEventDatas);
    }
    void OnStateUpdated(Animator& animator, const AnimatorStateInfo& state, int layer) override;
    void OnStateLeft(Animator& animator, const AnimatorStateInfo& state, int layer) override;
};

// For a model that is no unit; the keys are names that its AnimationEventBase knows.
class AnimationEventReciver final : public StateBehaviour {
public:
    std::vector<StateEvent<std::string>> _gunbitAnimationEventDatas;
    FIELDS(AnimationEventReciver, _gunbitAnimationEventDatas)

    void OnStateEntered(Animator& animator, const AnimatorStateInfo& state, int layer) override;
    void OnStateMoved(Animator& animator, const AnimatorStateInfo& state, int layer) override;
};

ENUM(CustomAnimationEventType, CustomUnitEvent)

// For a unit's own events, also those that are due as the state is left.
class CustomAnimationEventReciver final : public AiBaseStateMachine {
public:
    std::vector<StateEvent<CustomAnimationEventType>> _animationEventDatas;
    FIELDS(CustomAnimationEventReciver, _animationEventDatas)

private:
    void Enter(AIModule&, const AnimatorStateInfo&) override { RearmEvents(_animationEventDatas); }
    void Update(AIModule& unit, const AnimatorStateInfo& state) override;
    void Exit(AIModule& unit, const AnimatorStateInfo& state) override { Update(unit, state); }
};

ENUM(GroggyAnimationEventType, CustomUnitEvent, SoundPlay)

// A boss goes down, and its weak spots can be hit: the first at once, the second later.
class GroggyStartStateMachine final : public AiBaseStateMachine {
public:
    std::vector<StateEvent<GroggyAnimationEventType>> _animationEventDatas;
    bool _useEndHitLink = true;  // at the end of the state, or else at this share of it
    float _hitLinkPrograss = 0.5f;
    FIELDS(GroggyStartStateMachine, _animationEventDatas, _useEndHitLink, _hitLinkPrograss)

private:
    void Enter(AIModule& unit, const AnimatorStateInfo& state) override;
    void Update(AIModule& unit, const AnimatorStateInfo& state) override;
    void Exit(AIModule& unit, const AnimatorStateInfo& state) override;

    bool _isHitLink = false;
};

// It gets up again; meanwhile it can neither act nor be hurt.
class GroggyEndStateMachine final : public AiBaseStateMachine {
    void Enter(AIModule& unit, const AnimatorStateInfo& state) override;
    void Exit(AIModule& unit, const AnimatorStateInfo& state) override;
    void Cut(AIModule& unit) override;
};

// Switches the shield of a raid's boss.
class RaidShieldStateMachine final : public StateBehaviour {
public:
    bool _isStart = false;
    FIELDS(RaidShieldStateMachine, _isStart)

    void OnStateEntered(Animator& animator, const AnimatorStateInfo& state, int layer) override;
};
