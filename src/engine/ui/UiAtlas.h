#pragma once

#include "engine/ui/Rect.h"

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

struct Picture;

// Keeps letters and the UI's own shapes together on a few large pictures, so that a screen without art is
// drawn in one go. Nothing is ever taken off a picture.
class UiAtlas {
public:
    struct Place {
        std::shared_ptr<const Picture> picture;
        Rect uv;      // shares of the picture, from its top left
        Rect pixels;  // the same in pixels
    };

    static UiAtlas& Current();

    // Takes in pixels: one byte of opacity each, row by row from the top.
    Place Add(int width, int height, std::span<const std::uint8_t> opacity);
    // A spot without any shape, for plain colours.
    const Place& White() const { return _white; }

private:
    struct Page {
        std::shared_ptr<Picture> picture;
        int x = 0;  // where the current row goes on
        int y = 0;
        int rowHeight = 0;
    };

    UiAtlas();

    std::vector<Page> _pages;
    Place _white;
};
