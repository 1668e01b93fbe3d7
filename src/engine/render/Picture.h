#pragma once

#include "engine/content/Asset.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// Pixels in memory: red, green, blue and alpha bytes, row by row from the top. Whoever changes them raises
// the version, so that a renderer knows to take them over again.
//
// As an asset it is a PNG, JPEG, WebP or SVG file. One that says its size at its start is decoded only when
// its pixels are asked for: of what a screen loads much is never seen, and without a window nothing is.
struct Picture final : Asset {
    int width = 0;
    int height = 0;
    std::uint32_t version = 1;
    // Smaller copies for whoever draws it small. In them what lies side by side runs together, which shows
    // where a narrow piece is stretched.
    bool mipmaps = true;

    Picture() = default;
    Picture(int width, int height) : width(width), height(height), _pixels(std::size_t(4) * width * height) {}

    std::vector<std::uint8_t>& Pixels();
    const std::vector<std::uint8_t>& Pixels() const { return const_cast<Picture*>(this)->Pixels(); }
    bool HasPixels() const { return !_pixels.empty() || _file; }
    // Lets another thread decode the pixels, and waits for it no longer than that. Says whether they are
    // there.
    bool Prepare(float seconds = 0) const;
    // For whoever has taken a copy, such as the graphics driver: frees the pixels if they can be decoded
    // again.
    void ForgetPixels() const;

    void Read(AssetFile& file) override;
    bool SavePng(const std::string& path) const;

private:
    struct Decoding;

    mutable std::vector<std::uint8_t> _pixels;
    std::shared_ptr<const std::string> _file;  // none if its pixels stay
    mutable std::shared_ptr<Decoding> _decoding;
};
