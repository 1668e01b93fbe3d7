#include "combat/CombatComponents.h"

#include "combat/units/AIModule.h"
#include "engine/object/Registration.h"

void RegisterUnitComponents() { REGISTER_COMPONENT(AIModule, Component); }
