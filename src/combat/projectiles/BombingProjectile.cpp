/*
 * Drops a bomb ahead of the shooter and plays its blast and later pulses. ShootEvent first moves
 * the projectile to the place of impact, then reads level and pulse count from the shooter, and
 * starts Bombing, which paces everything with BombSeconds.
 */
#include "combat/projectiles/BombingProjectile.h"

#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "engine/base/Clock.h"
#include "tables/battle/Skill_Hit_Table.h"

#include <algorithm>

void BombingProjectile::UpdateSimulationSpeed(float timeScale) {
    // A stopped shooter leaves the effects at their last speed, in keeping with BombSeconds.
    if (timeScale != 0) ProjectileBase::UpdateSimulationSpeed(timeScale);
}

void BombingProjectile::ShootEvent() {
    TeleportNaveCheck();
    _reinforceIndex = _shooter->InfinityCustomInt1;
    _count = _shooter->InfinityCustomInt2;
    if (_explosion) _explosion->GetTransform().SetLocalScale(glm::vec3(_reinforceIndex < 1 ? 0.6f : 1.2f));
    StartRoutine(Bombing());
}

void BombingProjectile::TeleportNaveCheck() {
    Transform& transform = GetTransform();
    // Raised by half a unit for the check only; the move below starts from the unraised position.
    const glm::vec3 start = transform.Position() + glm::vec3(0, 0.5f, 0);
    const Utils::FreeWay way =
        Utils::RayMagniude(start + transform.Forward() * 7.0f, start, _skillHitTableData->sphere_radius_max,
                           Consts::Layer::LayerMaskUnit);
    transform.SetPosition(transform.Position() + SafeNormalize(way.ray) * way.magnitude);
}

Routine BombingProjectile::BombSeconds(float seconds) const {
    // The scale counts only above 1: 0.2 seconds stay 0.2 at a scale of 0 or 0.5, but shrink to
    // 0.1 at a scale of 2.
    for (float time = 0; time < seconds; time += Clock::DeltaTime() * std::max(UnitTimeScale(), 1.0f))
        co_await NextFrame();
}

Routine BombingProjectile::Bombing() {
    Show(_missile, true);
    co_await BombSeconds(0.2f);
    Show(_explosion, true);
    Hit();
    if (_reinforceIndex >= 2) {
        co_await BombSeconds(0.1f);
        Show(_ground, true);
        co_await BombSeconds(0.05f);
        for (int pulse = 0; pulse < _count; ++pulse) {
            // A pulse beyond the list has no effect to show, but still strikes.
            if (pulse < std::ssize(_pulses)) Show(_pulses[pulse], true);
            // Level 2 uses the second row after its own, and higher levels the third.
            Strike(RowAt(_hitIndex + (_reinforceIndex > 2 ? 3 : 2)), Here());
            PlayCustomSound();
            // Three pulses at 0.3 take as long as two at 0.45, 0.9 seconds.
            co_await BombSeconds(_count == 3 ? 0.3f : 0.45f);
        }
    }
    co_await Disable(2);
}

void BombingProjectile::HitEndEvent() {
    Strike(_reinforceIndex >= 1 ? RowAt(_hitIndex + 1) : CarriedRow(), Here());
}

void BombingProjectile::DisableEvent() {
    Show({_missile, _explosion, _ground}, false);
    Show(_pulses, false);
}
