#pragma once

#include "combat/figures/StepPlan.h"
#include "engine/animation/Animator.h"

class AIModule;

// The animator of a figure. Nobody writes its controller: it begins with the states that all units share,
// adds one for each step of the unit's skills, and takes the poses from the figure. Without a unit beside it,
// as in the lobby, it has the shared states alone.
class UnitAnimator : public Animator {
public:
    // By the step's id, which may leave out the unit: "normal_01" for "CH_noa_01_skill_normal_01". A variant
    // plays as its step does, unless it stands here, too.
    OrderedMap<std::string, StepSettings> steps;
    // Beside the usual ones, or in their place.
    std::vector<AnimatorParameter> parameters;
    std::vector<AnimatorState> states;
    std::vector<AnimatorLayer> layers;  // over the one that all these are in
    FIELDS(UnitAnimator, steps, parameters, states, layers)

    // Makes the controller, from the one that it has or else the shared one. A unit asks for it once it has
    // its skills.
    void Derive();

    void OnCreated() override;

private:
    const StepSettings* SettingsOf(std::string_view stepId) const;
    void AddSteps(AnimatorLayer& layer, const AIModule& unit,
                  OrderedMap<std::string, FigureClip>& clips) const;
};
