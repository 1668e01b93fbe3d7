/*
 * Copies a stage's fog setting once, on creation, into the surroundings that all drawing shares,
 * until OnDestroyed resets them.
 */
#include "combat/visuals/LightMapFog.h"

#include "engine/render/Camera.h"

void LightMapFog::OnCreated() {
    const FogSetting* air = GetFogSetting();
    if (!air) return;
    Drawing::Current().surroundings = {.ambient = air->_ambientLight,
                                       .flatAmbient = air->_lightingSource == LightingSource::Color,
                                       .fog = air->_useFog,
                                       .fogColour = air->_fogColor,
                                       .fogMode = air->_fogMode,
                                       .fogStart = air->_fogStart,
                                       .fogEnd = air->_fogEnd};
    // This happens even with the fog switched off, but not without a setting, which leaves
    // everything as it was.
    if (Camera* camera = Camera::Main()) camera->background = air->_fogColor;
}
