/*
 * Moves an object at random around the place it had when the shaking began. Both ways to start
 * only set how long it lasts and share one routine, which adds its offsets to the stored position
 * and angles. However the shaking ends, that place is put back exactly.
 */
#include "story/player/SequenceObjectShake.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"

#include <glm/common.hpp>

namespace {

glm::vec3 RandomWithin(glm::vec3 farthest) {
    return {Random::Range(-farthest.x, farthest.x), Random::Range(-farthest.y, farthest.y),
            Random::Range(-farthest.z, farthest.z)};
}

}  // namespace

void SequenceObjectShake::StartShake(float seconds) {
    _infinity = false;
    _time = seconds;
    Start();
}

void SequenceObjectShake::StartShake() {
    _infinity = true;
    Start();
}

void SequenceObjectShake::Start() {
    // The rest place is read only while nothing shakes. Read in mid-shake, it would take in the
    // current offset, and the object would wander off.
    if (_shake.Running()) return;
    _startPos = GetTransform().LocalPosition();
    _startRot = GetTransform().LocalEulerAngles();
    _shake.Restart(*this, Shake());
}

void SequenceObjectShake::StopShake() {
    // Without a run the stored place may be old or still zero, and putting it back would move the
    // object.
    if (!_shake.Running()) return;
    _shake.Stop();
    Rest();
}

void SequenceObjectShake::Rest() {
    GetTransform().SetLocalPosition(_startPos);
    GetTransform().SetLocalEulerAngles(_startRot);
}

Routine SequenceObjectShake::Shake() {
    const float glide = 0.1f / _mutiplyAmount;
    float begun = 0, end = 0;
    glm::vec3 fromPos{0}, fromRot{0}, toPos{0}, toRot{0};
    for (float passed = 0; _infinity || passed < _time;) {
        co_await NextFrame();
        passed += Clock::DeltaTime() * _speed;
        if (end <= passed) {
            begun = passed;
            end = passed + glide;
            const float strength =
                glm::clamp(_shakeAmountCurve(glm::clamp(passed, 0.0f, 1.0f) / _time), 0.0f, 1.0f) * _multiply;
            // Each glide starts from where the object is now, so it doesn't jump.
            fromPos = GetTransform().LocalPosition() - _startPos;
            fromRot = GetTransform().LocalEulerAngles() - _startRot;
            // A z offset of 350 degrees counts as -10; otherwise the glide would make nearly a
            // full turn.
            if (fromRot.z >= 180) fromRot.z -= 360;
            toPos = RandomWithin(_moveAmountPos) * strength;
            toRot = RandomWithin(_moveAmountRot) * strength;
        }
        const float share = glm::clamp((passed - begun) / glide, 0.0f, 1.0f);
        GetTransform().SetLocalPosition(_startPos + glm::mix(fromPos, toPos, share));
        GetTransform().SetLocalEulerAngles(_startRot + glm::mix(fromRot, toRot, share));
    }
    Rest();
}
