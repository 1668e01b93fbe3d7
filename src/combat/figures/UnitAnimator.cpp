/*
 * Builds an animator's controller from a shared plan, the unit's own additions and the steps of
 * its skills. Derive copies the plan and merges the additions, AddSteps puts in a state and a clip
 * for each step through StepPlan, and then the figure turns clips into tracks. A name that is
 * already taken in the first layer wins over a derived step, so the unit's own states have to go
 * in before the steps.
 */
#include "combat/figures/UnitAnimator.h"

#include "combat/figures/Figure.h"
#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "tables/TableManager.h"
#include "tables/battle/Skill_Table.h"

namespace {

// The skills in the unit's slots, and those that only bear its name: its script may add them later.
OrderedSet<std::string> SkillNamesOf(const AIModule& unit) {
    OrderedSet<std::string> names;
    for (const auto& [slot, skill] : unit.SkillInventory()) names.Add(skill->SkillName());
    const std::string prefix = unit.TableKey() + "_skill_";
    for (const auto& [key, place] : TableManager::Instance()->Skill_Table().SkillPrograssHitIndexes())
        if (key.starts_with(prefix)) names.Add(place.MainKey);
    // Comes last, because either source above may have added the passive.
    if (const SkillData* passive = unit.PassiveSkill()) names.Remove(passive->SkillName());
    return names;
}

bool HasInSlot(const AIModule& unit, CharacterState slot, const std::string& skillName) {
    const SkillData* skill = unit.GetSkillData(slot);
    return skill && skill->SkillName() == skillName;
}

}  // namespace

void UnitAnimator::OnCreated() {
    // With a unit beside it, nothing is built yet: the steps depend on skills that the unit
    // doesn't have at this point.
    if (!Get<AIModule>()) Derive();
}

void UnitAnimator::Derive() {
    const auto base =
        controller ? controller.Get() : Assets::Current().Load<AnimatorController>("UnitStates");
    if (!base || base->Plan().layers.empty()) return;
    AnimatorPlan plan = base->Plan();
    plan.parameters.insert(plan.parameters.end(), parameters.begin(), parameters.end());
    plan.layers.insert(plan.layers.end(), layers.begin(), layers.end());
    // Taken only after the insertion above, which may move the layers and would leave an earlier
    // reference dangling.
    AnimatorLayer& layer = plan.layers.front();
    for (const AnimatorState& state : states) {
        std::erase_if(layer.states, [&](const AnimatorState& usual) { return usual.name == state.name; });
        layer.states.push_back(state);
    }

    Figure* figure = GetInChildren<Figure>();
    auto clips = figure ? figure->Whole().clips : OrderedMap<std::string, FigureClip>();
    // Without a unit, the states of this layer lose their events.
    if (const AIModule* unit = Get<AIModule>())
        AddSteps(layer, *unit, clips);
    else
        for (AnimatorState& state : layer.states) state.events.clear();
    // Has to follow AddSteps, which fills in the clips of the steps. States that bring their own
    // tracks keep them.
    for (AnimatorState& state : layer.states)
        if (const FigureClip* clip = clips.Find(state.name); figure && clip && state.tracks.empty())
            state.tracks = figure->Tracks(*clip, GetObject());
    SetController(std::make_shared<AnimatorController>(std::move(plan)));
}

const StepSettings* UnitAnimator::SettingsOf(std::string_view stepId) const {
    // The full id goes first, so an entry for one unit's step beats one under the short name. The
    // result points into the map and is null if neither is there.
    if (const StepSettings* settings = steps.Find(stepId)) return settings;
    constexpr std::string_view divider = "_skill_";
    const std::size_t place = stepId.find(divider);
    return place == stepId.npos ? nullptr : steps.Find(stepId.substr(place + divider.size()));
}

void UnitAnimator::AddSteps(AnimatorLayer& layer, const AIModule& unit,
                            OrderedMap<std::string, FigureClip>& clips) const {
    Figure* figure = GetInChildren<Figure>();
    for (const std::string& name : SkillNamesOf(unit)) {
        const auto rows = TableManager::Instance()->Skill_Table().GetReinforceSkills(name);
        const bool isNormalAttack = std::ranges::any_of(
            unit.NormalSkills, [&](CharacterState slot) { return HasInSlot(unit, slot, name); });
        for (int i = 0; i < std::ssize(rows); ++i) {
            const StepPlan::Step step{.row = rows[i],
                                      .next = i + 1 < std::ssize(rows) ? rows[i + 1] : nullptr,
                                      .skillName = name,
                                      .index = i,
                                      .isDash = HasInSlot(unit, CharacterState::Dash, name),
                                      .isNormalAttack = isNormalAttack,
                                      .isMonster = unit.CharType() != Consts::CHAR_TYPE::pc};
            const StepSettings* given = SettingsOf(rows[i]->tid);
            StepSettings settings = given ? *given : StepSettings();
            // The empty suffix stands for the step itself, which thus takes the same path as its
            // variants.
            settings.variants.emplace_back();
            for (const std::string& variant : settings.variants) {
                const std::string state = rows[i]->tid + variant;
                const StepSettings* own = SettingsOf(state);
                // A variant's own entry replaces the step's settings as a whole; the two are not
                // merged.
                const StepPlan plan(step, own ? *own : settings);
                if (!layer.Find(state)) layer.states.push_back(plan.State(variant));
                // Offered even if the state was there before, so that a state without tracks can
                // still get its poses.
                if (figure) clips.Add(state, plan.Clip(figure->Whole()));
            }
        }
    }
}
