#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Pixels in memory: red, green, blue and alpha bytes, row by row from the top. Whoever changes them raises
// the version, so that a renderer knows to take them over again.
struct Picture {
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> pixels;
    std::uint32_t version = 1;
};
