/*
 * Packs small opacity shapes onto large shared pages and tells where each one landed. Add fills
 * the last page row by row and opens another when the height runs out; earlier pages are not gone
 * back to. The constructor adds an opaque spot first, so White has its place before anyone else
 * can add a shape.
 */
#include "engine/ui/UiAtlas.h"

#include "engine/render/Picture.h"

#include <algorithm>
#include <array>
#include <cstring>

namespace {

constexpr int PageSize = 1024;
constexpr int Gap = 1;  // keeps neighbours apart when they are drawn smoothed

}  // namespace

UiAtlas& UiAtlas::Current() {
    static UiAtlas atlas;
    return atlas;
}

UiAtlas::UiAtlas() {
    std::array<std::uint8_t, 16> opaque;
    opaque.fill(255);
    _white = Add(4, 4, opaque);
}

UiAtlas::Place UiAtlas::Add(int width, int height, std::span<const std::uint8_t> opacity) {
    // Rows of the source keep their full length even when the shape is cut to the page.
    const int rowLength = width;
    width = std::min(width, PageSize);
    height = std::min(height, PageSize);
    if (!_pages.empty() && _pages.back().x + width > PageSize) {
        Page& page = _pages.back();
        page.y += page.rowHeight + Gap;
        page.x = page.rowHeight = 0;
    }
    if (_pages.empty() || _pages.back().y + height > PageSize) {
        auto picture = std::make_shared<Picture>(PageSize, PageSize);
        // White everywhere: only the opacity tells the shapes, and edges don't darken when they are smoothed.
        std::vector<std::uint8_t>& pixels = picture->Pixels();
        pixels[0] = pixels[1] = pixels[2] = 255;
        // The filled part doubles from 4 bytes on. 1024 * 1024 * 4 is a power of two, so the last
        // copy ends exactly at the end; another page size could overrun it.
        for (std::size_t done = 4; done < pixels.size(); done *= 2)
            std::memcpy(&pixels[done], &pixels[0], done);
        _pages.push_back({std::move(picture)});
    }
    Page& page = _pages.back();
    for (int row = 0; row < height; ++row)
        for (int column = 0; column < width; ++column) {
            const auto pixel = static_cast<std::size_t>((page.y + row) * PageSize + page.x + column);
            page.picture->Pixels()[pixel * 4 + 3] = opacity[row * rowLength + column];
        }
    ++page.picture->version;

    Place place{page.picture, {}, {{page.x, page.y}, {width, height}}};
    place.uv = {place.pixels.min / float(PageSize), place.pixels.size / float(PageSize)};
    page.x += width + Gap;
    page.rowHeight = std::max(page.rowHeight, height);
    return place;
}
