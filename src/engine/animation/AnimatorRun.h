#pragma once

#include "engine/animation/AnimationPose.h"
#include "engine/animation/Animator.h"

#include <list>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

// An animator's way through the states of one controller. Whoever steps it holds it, since any hook or event
// may give the animator another controller.
class AnimatorRun {
public:
    AnimatorRun(Animator& animator, std::shared_ptr<const AnimatorController> controller);

    void Step(double seconds);
    // Ends all states without leaving them; the next step begins anew. Parameters get their first values,
    // numbers (kind Float) only on demand.
    void Reset(bool numbersToo);

    void Play(std::string_view state, int layer, std::optional<float> time);
    void CrossFade(std::string_view state, int layer, float time, float fade, bool inSeconds);
    void StopPlayback();

    void SetValue(std::string_view name, float value);
    float GetValue(std::string_view name) const;
    // Takes over what was set in another run.
    void TakeValues(const AnimatorRun& other);

    AnimatorStateInfo Current(int layer) const;
    AnimatorStateInfo Next(int layer) const;
    const AnimatorController* Controller() const { return _controller.get(); }
    float* LayerWeight(int layer) { return IsLayer(layer) ? &_layers[layer].weight : nullptr; }

private:
    using Behaviours = std::vector<std::unique_ptr<StateBehaviour>>;
    using Hook = void (StateBehaviour::*)(Animator&, const AnimatorStateInfo&, int);

    struct LiveState {
        const AnimatorState* state = nullptr;
        const Behaviours* behaviours = nullptr;
        double time = 0;  // in clip lengths
        int entry = 0;
        int enteredInStep = 0;
        bool movedOn = false;  // since its last update
    };
    struct Request {
        const AnimatorState* state;
        double time;
        std::optional<float> fade;  // none: at once
        bool fadeInSeconds = true;
    };
    struct Layer {
        const AnimatorLayer* plan;  // none for the only layer of an animator without a controller
        float weight = 1;
        LiveState current;
        LiveState next;
        double fadeTime = 0;
        double fadeLength = 0;
        std::optional<Request> request;
    };

    bool IsLayer(int layer) const { return layer >= 0 && layer < static_cast<int>(_layers.size()); }
    int LayerOf(std::string_view state, int layer) const;
    const AnimatorState* StateOf(std::string_view name, int layer);
    const Behaviours* BehavioursOf(const AnimatorState& state);

    // These end early, with false, when a hook or an event has hidden the animator or set it back.
    bool StepLayer(Layer& layer, double seconds);
    bool BeginRequest(Layer& layer);
    bool Change(Layer& layer, const AnimatorState& to, double time, double fade);
    bool EndFade(Layer& layer);
    bool Enter(Layer& layer, LiveState& live, double time);
    bool Leave(Layer& layer, LiveState left);
    bool Advance(LiveState& live, double seconds);
    bool Update(Layer& layer, LiveState& live);
    bool Call(const Layer& layer, const LiveState& live, Hook hook);
    bool GoesOn() const;

    LiveState Live(const AnimatorState& state, double time);
    double Pace(const LiveState& live) const;
    const AnimatorTransition* FindWay(const Layer& layer, double& seconds) const;
    double SecondsToExit(const LiveState& live, float exitTime) const;
    bool Holds(const AnimatorCondition& condition) const;
    void ShowPose();

    Animator& _animator;
    std::shared_ptr<const AnimatorController> _controller;
    std::vector<Layer> _layers;
    std::vector<float> _values;
    std::vector<std::pair<std::string, float>> _otherValues;
    std::unordered_map<const AnimatorState*, Behaviours> _behaviours;
    std::list<AnimatorState> _missing;
    AnimationPose _pose;
    bool _poseChanged = false;
    int _entries = 0;
    int _steps = 0;
    int _resets = 0;
    int _resetsAtStep = 0;
};
