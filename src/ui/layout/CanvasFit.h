#pragma once

#include "engine/object/Object.h"
#include "engine/ui/Canvas.h"
#include "engine/window/Screen.h"

// Scales the canvas beside it as those of the screens are: the whole design stays in sight, and a display of
// another shape shows more beside it, or above and below.
class CanvasFit final : public Component {
public:
    void OnEnabled() override { OnFrame(); }
    void OnFrame() override {
        Canvas* canvas = Get<Canvas>();
        if (!canvas) return;
        const float match = Screen::Aspect() >= canvas->ReferenceSize().x / canvas->ReferenceSize().y ? 1 : 0;
        if (canvas->Match() != match) canvas->SetMatch(match);
    }
};
