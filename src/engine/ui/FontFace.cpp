/*
 * Finds font files, measures letters and draws them into the UI atlas. Open hands out one shared
 * FontFace for each file and face number. Advance measures at one fixed size and scales the
 * result, while Draw paints at the size asked for; both keep their results, so a letter is worked
 * out once. They share a single TTF_Font, whose size and hinting SetSize must set before each use.
 */
#include "engine/ui/FontFace.h"

#include "engine/base/Log.h"

#include <SDL2/SDL_ttf.h>
#include <boost/interprocess/file_mapping.hpp>
#include <boost/interprocess/mapped_region.hpp>

#include <algorithm>
#include <cstdlib>
#include <map>

namespace {

constexpr int MeasuredSize = 200;

std::string FindFontFile(const std::string& file, const std::filesystem::path& beside) {
    namespace fs = std::filesystem;
    // With an error code the file system calls report failure without throwing: a folder that
    // doesn't exist just ends its own search.
    std::error_code error;
    std::vector<fs::path> folders;
    if (!beside.empty()) folders.push_back(beside);
    if (const char* chosen = std::getenv("SARN_FONTS")) folders.emplace_back(chosen);
    // The folder beside the asset comes first, then SARN_FONTS, and there the file must lie
    // directly inside. The system's folders are searched with all their subfolders.
    for (const fs::path& folder : folders)
        if (fs::exists(folder / file, error)) return folder / file;

    const char* home = std::getenv("HOME");
    for (const fs::path& folder :
         {fs::path("/usr/share/fonts"), fs::path("/usr/local/share/fonts"),
          fs::path(home ? home : "") / ".local/share/fonts", fs::path("/system/fonts")}) {
        fs::recursive_directory_iterator entry(folder, fs::directory_options::skip_permission_denied, error);
        for (; !error && entry != fs::recursive_directory_iterator(); entry.increment(error))
            if (entry->path().filename() == file) return entry->path();
    }
    return {};
}

}  // namespace

struct FontFace::Library {
    // The library reads a little of the file for each letter, here and there: from memory that takes no calls
    // to the system.
    boost::interprocess::mapped_region file;
    TTF_Font* font = nullptr;
    int size = 0;

    void SetSize(int to) {
        if (size == to) return;
        size = to;
        TTF_SetFontSize(font, to);
        // Hinting would bend widths to the pixel grid, so measuring goes without. DrawnSize never
        // yields 200, as its large sizes are multiples of 16 such as 192 and 208, so the size
        // alone tells measuring from drawing.
        TTF_SetFontHinting(font, to == MeasuredSize ? TTF_HINTING_NONE : TTF_HINTING_LIGHT);
    }
};

std::shared_ptr<FontFace> FontFace::Open(const std::string& file, int face,
                                         const std::filesystem::path& beside) {
    static std::map<std::pair<std::string, int>, std::shared_ptr<FontFace>> opened;
    const std::string path = FindFontFile(file, beside);
    if (path.empty()) Log::Error("the font file \"{}\" is missing: its texts can't be seen", file);
    // The key is the path that was found, so different names or folders that lead to the same path
    // share a face. The map holds every face until the program ends.
    auto& found = opened[{path, face}];
    if (!found) found.reset(new FontFace(path, face));
    return found;
}

FontFace::FontFace(const std::string& path, int face) : _library(std::make_unique<Library>()) {
    if (path.empty()) return;
    if (!TTF_WasInit()) TTF_Init();
    try {
        using namespace boost::interprocess;
        _library->file = mapped_region(file_mapping(path.c_str(), read_only), read_only);
    } catch (const boost::interprocess::interprocess_exception& error) {
        Log::Error("the font file \"{}\" can't be read: {}", path, error.what());
        return;
    }
    // SDL reads straight from the mapped memory without copying it, so the region must outlive the
    // font. The 1 below makes the font close this stream.
    SDL_RWops* bytes =
        SDL_RWFromConstMem(_library->file.get_address(), static_cast<int>(_library->file.get_size()));
    _library->font = TTF_OpenFontIndexRW(bytes, 1, MeasuredSize, face);
    if (!_library->font) Log::Error("the font file \"{}\" can't be read: {}", path, TTF_GetError());
}

FontFace::~FontFace() {
    // The font is closed while _library still holds the mapped file. After TTF_Quit it must not be
    // touched any more, and static faces may live that long.
    if (_library->font && TTF_WasInit()) TTF_CloseFont(_library->font);
}

float FontFace::Advance(char32_t letter) const {
    const auto [entry, isNew] = _advances.try_emplace(letter, 0.0f);
    if (!isNew) return entry->second;
    // Without a font a width is guessed: half the letter size below 0x1100, the full size from
    // there on. Texts keep a sensible layout even when they can't be seen.
    int advance = letter < 0x1100 ? MeasuredSize / 2 : MeasuredSize;
    if (_library->font) {
        _library->SetSize(MeasuredSize);
        TTF_GlyphMetrics32(_library->font, letter, nullptr, nullptr, nullptr, nullptr, &advance);
    }
    // For a letter size of 1: an advance of 110 at size 200 becomes 0.55.
    return entry->second = static_cast<float>(advance) / MeasuredSize;
}

int FontFace::DrawnSize(float pixels) {
    // Larger sizes are rounded up in coarser steps so that fewer pictures are needed: 41 becomes
    // 44 and 81 becomes 96. The 0.01 keeps a tiny excess such as 20.005 from becoming 21.
    const int size = std::clamp(static_cast<int>(std::ceil(pixels - 0.01f)), 8, 256);
    const int step = size <= 40 ? 1 : size <= 80 ? 4 : 16;
    return (size + step - 1) / step * step;
}

const FontFace::Glyph& FontFace::Draw(char32_t letter, int pixels) const {
    // The letter fills the upper 32 bits of the key and the size the lower ones. Blank and failed
    // letters are kept as empty glyphs too, so they aren't tried again.
    const auto [entry, isNew] =
        _glyphs.try_emplace(std::uint64_t{letter} << 32 | static_cast<std::uint32_t>(pixels));
    Glyph& glyph = entry->second;
    if (!isNew || !_library->font) return glyph;

    _library->SetSize(pixels);
    SDL_Surface* picture = TTF_RenderGlyph32_Blended(_library->font, letter, {255, 255, 255, 255});
    if (!picture) return glyph;
    // Blended pictures have 32 bits a pixel with the opacity in the top byte. Rows are pitch bytes
    // apart, which may be more than the width needs.
    const auto opacityAt = [&](int x, int y) {
        const auto* row = static_cast<const std::uint8_t*>(picture->pixels) +
                          static_cast<std::ptrdiff_t>(y) * picture->pitch;
        return static_cast<std::uint8_t>(reinterpret_cast<const std::uint32_t*>(row)[x] >> 24);
    };
    // The bounds start inside out, so a picture without a visible pixel, such as a space, leaves
    // right < left and takes no room in the atlas.
    int left = picture->w, right = -1, top = picture->h, bottom = -1;
    for (int y = 0; y < picture->h; ++y)
        for (int x = 0; x < picture->w; ++x)
            if (opacityAt(x, y) > 0) {
                left = std::min(left, x);
                right = std::max(right, x);
                top = std::min(top, y);
                bottom = std::max(bottom, y);
            }
    if (right >= left) {
        std::vector<std::uint8_t> opacity;
        opacity.reserve(static_cast<std::size_t>(right - left + 1) *
                        static_cast<std::size_t>(bottom - top + 1));
        for (int y = top; y <= bottom; ++y)
            for (int x = left; x <= right; ++x) opacity.push_back(opacityAt(x, y));
        glyph.place = UiAtlas::Current().Add(right - left + 1, bottom - top + 1, opacity);
        // The picture begins at the letter's place and the top of the font, unless the letter reaches further
        // out.
        int minX = 0, maxY = 0;
        TTF_GlyphMetrics32(_library->font, letter, &minX, nullptr, nullptr, &maxY, nullptr);
        const int above = top > 0 ? TTF_FontAscent(_library->font) - top : maxY;
        // The lower left corner relative to the base line, with y upwards: an ascent of 30, a top
        // of 8 and a height of 25 give above = 22 and y = -3, so the letter reaches 3 pixels below
        // the line.
        glyph.corner = {left > 0 ? left : std::min(minX, 0), above - (bottom - top + 1)};
    }
    SDL_FreeSurface(picture);
    return glyph;
}
