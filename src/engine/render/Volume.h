#pragma once

#include "engine/base/Fields.h"
#include "engine/content/Asset.h"
#include "engine/content/AssetRef.h"
#include "engine/object/Component.h"
#include "engine/render/Listed.h"

#include <glm/vec4.hpp>

// Post-processing: what is done to the picture of the world before the screens cover it. The effects apply in
// this order, each only while it is active.
struct VolumeProfile : Asset {
    struct ColorAdjustments {
        bool active = false;
        float contrast = 1;
        float saturation = 1;  // 0 is grey
        FIELDS(ColorAdjustments, active, contrast, saturation)
    };
    // Tints the dark and the bright parts; a middle grey changes nothing.
    struct SplitToning {
        bool active = false;
        glm::vec4 shadows{0.5f, 0.5f, 0.5f, 1};
        glm::vec4 highlights{0.5f, 0.5f, 0.5f, 1};
        FIELDS(SplitToning, active, shadows, highlights)
    };
    // Rounds off what has become too bright, which would otherwise be cut to white.
    struct Tonemapping {
        bool active = false;
        FIELDS(Tonemapping, active)
    };
    struct Vignette {
        bool active = false;
        float intensity = 0;  // how much darker the corners get, from 0 to 1
        FIELDS(Vignette, active, intensity)
    };

    ColorAdjustments colorAdjustments;
    SplitToning splitToning;
    Tonemapping tonemapping;
    Vignette vignette;
    FIELDS(VolumeProfile, colorAdjustments, splitToning, tonemapping, vignette)

    void Read(AssetFile& file) override;
};

// Has its profile applied to the whole world while it is on. Of several, the one made last counts.
class Volume final : public Component, public Listed<Volume> {
public:
    AssetRef<VolumeProfile> sharedProfile;
    FIELDS(Volume, sharedProfile)

    // None when the picture stays as it is.
    static const VolumeProfile* CurrentProfile();
};
