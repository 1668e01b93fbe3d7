#include "core/input/Joystick.h"

#include <glm/geometric.hpp>

void Joystick::OnDrag(PointerEvent& event) {
    const RectTransform& rect = RectTransform::Of(GetObject());
    const auto point = rect.ScreenToLocal(event.position);
    if (!point || rect.Width() <= 0) return;
    const glm::vec2 direction = (*point - rect.Area().Centre()) / (rect.Width() / 2);
    Push(direction / std::max(glm::length(direction), 1.0f));
}

void Joystick::OnPointerUp(PointerEvent&) { Push(glm::vec2(0)); }
void Joystick::OnDisabled() { Push(glm::vec2(0)); }

void Joystick::Push(glm::vec2 direction) {
    _direction = direction;
    ShowDirection(direction);
}

void Joystick::ShowDirection(glm::vec2 direction) {
    if (_handle) _handle->SetAnchoredPosition(direction * (RectTransform::Of(GetObject()).Width() / 2));
}
