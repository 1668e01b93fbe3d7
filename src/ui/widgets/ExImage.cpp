/*
 * Remembers a sprite name and sets the sprite from it, at once and again whenever the image is
 * enabled.
 */
#include "ui/widgets/ExImage.h"

#include "ui/helpers/WidgetHelpers.h"

void ExImage::OnEnabled() { SetLocalizeId(_id); }

void ExImage::SetLocalizeId(std::string id) {
    _id = std::move(id);
    if (!_id.empty()) ExtensionMethod::SetSprite(*this, _id);
}

void ExImage::SetNativeSize() {
    // A sprite of 100 by 50 at scale 0.5 gives a box of 50 by 25.
    if (sprite) Box().SetSize(SpriteSize() * _spriteScale);
}
