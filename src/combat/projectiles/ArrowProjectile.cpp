/*
 * Turns the arrow along its flight, and on a touch either hits an enemy body or lands on the
 * ground.
 */
#include "combat/projectiles/ArrowProjectile.h"

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

void ArrowProjectile::FlightStep() {
    // Without velocity there is no direction to look in, so the last rotation is kept.
    if (_rigidbody->Velocity() != glm::vec3(0))
        GetTransform().SetRotation(LookRotation(_rigidbody->Velocity()));
}

void ArrowProjectile::OnTriggerEntered(Collider& other) {
    if (IsEnemyBody(other)) return Hit();
    if (!IsOnLayer(other, Consts::Layer::Ground)) return;
    Land();
    if (_hitStop) ColliderSwitch(false);
    ForceDisable(1);
}
