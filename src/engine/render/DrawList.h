#pragma once

#include "engine/render/Picture.h"

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

// Flat triangles with pictures on them, in drawing order, as the UI hands them to the renderer. A list is
// kept from frame to frame and rebuilt only when what it shows has changed.
struct DrawList {
    struct Vertex {
        glm::vec3 position;
        glm::vec2 uv;
        glm::vec4 colour;
    };
    // Triangles that share a picture and a clipping rectangle. No picture means plain colour.
    struct Batch {
        std::shared_ptr<const Picture> picture;
        std::optional<glm::vec4> clip;  // left, bottom, right and top in screen pixels
        std::uint32_t firstIndex = 0;
        std::uint32_t indexCount = 0;
    };

    // Screen lists have positions in screen pixels with the origin at the bottom left; others stand in the
    // world.
    bool onScreen = true;
    int order = 0;  // higher ones are drawn later
    int layer = 5;
    glm::mat4 transform{1};
    std::vector<Vertex> vertices;
    std::vector<std::uint32_t> indices;
    std::vector<Batch> batches;
    std::uint32_t version = 1;
};
