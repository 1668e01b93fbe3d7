/*
 * Fires each child shot at its own angle and counts them back in, ending itself when the count
 * reaches zero.
 */
#include "combat/projectiles/MultiShotProjectile.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/projectiles/AngleProjectile.h"

float MultiShotProjectile::AngleOf(int index) const {
    if (index == 0) return 0;
    const float side = index % 2 == 1 ? 1 : -1;
    const bool hasMiddle = _projectiles.size() % 2 == 1;
    const int steps = (hasMiddle ? index - 1 : index) / 2 + 1;
    // With three shots at 30 degrees, the angles are 0, 30 and -30.
    return (hasMiddle ? side : -side / 2) * static_cast<float>(steps) * _intervalAngle;
}

void MultiShotProjectile::Shoot(const std::string& key, const ProjectileLaunch& launch) {
    BeginShot(key, launch.shooter);
    // Counted before the loop, as a shot can end within its own Shoot and call back at once.
    _stillOut = static_cast<int>(_projectiles.size());
    if (_stillOut == 0) return Dispose();
    SetActive(true);
    int index = 0;
    for (const Ref<AngleProjectile>& shot : _projectiles) {
        shot->SetOnReturn([this] {
            if (--_stillOut == 0) Dispose();
        });
        shot->SetAngle(AngleOf(index++));
        shot->Shoot(key, launch);
    }
}

void MultiShotProjectile::DisableEvent() {
    for (const Ref<AngleProjectile>& shot : _projectiles) shot->Dispose();
}
