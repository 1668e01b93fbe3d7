#pragma once

#include "engine/ui/Image.h"

#include <string>

// The game's image widget: it can take its sprite by name, in the player's language.
class ExImage : public Image {
public:
    const std::string& LocalizeId() const { return _id; }
    // Shows the sprite of a name; without one the old sprite stays.
    void SetLocalizeId(std::string id);
    float SpriteScale() const { return _spriteScale; }
    void SetSpriteScale(float scale) { _spriteScale = scale; }

    void SetNativeSize() override;

    void OnEnabled() override;

    FIELDS(ExImage, _id, _spriteScale)

private:
    std::string _id;
    float _spriteScale = 1;  // of its native size
};
