#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "engine/render/Listed.h"

#include <glm/vec4.hpp>

ENUM(LightKind, Directional, Point)

// Shines along its object's forward direction, or from its place to all sides.
class Light : public Component, public Listed<Light> {
public:
    LightKind kind = LightKind::Directional;
    glm::vec4 colour{1};
    float intensity = 1;
    float range = 10;  // of a point light
    bool shadows = false;
    std::uint32_t layers = ~0u;  // what it shines on; bit n stands for layer n
    FIELDS(Light, kind, colour, intensity, range, shadows, layers)
};
