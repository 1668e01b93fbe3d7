#pragma once

#include "combat/projectiles/HorizontalProjectile.h"
#include "combat/units/UnitSet.h"
#include "engine/object/Object.h"

class SphereCollider;

// Knows who stands in a black hole's reach, friend or foe.
class BlackHoleFollow final : public Component {
public:
    void Init(float radius);
    const UnitSet& AiModules() const { return _aiModules; }
    void Clear() { _aiModules.Clear(); }

    void OnTriggerEntered(Collider& other) override;
    void OnTriggerLeft(Collider& other) override;

    FIELDS(BlackHoleFollow, _sphereCollider)

private:
    Ref<SphereCollider> _sphereCollider;
    UnitSet _aiModules;
};

// A straight shot that does no damage but draws units towards itself: for a while from the shot on, and again
// from its hit on. The first pull that ends makes it collapse.
class BlackHoleShootProjectile final : public HorizontalProjectile {
public:
    FIELDS(BlackHoleShootProjectile, _blackHoleTime, _blackHoleFollow, _force, _radius)
    OPTIONAL_FIELDS(BlackHoleShootProjectile, _end)

private:
    void SetHitTableData(int hitIndex) override;
    void ShootEvent() override;
    void HitEndEvent() override { StartRoutine(BlackHole()); }
    void DisableEvent() override;

    Routine BlackHole();
    void Follow(float seconds) const;

    Ref<Object> _end;
    float _blackHoleTime = 1;  // the hit row's first custom value
    Ref<BlackHoleFollow> _blackHoleFollow;
    float _force = 2;
    float _radius = 0.5f;  // within it the pull dies down
};
