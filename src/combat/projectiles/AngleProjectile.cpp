/*
 * Launches along the turned direction, while the body keeps the shooter's facing.
 */
#include "combat/projectiles/AngleProjectile.h"

void AngleProjectile::AddForce() {
    GetTransform().SetRotation(ShooterRotation());
    Launch(ShooterRotation() * Euler({0, _angle, 0}) * glm::vec3(0, 0, _speed));
}
