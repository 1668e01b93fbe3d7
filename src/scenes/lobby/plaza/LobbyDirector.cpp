/*
 * Steers the plaza's camera frame by frame. Open waits a frame, takes the main camera through
 * Init, then shows the background and starts its portal; without a camera, OnFrame stays idle. An
 * automatic turn goes first, then an automatic move, and only then the pointer, whose drags leave
 * degrees in `_diff` for Follow to use up. LobbyInitTouch works apart from all this and only
 * watches for the long press that restarts.
 */
#include "scenes/lobby/plaza/LobbyDirector.h"

#include "engine/base/Clock.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/ui/EventSystem.h"
#include "engine/window/Screen.h"
#include "scenes/lobby/plaza/LobbyBackground.h"

#include <glm/common.hpp>

namespace {

constexpr glm::vec3 UpAxis{0, 1, 0};

// Between two places along an arc around the world's origin.
glm::vec3 AlongArc(glm::vec3 from, glm::vec3 to, float share) {
    // Direction and distance are blended apart: halfway between lengths 2 and 4 the result is 3
    // from the origin, where a straight line would cut inside the arc.
    const glm::quat turn = glm::slerp(LookRotation(from), LookRotation(to), share);
    return turn * glm::vec3(0, 0, glm::mix(glm::length(from), glm::length(to), share));
}

}  // namespace

void LobbyDirector::OnEnabled() { StartRoutine(Open()); }

// Once the lobby has put its camera into the set.
Routine LobbyDirector::Open() {
    _camera = nullptr;
    co_await NextFrame();
    if (Camera* camera = Camera::Main()) Init(*camera, *_lobbyBackground);
    _lobbyBackground->Show();
    _lobbyBackground->PlayPortalAnimation();
}

void LobbyDirector::Init(Camera& camera, LobbyBackground& background) {
    _camera = &camera;
    _lobbyBackground = &background;
    camera.fieldOfView = _lobbyFov;
    camera.GetTransform().SetLocalPosition(_lobbyLocalPosition);
    camera.GetTransform().SetLocalEulerAngles(_lobbyLocalRotation);
    // Read back in world space after the local values are set, since ResetCamera restores world
    // values.
    _initPosition = camera.GetTransform().Position();
    _initRotation = camera.GetTransform().Rotation();
    _diff = 0;
    _canMove = true;
}

void LobbyDirector::ResetCamera() {
    if (!_camera) return;
    _camera->GetTransform().SetPosition(_initPosition);
    _camera->GetTransform().SetRotation(_initRotation);
}

void LobbyDirector::SetAutoTargetAngle(float yaw) {
    if (!_camera) return;
    _currentRotateTime = _alreayAngle = 0;
    // The turn still to make, not the yaw to reach: from 30 to 90 it is 60.
    _targetAngle = yaw - _camera->GetTransform().EulerAngles().y;
}

void LobbyDirector::SetTargetPosition(glm::vec3 position) {
    if (!_camera) return;
    _currentMoveTime = 0;
    _startPosition = _camera->GetTransform().Position();
    _targetPosition = position;
}

Routine LobbyDirector::CoLookAt(Ref<Object> turnAround, Ref<Object> target) {
    _currentRotateTime = _currentMoveTime = -1;
    _targetAngle = _alreayAngle = 0;
    if (!_camera) co_return;
    const glm::vec3 start = _camera->GetTransform().Position();
    for (float share = 0; share < 1 && _camera && turnAround && target;) {
        share = std::min(share + 2 * Clock::DeltaTime(), 1.0f);
        // Orbit moves the camera too, but the next line sets its position anew, so only the tilt
        // remains.
        Orbit(turnAround->GetTransform().Position(), {1, 0, 0}, 0.2f);
        _camera->GetTransform().SetPosition(AlongArc(start, target->GetTransform().Position(), share));
        co_await NextFrame();
    }
}

void LobbyDirector::OnFrame() {
    if (!_camera || !_lobbyBackground || !_lobbyBackground->ActiveInHierarchy()) return;
    if (IsRotating()) return Turn();
    if (_currentMoveTime >= 0) return Move();
    if (!_canMove) return;
    ReadPointer();
    Follow();
}

void LobbyDirector::Turn() {
    if (_currentRotateTime >= 1) {
        _currentRotateTime = -1;
        return;
    }
    _currentRotateTime += 1.5f * Clock::DeltaTime();
    const float angle = _targetAngle * std::clamp(_rotateCurve(_currentRotateTime), 0.0f, 1.0f);
    // Orbit adds to the present pose, so it gets only the difference: with a target of 60 and the
    // curve going from 0.25 to 0.5, the angle goes from 15 to 30 and this frame turns by 15.
    Orbit(_lobbyBackground->GetTransform().Position(), UpAxis, angle - std::exchange(_alreayAngle, angle));
}

void LobbyDirector::Move() {
    _currentMoveTime += Clock::DeltaTime();
    const float share = std::clamp(_moveCurve(_currentMoveTime), 0.0f, 1.0f);
    _camera->GetTransform().SetPosition(glm::mix(_startPosition, _targetPosition, share));
    if (_currentMoveTime >= 1) _currentMoveTime = -1;
}

void LobbyDirector::ReadPointer() {
    const glm::vec2 pointer = Input::MousePosition();
    // A press over the UI does not set `_isTouch`, so the drag that follows it is ignored.
    if (Input::MouseDown(0) && !EventSystem::TopHit(pointer)) {
        _isTouch = true;
        _isDrag = false;
        _diff = 0;
        _touchPosition = pointer;
    }
    if (_isTouch && Input::MouseHeld(0)) Drag(pointer);
    if (!Input::MouseUp(0)) return;
    if (_isTouch && !_isDrag) Tap(pointer);
    _isTouch = _isDrag = false;
}

void LobbyDirector::Drag(glm::vec2 pointer) {
    const float way = (_touchPosition.x - pointer.x) / static_cast<float>(Screen::Width());
    // Up to 1% of the width still counts as a tap. `_touchPosition` stays put until then, so slow
    // movement adds up; 2% gives 12 degrees.
    if (std::abs(way) <= 0.01f) return;
    _isDrag = true;
    _diff = way * 600;
    _touchPosition = pointer;
}

void LobbyDirector::Tap(glm::vec2 pointer) const {
    const Ray ray = _camera->ScreenRay(pointer);
    const auto hit = Physics::Raycast(ray.origin, ray.direction);
    LobbyCharacter* hero =
        hit ? _lobbyBackground->GetLobbyCharacterByValue(hit->collider->GetObject()) : nullptr;
    if (hero) hero->SetEmotion();
}

void LobbyDirector::Follow() {
    // A tenth of the rest goes in each frame: 12 gives a step of 1.2 and leaves 10.8, so the turn
    // fades out.
    const float step = _diff * 0.1f;
    _diff -= step;
    if (std::abs(step) > 0.01f) Orbit(_lobbyBackground->GetTransform().Position(), UpAxis, step);
}

void LobbyDirector::Orbit(glm::vec3 middle, glm::vec3 axis, float degrees) const {
    const glm::quat turn = glm::angleAxis(glm::radians(degrees), axis);
    Transform& camera = _camera->GetTransform();
    // Place and view get the same turn, so the middle stays at the same point of the picture. The
    // axis must have length 1.
    camera.SetPosition(middle + turn * (camera.Position() - middle));
    camera.SetRotation(turn * camera.Rotation());
}

void LobbyInitTouch::OnFrame() {
    // One finger is enough to keep the time running, and the frame of the press counts as 0. The
    // three fingers matter only once five seconds are reached.
    _touchTime = Input::MouseHeld(0) && !Input::MouseDown(0) ? _touchTime + Clock::DeltaTime() : 0;
    if (_touchTime >= 5 && Input::Touches().size() >= 3) InitButton();
}

void LobbyInitTouch::InitButton() { Device::Restart(); }
