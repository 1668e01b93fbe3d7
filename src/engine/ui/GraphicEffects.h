#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

#include <vector>

// Multiplies the colours of the object's graphic with colours that change from its bottom to its top, or from
// left to right.
class GradientEffect final : public Component {
public:
    struct Key {
        float time = 0;  // from 0 to 1, in rising order
        glm::vec4 colour{1};
        FIELDS(Key, time, colour)

        bool operator==(const Key&) const = default;
    };

    std::vector<Key> keys;
    bool horizontal = false;
    FIELDS(GradientEffect, keys, horizontal)

    glm::vec4 At(float time) const;
    // Whether it looks different from when it was drawn last.
    bool LookChanged();

private:
    std::vector<Key> _drawn;
    bool _drawnHorizontal = false;
};

// Draws the object's graphic a second time behind it.
class ShadowEffect final : public Component {
public:
    glm::vec4 colour{0, 0, 0, 0.5f};
    glm::vec2 offset{2, -2};
    FIELDS(ShadowEffect, colour, offset)

    bool LookChanged();

private:
    glm::vec4 _drawnColour{0};
    glm::vec2 _drawnOffset{0};
};
