/*
 * Both shots end in the same strike, played with its attack sound; the waiting one first counts
 * frames, leaving out those in which a living shooter is in hit lag.
 */
#include "combat/projectiles/StaticProjectile.h"

#include "combat/units/AIModule.h"

void StaticProjectile::HitEndEvent() {
    PlayAttackSound();
    if (StrikeWithOwnSound(CarriedRow(), Here()) > 0) PlayHitSound();
    ForceDisable(1);
}

void WaitProjectile::ShootEvent() {
    Show(_particle, false);
    StartRoutine(Wait());
}

Routine WaitProjectile::Wait() {
    for (float time = 0; time < _waitTime;) {
        co_await NextFrame();
        if (!_shooter || !_shooter->IsHitLag()) time += UnitDeltaTime();
    }
    Show(_particle, true);
    HitEndEvent();
}
