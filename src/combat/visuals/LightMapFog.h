#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/content/Asset.h"
#include "engine/content/AssetRef.h"
#include "engine/object/Object.h"
#include "engine/render/Drawing.h"

ENUM(LightingSource, Skybox, Color)

// The air of a stage: its fog, and the light that comes from all around.
struct FogSetting : Asset {
    LightingSource _lightingSource = LightingSource::Skybox;  // Color: the same from every side
    glm::vec4 _ambientLight{0.42f, 0.45f, 0.52f, 1};
    bool _useFog = false;
    glm::vec4 _fogColor{1};
    FogMode _fogMode = FogMode::Linear;
    float _fogStart = 0;
    float _fogEnd = 300;

    FIELDS(FogSetting, _lightingSource, _ambientLight, _useFog, _fogColor, _fogMode, _fogStart, _fogEnd)
};

// Gives the world the air of its stage. The main camera shows the fog's colour where there is nothing.
class LightMapFog final : public Component {
public:
    const FogSetting* GetFogSetting() const { return _fogSetting.Get().get(); }

    void OnCreated() override;
    // The air outlives scenes.
    void OnDestroyed() override { Drawing::Current().surroundings = {}; }

    FIELDS(LightMapFog, _fogSetting)

private:
    AssetRef<FogSetting> _fogSetting;
};
