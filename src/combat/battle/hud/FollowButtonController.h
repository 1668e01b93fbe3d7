#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

class Image;
class KeyHint;
class ShadowEffect;

// The button that calls the team away from its fights to follow the selected hero, and lets it go again.
class FollowButtonController final : public Component {
public:
    Ref<Image> _imageColor;
    Ref<ShadowEffect> _shadow;
    Ref<Object> _active;
    Ref<KeyHint> _keyHint;
    FIELDS(FollowButtonController, _imageColor, _shadow, _active, _keyHint)

    // Shows it only in a battle that has such an order.
    void Init();
    void FollowButton();
};
