/*
 * Registers component classes of the HUD, each together with the class that it is registered as
 * derived from. It is one flat list in a single function, in which a base that is itself a HUD
 * component comes before the class that names it.
 */
#include "combat/CombatComponents.h"

#include "combat/battle/hud/AutoButtonController.h"
#include "combat/battle/hud/CombatCanvas.h"
#include "combat/battle/hud/CombatComboLink.h"
#include "combat/battle/hud/CombatPlayerDisplay.h"
#include "combat/battle/hud/DisplayUI.h"
#include "combat/battle/hud/MapInfoUI.h"
#include "combat/battle/hud/PlayerBoxUnSelect.h"
#include "combat/battle/hud/SkillButton.h"
#include "combat/battle/hud/SkillButtonController.h"
#include "combat/battle/hud/UICombatInfinity.h"
#include "combat/battle/hud/UICombatToast.h"
#include "combat/battle/hud/UIEventController.h"
#include "core/input/Joystick.h"
#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "engine/ui/Slider.h"
#include "ui/widgets/ExButton.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterHudComponents() {
    REGISTER_COMPONENT(AutoButtonController, Component);
    REGISTER_COMPONENT(CombatCanvas, Component);
    REGISTER_COMPONENT(CombatComboLink, Component);
    REGISTER_COMPONENT(CombatPlayerDisplay, Component);
    REGISTER_COMPONENT(DisplayUI, Component);
    // Serves by itself and as the base of MiniMapSystem, which calls its OnFrame.
    REGISTER_COMPONENT(MapInfoUI, Component);
    // Goes ahead of PlayerBoxUnSelect, which names it as its base; keep this order when another
    // kind of box is added.
    REGISTER_COMPONENT(PlayerBoxBase, Component);
    REGISTER_COMPONENT(PlayerBoxUnSelect, PlayerBoxBase);
    REGISTER_COMPONENT(SkillButton, Component);
    REGISTER_COMPONENT(SkillButtonController, Component);
    REGISTER_COMPONENT(UICombatInfinity, Component);
    REGISTER_COMPONENT(UICombatToast, Component);
    REGISTER_COMPONENT(UIEventController, Component);
}
