#pragma once

#include "engine/content/Asset.h"

#include <glm/vec2.hpp>

#include <vector>

// The window sizes that the PC variant offers, from the smallest to the largest.
class PCResolutionObject final : public Asset {
public:
    void Read(AssetFile& file) override;

    // The entry that the screen has now, or the first.
    int DefaultResolutionIdx() const;
    // 1920 x 1080 for an index outside the list.
    glm::ivec2 GetData(int index) const;
    // The sizes that the display has room for, and the smallest in any case.
    int Count() const;

private:
    std::vector<glm::ivec2> _sizes;
};
