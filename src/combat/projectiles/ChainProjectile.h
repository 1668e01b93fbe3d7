#pragma once

#include "combat/projectiles/ProjectileBase.h"
#include "combat/units/UnitSet.h"

#include <vector>

// The chain lightning of an infinity pack. It jumps from enemy to enemy by chance, never to the same one
// twice, as often as the shooter's pack says. With the stronger pack each link also strikes what stands along
// it, with the next hit row.
class ChainProjectile final : public ProjectileBase {
public:
    void UpdateSimulationSpeed(float timeScale) override;

    FIELDS(ChainProjectile, _glowTime, _lightningTime, _rotationValue)
    OPTIONAL_FIELDS(ChainProjectile, _glow, _lightning)

private:
    void PreShootEvent() override;
    void ShootEvent() override { StartRoutine(Chain(GetTransform().Position())); }

    Routine Chain(glm::vec3 position);
    std::vector<Collider*> CollidersAround(glm::vec3 position) const;
    Found FindTarget(glm::vec3 checkPos);
    void DisplayLink(int index, glm::vec3 from, glm::vec3 to);

    // What is copied for each jump. A link is five units long.
    Ref<Object> _glow, _lightning;
    float _glowTime = 1;       // before the first jump and after each strike
    float _lightningTime = 1;  // from showing a link until its strike
    glm::vec3 _rotationValue{0};

    int _count = 0;
    std::vector<Ref<Object>> _glows, _lightnings;
    UnitSet _attackPool;
};
