/*
 * Registers the battle folder's classes: one asset, the camera and overlay effects, and the
 * controllers for the kinds of battle. It also pulls in the HUD and script lists.
 */
#include "combat/CombatComponents.h"

#include "combat/battle/CombatController.h"
#include "combat/battle/OverlayFade.h"
#include "combat/battle/hud/CombatCanvas.h"
#include "combat/battle/hud/PlayerBoxUnSelect.h"
#include "combat/battle/pvp/CombatControllerPvPLine.h"
#include "combat/battle/pvp/PvPController.h"
#include "combat/battle/script/TimeLineController.h"
#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterBattleComponents() {
    RegisterHudComponents();
    RegisterScriptComponents();
    REGISTER_ASSET(CombatOptionObject);
    REGISTER_COMPONENT(CameraShake, Component);
    REGISTER_COMPONENT(OverlayFade, Component);
    // The second name is the class that the first derives from. Bases stand above the classes
    // built on them: `CombatControllerBase`, then `CombatControllerPvP`, then
    // `CombatControllerPvPLine`.
    REGISTER_COMPONENT(CombatControllerBase, Component);
    REGISTER_COMPONENT(CombatController, CombatControllerBase);
    REGISTER_COMPONENT(CombatControllerPvP, CombatControllerBase);
    REGISTER_COMPONENT(CombatControllerPvPLine, CombatControllerPvP);
    REGISTER_COMPONENT(PvPController, Component);
}
