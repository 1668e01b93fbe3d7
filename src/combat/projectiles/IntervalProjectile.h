#pragma once

#include "combat/projectiles/ProjectileBase.h"

#include <vector>

// A hail of strikes on a disc, one after another at uneven intervals of game time.
class IntervalProjectile final : public ProjectileBase {
public:
    // Only shows a hail on these places.
    Routine IntervalAttackServer(std::vector<glm::vec3> positions);

    FIELDS(IntervalProjectile, _maxRangeMode, _minDelay, _totalTime, _radius, _count)
    OPTIONAL_FIELDS(IntervalProjectile, _startObj, _loopObj, _endObj, _originObject)

private:
    void PreShootEvent() override { ProvideCopies(_cacheObjects, _originObject, _count); }
    void ShootEvent() override { StartRoutine(IntervalAttack()); }
    void DisableEvent() override { Show({_startObj, _loopObj, _endObj}, false); }

    Routine IntervalAttack();
    float NextDelay() const;

    bool _maxRangeMode = false;  // every strike lands in the middle, wherever it is shown
    float _minDelay = 0;
    float _totalTime = 0;
    float _radius = 0;
    int _count = 1;
    Ref<Object> _startObj, _loopObj, _endObj;
    Ref<Object> _originObject;  // what one strike looks like
    std::vector<Ref<Object>> _cacheObjects;
};
