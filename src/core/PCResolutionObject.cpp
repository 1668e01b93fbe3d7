/*
 * Reads the window sizes from an asset file and tells which one matches the screen and how many
 * fit the display.
 */
#include "core/PCResolutionObject.h"

#include "engine/content/AssetFile.h"
#include "engine/window/Screen.h"

#include <algorithm>
#include <array>

void PCResolutionObject::Read(AssetFile& file) {
    std::vector<std::array<int, 2>> sizes;
    file.Read("sizes", sizes);
    for (const auto& size : sizes) _sizes.emplace_back(size[0], size[1]);
}

int PCResolutionObject::DefaultResolutionIdx() const {
    const auto found = std::find(_sizes.begin(), _sizes.end(), glm::ivec2(Screen::Width(), Screen::Height()));
    return found == _sizes.end() ? 0 : static_cast<int>(found - _sizes.begin());
}

glm::ivec2 PCResolutionObject::GetData(int index) const {
    return index >= 0 && index < std::ssize(_sizes) ? _sizes[index] : glm::ivec2(1920, 1080);
}

// With 1280 x 720, 1920 x 1080 and 2560 x 1440 in the list, a 1920 x 1080 display gives 2. An
// empty list gives 1, and GetData then answers 1920 x 1080 for index 0.
int PCResolutionObject::CountForDisplay() const {
    const auto fits = [room = Screen::DisplaySize()](glm::ivec2 size) {
        return size.x <= room.x && size.y <= room.y;
    };
    return std::max(1, static_cast<int>(std::ranges::count_if(_sizes, fits)));
}
