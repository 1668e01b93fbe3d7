#pragma once

#include "engine/base/Clock.h"
#include "engine/render/Painter.h"
#include "engine/window/Window.h"

// New pictures may come some frames late. What covers or uncovers the whole screen waits for them a little,
// or texts and darkness would show by themselves first.
class PicturePatience {
public:
    // To be asked once a frame, from the second one on.
    bool Waits() {
        Window* window = Window::Current();
        if (_seconds <= 0 || !window || !window->GetPainter().LacksPictures()) _seconds = 0;
        const bool waits = _seconds > 0;
        _seconds -= Clock::UnscaledDeltaTime();
        return waits;
    }

private:
    float _seconds = 0.25f;
};
