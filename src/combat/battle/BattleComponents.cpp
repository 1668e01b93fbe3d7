#include "combat/CombatComponents.h"

#include "combat/battle/CombatCanvas.h"
#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/EventController.h"
#include "combat/battle/PvPController.h"
#include "combat/units/AIModule.h"
#include "engine/object/Registration.h"

void RegisterBattleComponents() {
    REGISTER_COMPONENT(CombatCanvas, Component);
    REGISTER_COMPONENT(CombatControllerBase, Component);
    REGISTER_COMPONENT(CombatControllerPvP, CombatControllerBase);
    REGISTER_COMPONENT(PvPController, Component);
    REGISTER_COMPONENT(EventController, Component);
}
