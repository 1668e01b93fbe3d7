#pragma once

#include "engine/content/Asset.h"

#include <glm/vec2.hpp>

#include <vector>

// The window sizes that the PC variant offers.
class PCResolutionObject final : public Asset {
public:
    void Read(AssetFile& file) override;

    // The entry that fills the display, or the first.
    int DefaultResolutionIdx() const;
    // 1920 x 1080 for an index outside the list.
    glm::ivec2 GetData(int index) const;
    int Count() const { return static_cast<int>(_sizes.size()); }

private:
    std::vector<glm::ivec2> _sizes;
};
