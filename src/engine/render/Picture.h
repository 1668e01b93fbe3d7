#pragma once

#include "engine/content/Asset.h"

#include <cstdint>
#include <string>
#include <vector>

// Pixels in memory: red, green, blue and alpha bytes, row by row from the top. Whoever changes them raises
// the version, so that a renderer knows to take them over again. As an asset it is a PNG, JPEG or WebP file.
struct Picture final : Asset {
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> pixels;
    std::uint32_t version = 1;

    Picture() = default;
    Picture(int width, int height) : width(width), height(height), pixels(std::size_t(4) * width * height) {}

    void Read(AssetFile& file) override;
    bool SavePng(const std::string& path) const;
};
