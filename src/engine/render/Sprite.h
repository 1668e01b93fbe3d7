#pragma once

#include "engine/render/Picture.h"

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

#include <memory>
#include <string>

// A named part of a picture, as images in the UI and sprites in the world show it.
struct Sprite {
    std::string name;
    std::shared_ptr<const Picture> picture;
    glm::vec4 area{0, 0, 1, 1};  // left, top, width and height in pixels
    glm::vec4 border{0};        // left, bottom, right and top edges that keep their size when it is stretched
    glm::vec2 pivot{0.5f};      // from the bottom left, as shares of the size
    float pixelsPerUnit = 100;  // in the world
};
