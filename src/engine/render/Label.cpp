/*
 * Writes a text in white with one font and keeps the resulting picture by its text, so each text
 * is drawn at most once.
 */
#include "engine/render/Label.h"

#include <SDL_ttf.h>

#include <cstring>
#include <unordered_map>

namespace {

// The static is set on the first call, so a missing font is looked for once and stays null.
TTF_Font* LabelFont() {
    static TTF_Font* const font = [] {
        constexpr const char* path = "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc";
        return TTF_Init() == 0 ? TTF_OpenFont(path, 40) : nullptr;
    }();
    return font;
}

}  // namespace

std::shared_ptr<const Picture> LabelPicture(const std::string& text) {
    static std::unordered_map<std::string, std::shared_ptr<const Picture>> labels;
    // The entry exists from here on. If writing fails or there is no font, it stays null and later
    // calls return that without another attempt.
    const auto [label, isNew] = labels.try_emplace(text);
    if (!isNew || !LabelFont() || text.empty()) return label->second;
    SDL_Surface* written = TTF_RenderUTF8_Blended(LabelFont(), text.c_str(), {255, 255, 255, 255});
    if (!written) return nullptr;
    const auto picture = std::make_shared<Picture>(written->w, written->h);
    // Whatever the order of the colours, white letters differ in their alpha only.
    for (int y = 0; y < written->h; ++y)
        for (int x = 0; x < written->w; ++x) {
            // Rows are found by the pitch, which may exceed four times the width.
            std::uint32_t pixel;
            std::memcpy(&pixel, static_cast<std::uint8_t*>(written->pixels) + y * written->pitch + 4 * x, 4);
            std::uint8_t* to = &picture->pixels[4 * (std::size_t(y) * written->w + x)];
            SDL_GetRGBA(pixel, written->format, &to[0], &to[1], &to[2], &to[3]);
        }
    SDL_FreeSurface(written);
    return label->second = picture;
}
