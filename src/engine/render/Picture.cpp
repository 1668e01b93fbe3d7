#include "engine/render/Picture.h"

#include "engine/content/AssetFile.h"

#include <SDL_image.h>

#include <cstring>
#include <memory>

namespace {

using Pixels = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

}  // namespace

void Picture::Read(AssetFile& file) {
    const std::string& bytes = file.Bytes();
    const Pixels read(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1),
                      SDL_FreeSurface);
    const Pixels converted(read ? SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr,
                           SDL_FreeSurface);
    if (!converted) return file.Report(std::string("this is no picture: ") + SDL_GetError());
    width = converted->w;
    height = converted->h;
    const std::size_t row = std::size_t(4) * width;
    pixels.resize(row * height);
    for (int y = 0; y < height; ++y)
        std::memcpy(&pixels[row * y],
                    static_cast<const std::uint8_t*>(converted->pixels) + converted->pitch * y, row);
}

bool Picture::SavePng(const std::string& path) const {
    const Pixels surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(pixels.data()), width,
                                                            height, 32, 4 * width, SDL_PIXELFORMAT_RGBA32),
                         SDL_FreeSurface);
    return surface && IMG_SavePNG(surface.get(), path.c_str()) == 0;
}
