#pragma once

#include "combat/projectiles/ProjectileBase.h"

#include <string>
#include <vector>

class AngleProjectile;

// A fan of shots, each of which flies and hits by itself. They stay its children, and it goes back to the
// pool when the last has ended.
class MultiShotProjectile final : public ProjectileBase {
public:
    void Shoot(const std::string& key, const ProjectileLaunch& launch) override;

    FIELDS(MultiShotProjectile, _intervalAngle, _projectiles)

private:
    void DisableEvent() override;
    float AngleOf(int index) const;

    float _intervalAngle = 30;
    std::vector<Ref<AngleProjectile>> _projectiles;
    int _stillOut = 0;
};
