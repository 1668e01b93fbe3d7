/*
 * Turns the pointer's coming and going into a progress between 0 and 1, from which the scale is
 * mixed. Both handlers restart the same slot, and `ScaleTo` goes on from the progress reached so
 * far, so a pointer that leaves halfway causes no jump.
 */
#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "engine/ui/PointerEvents.h"

#include <glm/vec3.hpp>

// Grows while the pointer is over it.
class UIRollOverScale final : public Component, public PointerEnterHandler, public PointerExitHandler {
public:
    void OnPointerEnter(PointerEvent&) override { _scaling.Restart(*this, ScaleTo(1)); }
    void OnPointerExit(PointerEvent&) override { _scaling.Restart(*this, ScaleTo(0)); }
    // Goes back to the small size at once, without the steps of `ScaleTo`.
    void OnDisabled() override { SetProgress(0); }

    FIELDS(UIRollOverScale, _speed, _minScale, _maxScale)

private:
    Routine ScaleTo(float progress);
    void SetProgress(float progress);

    float _speed = 1;  // all the way in a second
    glm::vec3 _minScale{1};
    glm::vec3 _maxScale{1};
    // 0 is `_minScale`, 1 is `_maxScale`.
    float _prograss = 0;
    RoutineSlot _scaling;
};
