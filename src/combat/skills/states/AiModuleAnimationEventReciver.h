#pragma once

#include "combat/skills/AiModuleAnimationEventBase.h"
#include "combat/skills/states/AiBaseStateMachine.h"
#include "engine/animation/Curve.h"

#include <string>
#include <vector>

// Fires the events of a state of a unit when their time has come, and fills the indicators that they open.
// They may be listed in any order; they are numbered from 1.
class AiModuleAnimationEventReciver final : public AiBaseStateMachine {
public:
    std::vector<AiModuleAnimationEventData> _animationEventDatas;
    std::string _endCustumUnitEventArg;  // a unit event for leaving the state
    // The animator's number "CustomAttackSpeed" over the state, and with it the time by which indicators
    // fill.
    Curve _hideCustomNormalizeSpeed = Curve::Constant(1);
    std::optional<Curve> _hideCustomNormalizeTime;
    FIELDS(AiModuleAnimationEventReciver, _animationEventDatas, _endCustumUnitEventArg,
           _hideCustomNormalizeSpeed, _hideCustomNormalizeTime)

private:
    // An indicator has two of them.
    struct Moment {
        float time;
        int event;
        bool indicatorEnd;
        bool loop;
    };

    void Enter(AIModule& unit, const AnimatorStateInfo& state) override;
    void Update(AIModule& unit, const AnimatorStateInfo& state) override;
    void Exit(AIModule& unit, const AnimatorStateInfo& state) override;
    void Cut(AIModule& unit) override;

    void SortMoments();
    void FireUpTo(AIModule& unit, const AnimatorStateInfo& state, bool isLeaving);
    void FirePass(AIModule& unit, float time, bool isLeaving);
    float IndicatorTime(float time) const;

    std::vector<Moment> _moments;
    std::size_t _index = 0;  // of the next moment
    int _currentLoopIndex = 0;
};
