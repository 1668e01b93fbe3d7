#pragma once

#include "engine/base/Enum.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/SpriteAtlas.h"

#include <memory>

// Simple: stretched. Sliced: its borders keep their size. Tiled: repeated. Filled: a part of it, as gauges
// show.
ENUM(ImageKind, Simple, Sliced, Tiled, Filled)
ENUM(FillMethod, Horizontal, Vertical, Radial90, Radial180, Radial360)

// What an image shows.
struct ImageLook {
    std::shared_ptr<const Sprite> sprite;  // none: plain colour
    ImageKind kind = ImageKind::Simple;
    bool preserveAspect = false;
    bool grey = false;  // without its own colours
    FillMethod fillMethod = FillMethod::Radial360;
    // The side or corner that it fills from: Horizontal 0 left, 1 right; Vertical 0 bottom, 1 top; Radial90 0
    // lower left, then clockwise; Radial180 and Radial360 0 bottom, 1 right, 2 top, 3 left (Radial180: 1
    // left, 3 right).
    int fillOrigin = 0;
    bool fillClockwise = true;
    float fillAmount = 1;

    bool operator==(const ImageLook&) const = default;
};

// A picture, a part of an atlas, or a plain coloured box.
class Image : public Graphic, public ImageLook {
public:
    // Pointers pass through pixels with less alpha than this; 0 lets none pass.
    float alphaHitMinimum = 0;
    FIELDS(Image, sprite, kind, preserveAspect, grey, fillMethod, fillOrigin, fillClockwise, fillAmount,
           alphaHitMinimum)

    // The size of the sprite in pixels, or (0, 0).
    glm::vec2 SpriteSize() const;
    // Takes the size of the sprite; without one nothing changes.
    virtual void SetNativeSize();

    void OnCreated() override;
    float NaturalSize(int axis) const override;
    bool Hit(glm::vec2 point) const override;
    bool LookChanged() override;
    void Draw(UiMesh& mesh) override;

private:
    Rect ShownArea() const;

    ImageLook _drawn;
};
