/*
 * Maps a material value through a curve each late frame and writes it to both material and words.
 */
#include "combat/battle/OverlayFade.h"

#include "engine/object/Object.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Canvas.h"

void OverlayFade::OnLateFrame() {
    Material& material = Get<Renderer>()->OwnMaterial();
    const float opacity = _opacity(material.Float(_value));
    material.SetFloat("_Alpha", opacity);
    if (_words) _words->alpha = opacity;
}
