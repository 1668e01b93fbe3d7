#pragma once

#include "combat/projectiles/ProjectileBase.h"

// A root that breaks out of the ground when the circle that warns of it is full, unless its shooter has died.
class SeonangNameBranchProjectile final : public ProjectileBase {
public:
    FIELDS(SeonangNameBranchProjectile, _waitTime)
    OPTIONAL_FIELDS(SeonangNameBranchProjectile, _explosionPoint)

private:
    void ShootEvent() override { StartRoutine(Branch()); }
    void PreHitEvent() override { Show(_explosionPoint, true); }
    void DisableEvent() override { Show(_explosionPoint, false); }

    Routine Branch();

    float _waitTime = 1;
    Ref<Object> _explosionPoint;
};
