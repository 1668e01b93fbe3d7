#pragma once

#include "combat/figures/FigureDesign.h"
#include "combat/skills/AiModuleAnimationEventBase.h"
#include "combat/units/UnitStates.h"
#include "engine/animation/AnimatorController.h"

#include <optional>
#include <string>
#include <vector>

struct Skill_TableData;

// What a unit's file says about one step of a skill. What it leaves out follows from the step's rows.
struct StepSettings {
    std::optional<float> length;  // seconds
    // When each hit row strikes, in seconds. Rows past the end of the list are left to the unit's script.
    std::optional<std::vector<float>> hits;
    bool scriptStrikes = false;        // the figure moves to those times, but its script deals the hits
    std::vector<std::string> strikes;  // of the figure; they take turns
    std::optional<float> move;         // how far the step carries the unit forward
    float moveInput = 0;               // the share of its speed at which the player may move and turn it
    std::optional<SkillCancelState> cancel;
    std::optional<bool> superArmor, perfectDefense;
    std::string speedParameter;
    // The step repeats, hits and all, until the unit's script sets this switch of the animator.
    std::string holdUntil;
    std::vector<AiModuleAnimationEventData> events;  // beside the hits, sounds and indicators
    std::vector<AnimatorTransition> transitions;     // tried before the usual ones
    std::vector<BehaviourSettings> behaviours;       // in place of the one that drives the step
    // More states that play the same step, by what stands behind the step's id in their names.
    std::vector<std::string> variants;
    FIELDS(StepSettings, length, hits, scriptStrikes, strikes, move, moveInput, cancel, superArmor,
           perfectDefense, speedParameter, holdUntil, events, transitions, behaviours, variants)
};

// Works out the animator's state for one step of a skill: its length, an attack event for each hit row with
// its sound and indicator, what may cut it off, and where it leads. Monsters wind up longer than heroes, and
// longer still under an indicator, so that a player can get away.
class StepPlan {
public:
    struct Step {
        const Skill_TableData* row = nullptr;
        const Skill_TableData* next = nullptr;  // none after the last
        std::string skillName;
        int index = 0;
        bool isDash = false;
        bool isNormalAttack = false;
        bool isMonster = false;
    };

    StepPlan(Step step, StepSettings settings);

    // Without tracks.
    AnimatorState State(const std::string& variant = {}) const;
    // The figure winds up before each hit, and strikes with it.
    FigureClip Clip(const FigureDesign& figure) const;

private:
    std::vector<float> UsualHitTimes() const;
    float Share(float seconds) const { return seconds / _length; }
    float LastHit() const { return _hits.empty() ? _length / 2 : _hits.back(); }
    BehaviourSettings Driver() const;
    BehaviourSettings Events() const;
    std::vector<AnimatorTransition> Transitions(const std::string& variant) const;
    std::string StrikeOf(const FigureDesign& figure, int hit) const;

    Step _step;
    StepSettings _settings;
    std::vector<float> _hits;
    float _length = 1;
};
