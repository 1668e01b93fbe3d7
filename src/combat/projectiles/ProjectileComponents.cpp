#include "combat/CombatComponents.h"

#include "combat/projectiles/AiHitLink.h"
#include "combat/units/AIModule.h"
#include "engine/object/Registration.h"

void RegisterProjectileComponents() { REGISTER_COMPONENT(AiHitLink, Component); }
