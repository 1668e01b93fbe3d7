#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/animation/StateBehaviour.h"
#include "engine/base/Ordered.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <vector>

ENUM(AnimatorParameterKind, Float, Int, Bool, Trigger)

struct AnimatorParameter {
    std::string name;
    AnimatorParameterKind kind = AnimatorParameterKind::Float;
    float value = 0;  // at the start; 1 for true
    FIELDS(AnimatorParameter, name, kind, value)
};

// Set and Unset are for truth values and triggers. A trigger is used up by the transition that it starts.
ENUM(AnimatorCheck, Set, Unset, Above, Below, Equals, Differs)

struct AnimatorCondition {
    std::string parameter;
    AnimatorCheck check = AnimatorCheck::Set;
    float value = 0;
    FIELDS(AnimatorCondition, parameter, check, value)

    int parameterIndex = -1;  // found by the controller
};

// A way from one state to another, taken as soon as all conditions hold.
struct AnimatorTransition {
    std::string to;
    std::vector<AnimatorCondition> conditions;
    // Not before the state has reached this time: 1 is the end of the clip. In a looping state a time up to 1
    // comes again in every pass.
    std::optional<float> exitTime;
    float fade = 0;    // seconds in which both states live
    float offset = 0;  // the time at which the new state starts
    FIELDS(AnimatorTransition, to, conditions, exitTime, fade, offset)

    int toIndex = -1;  // found by the controller
};

// The authored settings of one state behaviour, in content { "class": "SkillStateMachine", "_moveLength": 2
// }.
class BehaviourSettings {
public:
    BehaviourSettings() = default;
    template <std::derived_from<StateBehaviour> T>
    explicit BehaviourSettings(T behaviour)
        : BehaviourSettings(std::make_shared<const T>(std::move(behaviour)), &Copy<T>) {}
    using CopyFunction = std::unique_ptr<StateBehaviour> (*)(const StateBehaviour&);
    BehaviourSettings(std::shared_ptr<const StateBehaviour> original, CopyFunction copy)
        : _original(std::move(original)), _copy(copy) {}

    template <class T>
    static std::unique_ptr<StateBehaviour> Copy(const StateBehaviour& original) {
        return std::make_unique<T>(static_cast<const T&>(original));
    }
    // A behaviour of an animator's own; none when content named an unknown class.
    std::unique_ptr<StateBehaviour> Make() const { return _original ? _copy(*_original) : nullptr; }

private:
    std::shared_ptr<const StateBehaviour> _original;
    CopyFunction _copy = nullptr;
};

template <>
struct FieldFormat<BehaviourSettings> {
    static void Read(const boost::json::value& value, BehaviourSettings& field, FieldReader& reader);
};

// A state plays one clip. Where the clip has no name of its own, it has the state's.
struct AnimatorState : AnimationClip {
    std::string name;
    std::string tag;
    float speed = 1;
    std::string speedParameter;                   // a number that the speed is multiplied with
    std::vector<AnimatorTransition> transitions;  // the first that can be taken is taken
    std::vector<BehaviourSettings> behaviours;
    FIELDS(AnimatorState, name, clip, length, loop, events, tracks, tag, speed, speedParameter, transitions,
           behaviours)

    // Found by the controller. These names stay good for the whole run.
    int speedIndex = -1;
    std::string_view lastingName;
    std::string_view lastingTag;
};

// States of which one plays at a time, or two during a cross-fade.
struct AnimatorLayer {
    std::string name;
    float weight = 1;   // how much of its tracks shows
    std::string start;  // the state to begin with; empty for the first one
    std::vector<AnimatorState> states;
    // Ways from every state, tried before the state's own. They lead back into the playing state only on a
    // trigger.
    std::vector<AnimatorTransition> fromAnywhere;
    FIELDS(AnimatorLayer, name, weight, start, states, fromAnywhere)

    const AnimatorState* Find(std::string_view state) const;
    AnimatorState* Find(std::string_view state);
};

// What a controller consists of, to be read, changed and extended before animators use it.
struct AnimatorPlan {
    std::vector<AnimatorParameter> parameters;
    std::vector<AnimatorLayer> layers;
    FIELDS(AnimatorPlan, parameters, layers)
};

// The states of a model or a screen, shared by all animators that play it. It comes from a content file or is
// made by code, for example from a base controller and one more state for each row of a table:
//
//     AnimatorPlan plan = base->Plan();
//     for (const auto* row : skills) plan.layers[0].states.push_back(StateOf(*row));
//     animator.SetController(std::make_shared<AnimatorController>(std::move(plan)));
//
// Once made, it never changes.
class AnimatorController final : public Asset {
public:
    AnimatorController();
    explicit AnimatorController(AnimatorPlan plan);
    ~AnimatorController() override;
    void Read(AssetFile& file) override;

    const AnimatorPlan& Plan() const { return _plan; }
    // The length of a clip in seconds; 0 when no state has it.
    float ClipLength(std::string_view clip) const;
    // The place of a parameter in the plan, or -1.
    int FindParameter(std::string_view name) const;
    bool HasTracks() const { return _hasTracks; }
    // An empty state in the place of one that the controller doesn't have, which is reported once.
    static AnimatorState MissingState(std::string_view name);
    void ReportMissing(std::string_view state) const;

private:
    void Connect(const std::function<void(std::string)>& report);

    AnimatorPlan _plan;
    std::unordered_map<std::string, int, ordered::TextHash, std::equal_to<>> _parameters;
    bool _hasTracks = false;
    mutable std::unordered_set<std::string> _missing;
};
