/*
 * Fires the events of an animation state as its normalized time passes them. SortMoments turns the
 * event list into moments ordered by time, and Update and Exit walk through them with an index
 * that only goes forward within a pass. Each moment that is due goes to the unit's dispatcher.
 */
#include "combat/skills/states/AiModuleAnimationEventReciver.h"

#include "combat/units/AIModule.h"
#include "engine/base/Sort.h"
#include "engine/object/Object.h"

void AiModuleAnimationEventReciver::SortMoments() {
    for (int i = 0; i < std::ssize(_animationEventDatas); ++i) {
        const AiModuleAnimationEventData& event = _animationEventDatas[i];
        const bool isIndicator = event.Eventkey == AiModuleEventType::Indicator;
        _moments.push_back(
            {isIndicator ? event.MultiProgressBar.x : event.ProgressBar, i, false, event.Loop});
        // An indicator has two moments, its start at x and its end at y, both pointing to the same
        // event.
        if (isIndicator) _moments.push_back({event.MultiProgressBar.y, i, true, event.Loop});
    }
    StableSort(_moments, [](const Moment& a, const Moment& b) { return a.time < b.time; });
}

void AiModuleAnimationEventReciver::Enter(AIModule& unit, const AnimatorStateInfo&) {
    // Sorted at the first entry and kept for later ones.
    if (_moments.empty()) SortMoments();
    _index = 0;
    _currentLoopIndex = 0;
    unit.IndicatorOff(Id());
}

void AiModuleAnimationEventReciver::Update(AIModule& unit, const AnimatorStateInfo& state) {
    const float time = state.normalizedTime;
    if (time <= 1) unit.SetFloat("CustomAttackSpeed", _hideCustomNormalizeSpeed(time), true);
    FireUpTo(unit, state, false);
    unit.IndicatorUpdate(Id(), IndicatorTime(time));
}

void AiModuleAnimationEventReciver::Exit(AIModule& unit, const AnimatorStateInfo& state) {
    unit.IndicatorOff(Id());
    if (!_endCustumUnitEventArg.empty()) unit.CustomUnitEvent(_endCustumUnitEventArg);
    // Moments that the last update didn't reach but the final time covers still fire here.
    FireUpTo(unit, state, true);
}

void AiModuleAnimationEventReciver::Cut(AIModule& unit) { unit.IndicatorOff(Id()); }

// What a pass has stepped over fires late, before the next pass begins.
void AiModuleAnimationEventReciver::FireUpTo(AIModule& unit, const AnimatorStateInfo& state, bool isLeaving) {
    // At a time of 1.1 in the first pass, the rest of that pass fires up to 1, then the index
    // starts over and the second pass fires up to 0.1.
    if (state.loop && state.normalizedTime >= static_cast<float>(_currentLoopIndex + 1)) {
        FirePass(unit, 1, isLeaving);
        ++_currentLoopIndex;
        _index = 0;
    }
    if (isLeaving && _currentLoopIndex == 1) return;
    FirePass(unit, state.normalizedTime - static_cast<float>(_currentLoopIndex), isLeaving);
}

void AiModuleAnimationEventReciver::FirePass(AIModule& unit, float time, bool isLeaving) {
    // Asked again for each moment, because an event may hide the unit; the remaining ones then
    // don't fire.
    while (_index < _moments.size() && time >= _moments[_index].time && unit.ActiveInHierarchy()) {
        // The index moves on before the checks below, so a skipped moment is used up as well.
        const Moment moment = _moments[_index++];
        const AiModuleAnimationEventData& event = _animationEventDatas[moment.event];
        // After the first pass only events marked as looping fire.
        if (_currentLoopIndex > 0 && !moment.loop) continue;
        // Nobody would close an indicator that opens now.
        if (isLeaving && event.Eventkey == AiModuleEventType::Indicator) continue;
        if (auto* dispatcher = unit.Get<AiModuleAnimationEventBase>())
            dispatcher->ActiveEvent(event, {.key = Id(),
                                            .index = moment.event + 1,
                                            .indicatorEnd = moment.indicatorEnd,
                                            .window = {IndicatorTime(event.MultiProgressBar.x),
                                                       IndicatorTime(event.MultiProgressBar.y)}});
    }
}

// The window and the running time both go through this curve, so they stay comparable. Without a
// curve the time is used as it is.
float AiModuleAnimationEventReciver::IndicatorTime(float time) const {
    return _hideCustomNormalizeTime ? _hideCustomNormalizeTime->Evaluate(time) : time;
}
