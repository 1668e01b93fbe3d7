/*
 * Scatters all places at the start and then strikes them in turn, with a random pause before each.
 * The copies that mark them must be provided before `IntervalAttack()` runs.
 * `IntervalAttackServer()` keeps the same rhythm on given places without striking.
 */
#include "combat/projectiles/IntervalProjectile.h"

#include "engine/base/Random.h"

float IntervalProjectile::NextDelay() const {
    // With 6 seconds, 10 strikes and a minimum of 0.1, a pause lasts from 0.1 to 0.5. A minimum
    // above half of the 0.6 would cross the bounds.
    return Random::Range(_minDelay, _totalTime / static_cast<float>(_count) - _minDelay);
}

Routine IntervalProjectile::IntervalAttack() {
    Show({_startObj, _loopObj}, true);
    const std::vector<glm::vec3> points = ScatterOver(_cacheObjects, _shootPosition, _radius);
    for (std::size_t i = 0; i < points.size(); ++i) {
        co_await Seconds(NextDelay());
        // One index serves both lists, so there must be no more points than copies.
        Show(_cacheObjects[i], true);
        StrikeWithOwnSound(CarriedRow(),
                           _maxRangeMode ? Here() : HitOrigin{points[i], GetTransform().Rotation()});
        PlayAttackSound();
    }
    Show({_startObj, _loopObj}, false);
    Show(_endObj, true);
    co_await Disable(1);
}

Routine IntervalProjectile::IntervalAttackServer(std::vector<glm::vec3> positions) {
    ProvideCopies(_cacheObjects, _originObject, static_cast<int>(positions.size()));
    for (std::size_t i = 0; i < positions.size(); ++i) {
        _cacheObjects[i]->GetTransform().SetPosition(positions[i]);
        co_await Seconds(NextDelay());
        Show(_cacheObjects[i], true);
        PlayAttackSound();
    }
}
