/*
 * Makes a plan ready for playing, whether it was read from content or built by code. Connect
 * replaces the names in transitions, conditions and speeds with indexes, so that playing needs no
 * search by text. Problems are reported and leave an index of -1, and the rest of the plan is
 * still connected. The names of states and tags are also put in a store that outlives the
 * controllers.
 */
#include "engine/animation/AnimatorController.h"

#include "engine/animation/ClipTime.h"
#include "engine/content/AssetFile.h"

namespace {

// Keeps each name once and for good, so that whoever asks for a state's name may keep it.
std::string_view LastingName(std::string_view name) {
    // Elements of an unordered_set stay where they are when it grows, and nothing is erased from
    // this one, so the views into it remain good.
    static std::unordered_set<std::string> names;
    return *names.emplace(name).first;
}

void NameForGood(AnimatorState& state) {
    state.lastingName = LastingName(state.name);
    state.lastingTag = LastingName(state.tag);
}

}  // namespace

const AnimatorState* AnimatorLayer::Find(std::string_view state) const {
    const auto found =
        std::find_if(states.begin(), states.end(), [&](const auto& one) { return one.name == state; });
    return found == states.end() ? nullptr : &*found;
}

AnimatorState* AnimatorLayer::Find(std::string_view state) {
    // Casting const away is allowed here because this overload is called on a layer that isn't
    // const.
    return const_cast<AnimatorState*>(std::as_const(*this).Find(state));
}

AnimatorController::AnimatorController() = default;
AnimatorController::~AnimatorController() = default;

AnimatorController::AnimatorController(AnimatorPlan plan) : _plan(std::move(plan)) {
    Connect([](const std::string& problem) { Log::Error("a controller made by code: {}", problem); });
}

void AnimatorController::Read(AssetFile& file) {
    file.ReadAll(_plan);
    Connect([&](std::string problem) { file.Report(std::move(problem)); });
}

// Runs once the plan is complete. States must not be added or moved afterwards, as the indexes
// found here would no longer fit.
void AnimatorController::Connect(const std::function<void(std::string)>& report) {
    // If a name stands there twice, the later parameter is the one found.
    for (std::size_t i = 0; i < _plan.parameters.size(); ++i)
        _parameters[_plan.parameters[i].name] = static_cast<int>(i);
    const auto parameter = [&](const std::string& name, const std::string& user) {
        const int index = FindParameter(name);
        if (index < 0) report(user + " reads the parameter \"" + name + "\", which doesn't exist");
        return index;
    };

    for (AnimatorLayer& layer : _plan.layers) {
        // The keys are views of the names in the plan, which stays unchanged while this map lives.
        // It is filled before any transition is connected, so a state can lead to one further
        // down.
        std::unordered_map<std::string_view, int> states;
        for (std::size_t i = 0; i < layer.states.size(); ++i) {
            // A second state of the same name is reported and not entered; transitions lead to the
            // first, which is also the one that Find gives.
            if (!states.emplace(layer.states[i].name, static_cast<int>(i)).second)
                report("the state \"" + layer.states[i].name + "\" stands there twice");
        }
        const auto connect = [&](std::vector<AnimatorTransition>& transitions, const std::string& owner) {
            for (AnimatorTransition& transition : transitions) {
                const auto to = states.find(transition.to);
                transition.toIndex = to == states.end() ? -1 : to->second;
                if (transition.toIndex < 0)
                    report(owner + " leads to \"" + transition.to + "\", which doesn't exist");
                for (AnimatorCondition& condition : transition.conditions)
                    condition.parameterIndex = parameter(condition.parameter, owner);
            }
        };
        // An empty start is no mistake, as it stands for the first state.
        if (!layer.start.empty() && !states.contains(layer.start))
            report("the start state \"" + layer.start + "\" doesn't exist");
        connect(layer.fromAnywhere, "the way from anywhere");
        for (AnimatorState& state : layer.states) {
            connect(state.transitions, "the state \"" + state.name + "\"");
            // -1 stands both for no speed parameter and for an unknown one, but only the unknown
            // one is reported.
            state.speedIndex =
                state.speedParameter.empty() ? -1 : parameter(state.speedParameter, state.name);
            NameForGood(state);
            SortEvents(state);
            // A state without length has no pass that could be repeated, so its loop is switched
            // off.
            state.loop &= state.length > 0;
            // One state with tracks, in whichever layer, is enough to set this.
            _hasTracks |= !state.tracks.empty();
        }
    }
}

// Takes the first match in the order of layers and states. A state named "Run" without a clip name
// answers to "Run"; if its clip is called "RunFast", only to that.
float AnimatorController::ClipLength(std::string_view clip) const {
    for (const AnimatorLayer& layer : _plan.layers)
        for (const AnimatorState& state : layer.states)
            if ((state.clip.empty() ? state.name : state.clip) == clip) return state.length;
    return 0;
}

int AnimatorController::FindParameter(std::string_view name) const {
    const auto found = _parameters.find(name);
    return found == _parameters.end() ? -1 : found->second;
}

AnimatorState AnimatorController::MissingState(std::string_view name) {
    AnimatorState state;
    state.name = name;
    NameForGood(state);
    return state;
}

void AnimatorController::ReportMissing(std::string_view state) const {
    // The set remembers what was reported by this controller, so asking for the same state in each
    // frame logs one line.
    if (_missing.emplace(state).second)
        Log::Error("the animator controller \"{}\" has no state \"{}\"", Key(), state);
}
