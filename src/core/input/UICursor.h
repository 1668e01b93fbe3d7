#pragma once

#include "engine/object/Component.h"

#include <glm/vec2.hpp>

// The cursor that a pad moves over the screen.
class UICursor : public Component {
public:
    // For one frame, at a speed in units of its canvas. It stays on the screen.
    void Move(glm::vec2 velocity);
    // In pixels.
    glm::vec2 GetScreenPos() const;
};
