#pragma once

#include "engine/animation/AnimationPose.h"
#include "engine/animation/AnimationSteps.h"
#include "engine/object/CallEvent.h"
#include "engine/object/Component.h"

// Plays one clip on its object: a cut-scene that switches objects and raises events, or a model's single
// animation. It plays only while it is switched on and its object is shown; asked earlier, it begins then.
class TimelinePlayer : public Component, public Animated {
public:
    AnimationClip clip;
    AnimationClock clock = AnimationClock::GameTime;
    bool playOnEnable = true;  // asked with the first step, so whoever is created together with it can say no
    float speed = 1;
    // Raised once for every play: at the end of a clip that doesn't loop, on Stop, and when the object is
    // hidden.
    CallEvent<> onStopped;
    FIELDS(TimelinePlayer, clip, clock, playOnEnable, speed, onStopped)
    OPERATIONS(TimelinePlayer, Play, Stop, SetLoop)

    void Play();  // from the start
    void Stop();
    void SetLoop(bool loop);  // without it, the pass that runs is the last

    bool IsPlaying() const { return _playing || (_shown && playOnEnable); }
    float Duration() const { return clip.length; }  // in seconds
    float Time() const;                             // in seconds, from 0 to the duration

    AnimationClock StepClock() const override { return clock; }
    void Step(float seconds) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    bool _shown = false;  // and not stepped since
    bool _playing = false;
    bool _begun = false;
    double _time = 0;  // in clip lengths
    int _plays = 0;
    AnimationPose _pose;
};
