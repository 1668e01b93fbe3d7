#pragma once

#include "engine/animation/StateBehaviour.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <string>
#include <vector>

class Animator;
class TimelinePlayer;

// Small components for animated scenes and panels.

// Plays a state of each of some animators, from their first pose.
class UIAnimationPlayer final : public Component {
public:
    struct PlayData {
        Ref<Animator> _animator;
        std::string _animationKey;

        FIELDS(PlayData, _animator, _animationKey)
    };

    void Play();

    FIELDS(UIAnimationPlayer, playDatas)
    OPTIONAL_OPERATIONS(UIAnimationPlayer, Play)

private:
    std::vector<PlayData> playDatas;
};

// Hides its object when its cut-scene is over, or is skipped.
class TimeLineSkip final : public Component {
public:
    void OnClickSkip();

    void OnEnabled() override { _wait.Restart(*this, WaitForEnd()); }
    void OnDisabled() override { _wait.Stop(); }

    OPTIONAL_FIELDS(TimeLineSkip, _playableDirector, _canvas)
    OPERATIONS(TimeLineSkip, OnClickSkip)

private:
    Routine WaitForEnd();

    Ref<TimelinePlayer> _playableDirector;
    Ref<Object> _canvas;
    RoutineSlot _wait;
};

// Hides the animator's object when its state is left.
class AnimatorAutoDisable final : public StateBehaviour {
public:
    void OnStateLeft(Animator& animator, const AnimatorStateInfo&, int) override;
};
