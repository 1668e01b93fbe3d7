/*
 * Supplies sprites from three sources: atlases that cut up one picture, whole pictures, and simple
 * shapes the code draws itself. Read fills an atlas from its description and the picture beside
 * it. UiShape computes shapes from distance functions and puts them into the UiAtlas. The field
 * reader at the end ties these together by trying the sources in turn for a name found in content.
 */
#include "engine/ui/SpriteAtlas.h"

#include "engine/content/AssetFile.h"
#include "engine/content/Assets.h"
#include "engine/render/Sprite.h"
#include "engine/ui/UiAtlas.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include <algorithm>
#include <functional>
#include <span>

void SpriteAtlas::Read(AssetFile& file) {
    std::string pictureName;
    OrderedMap<std::string, std::vector<float>> places;
    file.Read("picture", pictureName);
    file.Read("sprites", places);

    std::shared_ptr<Picture> picture;
    if (std::string bytes = file.ReadNeighbour(pictureName); !bytes.empty()) {
        // The picture's path is the atlas path up to its last slash plus the name. Without a
        // slash, rfind gives npos, adding 1 wraps to 0, and the bare name is left.
        AssetFile pictureFile(pictureName, file.Path().substr(0, file.Path().rfind('/') + 1) + pictureName,
                              std::move(bytes));
        picture = std::make_shared<Picture>();
        picture->Read(pictureFile);
    } else {
        // Reading goes on without a picture, so the sprites can still be found by name.
        file.Report("there is no picture \"" + pictureName + "\" beside it");
    }
    for (const auto& [name, numbers] : places) {
        if (numbers.size() != 4 && numbers.size() != 8) {
            file.Report("\"" + name + "\" needs 4 numbers, or 8 with borders");
            continue;
        }
        auto sprite = std::make_shared<Sprite>();
        sprite->name = name;
        sprite->picture = picture;
        for (int i = 0; i < 4; ++i) {
            sprite->area[i] = numbers[i];
            if (numbers.size() == 8) sprite->border[i] = numbers[i + 4];
        }
        // The sprites share one picture, so a single one with borders turns mipmaps off for the
        // whole atlas.
        if (picture && numbers.size() == 8) picture->mipmaps = false;
        _sprites.push_back(std::move(sprite));
    }
}

std::shared_ptr<const Sprite> SpriteAtlas::Find(std::string_view name) const {
    const auto found =
        std::ranges::find(_sprites, name, [](const auto& sprite) { return std::string_view(sprite->name); });
    return found == _sprites.end() ? nullptr : *found;
}

std::shared_ptr<const Sprite> WholePicture(std::shared_ptr<const Picture> picture, std::string name) {
    auto sprite = std::make_shared<Sprite>();
    sprite->name = std::move(name);
    // Must come before the move below, which empties the pointer.
    if (picture) sprite->area = {0, 0, picture->width, picture->height};
    sprite->picture = std::move(picture);
    return sprite;
}

namespace {

// How far a point is outside a shape, in pixels; negative inside.
using Distance = std::function<float(glm::vec2)>;

// The border is the width, in pixels, kept on each side of the shape: "Box" has 24 pixels and a
// border of 10, which holds the corner radius of 8 and leaves 4 in the middle.
struct ShapePlan {
    std::string_view name;
    int size;
    float border;
    Distance distance;
};

Distance RoundedBox(float size, float radius) {
    return [=](glm::vec2 point) {
        // Folds the four corners into one and measures from the centre of its rounding. For size
        // 24 and radius 8, the middle of the box gives -4 on both axes and so -12 in all; the
        // middle of an edge gives 0. A radius of half the size makes a circle.
        const glm::vec2 past = glm::abs(point - size / 2) - (size / 2 - radius);
        return glm::length(glm::max(past, 0.0f)) + std::min(std::max(past.x, past.y), 0.0f) - radius;
    };
}

Distance Outline(Distance shape, float thickness) {
    return [=](glm::vec2 point) {
        const float outside = shape(point);
        // Keeps a band just inside the edge: with thickness 2, a point 1 deep gives -1 and stays,
        // while one 3 deep gives 1 and falls into the hole.
        return std::max(outside, -outside - thickness);
    };
}

Distance Stroke(std::vector<glm::vec2> points, float thickness) {
    return [=](glm::vec2 point) {
        float nearest = 1e9f;
        for (std::size_t i = 1; i < points.size(); ++i) {
            const glm::vec2 way = points[i] - points[i - 1];
            // Clamping to the ends of each piece gives the line round caps and joints.
            // Neighbouring points must differ, or this divides by zero.
            const float share = Clamp01(glm::dot(point - points[i - 1], way) / glm::dot(way, way));
            nearest = std::min(nearest, glm::distance(point, points[i - 1] + way * share));
        }
        return nearest - thickness / 2;
    };
}

Distance Either(Distance a, Distance b) {
    // A point is inside the union if it is inside either shape, so the smaller distance counts.
    return [=](glm::vec2 point) { return std::min(a(point), b(point)); };
}

std::shared_ptr<const Sprite> DrawShape(const ShapePlan& plan) {
    // Room around it, since smaller copies of the picture mix what lies side by side.
    constexpr int margin = 4;
    const int size = plan.size + 2 * margin;
    std::vector<std::uint8_t> opacity;
    for (int y = -margin; y < plan.size + margin; ++y)
        for (int x = -margin; x < plan.size + margin; ++x) {
            // Measured at the middle of the pixel.
            const float outside = plan.distance(glm::vec2(x, y) + 0.5f);
            // Smooths the edge over one pixel: half a pixel inside gives 255, on the edge 128,
            // half a pixel outside 0.
            opacity.push_back(static_cast<std::uint8_t>(Clamp01(0.5f - outside) * 255 + 0.5f));
        }
    const UiAtlas::Place place = UiAtlas::Current().Add(size, size, opacity);
    auto sprite = std::make_shared<Sprite>();
    sprite->name = plan.name;
    sprite->picture = place.picture;
    // Leaves the margin out, so a shape of 24 takes 32 pixels in the atlas but its sprite shows
    // only 24.
    sprite->area = {place.pixels.min + float(margin), plan.size, plan.size};
    sprite->border = glm::vec4(plan.border);
    return sprite;
}

}  // namespace

std::shared_ptr<const Sprite> UiShape(std::string_view name) {
    // The first call draws all the shapes, whichever is asked for; later calls only search the
    // list.
    static const auto shapes = [] {
        constexpr float line = 9;
        std::vector<std::shared_ptr<const Sprite>> drawn;
        for (const ShapePlan& plan : std::initializer_list<ShapePlan>{
                 {"Box", 24, 10, RoundedBox(24, 8)},
                 {"Panel", 48, 20, RoundedBox(48, 18)},
                 {"Frame", 24, 10, Outline(RoundedBox(24, 8), 2)},
                 {"Circle", 64, 31, RoundedBox(64, 32)},
                 {"Ring", 64, 31, Outline(RoundedBox(64, 32), 4)},
                 {"Check", 64, 0, Stroke({{12, 34}, {26, 48}, {52, 18}}, line)},
                 {"Cross", 64, 0,
                  Either(Stroke({{16, 16}, {48, 48}}, line), Stroke({{48, 16}, {16, 48}}, line))},
                 {"ArrowUp", 64, 0, Stroke({{14, 42}, {32, 24}, {50, 42}}, line)},
                 {"ArrowDown", 64, 0, Stroke({{14, 22}, {32, 40}, {50, 22}}, line)},
                 {"ArrowLeft", 64, 0, Stroke({{42, 14}, {24, 32}, {42, 50}}, line)},
                 {"ArrowRight", 64, 0, Stroke({{22, 14}, {40, 32}, {22, 50}}, line)}})
            drawn.push_back(DrawShape(plan));
        return drawn;
    }();
    const auto found =
        std::ranges::find(shapes, name, [](const auto& shape) { return std::string_view(shape->name); });
    return found == shapes.end() ? nullptr : *found;
}

void FieldFormat<std::shared_ptr<const Sprite>>::Read(const boost::json::value& value,
                                                      std::shared_ptr<const Sprite>& field,
                                                      FieldReader& reader) {
    // Null and an empty name both leave the field without a sprite.
    field = nullptr;
    if (value.is_null()) return;
    std::string name;
    ReadField(value, name, reader);
    if (name.empty()) return;
    // Shapes come first, so a picture whose key equals a shape's name can't be reached from here.
    if ((field = UiShape(name))) return;
    const Assets& assets = Assets::Current();
    const auto slash = name.rfind('/');
    // The last slash divides the name: "ui/icons/gold" looks for "gold" in the atlas "ui/icons".
    // If that atlas or sprite is not there, the full name is tried as a picture next.
    if (slash != std::string::npos && assets.Exists(std::string_view(name).substr(0, slash)))
        if (const auto atlas = Assets::Current().Load<SpriteAtlas>(name.substr(0, slash)))
            field = atlas->Find(std::string_view(name).substr(slash + 1));
    if (!field && assets.Exists(name)) field = WholePicture(Assets::Current().Load<Picture>(name), name);
    // The sprite keeps the name it was asked for, though it has no picture.
    if (!field) field = WholePicture(nullptr, name);
}
