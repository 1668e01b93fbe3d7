#pragma once

#include "engine/animation/Curve.h"
#include "engine/object/Component.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>

class Camera;
class LobbyBackground;

// The camera on the plaza: a drag takes it around the middle, and a tap goes to the hero under the finger.
// While it turns or moves by itself, the player waits.
class LobbyDirector final : public Component {
public:
    void Init(Camera& camera, LobbyBackground& background);
    void SetCanMove(bool canMove) { _canMove = canMove; }
    void ResetCamera();

    void SetAutoTargetAngle(float yaw);
    bool IsRotating() const { return _currentRotateTime >= 0; }
    void SetTargetPosition(glm::vec3 position);
    float GetCurrentMoveTime() const { return _currentMoveTime; }
    // Swings the camera over to an object within half a second, tilting it about another one.
    Routine CoLookAt(Ref<Object> turnAround, Ref<Object> target);

    void OnEnabled() override;
    void OnDisabled() override { ResetCamera(); }
    void OnFrame() override;

    FIELDS(LobbyDirector, _lobbyBackground, _rotateCurve, _moveCurve, _lobbyFov, _lobbyLocalPosition,
           _lobbyLocalRotation)

private:
    Routine Open();
    void Turn();
    void Move();
    void ReadPointer();
    void Drag(glm::vec2 pointer);
    void Tap(glm::vec2 pointer) const;
    void Follow();
    void Orbit(glm::vec3 middle, glm::vec3 axis, float degrees) const;

    Ref<LobbyBackground> _lobbyBackground;
    Curve _rotateCurve = Curve::Linear();
    Curve _moveCurve = Curve::Linear();
    float _lobbyFov = 30;
    glm::vec3 _lobbyLocalPosition{0, 1.57901f, -3.676106f};
    glm::vec3 _lobbyLocalRotation{7.5f, 0, 0};

    Ref<Camera> _camera;
    glm::vec3 _initPosition{0};
    glm::quat _initRotation{1, 0, 0, 0};
    bool _canMove = true;

    float _currentRotateTime = -1;  // below 0: it does not turn by itself
    float _targetAngle = 0;
    float _alreayAngle = 0;
    float _currentMoveTime = -1;  // likewise
    glm::vec3 _startPosition{0};
    glm::vec3 _targetPosition{0};

    bool _isTouch = false;
    bool _isDrag = false;
    glm::vec2 _touchPosition{0};
    float _diff = 0;  // the degrees that the last drag has still to turn it
};

// Starts the game anew when the screen is held for five seconds and three fingers are on it.
class LobbyInitTouch final : public Component {
public:
    void OnFrame() override;
    static void InitButton();

private:
    float _touchTime = 0;
};
