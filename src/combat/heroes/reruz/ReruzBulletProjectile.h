#pragma once

#include "combat/projectiles/HorizontalProjectile.h"
#include "engine/animation/Gradient.h"

// A bullet of Reruz's barrage. It flies the way that she faces, changes its colour as it goes, and strikes
// only the one whom it touches. However it ends, it counts for the combo and for her passive.
class ReruzBulletProjectile final : public HorizontalProjectile {
public:
    void Hit() override;
    void OnTriggerEntered(Collider& other) override;

    OPTIONAL_FIELDS(ReruzBulletProjectile, _meshFilters, _overrideColor)

private:
    void ShootEvent() override;
    void AddForce() override { Launch(ShooterRotation() * glm::vec3(0, 0, _speed)); }
    void DistanceEvent(float distance, float max) override;
    void HitEndEvent() override;
    void Paint(float flown) const;

    std::vector<Ref<Renderer>> _meshFilters;  // they take the colour
    Gradient _overrideColor;                  // over its range

    Found _touched;
};
