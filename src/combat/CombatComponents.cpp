#include "combat/CombatComponents.h"

#include "combat/battle/CombatCanvas.h"
#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/EventController.h"
#include "combat/battle/PvPController.h"
#include "combat/projectiles/AiHitLink.h"
#include "combat/units/AIModule.h"
#include "combat/visuals/EventControllerNavigationArrow.h"
#include "combat/visuals/UISpeech.h"
#include "engine/object/Registration.h"

void RegisterCombatComponents() {
    REGISTER_COMPONENT(AIModule, Component);
    REGISTER_COMPONENT(AiHitLink, Component);
    REGISTER_COMPONENT(CombatCanvas, Component);
    REGISTER_COMPONENT(CombatControllerBase, Component);
    REGISTER_COMPONENT(CombatControllerPvP, CombatControllerBase);
    REGISTER_COMPONENT(PvPController, Component);
    REGISTER_COMPONENT(EventController, Component);
    REGISTER_COMPONENT(EventControllerNavigationArrow, Component);
    REGISTER_COMPONENT(UISpeech, Component);
    REGISTER_COMPONENT(UISpeechBox, Component);
}
