#pragma once

#include "engine/render/DrawList.h"

#include <cstddef>

// In which order a list on the screen is drawn. Things that don't lie over each other may change places, so
// that those with the same picture come together: for a phone, another picture costs as much as hundreds of
// triangles.
struct DrawOrder {
    // Triangles that are drawn in one go, with what a batch of the list says.
    struct Run {
        std::size_t batch = 0;
        std::uint32_t firstIndex = 0;
        std::uint32_t indexCount = 0;
    };

    DrawOrder() = default;
    // Without a screen everything keeps its place.
    DrawOrder(const DrawList& list, std::optional<glm::vec2> screen);

    std::vector<std::uint32_t> indices;
    std::vector<Run> runs;
};
