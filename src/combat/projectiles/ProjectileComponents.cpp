/*
 * Registers the hit link and the projectile base as components, both directly on top of plain
 * Component.
 */
#include "combat/CombatComponents.h"

#include "combat/projectiles/AiHitLink.h"
#include "combat/projectiles/ProjectileBase.h"
#include "combat/units/AIModule.h"
#include "engine/audio/AudioSource.h"
#include "engine/object/Registration.h"

void RegisterProjectileComponents() {
    REGISTER_COMPONENT(AiHitLink, Component);
    REGISTER_COMPONENT(ProjectileBase, Component);
}
