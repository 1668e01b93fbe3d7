#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/RectTransform.h"

#include <optional>

// The stick on the screen, which a thumb pushes.
class Joystick final : public Component,
                       public PointerDownHandler,
                       public DragHandler,
                       public PointerUpHandler {
public:
    // Up to 1 long; right and up are positive.
    glm::vec2 Direction() const { return _direction; }
    // Only moves the knob, for those who steer with something else.
    void ShowDirection(glm::vec2 direction);

    Ref<RectTransform> _handle;
    FIELDS(Joystick, _handle)

    void OnFrame() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnDisabled() override;

private:
    void Rest();
    void Push(glm::vec2 direction);

    // The pointer that pushes it: a palm beside the thumb drags nothing, also when the thumb is gone.
    std::optional<int> _pointer;
    glm::vec2 _direction{0};
};
