#pragma once

#include "core/consts/Story.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>

class Animator;
class Camera;
class Image;

// The camera of a scene that a story shows, and the hero before it. Places are in hundredths of what the
// camera sees: 50 is the middle, and a larger one moves it to the left or down. One pan runs at a time; the
// next takes its place, and the callback of the first then never runs.
class StoryCameraSet final : public Component {
public:
    void Initialize(Animator& character);

    float PositionX() const { return _position.x; }
    float PositionY() const { return _position.y; }
    void SetPositionX(float percent) { SetPosition(0, percent); }
    void SetPositionY(float percent) { SetPosition(1, percent); }
    // Which hundredth a place beside the camera's middle is.
    int TransformToPositionX(float x) const { return ToPosition(0, x); }
    int TransformToPositionY(float y) const { return ToPosition(1, y); }

    using Done = std::function<void()>;
    void MoveHorizontal(float target, Done callBack = {});
    void MoveVertical(float target, Done callBack = {});
    void MoveHorizontalAToB(float from, float to, Done callBack = {});
    void MoveVerticalAToB(float from, float to, Done callBack = {});
    // Lets the hero come in from the left or right, or leave there. He stands at the given place before or
    // after. Other events do nothing.
    void CharacterMove(Consts::CUSTOM_EVENT customEvent, float position, Done callBack = {});
    void CharacterMove(Consts::CUSTOM_EVENT customEvent, Consts::CHARACTER_POSITION position,
                       Done callBack = {});
    void StopMoveCoroutine() { _move.Stop(); }

    // The hero's usual face, and another one with a gesture.
    void Reset();
    void PlayAnimation(Consts::CODE_CHAR_ANI state, Consts::CODE_CHAR_ANI trigger);

    void OnEnabled() override { UpdateCameraSize(); }

    FIELDS(StoryCameraSet, _camera, _cameraMoveSpeed, _baseWeight)
    OPTIONAL_FIELDS(StoryCameraSet, _character)
    OPERATIONS(StoryCameraSet, Reset, StopMoveCoroutine)

private:
    void UpdateCameraSize();
    void SetPosition(int axis, float percent);
    int ToPosition(int axis, float place) const;
    Routine Pan(int axis, float from, float to, Done callBack);
    void ResetTriggers();

    Ref<Camera> _camera;
    Ref<Animator> _character;
    float _cameraMoveSpeed = 3;
    float _baseWeight = 16.0f / 9;  // on narrower screens pans are slower

    glm::vec2 _position{50};
    glm::vec2 _cameraSize{0};
    float _edge = 0;  // how far it is from the middle to where nothing of a hero shows
    float _cameraMoveSpeedValue = 1;
    RoutineSlot _move;
};

// Darkens what a story's camera sees.
class StoryCameraDim final : public Component {
public:
    float Alpha() const;
    void SetAlpha(float alpha);

    FIELDS(StoryCameraDim, _dim)

private:
    Ref<Image> _dim;
};

// Keeps a panel of a story as wide as a 16:9 screen where the screen is wider, less a margin on each side.
class StorySizeFilter final : public Component {
public:
    void OnFrame() override;

    FIELDS(StorySizeFilter, _leftSpace, _rightSpace, _maxRatio)

private:
    float _leftSpace = 0;
    float _rightSpace = 0;
    float _maxRatio = 16.0f / 9;
};
