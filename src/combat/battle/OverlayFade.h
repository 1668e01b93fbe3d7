#pragma once

#include "engine/animation/Curve.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>

class CanvasGroup;

// Makes an overlay of the battle as opaque as a value of its material says, and the words on it too.
class OverlayFade final : public Component {
public:
    std::string _value = "_Ani";
    Curve _opacity = Curve::Linear();  // by that value
    Ref<CanvasGroup> _words;
    FIELDS(OverlayFade, _value, _opacity)
    OPTIONAL_FIELDS(OverlayFade, _words)

    void OnEnabled() override { OnLateFrame(); }
    void OnLateFrame() override;
};
