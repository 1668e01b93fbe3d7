/*
 * Paints the sprites of several layers into one new picture, on the processor, and shows that in a
 * single image. The first layer sets the size and the origin, and the others are placed in
 * relation to it. The sprites last used are remembered, so the painting is repeated only when one
 * of them changes.
 */
#include "story/player/CharacterImageViewer.h"

#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"

#include <algorithm>

namespace {

// Lays a part of one picture over another.
void Paint(Picture& picture, glm::ivec2 place, const Sprite& sprite) {
    const std::vector<std::uint8_t>& from = sprite.picture->Pixels();
    std::vector<std::uint8_t>& to = picture.Pixels();
    const glm::ivec4 area(sprite.area);
    // Only the overlap is visited. With place.x -3, a part 10 wide and a picture 5 wide, x runs
    // from 3 to 7 and lands on 0 to 4.
    for (int y = std::max(0, -place.y); y < std::min(area.w, picture.height - place.y); ++y)
        for (int x = std::max(0, -place.x); x < std::min(area.z, picture.width - place.x); ++x) {
            const auto* over = &from[std::size_t(4) * ((area.y + y) * sprite.picture->width + area.x + x)];
            auto* under = &to[std::size_t(4) * ((place.y + y) * picture.width + place.x + x)];
            // What shows of the lower picture, and of both together.
            const int rest = under[3] * (255 - over[3]) / 255, alpha = over[3] + rest;
            // Both are fully transparent here, and the division below would be by zero.
            if (alpha == 0) continue;
            for (int part = 0; part < 3; ++part)
                under[part] = static_cast<std::uint8_t>((over[part] * over[3] + under[part] * rest) / alpha);
            under[3] = static_cast<std::uint8_t>(alpha);
        }
}

}  // namespace

void CharacterImageViewer::ViewOn(const std::vector<Ref<Image>>& layers) {
    std::vector<std::shared_ptr<const Sprite>> sprites;
    // A hidden layer counts as having no sprite, so hiding one also changes the comparison below.
    for (const Image* layer : layers) sprites.push_back(layer->ActiveInHierarchy() ? layer->sprite : nullptr);
    _image->SetActive(true);
    if (sprites == _shown || !sprites.front() || !sprites.front()->picture) return;
    _shown = std::move(sprites);

    const glm::ivec2 size(_shown.front()->area.z, _shown.front()->area.w);
    const auto picture = std::make_shared<Picture>(size.x, size.y);
    const Rect base = layers.front()->Box().Area();
    for (std::size_t i = 0; i < layers.size(); ++i) {
        if (!_shown[i] || !_shown[i]->picture) continue;
        glm::vec2 place(0);
        if (i > 0) {
            // The rectangles have the units of the canvas, which may be larger or smaller than the pixels.
            const RectTransform& box = layers[i]->Box();
            const glm::vec2 corner =
                glm::vec2(box.GetTransform().LocalPosition()) + box.Area().min - base.min;
            // Turns y round and scales to pixels. On a base of 100 by 200 with a sprite of 200 by
            // 400, a box 40 high at (10, 150) goes to (20, 20).
            place = glm::vec2(corner.x, base.size.y - corner.y - box.Height()) * glm::vec2(size) / base.size;
        }
        Paint(*picture, glm::ivec2(glm::round(place)), *_shown[i]);
    }
    _image->sprite = WholePicture(picture);
}

void CharacterImageViewer::ViewOff() { _image->SetActive(false); }

void CharacterImageViewer::SetAlpha(float alpha) { _image->colour.a = alpha; }

void CharacterImageViewer::SetLight(glm::vec3 light) { _image->colour = glm::vec4(light, _image->colour.a); }
