/*
 * Registers the clip and controller assets and the animation components, with the render
 * components first because ParticleEffect names QuadRenderer as its base.
 */
#include "engine/animation/AnimationComponents.h"

#include "engine/animation/Animator.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/content/AssetFile.h"
#include "engine/object/Registration.h"
#include "engine/render/RenderComponents.h"

void RegisterAnimationComponents() {
    RegisterRenderComponents();  // an effect is a renderer
    REGISTER_ASSET(AnimationClipAsset);
    REGISTER_ASSET(AnimatorController);
    REGISTER_COMPONENT(Animator, Component);
    REGISTER_COMPONENT(TimelinePlayer, Component);
    REGISTER_COMPONENT(ParticleEffect, QuadRenderer);
}
