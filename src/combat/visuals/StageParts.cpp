/*
 * Small scene behaviours that work apart from one another: setting layers, passing calls on to
 * referenced objects, playing pooled sounds and moving an object along curves. Most references,
 * and the audio manager, are tested before use, so a missing one is passed over. AudioLinker and
 * MapRotationPlayer carry state from one call to the next: the handle of a sound pool and the
 * times of the curves.
 */
#include "combat/visuals/StageParts.h"

#include "core/audio/AudioManager.h"
#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Clock.h"
#include "engine/base/Guid.h"
#include "engine/navigation/NavObstacle.h"

void SystemWall::Setup() {
    constexpr int outerWalls = 30;
    GetObject().SetLayer(outerWalls);
    for (Object* piece : GetObject().Children()) piece->SetLayer(0);
}

void LineObstacle::UpdateGraphs() {
    for (const Ref<NavObstacle>& obstacle : _obstacles)
        if (obstacle) obstacle->UpdateMesh();
}

void ParentChange::OnStarted() {
    if (Parent) GetObject().SetParent(Parent);
}

void StartEnable::OnStarted() {
    for (const Ref<Object>& object : _objects)
        if (object) object->SetActive(true);
}

void AnimKeyEvent::PlayAudio(const std::string& sound) {
    if (AudioManager* audio = AudioManager::Instance()) audio->PoolPlayAudio(sound);
}

void AnimKeyEvent::ActivateAnimator(bool on) {
    if (_animator) _animator->SetEnabled(on);
}

void AnimKeyEvent::SetActiveObject(int index) {
    if (index >= 0 && index < std::ssize(_activateObj) && _activateObj[index])
        _activateObj[index]->SetActive(true);
}

void AudioLinker::OnEnabled() {
    AudioManager* audio = AudioManager::Instance();
    if (!audio) return;
    // The pool is made at the first enabling and its handle kept, so later enablings play from the
    // same pool. Without an audio manager the handle stays empty, and the next enabling tries
    // again.
    if (_handle.empty()) {
        _handle = NewGuid();
        audio->PoolAudioOutSide(_handle, AudioPlayType::Cycle, {_cashKey}, *_audioSource);
    }
    audio->PlayAudio(_handle);
}

void AudioLinker::OnDestroyed() {
    if (AudioManager* audio = AudioManager::Instance()) audio->DisposeInstancePool(_handle);
}

float MapRotationPlayer::ActionData::Advance(float seconds) {
    const float value = _curve(_time) * _multiply;
    _time += _speed * seconds;
    // Time counts in cycles and keeps its remainder: at 0.9, with speed 0.5 and a step of 0.4
    // seconds, it reaches 1.1 and wraps to 0.1. Exactly 1 is left, so the end of the curve can be
    // read.
    if (_time > 1) _time = glm::fract(_time);
    return value;
}

void MapRotationPlayer::OnFrame() {
    Transform& transform = GetTransform();
    if (_rotationY) {
        const glm::vec3 angles = transform.LocalEulerAngles();
        // The curve gives turns, so a value of 0.25 becomes 90 degrees.
        transform.SetLocalEulerAngles({angles.x, 360 * _rotationYData.Advance(Clock::DeltaTime()), angles.z});
    }
    if (_verticalMove) {
        const glm::vec3 place = transform.LocalPosition();
        transform.SetLocalPosition({place.x, _verticalData.Advance(Clock::DeltaTime()), place.z});
    }
}
