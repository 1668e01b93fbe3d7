#include "engine/render/Picture.h"

#include "engine/base/Log.h"
#include "engine/content/AssetFile.h"

#include <SDL_image.h>
#include <glm/vec2.hpp>

#include <cstdio>
#include <cstring>
#include <memory>
#include <optional>

namespace {

using SdlSurface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// Of the two kinds that the art is kept in: lossy WebP, and SVG with its size in pixels before all else.
std::optional<glm::ivec2> DeclaredSize(const std::string& bytes) {
    glm::ivec2 size{0};
    if (bytes.size() >= 30 && bytes.starts_with("RIFF") && bytes.compare(8, 8, "WEBPVP8 ") == 0) {
        const auto byte = [&](std::size_t at) { return static_cast<std::uint8_t>(bytes[at]); };
        size = {byte(26) | (byte(27) & 0x3F) << 8, byte(28) | (byte(29) & 0x3F) << 8};
    } else {
        std::sscanf(bytes.substr(0, 100).c_str(), R"(<svg xmlns="%*[^"]" width="%4d" height="%4d")", &size.x,
                    &size.y);
    }
    return size.x > 0 && size.y > 0 ? std::optional(size) : std::nullopt;
}

}  // namespace

void Picture::Read(AssetFile& file) {
    if (const auto size = DeclaredSize(file.Bytes())) {
        width = size->x;
        height = size->y;
        _file = file.Bytes();
    } else if (!Decode(file.Bytes())) {
        file.Report(std::string("this is no picture: ") + SDL_GetError());
    }
}

std::vector<std::uint8_t>& Picture::Pixels() {
    if (_pixels.empty() && !_file.empty() && !Decode(_file)) {
        Log::Error("a picture is damaged: {}", SDL_GetError());
        _file.clear();
        _pixels.resize(std::size_t(4) * width * height);
    }
    return _pixels;
}

void Picture::ForgetPixels() const {
    const bool isAsInFile = version == 1;
    if (!_file.empty() && isAsInFile) _pixels = {};
}

bool Picture::Decode(const std::string& bytes) {
    const SdlSurface read(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1),
                          SDL_FreeSurface);
    const SdlSurface converted(
        read ? SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr, SDL_FreeSurface);
    if (!converted || (width > 0 && (width != converted->w || height != converted->h))) return false;
    width = converted->w;
    height = converted->h;
    const std::size_t row = std::size_t(4) * width;
    _pixels.resize(row * height);
    for (int y = 0; y < height; ++y)
        std::memcpy(&_pixels[row * y],
                    static_cast<const std::uint8_t*>(converted->pixels) + converted->pitch * y, row);
    return true;
}

bool Picture::SavePng(const std::string& path) const {
    const SdlSurface surface(
        SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(Pixels().data()), width, height, 32,
                                           4 * width, SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    return surface && IMG_SavePNG(surface.get(), path.c_str()) == 0;
}
