#pragma once

#include "core/Consts.h"
#include "engine/object/Component.h"

// Points from a unit to a target.
class EventControllerNavigationArrow : public Component {
public:
    void Init(Transform* parent, Consts::SKILL_ACTION_TYPE actionType, float rangeFrom, float rangeTo);
    // Ignored when the arrow points at something of a smaller priority number.
    void SetTargetTransform(Transform* target, float disableDistance, int priority);
    void ClearTargetTransform();
    Transform* TargetTrans() const;
    int Priority() const;
};
