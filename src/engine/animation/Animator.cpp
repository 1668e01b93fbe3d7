/*
 * The component's side of playing a controller: it passes requests and questions to an
 * AnimatorRun, which holds the playing state. The run is made at first use and replaced with the
 * controller. While enabled, the animator is in the list of AnimationSteps, which calls Step.
 */
#include "engine/animation/Animator.h"

#include "engine/animation/AnimatorRun.h"

Animator::~Animator() = default;

// Const because questions too may be the first use; the run is then made with the controller set
// at that moment. A later change of the controller field alone doesn't reach it.
AnimatorRun& Animator::Run() const {
    if (!_run) _run = std::make_shared<AnimatorRun>(const_cast<Animator&>(*this), controller.Get());
    return *_run;
}

void Animator::SetController(std::shared_ptr<AnimatorController> other) {
    controller = AssetRef<AnimatorController>(std::move(other));
    // The old run has to be out of the way first, or Run() would give it back instead of making
    // one for the new controller. If there was none, nothing needs carrying over.
    const auto before = std::exchange(_run, nullptr);
    if (!before) return;
    Run().TakeValues(*before);
    before->Reset(true);
}

void Animator::Play(std::string_view state, int layer, std::optional<float> time) {
    Run().Play(state, layer, time);
}

void Animator::CrossFade(std::string_view state, float share, int layer, float time) {
    Run().CrossFade(state, layer, time, share, false);
}

void Animator::CrossFadeFixedTime(std::string_view state, float seconds, int layer, float time) {
    Run().CrossFade(state, layer, time, seconds, true);
}

void Animator::StopPlayback() { Run().StopPlayback(); }
void Animator::Rebind() { Run().Reset(true); }

void Animator::SetFloat(std::string_view name, float value) { Run().SetValue(name, value); }
float Animator::GetFloat(std::string_view name) const { return Run().GetValue(name); }

AnimatorStateInfo Animator::CurrentState(int layer) const { return Run().Current(layer); }
AnimatorStateInfo Animator::NextState(int layer) const { return Run().Next(layer); }

float Animator::ClipLength(std::string_view clip) const {
    const AnimatorController* played = Run().Controller();
    return played ? played->ClipLength(clip) : 0;
}

float Animator::LayerWeight(int layer) const {
    const float* weight = Run().LayerWeight(layer);
    return weight ? *weight : 0;
}

void Animator::SetLayerWeight(int layer, float weight) {
    // A layer that the run doesn't have is passed over without a word, just as LayerWeight answers
    // 0 for it.
    if (float* found = Run().LayerWeight(layer)) *found = weight;
}

void Animator::OverrideClip(const AnimationClip& clip) {
    const std::string state(CurrentState().name);
    const AnimatorController* played = Run().Controller();
    // Works on a copy, since the controller may be shared with other animators.
    AnimatorPlan plan = played ? played->Plan() : AnimatorPlan{};
    AnimatorState* overridden = plan.layers.empty() ? nullptr : plan.layers[0].Find(state);
    if (!overridden) return;
    // Replaces only the clip part: name, length, loop, events and tracks of the clip. The state
    // keeps its own name, speed, transitions and behaviours, so ways that lead to it still do.
    static_cast<AnimationClip&>(*overridden) = clip;
    SetController(std::make_shared<AnimatorController>(std::move(plan)));
    Play(state, 0, 0.0f);
}

void Animator::Step(float seconds) {
    Run();
    // Holds the run while it steps, because something called from there may set another controller
    // and drop it.
    const auto run = _run;
    run->Step(seconds * speed);
    // The step itself may have switched the animator off, and then nothing is raised. At speed 2,
    // a step of 0.02 seconds raises 0.04.
    if (ActiveAndEnabled()) OnMove.Raise(seconds * speed);
}

void Animator::OnEnabled() { AnimationSteps::Current().Add(*this); }

void Animator::OnDisabled() {
    AnimationSteps::Current().Remove(*this);
    // An object still active in the hierarchy means that only the component went off, so the run
    // is kept as it is.
    if (_run && !ActiveInHierarchy()) _run->Reset(false);
}
