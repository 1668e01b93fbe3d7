#pragma once

#include "combat/projectiles/ProjectileBase.h"

#include <vector>

// Marks several places around a middle, and strikes them all together when the marks are full.
class MultiProjectile : public ProjectileBase {
public:
    FIELDS(MultiProjectile, _indicatorTime, _multiCount, _hitWaitTime)
    OPTIONAL_FIELDS(MultiProjectile, _originObject)

protected:
    void PreShootEvent() override { ProvideCopies(_cacheObjects, _originObject, _multiCount); }
    void ShootEvent() override;

    // Whether the volley is left out.
    virtual bool ActiveCheck() const { return false; }
    virtual glm::vec3 GetPos() const { return _shootPosition; }
    virtual Routine Indicator();

private:
    float _indicatorTime = 1;
    int _multiCount = 1;
    float _hitWaitTime = 0.2f;  // from showing the strikes until they land
    Ref<Object> _originObject;  // what one strike looks like
    std::vector<Ref<Object>> _cacheObjects;
};

// A stage's hazard, which falls around the played hero wherever he is.
class StageProjectile final : public MultiProjectile {
    bool ActiveCheck() const override;
    glm::vec3 GetPos() const override;
};
