#pragma once

#include "engine/content/Asset.h"
#include "engine/content/FieldType.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct Picture;
struct Sprite;

// Named parts of one picture:
//
//     { "picture": "icons.png", "sprites": { "icon_gold": [0, 0, 64, 64], "frame": [64, 0, 32, 32, 8, 8, 8,
//     8] } }
//
// The numbers are left, top, width and height in pixels, then the left, bottom, right and top borders.
class SpriteAtlas final : public Asset {
public:
    void Read(AssetFile& file) override;

    std::shared_ptr<const Sprite> Find(std::string_view name) const;
    const std::vector<std::shared_ptr<const Sprite>>& Sprites() const { return _sprites; }

private:
    std::vector<std::shared_ptr<const Sprite>> _sprites;
};

// A sprite that shows a whole picture.
std::shared_ptr<const Sprite> WholePicture(std::shared_ptr<const Picture> picture, std::string name = {});
// A shape that the UI draws itself, for widgets without art: "Box", "Panel", "Frame", "Circle", "Ring",
// "Check", "ArrowUp", "ArrowDown", "ArrowLeft", "ArrowRight", "Cross". None for another name.
std::shared_ptr<const Sprite> UiShape(std::string_view name);

// Content names a shape of the UI, the key of a picture, or "atlas key/sprite name". A picture that does not
// exist yet gives a sprite without one, which is drawn as a plain labelled box.
template <class T>
struct FieldFormat;
template <>
struct FieldFormat<std::shared_ptr<const Sprite>> {
    static void Read(const boost::json::value& value, std::shared_ptr<const Sprite>& field,
                     FieldReader& reader);
};
