/*
 * Shakes a camera by a random offset that shrinks to nothing. `Shake` picks the axes and starts
 * `DieDown`, which narrows `_realRange` frame by frame, and `GetOffset` draws a random point
 * within that range. `CameraShakeCommander` only passes requests on.
 */
#include "combat/battle/CameraShake.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/Cases.h"
#include "core/GameManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"

// A new shake replaces the running one. With a time of 0 or less it just ends that one, while
// `none` leaves it alone.
void CameraShake::Shake(Consts::CAMERA_EFFECT kind, float power, float time) {
    using enum Consts::CAMERA_EFFECT;
    if (kind == none) return;
    Stop();
    const auto axes = CaseOf<glm::vec3>(kind,
                                        {{camera_effect_left_right, {1, 0, 0}},
                                         {camera_effect_top_down, {0, 1, 0}},
                                         {camera_effect_front_back, {0, 0, 1}}},
                                        glm::vec3(1));
    if (time > 0) _shake.Restart(*this, DieDown(axes * power, time));
}

Routine CameraShake::DieDown(glm::vec3 range, float time) {
    for (float share = 0; share < 1;) {
        co_await NextFrame();
        const CombatControllerBase* battle = GameManager::CurrentBattle();
        // With a time of 0.5 and a frame of 0.1 seconds at normal speed, the share grows by 0.2
        // and the range falls to 0.8 of its start. The last step may pass 1, and the clamp then
        // makes the range exactly 0.
        share += Clock::DeltaTime() * (battle ? battle->ConvertUnitTimeScale() : 1) / time;
        _realRange = range * Clamp01(1 - share);
    }
}

void CameraShake::Stop() {
    _shake.Stop();
    // A routine stopped halfway never reaches 0, so the range is cleared by hand.
    _realRange = glm::vec3(0);
}

// While the battle stands still the picture does too.
glm::vec3 CameraShake::GetOffset() {
    if (_realRange == glm::vec3(0) || Clock::TimeScale() == 0) return glm::vec3(0);
    glm::vec3 offset;
    for (int axis = 0; axis < 3; ++axis) offset[axis] = Random::Range(-_realRange[axis], _realRange[axis]);
    // Turned into the camera's own directions, so that left and right are meant as the player sees
    // them.
    return GetTransform().Rotation() * offset;
}

void CameraShakeCommander::Initialize(const VirtualCamera& camera) {
    _cameraShake = camera.Get<CameraShake>();
}

void CameraShakeCommander::CameraShakeStart(Consts::CAMERA_EFFECT kind, float power, float time) {
    if (_cameraShake) _cameraShake->Shake(kind, power, time);
}

void CameraShakeCommander::CameraShakeStop() {
    if (_cameraShake) _cameraShake->Stop();
}
