#pragma once

#include "engine/animation/Curve.h"
#include "engine/content/Asset.h"
#include "engine/object/Component.h"

#include <string>
#include <vector>

class TimelinePlayer;

// Small things on models that animation events call.

// Holds and releases one clip of a model that plays beside its animator.
class ActivateAnimation : public Component {
public:
    Ref<TimelinePlayer> _animation;
    FIELDS(ActivateAnimation, _animation)

    void PlayAnimation() const;
    void StopAnimation() const;
};

// Takes the animator beside it through a round of states, one at each call. During each fade a curve gives
// the animator's number "speed".
class AnimationSwap : public Component {
public:
    std::vector<std::string> _animationNames;
    float _fadeValue = 0;  // seconds
    Curve _speedCurve = Curve::Constant(1);
    int _accuracy = 100;
    FIELDS(AnimationSwap, _animationNames, _fadeValue, _speedCurve, _accuracy)
    OPERATIONS(AnimationSwap, PlayAnimation, NextAnimation)

    void PlayAnimation();
    void NextAnimation() { PlayAnimation(); }
    // The mean of the curve for each second of the fade.
    float Multiplier() const;

    void OnEnabled() override;

private:
    Routine CurveActive(std::string state);

    std::size_t _index = 0;
    RoutineSlot _fade;
};

class PlaySwapAnimEvent : public Component {
public:
    OrderedMap<std::string, Ref<AnimationSwap>> _targetSwapDict;
    FIELDS(PlaySwapAnimEvent, _targetSwapDict)
    OPERATIONS(PlaySwapAnimEvent, PlaySwap)

    void PlaySwap(const std::string& key) const;
};

class AudioEvent : public Component {
public:
    OPERATIONS(AudioEvent, PlayAudio)

    void PlayAudio(const std::string& audioName) const;
};

// How a sound fades with distance.
struct AudioCustomRolloffCurve : Asset {
    ::Curve Curve;
    FIELDS(AudioCustomRolloffCurve, Curve)
};
