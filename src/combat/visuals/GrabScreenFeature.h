#pragma once

#include "engine/render/ScreenGrab.h"

// The screen grab that the game's own effects bend. There is one for the whole run, which is switched off
// where it would cost too much.
class GrabScreenFeature final : public ScreenGrab {
public:
    // It is made when it is first asked for.
    static GrabScreenFeature& Instance();

    void OnCreated() override;
};

// A grab of a scene's own, whose layers and moment its template says.
class CustomGrabPassFeature final : public ScreenGrab {};
