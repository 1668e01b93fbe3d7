/*
 * Sends pooled sprites from one side to the other and takes them back when they arrive. OnEnabled
 * fills the pool and starts the launching routine; each Launch starts a Fly of its own, which ends
 * in Land. _pool lists the clouds in flight, so that OnDisabled can land those left over.
 */
#include "ui/effects/RandomCloud.h"

#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"

namespace {

float Between(glm::vec2 ends) { return Random::Range(ends.x, ends.y); }

}  // namespace

void RandomCloud::OnEnabled() {
    if (_originClouds.empty()) return;
    for (int key = 0; const auto& origin : _originClouds) _clouds.CashObject(key++, origin, &GetObject(), 0);
    StartRoutine(LaunchOnAndOn());
}

void RandomCloud::OnDisabled() {
    // The routines stop first, so none moves a cloud that has already landed.
    StopAllRoutines();
    while (!_pool.empty()) Land(Cloud(_pool.back()));
}

Routine RandomCloud::LaunchOnAndOn() {
    for (int i = 0; i < _startCount; ++i) Launch();
    while (true) {
        co_await Seconds(Between(_randomCoolTime));
        Launch();
    }
}

void RandomCloud::Launch() {
    const int key = Random::Range(0, static_cast<int>(_originClouds.size()));
    _pool.push_back({key, _clouds.GetObject(key)});
    // Fly takes a copy, since the elements of _pool move when it grows or shrinks.
    StartRoutine(Fly(_pool.back()));
}

Routine RandomCloud::Fly(Cloud cloud) {
    const bool goesLeft = Random::Range(0, 2) == 1;
    const float from = Between(goesLeft ? _rightStart : _leftStart);
    const float to = Between(goesLeft ? _leftStart : _rightStart);
    const float height = Between(_hightStart);
    // The share of the way covered per second: speed 2 over a distance of 10 gives 0.2, a flight
    // of 5 seconds.
    const float pace = Between(_randomSpeed) / std::abs(to - from);
    cloud.sprite->GetTransform().SetLocalScale({goesLeft ? 1 : -1, 1, 1});
    cloud.sprite->SetActive(true);
    for (float progress = 0; progress < 1; co_await NextFrame()) {
        progress += Clock::DeltaTime() * pace;
        cloud.sprite->colour.a = OpacityAt(progress);
        cloud.sprite->GetTransform().SetLocalPosition({Lerp(from, to, Clamp01(progress)), height, 0});
    }
    Land(cloud);
}

// With ends of 0.2 and 0.8, progress 0.1 gives 0.5, the middle gives 1 and 0.9 gives 0.5 again.
// Ends of 0 and 1 skip the fades and so never divide by zero.
float RandomCloud::OpacityAt(float progress) const {
    const glm::vec2 ends = glm::abs(_visibleValue);
    if (progress > ends.y) return progress >= 1 ? 0 : 1 - (progress - ends.y) / (1 - ends.y);
    return progress < ends.x ? progress / ends.x : 1;
}

void RandomCloud::Land(const Cloud& cloud) {
    // Comes before the test of the sprite, so that an entry whose sprite is gone leaves _pool too;
    // the loop in OnDisabled ends only when the list is empty.
    std::erase_if(_pool, [&](const Cloud& one) { return one.sprite.SameAs(cloud.sprite); });
    if (!cloud.sprite) return;
    cloud.sprite->SetActive(false);
    _clouds.DisposeObject(cloud.key, cloud.sprite);
}
