/*
 * Registers three assets and fourteen components with the engine in a single call.
 */
#include "engine/render/RenderComponents.h"

#include "engine/content/AssetFile.h"
#include "engine/object/Registration.h"
#include "engine/render/Camera.h"
#include "engine/render/Light.h"
#include "engine/render/Renderer.h"
#include "engine/render/ScreenGrab.h"
#include "engine/render/VirtualCamera.h"
#include "engine/render/Volume.h"
#include "engine/render/WorldCover.h"
#include "engine/ui/SpriteAtlas.h"

void RegisterRenderComponents() {
    REGISTER_ASSET(Material);
    REGISTER_ASSET(Picture);
    REGISTER_ASSET(VolumeProfile);
    // The second name is the type that a component is registered under, which is plain Component
    // for these first seven.
    REGISTER_COMPONENT(Camera, Component);
    REGISTER_COMPONENT(VirtualCamera, Component);
    REGISTER_COMPONENT(ScreenGrab, Component);
    REGISTER_COMPONENT(Volume, Component);
    REGISTER_COMPONENT(WorldCover, Component);
    REGISTER_COMPONENT(Light, Component);
    REGISTER_COMPONENT(Renderer, Component);
    // From here on it is Renderer, itself registered just above, so these seven count as renderers
    // as well as components.
    REGISTER_COMPONENT(MeshRenderer, Renderer);
    REGISTER_COMPONENT(SpriteRenderer, Renderer);
    REGISTER_COMPONENT(TileMap, Renderer);
    REGISTER_COMPONENT(LineRenderer, Renderer);
    REGISTER_COMPONENT(TrailRenderer, Renderer);
    REGISTER_COMPONENT(DecalProjector, Renderer);
    REGISTER_COMPONENT(QuadRenderer, Renderer);
}
