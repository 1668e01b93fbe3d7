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
    int Count() const { return static_cast<int>(_sizes.size()); }
    // How many of them the display has room for; the smallest is offered in any case.
    int CountForDisplay() const;

private:
    std::vector<glm::ivec2> _sizes;
};
