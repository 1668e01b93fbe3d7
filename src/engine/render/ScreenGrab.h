#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "engine/render/Listed.h"

#include <cstdint>

ENUM(GrabMoment, AfterSolid, AfterTransparent)

// While it is on, each camera's picture is copied at a moment of its drawing. At the end, what stands on its
// layers and has a material with `_Distortion` is drawn: it shows the copy, bent where its own picture is
// opaque. Without a grab such things are not seen.
class ScreenGrab : public Component, public Listed<ScreenGrab> {
public:
    std::uint32_t layers = ~0u;  // bit n stands for layer n
    GrabMoment moment = GrabMoment::AfterTransparent;

    FIELDS(ScreenGrab, layers, moment)
};
