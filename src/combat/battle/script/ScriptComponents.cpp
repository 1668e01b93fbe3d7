/*
 * Registers the components of the stage scripts with the engine's object system, one macro call
 * for each type, which names the class and the base it stands under. Those directly under
 * Component come first, in alphabetical order; after them come the ones that build on another
 * script component, on EventDetector or on UIBase. Where a base is registered here as well, its
 * line stands above those of the types that name it.
 */
#include "combat/CombatComponents.h"

#include "combat/battle/script/AiEventController.h"
#include "combat/battle/script/CombatMapSupport.h"
#include "combat/battle/script/DirectingEvent.h"
#include "combat/battle/script/EventController.h"
#include "combat/battle/script/EventControllerGenPrefab.h"
#include "combat/battle/script/EventControllerNode.h"
#include "combat/battle/script/EventControllerPortal.h"
#include "combat/battle/script/GlobalEvent.h"
#include "combat/battle/script/SpawnPlaces.h"
#include "combat/battle/script/TimeLineController.h"
#include "combat/battle/script/TriggerEventDetector.h"
#include "combat/battle/script/UIBossScene.h"
#include "combat/battle/script/UIInteraction.h"
#include "combat/units/AIModule.h"
#include "engine/animation/Animator.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/object/Registration.h"
#include "engine/render/Camera.h"
#include "ui/widgets/ExTMPUI.h"

// Some of these types hold references to classes that their own headers only declare, such as
// Animator, TimelinePlayer and ExTMPUI; the full headers of those are included above.
void RegisterScriptComponents() {
    REGISTER_COMPONENT(AiEventController, Component);
    REGISTER_COMPONENT(ArrowAnimation, Component);
    REGISTER_COMPONENT(CombatMapPortal, Component);
    REGISTER_COMPONENT(CombatMapSupport, Component);
    REGISTER_COMPONENT(CustomArea, Component);
    REGISTER_COMPONENT(DirectingEvent, Component);
    REGISTER_COMPONENT(DisableToEnable, Component);
    REGISTER_COMPONENT(EventController, Component);
    REGISTER_COMPONENT(EventControllerGenPrefab, Component);
    REGISTER_COMPONENT(EventControllerNode, Component);
    REGISTER_COMPONENT(EventControllerPortal, Component);
    REGISTER_COMPONENT(GenArea, Component);
    REGISTER_COMPONENT(GenCollider, Component);
    REGISTER_COMPONENT(MapGenData, Component);
    REGISTER_COMPONENT(TimeLineController, Component);
    REGISTER_COMPONENT(UIBossScene, Component);
    REGISTER_COMPONENT(WayPoint, Component);
    REGISTER_COMPONENT(EventControllerNet, EventController);
    REGISTER_COMPONENT(ManualPoint, WayPoint);
    REGISTER_COMPONENT(TriggerEventDetector, EventDetector);
    // The second argument is the direct base: GlobalEvent goes under TriggerEventDetector, which
    // the line before puts under EventDetector.
    REGISTER_COMPONENT(GlobalEvent, TriggerEventDetector);
    REGISTER_COMPONENT(UIBossNamecard, UIBase);
    REGISTER_COMPONENT(UIInteraction, UIBase);
}
