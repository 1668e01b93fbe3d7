#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <string>

class Animator;
class Camera;
class TimelinePlayer;

// An animated scene behind the characters of a story. One with a camera stands in the world and takes the
// place of the background picture; any other lies over it.
class SequencePlayer_Prefab final : public Component {
public:
    // Plays a state of its animator from the start, or sets the trigger "Next" when there is no name.
    void SetTrigger(const std::string& state);
    bool HasCamera() const { return static_cast<bool>(_overlayCamera); }

    OPTIONAL_FIELDS(SequencePlayer_Prefab, _animator, _overlayCamera)

private:
    Ref<Animator> _animator;  // none: that of its own object
    Ref<Camera> _overlayCamera;
};

// A cut-scene of a story, with cameras of its own. It shows only while it plays.
class SequencePlayer_TimeLine final : public Component {
public:
    void Play(std::function<void()> callBack);

    FIELDS(SequencePlayer_TimeLine, _playableDirector)

private:
    Routine WaitForEnd(std::function<void()> callBack);

    Ref<TimelinePlayer> _playableDirector;
    RoutineSlot _wait;
};

// On a cut-scene that a scene begins with: nothing else takes away the black of the way there.
class SceneTimeLine final : public Component {
public:
    void OnStarted() override;
};
