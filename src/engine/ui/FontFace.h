#pragma once

#include "engine/ui/UiAtlas.h"

#include <glm/vec2.hpp>

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

// One face of a font file: how wide its letters are, and their pictures at any size. A face whose file is
// missing still has widths, but draws nothing.
class FontFace {
public:
    struct Glyph {
        UiAtlas::Place place;
        glm::vec2 corner{
            0};  // of the picture's lower left, in pixels from where the letter stands on the base line
    };

    // Looks for the file beside another one first; see `Font`.
    static std::shared_ptr<FontFace> Open(const std::string& file, int face,
                                          const std::filesystem::path& beside = {});
    ~FontFace();

    // How far the next letter stands from this one, for a letter size of 1.
    float Advance(char32_t letter) const;
    const Glyph& Draw(char32_t letter, int pixels) const;
    // The size in pixels that letters are drawn at when they appear this large; a few sizes serve all.
    static int DrawnSize(float pixels);

private:
    struct Library;

    FontFace(const std::string& path, int face);

    std::unique_ptr<Library> _library;
    mutable std::unordered_map<char32_t, float> _advances;
    mutable std::unordered_map<std::uint64_t, Glyph> _glyphs;
};
