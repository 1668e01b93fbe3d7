#pragma once

#include "combat/projectiles/ProjectileTrigger.h"

// A shot that flies straight at the point that it was aimed at, whichever way its shooter faces.
class LookAtProjectile : public ProjectileTrigger {
public:
    FIELDS(LookAtProjectile, _distanceEndHit)

protected:
    void ShootEvent() override;
    void PreHitEvent() override;

    virtual void AddForce();
    void AddForce(glm::vec3 dir);
    virtual Routine HorizontalRangeCheck();

private:
    bool _distanceEndHit = true;  // it bursts at the end of its range; otherwise it only goes out
    RoutineSlot _flight;
};
