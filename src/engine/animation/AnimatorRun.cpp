/*
 * Moves an animator through its layers' states as time passes, calling behaviour hooks, raising
 * clip events and mixing the pose. Play and CrossFade just leave a request on a layer; the next
 * Step takes it up, splits its seconds at fade ends and transitions, then updates the live states.
 * Live times count in clip lengths, fades in seconds. Hooks and events can call back into the run
 * during a step, so the stepping methods return false once the run is reset or the animator is no
 * longer alive, and their callers must then stop at once.
 */
#include "engine/animation/AnimatorRun.h"

#include "engine/animation/ClipTime.h"

namespace {

// In one step a layer goes through no more states than this, so that states without any length can't hold up
// the game.
constexpr int mostChanges = 32;

AnimatorStateInfo Describe(const AnimatorState& state, double time, int entry) {
    return {state.lastingName, state.lastingTag, state.length, state.loop, static_cast<float>(time), entry};
}

// A state without length starts at its end: asked for 0 it starts at 1, asked for 1.5 it keeps
// 1.5.
double StartTime(const AnimatorState& state, double time) {
    return state.length > 0 ? time : std::max(time, 1.0);
}

}  // namespace

AnimatorRun::AnimatorRun(Animator& animator, std::shared_ptr<const AnimatorController> controller)
    : _animator(animator), _controller(std::move(controller)) {
    if (_controller) {
        for (const AnimatorLayer& layer : _controller->Plan().layers)
            _layers.push_back({&layer, layer.weight});
        for (const AnimatorParameter& parameter : _controller->Plan().parameters)
            _values.push_back(parameter.value);
    }
    // Without a controller there is still one layer, so that Play on layer 0 has a place for its
    // request.
    if (_layers.empty()) _layers.push_back({nullptr});
}

// Counting the reset makes a step that is under way stop at its next GoesOn. The behaviours are
// collected before the layers are emptied and called last, so that a request made in OnStateCut
// isn't wiped by this reset.
void AnimatorRun::Reset(bool numbersToo) {
    ++_resets;
    std::vector<const Behaviours*> cut;
    for (Layer& layer : _layers) {
        for (const LiveState* live : {&layer.current, &layer.next})
            if (live->state) cut.push_back(live->behaviours);
        layer = {layer.plan, layer.weight};
    }
    for (std::size_t i = 0; i < _values.size(); ++i) {
        const AnimatorParameter& parameter = _controller->Plan().parameters[i];
        if (numbersToo || parameter.kind != AnimatorParameterKind::Float) _values[i] = parameter.value;
    }
    if (numbersToo) _otherValues.clear();
    _pose.Restore();
    for (const Behaviours* behaviours : cut)
        for (const auto& behaviour : *behaviours) behaviour->OnStateCut(_animator);
}

int AnimatorRun::LayerOf(std::string_view state, int layer) const {
    if (layer >= 0) return layer;
    for (std::size_t i = 0; i < _layers.size(); ++i)
        if (_layers[i].plan && _layers[i].plan->Find(state)) return static_cast<int>(i);
    return 0;
}

// The layer must exist, so callers check IsLayer first. For an unknown name the same substitute is
// returned each time; the list keeps its address stable as it grows, which requests and live
// states rely on.
const AnimatorState* AnimatorRun::StateOf(std::string_view name, int layer) {
    if (const AnimatorLayer* plan = _layers[layer].plan) {
        if (const AnimatorState* found = plan->Find(name)) return found;
        _controller->ReportMissing(name);
    }
    for (const AnimatorState& state : _missing)
        if (state.name == name) return &state;
    return &_missing.emplace_back(AnimatorController::MissingState(name));
}

void AnimatorRun::Play(std::string_view state, int layer, std::optional<float> time) {
    layer = LayerOf(state, layer);
    if (!IsLayer(layer)) return;
    // Without a time, playing what already plays or is being faded to changes nothing. During a
    // fade from idle to run, Play("idle") still goes through, because Next is run.
    if (!time && (Next(layer).name == state || (Next(layer).name.empty() && Current(layer).name == state)))
        return;
    _layers[layer].request = Request{StateOf(state, layer), time.value_or(0), {}};
}

void AnimatorRun::CrossFade(std::string_view state, int layer, float time, float fade, bool inSeconds) {
    layer = LayerOf(state, layer);
    if (IsLayer(layer)) _layers[layer].request = Request{StateOf(state, layer), time, fade, inSeconds};
}

void AnimatorRun::StopPlayback() {
    for (Layer& layer : _layers) layer.request.reset();
}

void AnimatorRun::SetValue(std::string_view name, float value) {
    if (const int index = _controller ? _controller->FindParameter(name) : -1; index >= 0) {
        _values[index] = value;
        return;
    }
    for (auto& [other, old] : _otherValues)
        if (other == name) {
            old = value;
            return;
        }
    _otherValues.emplace_back(name, value);
}

float AnimatorRun::GetValue(std::string_view name) const {
    if (const int index = _controller ? _controller->FindParameter(name) : -1; index >= 0)
        return _values[index];
    for (const auto& [other, value] : _otherValues)
        if (other == name) return value;
    return 0;
}

void AnimatorRun::TakeValues(const AnimatorRun& other) {
    for (std::size_t i = 0; i < other._values.size(); ++i) {
        const AnimatorParameter& parameter = other._controller->Plan().parameters[i];
        // Values still equal to their first value stay behind, so this controller's own first
        // values hold for them.
        if (other._values[i] != parameter.value) SetValue(parameter.name, other._values[i]);
    }
    for (const auto& [name, value] : other._otherValues) SetValue(name, value);
}

AnimatorStateInfo AnimatorRun::Current(int index) const {
    if (!IsLayer(index)) return {};
    const Layer& layer = _layers[index];
    const auto& request = layer.request;
    // A waiting request is shown as if it had begun, with entry 0 because the state hasn't been
    // entered yet.
    if (request && (!request->fade || !layer.current.state))
        return Describe(*request->state, StartTime(*request->state, request->time), 0);
    // A request with a fade first ends the fade that is running, so the state being faded to
    // already counts as current.
    const LiveState& live = request && layer.next.state ? layer.next : layer.current;
    if (live.state) return Describe(*live.state, live.time, live.entry);
    if (!layer.plan || layer.plan->states.empty()) return {};
    const AnimatorState* start = layer.plan->Find(layer.plan->start);
    return Describe(start ? *start : layer.plan->states.front(), 0, 0);
}

AnimatorStateInfo AnimatorRun::Next(int index) const {
    if (!IsLayer(index)) return {};
    const Layer& layer = _layers[index];
    if (const auto& request = layer.request) {
        if (!request->fade || !layer.current.state) return {};
        return Describe(*request->state, StartTime(*request->state, request->time), 0);
    }
    return layer.next.state ? Describe(*layer.next.state, layer.next.time, layer.next.entry)
                            : AnimatorStateInfo{};
}

// Behaviours are made when their state is first needed and kept for the whole run, so their data
// outlasts leaving the state and even a Reset. Live states may hold the pointer because the map's
// values don't move when it grows.
const AnimatorRun::Behaviours* AnimatorRun::BehavioursOf(const AnimatorState& state) {
    const auto [found, isNew] = _behaviours.try_emplace(&state);
    if (isNew)
        for (const BehaviourSettings& settings : state.behaviours)
            if (auto behaviour = settings.Make()) found->second.push_back(std::move(behaviour));
    return &found->second;
}

void AnimatorRun::Step(double seconds) {
    ++_steps;
    _resetsAtStep = _resets;
    for (Layer& layer : _layers)
        if (!StepLayer(layer, seconds)) return;
    if (_controller && _controller->HasTracks()) ShowPose();
}

bool AnimatorRun::GoesOn() const { return _resets == _resetsAtStep && _animator.IsAlive(); }

bool AnimatorRun::StepLayer(Layer& layer, double seconds) {
    if (!BeginRequest(layer)) return false;
    if (!layer.current.state) return true;
    for (int changes = 0;; ++changes) {
        double slice = seconds;
        const bool fading = layer.next.state;
        bool fadeEnds = false;
        const AnimatorTransition* way = nullptr;
        if (fading) {
            const double left = layer.fadeLength - layer.fadeTime;
            fadeEnds = left <= seconds + sameMoment;
            if (fadeEnds) slice = std::clamp(left, 0.0, std::max(seconds, 0.0));
            layer.fadeTime += std::max(slice, 0.0);
        } else if (changes < mostChanges) {
            // Shortens the slice to the wait before the transition. After mostChanges rounds no
            // way is looked for, so the whole rest is spent and the loop ends.
            way = FindWay(layer, slice);
        }
        if (!Advance(layer.current, slice) || (fading && !Advance(layer.next, slice))) return false;
        seconds -= slice;
        if (fadeEnds) {
            if (!EndFade(layer)) return false;
        } else if (way) {
            // Triggers are used up when their transition is taken, and before Change, so that one
            // set again by a hook there is kept. The indices can't be negative, since Holds
            // refuses those.
            for (const AnimatorCondition& condition : way->conditions)
                if (_controller->Plan().parameters[condition.parameterIndex].kind ==
                    AnimatorParameterKind::Trigger)
                    _values[condition.parameterIndex] = 0;
            if (!Change(layer, layer.plan->states[way->toIndex], way->offset, way->fade)) return false;
        } else {
            break;
        }
    }
    return Update(layer, layer.current) && (!layer.next.state || Update(layer, layer.next));
}

bool AnimatorRun::BeginRequest(Layer& layer) {
    if (!layer.current.state && !layer.request) {
        if (!layer.plan || layer.plan->states.empty()) return true;
        const AnimatorState* start = layer.plan->Find(layer.plan->start);
        return Change(layer, start ? *start : layer.plan->states.front(), 0, 0);
    }
    // Ending a running fade may bring another request, which then counts, or take it back.
    if (layer.request && layer.next.state && !EndFade(layer)) return false;
    if (!layer.request) return true;
    // Taken out before Change, so that a request made by the hooks in there stays for the next
    // step.
    const Request request = *std::exchange(layer.request, {});
    double fade = request.fade.value_or(0);
    // A fade not given in seconds is a share of the current state's length: 0.25 of a 2 second
    // clip is 0.5 seconds.
    if (!request.fadeInSeconds && layer.current.state) fade *= layer.current.state->length;
    return Change(layer, *request.state, request.time, fade);
}

// No fade may be running here, or layer.next would be overwritten without being left; BeginRequest
// ends it first, and StepLayer looks for transitions only outside fades. With a fade the old state
// stays current until EndFade.
bool AnimatorRun::Change(Layer& layer, const AnimatorState& to, double time, double fade) {
    _poseChanged = true;
    if (fade > 0 && layer.current.state) {
        layer.next = Live(to, time);
        layer.fadeTime = 0;
        layer.fadeLength = fade;
        return Enter(layer, layer.next, time);
    }
    // The new state is put in place before the old one's hooks run, so they already see it as
    // current.
    const LiveState left = std::exchange(layer.current, Live(to, time));
    return (!left.state || Leave(layer, left)) && Enter(layer, layer.current, time);
}

bool AnimatorRun::EndFade(Layer& layer) {
    _poseChanged = true;
    return Leave(layer, std::exchange(layer.current, std::exchange(layer.next, {})));
}

AnimatorRun::LiveState AnimatorRun::Live(const AnimatorState& state, double time) {
    // Entries count from 1, so entering the same state again can be told apart from staying in it.
    return {&state, BehavioursOf(state), StartTime(state, time), ++_entries, _steps};
}

bool AnimatorRun::Enter(Layer& layer, LiveState& live, double time) {
    if (!Call(layer, live, &StateBehaviour::OnStateEntered)) return false;
    // Raises the events at the very start, which Advance leaves out. For a state without length
    // this covers everything from the asked time to its end.
    return VisitEvents(*live.state, time, live.time, true, [&](const auto& event, double) {
        RaiseEvent(event, _animator.GetObject());
        return GoesOn();
    });
}

bool AnimatorRun::Leave(Layer& layer, LiveState left) {
    // A state that has moved since its last update gets one more, so its behaviours see the time
    // it reached before they are told it is left.
    return (!left.movedOn || Update(layer, left)) && Call(layer, left, &StateBehaviour::OnStateLeft);
}

bool AnimatorRun::Update(Layer& layer, LiveState& live) {
    live.movedOn = false;
    // The hooks get a copy, since a reset by one of them empties the live state itself.
    const LiveState now = live;
    return Call(layer, now, &StateBehaviour::OnStateUpdated) &&
           Call(layer, now, &StateBehaviour::OnStateMoved);
}

bool AnimatorRun::Call(const Layer& layer, const LiveState& live, Hook hook) {
    if (live.behaviours->empty()) return true;
    const AnimatorStateInfo info = Describe(*live.state, live.time, live.entry);
    // Works only for an element of _layers, not for a copy of one.
    const int index = static_cast<int>(&layer - _layers.data());
    for (const auto& behaviour : *live.behaviours) {
        (behaviour.get()->*hook)(_animator, info, index);
        if (!GoesOn()) return false;
    }
    return true;
}

// Clip lengths per second: a 4 second clip at speed 2 moves by 0.5. A speed parameter at 0 holds
// the state still.
double AnimatorRun::Pace(const LiveState& live) const {
    if (live.state->length <= 0) return 1;
    const int parameter = live.state->speedIndex;
    return live.state->speed * (parameter < 0 ? 1 : _values[parameter]) / live.state->length;
}

bool AnimatorRun::Advance(LiveState& live, double seconds) {
    const double to = SnapToEnd(live.time + seconds * Pace(live));
    if (to == live.time) return true;
    live.movedOn = true;
    const double from = live.time;
    // Going backwards raises no events. Going forwards, the time follows each event, so that
    // whoever asks for the current state meanwhile gets the event's moment.
    const bool finished = to < from || VisitEvents(
                                           *live.state, from, to, false,
                                           [&](const auto& event, double at) {
                                               live.time = std::max(at, live.time);
                                               RaiseEvent(event, _animator.GetObject());
                                               return GoesOn();
                                           });
    // After a stop the live state may have been emptied by a reset, so it isn't written to again.
    if (finished) live.time = to;
    return finished;
}

// The first way that can be taken within the seconds, which become those until then.
const AnimatorTransition* AnimatorRun::FindWay(const Layer& layer, double& seconds) const {
    if (!layer.plan || seconds < 0) return nullptr;
    const LiveState& live = layer.current;
    const bool justEntered = live.enteredInStep == _steps;
    const AnimatorTransition* found = nullptr;
    const auto look = [&](const AnimatorTransition& way, bool fromAnywhere) {
        if (way.toIndex < 0) return;
        // A state lasts at least until the next step, unless its clip is over before.
        if (justEntered && (!way.exitTime || live.state->length <= 0)) return;
        bool onTrigger = false;
        for (const AnimatorCondition& condition : way.conditions) {
            if (!Holds(condition)) return;
            onTrigger |= _controller->Plan().parameters[condition.parameterIndex].kind ==
                         AnimatorParameterKind::Trigger;
        }
        // Without this, a condition that goes on holding would restart the state in every step. A
        // trigger may restart it, as it is used up.
        if (fromAnywhere && !onTrigger && &layer.plan->states[way.toIndex] == live.state) return;
        const double wait = way.exitTime ? SecondsToExit(live, *way.exitTime) : 0;
        // A later way must come strictly sooner, so ties go to the first, and those from anywhere
        // are looked at first. With waits of 0.06 and then 0.04 in a step of 0.1, the second wins
        // and the slice becomes 0.04.
        if (found ? wait >= seconds : wait > seconds + sameMoment) return;
        found = &way;
        seconds = std::min(wait, seconds);
    };
    for (const AnimatorTransition& way : layer.plan->fromAnywhere) look(way, true);
    for (const AnimatorTransition& way : live.state->transitions) look(way, false);
    return found;
}

double AnimatorRun::SecondsToExit(const LiveState& live, float exitTime) const {
    // In a loop, an exit time up to 1 comes round in every pass: at time 2.3, an exit time of 0.75
    // gives 1 + 1 + 0.75 = 2.75, and at 2.8 it gives 3.75. Otherwise the exit time counts once
    // from the start, and past it there is no wait.
    double at = exitTime;
    if (live.state->loop && exitTime <= 1 && live.state->length > 0)
        at += std::floor(live.time + sameMoment - exitTime) + 1;
    if (live.time >= at - sameMoment || live.state->length <= 0) return 0;
    const double pace = Pace(live);
    // A state that stands still or runs backwards never gets there, and FindWay drops an infinite
    // wait.
    return pace > 0 ? (at - live.time) / pace : std::numeric_limits<double>::infinity();
}

bool AnimatorRun::Holds(const AnimatorCondition& condition) const {
    if (condition.parameterIndex < 0) return false;
    const float value = _values[condition.parameterIndex];
    switch (condition.check) {
        case AnimatorCheck::Set: return value != 0;
        case AnimatorCheck::Unset: return value == 0;
        case AnimatorCheck::Above: return value > condition.value;
        case AnimatorCheck::Below: return value < condition.value;
        case AnimatorCheck::Equals: return value == condition.value;
        case AnimatorCheck::Differs: return value != condition.value;
    }
    return false;
}

void AnimatorRun::ShowPose() {
    // What only a state of before has changed goes back to how it was.
    if (std::exchange(_poseChanged, false)) _pose.Restore();
    for (const Layer& layer : _layers) {
        const auto show = [&](const LiveState& live, float weight) {
            const double pass = live.state->loop ? std::floor(live.time) : 0;
            _pose.Mix(_animator.GetObject(), *live.state, static_cast<float>(live.time - pass),
                      weight * layer.weight, _animator.rootMotion);
        };
        // With 0.1 of 0.4 seconds gone, the next state weighs 0.25 and the current one 0.75. The
        // length is above 0 here, since Change sets layer.next only for such a fade.
        const float faded =
            layer.next.state ? std::min(static_cast<float>(layer.fadeTime / layer.fadeLength), 1.0f) : 0;
        if (layer.current.state) show(layer.current, 1 - faded);
        if (layer.next.state) show(layer.next, faded);
        _pose.EndLayer();
    }
    _pose.Show();
}
