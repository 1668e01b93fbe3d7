#include "combat/visuals/EventControllerNavigationArrow.h"

#include "engine/base/Log.h"

void EventControllerNavigationArrow::Init(Transform*, Consts::SKILL_ACTION_TYPE, float, float) {
    NOT_BUILT();
}
void EventControllerNavigationArrow::SetTargetTransform(Transform*, float, int) { NOT_BUILT(); }
void EventControllerNavigationArrow::ClearTargetTransform() { NOT_BUILT(); }
