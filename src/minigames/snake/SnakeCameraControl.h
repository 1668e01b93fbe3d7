#pragma once

#include "engine/object/Component.h"

#include <glm/vec2.hpp>

// The camera of the snake game. It follows the line, but not beyond the field.
class SnakeCameraControl final : public Component {
public:
    void SetPosition();
    void OnLateFrame() override { SetPosition(); }

    FIELDS(SnakeCameraControl, _target, _offset, _clampMin, _clampMax, _distance)

private:
    Ref<Object> _target;
    glm::vec2 _offset{0};
    glm::vec2 _clampMin{0};
    glm::vec2 _clampMax{24};
    float _distance = 5;
};
