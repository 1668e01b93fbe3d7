/*
 * Sets up the battle's cameras and moves the view from hero to hero. SetUpCameraRig finds or
 * creates them and records the distance and angle that later movements start from and return to. A
 * change of hero passes through FollowHero to CameraChange, whose routine backs the camera off
 * during the swing and then eases it in again. Camera effects of skills are created once per key,
 * as children of the main camera, and shown on demand.
 */
#include "combat/battle/CombatControllerBase.h"

#include "combat/battle/script/UIBossScene.h"
#include "combat/heroes/mechanics/CameraSkill.h"
#include "combat/units/AIModule.h"
#include "core/ResourceManager.h"
#include "engine/base/Clock.h"
#include "engine/render/Camera.h"
#include "ui/SceneManager.h"

#include <cmath>

// The scene switch has cameras ready while the stage loads.
Object* CombatControllerBase::TakeCameras() const {
    const SceneManager* scenes = SceneManager::Instance();
    Object* waiting = scenes ? scenes->GetObject().Find("Cameras(Clone)") : nullptr;
    if (!waiting) return CreateBeside("Cameras");
    // The cameras move beside the controller, or below it if it has no parent, and so no longer
    // hang on the scene manager.
    waiting->SetParent(GetObject().Parent() ? GetObject().Parent() : &GetObject());
    return waiting;
}

void CombatControllerBase::SetUpCameraRig() {
    // A camera that is already set is kept, and none is created for it.
    if (const Object* rig = _mainCamera ? nullptr : TakeCameras()) _mainCamera = rig->GetInChildren<Camera>();
    if (_mainCamera) _uiBossScene = _mainCamera->GetInChildren<::UIBossScene>();
    if (const Object* rig = _virtualCamera ? nullptr : CreateBeside("VirtualCamera"))
        _virtualCamera = rig->GetInChildren<::VirtualCamera>();
    if (!_virtualCamera) return;

    CameraDamping(0);
    // Taken before any change of hero, because BackOffCamera alters the distance and needs this
    // one to return to.
    _camera.baseDistance = _virtualCamera->distance;
    TakeBaseAngle(*_virtualCamera);
    _camera.shake.Initialize(*_virtualCamera);
}

void CombatControllerBase::TakeBaseAngle(const Component& camera) {
    _camera.baseAngle = _camera.pivotAngle = camera.GetTransform().EulerAngles();
}

void CombatControllerBase::FollowHero(const AIModule& hero) {
    CameraChange(hero.SelectPivot ? hero.SelectPivot.Get() : &hero.GetObject());
}

void CombatControllerBase::UpdateBaseAngle(float yaw) {
    // The yaw is added to the fixed pivotAngle, not to the last result. From a pivot of 45, a yaw
    // of 30 gives 75 however often it is set.
    _camera.baseAngle = _camera.pivotAngle + glm::vec3(0, yaw, 0);
    if (_virtualCamera) _virtualCamera->GetTransform().SetLocalEulerAngles(_camera.baseAngle);
    InitBatchedDisplays();
}

void CombatControllerBase::CameraChange(Object* target) {
    if (!_virtualCamera) return;
    _virtualCamera->SetFollow(target);
    // The first target has no hero before it to swing away from, so the camera doesn't back off.
    if (std::exchange(_camera.hasFollowed, true)) _camera.change.Restart(*this, BackOffCamera());
}

// Backs off while the picture swings over to the new hero, for as long as the swing slows down.
Routine CombatControllerBase::BackOffCamera() {
    constexpr float LongestTime = 1;
    float lastPlace = _virtualCamera->TrackedPoint().x;
    // So high that the first frames can't count as speeding up.
    float lastSpeed = 9999;
    for (float clock = 0; clock < LongestTime;) {
        co_await EndOfFrame();
        if (!_virtualCamera) co_return;
        clock += Clock::DeltaTime();
        const float place = _virtualCamera->TrackedPoint().x;
        // The average of the last speed and this frame's way, which smooths out jumps: 9999 and a
        // way of 1 give 5000, then 2500.5. It exceeds the last speed only if the way itself does,
        // and that ends the backing off.
        const float speed = (lastSpeed + std::abs(place - lastPlace)) / 2;
        const float extra = _cameraChangeCurve(speed);
        if (speed > lastSpeed || extra == 0) break;
        lastSpeed = speed;
        lastPlace = place;
        _virtualCamera->distance = _camera.baseDistance + extra;
    }
    co_await EaseCameraBack();
}

Routine CombatControllerBase::EaseCameraBack() {
    while (_virtualCamera) {
        float& distance = _virtualCamera->distance;
        // Halves the gap each frame: from 14 to a base of 10 it goes 12, 11, 10.5. It stops within
        // _limitSize times the base. The rest doesn't add up, as the next change starts from
        // baseDistance again.
        distance += (_camera.baseDistance - distance) / 2;
        if (distance <= _camera.baseDistance * _limitSize) co_return;
        co_await NextFrame();
    }
}

void CombatControllerBase::CameraDamping(float damping, std::function<void()> callback) {
    if (_virtualCamera) _virtualCamera->damping = glm::vec3(damping);
    // The damping is set at once; only the callback waits for the next frame.
    if (callback) StartRoutine(WaitNextFrame(std::move(callback)));
}

void CombatControllerBase::ResetCameraDamping() {
    StartRoutine(WaitNextFrame([this] { CameraDamping(1); }));
}

void CombatControllerBase::MainCameraOff() {
    if (!_mainCamera) return;
    // An entry of the stack can be empty.
    for (Camera* overlay : _mainCamera->stack)
        if (overlay) overlay->SetActive(false);
    _mainCamera->SetEnabled(false);
}

void CombatControllerBase::AddCameraSkill(const std::string& key) {
    // Each key gets one effect. If creating it fails nothing is stored, so a later call tries
    // again.
    if (!_mainCamera || _camera.skills.Contains(key)) return;
    Object* effect = ResourceManager::Instance()->Create(key, &_mainCamera->GetObject(), true);
    if (!effect) return;
    effect->SetActive(false);
    Transform& place = effect->GetTransform();
    place.SetLocalScale(glm::vec3(1));
    place.SetLocalEulerAngles(glm::vec3(0));
    place.SetLocalPosition(glm::vec3(0));
    _camera.skills.Set(key, effect->Get<CameraSkill>());
}

void CombatControllerBase::ShowCameraSkill(const std::string& key, AIModule& hero,
                                           const std::shared_ptr<SkillData>& skill, int prograssIndex) {
    // A key that has no effect stored shows nothing, so AddCameraSkill has to come first.
    if (CameraSkill* effect = _camera.skills.Get(key)) effect->Init(hero, skill, prograssIndex);
}
