/*
 * Makes the visual component and asset classes of combat known to the engine, each component
 * together with the base it builds on. It only fills the engine's register and creates no objects
 * itself.
 */
#include "combat/CombatComponents.h"

#include "combat/visuals/BRG_DamageUI.h"
#include "combat/visuals/BRG_HitUI.h"
#include "combat/visuals/BuffObject.h"
#include "combat/visuals/EffectTint.h"
#include "combat/visuals/EventControllerNavigationArrow.h"
#include "combat/visuals/GenParticle.h"
#include "combat/visuals/HorizontalShake.h"
#include "combat/visuals/IndicatorObject.h"
#include "combat/visuals/IndicatorRenderer.h"
#include "combat/visuals/NavigationArrow.h"
#include "combat/visuals/NumberCacheData.h"
#include "combat/visuals/RaidShieldObject.h"
#include "combat/visuals/RendererSwitch.h"
#include "combat/visuals/UISpeech.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/object/Registration.h"
#include "engine/render/Picture.h"

void RegisterVisualComponents() {
    REGISTER_COMPONENT(BRG_DamageUI, Component);
    REGISTER_COMPONENT(BRG_HitUI, Component);
    REGISTER_COMPONENT(BuffObject, Component);
    // Where a base class is itself in this list, it stands before the classes that name it, as
    // BuffObject does here and IndicatorObject and NavigationArrow do below. Keep to that order
    // when adding a class.
    REGISTER_COMPONENT(BuffAlphaObject, BuffObject);
    REGISTER_COMPONENT(BuffTriggerObject, BuffObject);
    REGISTER_COMPONENT(CustomNavigationArrow, Component);
    REGISTER_COMPONENT(IndicatorObject, Component);
    REGISTER_COMPONENT(DecalIndicatorObject, IndicatorObject);
    REGISTER_COMPONENT(EffectTint, Component);
    REGISTER_COMPONENT(NavigationArrow, Component);
    REGISTER_COMPONENT(EventControllerNavigationArrow, NavigationArrow);
    REGISTER_COMPONENT(GenParticle, Component);
    // Assets are registered by a macro of their own, which takes no base class.
    REGISTER_ASSET(HitCacheData);
    REGISTER_COMPONENT(HorizontalShake, Component);
    REGISTER_COMPONENT(IndicatorRenderer, Renderer);
    REGISTER_ASSET(NumberCacheData);
    REGISTER_COMPONENT(RaidShieldObject, Component);
    REGISTER_COMPONENT(RendererSwitch, Component);
    // Both speech classes name Component as their base, although they derive from it through
    // TimedSpeech, which has no entry here.
    REGISTER_COMPONENT(UISpeech, Component);
    REGISTER_COMPONENT(UISpeechBox, Component);
}
