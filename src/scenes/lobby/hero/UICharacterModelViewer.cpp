/*
 * Moves the main camera around a hero by moving a rig of three objects and copying the last one's
 * pose to the camera. CameraInitSetting has to note the camera's home before Show hangs it on the
 * rig, and Close brings it back. A tab change starts a glide that blends the rig towards the tab's
 * setting; drags and zooms are refused meanwhile, except for zooms in test mode. Drags run as
 * routines that turn the rig frame by frame, and UpdateCameraPos brings rig, pivot and camera into
 * line.
 */
#include "scenes/lobby/hero/UICharacterModelViewer.h"

#include "core/input/InputManager.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/ScrollView.h"
#include "scenes/lobby/LobbyController.h"
#include "scenes/lobby/hero/UICharacterModel.h"
#include "ui/UIManager.h"
#include "ui/widgets/UIInteractive.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

namespace {

// Maps 0 to 360 onto -180 to 180, so 350 becomes -10. Clamping and blending need this, or a slight
// upward tilt would count as a large angle.
float SignedAngle(float degrees) { return degrees > 180 ? degrees - 360 : degrees; }

}  // namespace

// After one push the share is 0 at first, 0.5 after 0.1 s and 1 after 0.2 s. Then isPushed clears,
// the next step restarts the clock, and the share falls from 1 back to 0. In a steady drag a new
// push arrives before that step, which sees no change, so the share stays at 1.
float UICharacterModelViewer::Spin::Step() {
    constexpr float RampSeconds = 0.2f;
    if (std::exchange(wasPushed, isPushed) != isPushed) elapsed = 0;
    const float ramp = std::min(elapsed / RampSeconds, 1.0f);
    const float share = isPushed ? ramp : 1 - ramp;
    if (ramp >= 1) isPushed = false;
    elapsed += Clock::DeltaTime();
    return input * share;
}

Camera* UICharacterModelViewer::MainCamera() {
    if (!_mainCamera) _mainCamera = Camera::Main();
    return _mainCamera;
}

// Opens the page on first use, whereas Model() never does and gives null until then.
UICharacterModel& UICharacterModelViewer::UIModel() {
    if (!_uiModel) _uiModel = UIManager::Instance()->Show<UICharacterModel>();
    return *_uiModel;
}

const UICharacterModelObject* UICharacterModelViewer::Model() const {
    return _uiModel ? _uiModel->SelectedObject() : nullptr;
}

// Called after Show, this would note the rig as the camera's home.
void UICharacterModelViewer::CameraInitSetting() {
    if (!MainCamera()) return;
    _mainCameraOriginsetting.SetSetting(*_mainCamera);
    _mainCameraOriginParent = _mainCamera->GetObject().Parent();
}

void UICharacterModelViewer::Show() {
    SetActive(true);
    ShowModel(true);
    SetCamera(true);
    AddRotateCoInit();
}

void UICharacterModelViewer::Close() {
    if (!ActiveSelf()) return;  // the lobby may have moved its camera since
    SetCamera(false);
    SetActive(false);
}

void UICharacterModelViewer::SetCamera(bool isOn) {
    if (!MainCamera()) return;
    // The parent comes first, so the noted setting is applied under the parent it was noted with.
    _mainCamera->GetObject().SetParent(isOn ? _cameraPos : _mainCameraOriginParent);
    if (!isOn) _mainCameraOriginsetting.ApplyTo(*_mainCamera);
}

void UICharacterModelViewer::ShowModel(bool isOn) {
    if (LobbyController* lobby = LobbyController::Instance()) lobby->CharacterOnOff(isOn);
}

void UICharacterModelViewer::InitCamera() { UIModel().SetCamera(); }

void UICharacterModelViewer::ChangeModel(const std::string& tid) {
    UIModel().ChangeCharacter(tid, [this] {
        // Takes the model out of the lobby's hierarchy. The reset follows, so it stands at the
        // origin whatever the change of parent did, and the camera comes last because it reads the
        // pivot's final place.
        _uiModel->SelectedObject()->GetObject().SetParent(nullptr);
        _uiModel->ResetModel();
        UpdateCameraPos(false);
    });
}

// The pivot object moves first, since it carries the stand whose pose the camera then copies.
// Drags pass true: the turn has already swung the stand round, and looking at the target again
// would override its tilt.
void UICharacterModelViewer::UpdateCameraPos(bool isIgnoreLookCharacter) {
    if (!Model() || !Model()->ModelPivot || !MainCamera()) return;
    const glm::vec3 pivot = Model()->ModelPivot->GetTransform().Position();
    Transform& stand = _cameraPos->GetTransform();
    _cameraPivotRot->GetTransform().SetPosition(pivot);
    if (!isIgnoreLookCharacter) stand.LookAt(pivot + _cameraMargin);
    _mainCamera->GetTransform().SetPosition(stand.Position());
    _mainCamera->GetTransform().SetRotation(stand.Rotation());
}

void UICharacterModelViewer::ChangeCameraSettingToTabType(CharacterMainMenuType type, bool isSmooth,
                                                          bool isTestZoom) {
    _testZoomOn = isTestZoom;
    // Tabs up to Skill let the player move the camera, and those after it up to Awaken don't.
    // Later types keep whatever the tab before them allowed.
    if (type <= CharacterMainMenuType::Awaken) _cameraMoveAble = type <= CharacterMainMenuType::Skill;
    _currentTabType = type;
    // A drag still fading out would turn the same object that the glide is about to turn.
    AddRotateCoInit();
    SetCameraSettingToTabType(type, isSmooth);
    UpdateCameraPos(false);
    if (Model()) Model()->PlayAnimationToTab(type);
}

// The hero's own setting for a tab goes before the shared one.
const CameraSetting* UICharacterModelViewer::SettingOf(CharacterMainMenuType type) const {
    const CameraSetting* own = Model() ? Model()->GetCameraDict(type) : nullptr;
    return own ? own : _tabCameraSettingDict.Find(type);
}

glm::vec3 UICharacterModelViewer::MarginAt(const CameraSetting& setting, float fieldOfView) const {
    const float share =
        setting.ZoomPivotCurve((fieldOfView - _minZoomValue) / (_maxZoomValue - _minZoomValue));
    return glm::mix(setting.MinZoomPivotMargin, setting.MaxZoomPivotMargin, std::clamp(share, 0.0f, 1.0f));
}

void UICharacterModelViewer::SetCameraSettingToTabType(CharacterMainMenuType type, bool isSmooth) {
    // The tab has to be in the shared settings even if the hero brings his own, which also means
    // that SettingOf can't return null below.
    if (!_tabCameraSettingDict.Contains(type) || !MainCamera()) return;
    const CameraSetting& setting = *SettingOf(type);
    // In test mode the zoom stays as it is, so the margin is worked out for the present field of
    // view and not for the tab's.
    const float fieldOfView = _testZoomOn ? _mainCamera->fieldOfView : setting.FieldOfView;
    const View target{setting.Position, setting.CameraRot, MarginAt(setting, fieldOfView),
                      setting.FieldOfView};
    _cameraMoveToTabCo.Restart(*this, Glide(target, isSmooth));
}

// Each step covers a growing share of the way that is left, so the camera slows down towards its place.
Routine UICharacterModelViewer::Glide(View target, bool isSmooth) {
    HoldInput(true);
    // The first step has a share of 0 and moves nothing. At a speed of 2 the share grows by 2 a
    // second, so the loop ends after about half a second. Without smoothing the share is 1 at once
    // and a single step does it all.
    for (float share = 0; share < 0.99f && _mainCamera; share += Clock::DeltaTime() * _tabChangeTimeMul) {
        if (!isSmooth) share = 1;
        Approach(target, share);
        if (HasReached(target)) break;
        co_await NextFrame();
    }
    HoldInput(false);
}

void UICharacterModelViewer::Approach(const View& target, float share) {
    if (!_testZoomOn)
        _mainCamera->fieldOfView = glm::mix(_mainCamera->fieldOfView, target.fieldOfView, share);
    Transform& turn = _cameraPivotRot->GetTransform();
    const glm::vec3 angles = turn.LocalEulerAngles();
    // Signed angles take the short way round: halfway from 350 to 10 is 0, where the raw numbers
    // would give 180.
    turn.SetLocalEulerAngles({glm::mix(SignedAngle(angles.x), target.angles.x, share),
                              glm::mix(SignedAngle(angles.y), target.angles.y, share), angles.z});
    _cameraMargin = glm::mix(_cameraMargin, target.margin, share);
    _cameraPivotPos->GetTransform().SetLocalPosition({_cameraMargin.x, 0, _cameraMargin.z});
    turn.SetLocalPosition({0, _cameraMargin.y, 0});
    Transform& stand = _cameraPos->GetTransform();
    stand.SetLocalPosition(glm::mix(stand.LocalPosition(), target.position, share));
    UpdateCameraPos(false);
}

bool UICharacterModelViewer::HasReached(const View& target) const {
    const auto isNear = [](glm::vec3 a, glm::vec3 b) { return glm::distance(a, b) < 0.1f; };
    const glm::vec3 angles = _cameraPivotRot->GetTransform().LocalEulerAngles();
    return isNear(_cameraPos->GetTransform().LocalPosition(), target.position) && isNear(angles, {}) &&
           isNear(angles, target.angles) &&
           isNear(_cameraPivotPos->GetTransform().LocalPosition(), target.margin) &&
           std::abs(_mainCamera->fieldOfView - target.fieldOfView) < 1;
}

// A glide that is stopped midway doesn't get to the release at its end, so the input is given back
// here.
void UICharacterModelViewer::StopCameraMoveToTabCo() {
    _cameraMoveToTabCo.Stop();
    HoldInput(false);
}

void UICharacterModelViewer::HoldInput(bool holds) {
    // Acts only on a change, so a glide that replaces another doesn't switch the input off twice.
    if (std::exchange(_holdsInput, holds) == holds) return;
    if (InputManager* input = InputManager::Instance()) input->SetEnableInput(!holds);
}

void UICharacterModelViewer::AddRotateToX(float value) {
    Push(_pitch, value, &UICharacterModelViewer::TurnPitch);
}

void UICharacterModelViewer::AddRotateToY(float value) {
    Push(_yaw, value, &UICharacterModelViewer::TurnYaw);
}

void UICharacterModelViewer::Push(Spin& spin, float value, Routine (UICharacterModelViewer::*turn)()) {
    if (!CanMove()) return;
    spin.input = value;
    spin.isPushed = true;
    if (!spin.routine.Running()) {
        // Makes the next step see a fresh push and start its ramp from 0, whatever an earlier,
        // stopped routine left behind. A running routine keeps its state.
        spin.wasPushed = false;
        spin.routine.Restart(*this, (this->*turn)());
    }
    UpdateCameraPos(true);
}

void UICharacterModelViewer::AddRotateCoInit() {
    _pitch.routine.Stop();
    _yaw.routine.Stop();
}

// Doesn't end by itself: once the push has faded it adds 0 each frame until AddRotateCoInit stops
// it. The camera hangs on the rig, so it follows the turn.
Routine UICharacterModelViewer::TurnPitch() {
    while (true) {
        AddPitch(_pitch.Step() * _cameraRotXSpeed);
        co_await NextFrame();
    }
}

// Unlike the pitch this has no limits, so the camera can circle the hero.
Routine UICharacterModelViewer::TurnYaw() {
    while (true) {
        Transform& turn = _cameraPivotRot->GetTransform();
        turn.SetEulerAngles(turn.EulerAngles() + glm::vec3(0, _yaw.Step() * _cameraRotYSpeed, 0));
        co_await NextFrame();
    }
}

void UICharacterModelViewer::AddPitch(float degrees) {
    Transform& turn = _cameraPivotRot->GetTransform();
    glm::vec3 angles = turn.EulerAngles();
    // The upper limit of 273 counts as -87. With 45 as the lower one, a pitch of 350 plus 60 is
    // -10 + 60 = 50 and stops at 45.
    angles.x = std::clamp(SignedAngle(angles.x) + degrees, SignedAngle(_highMaxAngle), _rowMaxAngle);
    turn.SetEulerAngles(angles);
}

// Without the ramp of a drag, because a zoom has to correct the tilt in the same frame.
void UICharacterModelViewer::AddPitchAtOnce(float degrees) {
    if (!CanMove()) return;
    AddPitch(degrees);
    UpdateCameraPos(true);
}

void UICharacterModelViewer::AddZoom(float value) {
    // Test mode allows zooming even during a glide or on a tab with a fixed camera.
    if (!MainCamera() || (!_testZoomOn && !CanMove())) return;
    _mainCamera->fieldOfView = std::clamp(_mainCamera->fieldOfView + value, _minZoomValue, _maxZoomValue);
    const CameraSetting* setting = SettingOf(_currentTabType);
    if (!setting) return;
    const auto pitch = [this] { return SignedAngle(_mainCamera->GetTransform().EulerAngles().x); };
    const float before = pitch();
    _cameraMargin = MarginAt(*setting, _mainCamera->fieldOfView);
    UpdateCameraPos(false);
    // The new margin tilts the view, and the rig is turned by the same amount. If the pitch goes
    // from 10 to 12, this passes (10 - 12) * -2 = 4, which AddRotateToXUseZoom halves to 2
    // degrees.
    AddRotateToXUseZoom((before - pitch()) * -2);
}

// At a zoom speed of 10, a wheel value of 1 narrows the field of view by 1 degree, which zooms in.
// With nothing under the pointer the zoom is allowed too.
void UICharacterModelViewer::OnFrame() {
    constexpr float AxisPerNotch = 0.1f;
    if (Input::Wheel() == 0) return;
    // Over a list the wheel scrolls, and behind a window nothing moves.
    const Object* below = EventSystem::TopHit(Input::MousePosition());
    const UIBase* page = UIManager::Instance()->TopFullUI();
    if (!below || (page && below->IsBelow(page->GetObject()) && !below->GetInParent<ScrollView>() &&
                   !below->GetInParent<UIInteractive>()))
        AddZoom(-_zoomSpeed * Input::Wheel() * AxisPerNotch);
}

// The first click starts the repetition and the next one ends it. _testZoomOn stays set after
// that, until the next tab change sets it anew.
void UICharacterModelViewer::OnClickTestUpdateButton() {
    if (_testCo.Running())
        _testCo.Stop();
    else
        _testCo.Restart(*this, RepeatTestView());
}

Routine UICharacterModelViewer::RepeatTestView() {
    while (true) {
        co_await NextFrame();
        ChangeCameraSettingToTabType(_testType, true, true);
    }
}
