#include "combat/CombatComponents.h"

#include "engine/object/Registration.h"

void RegisterSkillComponents() {}
