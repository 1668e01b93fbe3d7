#pragma once

#include "engine/animation/AnimationSteps.h"
#include "engine/animation/AnimatorController.h"
#include "engine/base/Event.h"
#include "engine/content/AssetRef.h"
#include "engine/object/Component.h"

#include <memory>
#include <optional>
#include <string>
#include <string_view>

class AnimatorRun;

// Plays the states of a controller. This is game logic: hits land, skills end and dialogs close because a
// state was entered or left or reached an event, with a window or without, at any frame rate.
//
// What is asked for begins with the animator's next step, which also runs the behaviours; questions answer as
// if it had begun. Before the object is shown everything can be asked for as well.
//
// Hiding the object ends its states without leaving them. When it is shown again, the start state begins
// anew; switches, counts and triggers have their first values, while numbers such as an attack speed stay as
// they were set. Switching off only the component makes a pause.
//
// A state that the controller doesn't have is reported once and played as an empty one: it has no length and
// is at its end from the start, so whoever waits for it goes on. An animator without a controller takes every
// state that way.
class Animator : public Component, public Animated {
public:
    AssetRef<AnimatorController> controller;
    AnimationClock clock = AnimationClock::GameTime;
    float speed = 1;  // 0 holds everything; below 0 it plays backwards, without events and transitions
    // Whether tracks may move the animator's own object.
    bool rootMotion = true;
    FIELDS(Animator, controller, clock, speed, rootMotion)
    OPERATIONS(Animator, SetTrigger, ResetTrigger, Rebind)

    ~Animator() override;

    // Plays another controller from its start; parameters of the same name keep what was set.
    void SetController(std::shared_ptr<AnimatorController> controller);

    // Plays a state from a time: 0 is its start, 1 its end, so 1 shows the final pose. Without a time, a
    // state that is playing already goes on. Layer -1 is the first one that has the state.
    void Play(std::string_view state, int layer = -1, std::optional<float> time = {});
    // Fades over to a state. The length of the fade is a share of the playing state's length, or seconds.
    void CrossFade(std::string_view state, float share, int layer = -1, float time = 0);
    void CrossFadeFixedTime(std::string_view state, float seconds, int layer = -1, float time = 0);
    // Forgets what was asked for and has not begun. What plays goes on.
    void StopPlayback();
    // Back to the first pose, the start states and the first values of all parameters.
    void Rebind();

    // Parameters. Names that the controller doesn't know are remembered all the same.
    void SetFloat(std::string_view name, float value);
    void SetInt(std::string_view name, int value) { SetFloat(name, static_cast<float>(value)); }
    void SetBool(std::string_view name, bool value) { SetFloat(name, value); }
    void SetTrigger(const std::string& name) { SetFloat(name, 1); }
    void ResetTrigger(const std::string& name) { SetFloat(name, 0); }
    float GetFloat(std::string_view name) const;
    int GetInt(std::string_view name) const { return SaturatingCast<int>(GetFloat(name)); }
    bool GetBool(std::string_view name) const { return GetFloat(name) != 0; }

    // The playing state, and during a cross-fade the one that comes; no name means none.
    AnimatorStateInfo CurrentState(int layer = 0) const;
    AnimatorStateInfo NextState(int layer = 0) const;
    bool InTransition(int layer = 0) const { return !NextState(layer).name.empty(); }
    // In seconds; 0 for a clip that the controller doesn't have.
    float ClipLength(std::string_view clip) const;

    float LayerWeight(int layer) const;
    void SetLayerWeight(int layer, float weight);
    // Puts another clip in the place of the one that plays on layer 0, for this animator alone.
    void OverrideClip(const AnimationClip& clip);

    // Raised after each step, with its seconds: where an owner moves the object along with the animation.
    Event<float> OnMove;

    AnimationClock StepClock() const override { return clock; }
    void Step(float seconds) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    AnimatorRun& Run() const;

    mutable std::shared_ptr<AnimatorRun> _run;
};
