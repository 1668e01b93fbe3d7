#pragma once

#include "engine/animation/Curve.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <string>
#include <vector>

class Animator;
class AudioSource;
class NavObstacle;

// Small components for what stands about in a stage.

// An outer wall: it stops units, while the pieces below it are only seen.
class SystemWall final : public Component {
public:
    void Setup();

    OPERATIONS(SystemWall, Setup)
};

// Several obstacles that move together, and tell the walking paths when they have.
class LineObstacle final : public Component {
public:
    void UpdateGraphs();

    FIELDS(LineObstacle, _obstacles)
    OPERATIONS(LineObstacle, UpdateGraphs)

private:
    std::vector<Ref<NavObstacle>> _obstacles;
};

// Moves below another object when it starts.
class ParentChange final : public Component {
public:
    Ref<Object> Parent;

    void OnStarted() override;

    OPTIONAL_FIELDS(ParentChange, Parent)
};

// Shows some objects when it starts.
class StartEnable final : public Component {
public:
    void OnStarted() override;

    FIELDS(StartEnable, _objects)

private:
    std::vector<Ref<Object>> _objects;
};

// What the events of a scene's animation can do.
class AnimKeyEvent final : public Component {
public:
    void PlayAudio(const std::string& sound);
    void ActivateAnimator(bool on);
    void SetActiveObject(int index);
    void DeActive() { SetActive(false); }

    OPTIONAL_FIELDS(AnimKeyEvent, _animator, _activateObj)
    OPTIONAL_OPERATIONS(AnimKeyEvent, PlayAudio, ActivateAnimator, SetActiveObject, DeActive)

private:
    Ref<Animator> _animator;
    std::vector<Ref<Object>> _activateObj;
};

// Plays a sound from where its object is, each time that is shown.
class AudioLinker final : public Component {
public:
    AudioSource* GetAudioSource() const { return _audioSource; }

    void OnEnabled() override;
    void OnDestroyed() override;

    FIELDS(AudioLinker, _audioSource, _cashKey)

private:
    Ref<AudioSource> _audioSource;
    std::string _cashKey;
    std::string _handle;
};

// Spins and bobs on curves.
class MapRotationPlayer final : public Component {
public:
    struct ActionData {
        Curve _curve;
        float _multiply = 1;
        float _speed = 1;  // cycles a second
        float _time = 0;

        FIELDS(ActionData, _curve, _multiply, _speed, _time)

        // Its value now; then its time moves on.
        float Advance(float seconds);
    };

    void OnFrame() override;

    FIELDS(MapRotationPlayer, _rotationY, _rotationYData, _verticalMove, _verticalData)

private:
    bool _rotationY = false;
    ActionData _rotationYData;  // in whole turns
    bool _verticalMove = false;
    ActionData _verticalData;
};
