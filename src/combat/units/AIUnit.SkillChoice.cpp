/*
 * Chooses a unit's next skill and keeps the timer and spacing around its actions.
 * SkillRandomSelect stores what ChooseSkill returns, which is a normal attack, a skill that takes
 * precedence, or a weighted draw by DrawSkill; None means that nothing can be used now.
 * ActionTimeCheck and its stop share one flag that tells whether the waiting time is over.
 */
#include "combat/units/AIUnit.h"
#include "combat/battle/CombatControllerBase.h"
#include "combat/skills/BaseCustomBuff.h"
#include "combat/skills/SkillData.h"
#include "engine/base/Random.h"
#include "engine/object/Transform.h"

namespace {

bool CanBeUsedNow(const SkillData* skill) { return skill && skill->SkillUseData.Possible(); }

}  // namespace

void AIUnit::SkillRandomSelect() {
    _localReSelectSkillTime = 0;
    SetCurrentActiveSkill(ChooseSkill());
}

CharacterState AIUnit::ChooseSkill() {
    const bool attacks = BuffPassAttack();
    if (!attacks && !BuffPassSkill()) return CharacterState::None;
    for (const auto& [slot, skill] : _skillInventory) skill->UpdateNotEnoughDp();

    const SkillData* normal = GetSkillData(SelectNormalSkill());
    // With automatic control off, a player's unit that may attack uses its normal attack alone,
    // and waits with None if that isn't ready.
    const bool savesSkills =
        IsPlayerTeam && normal && Battle() && Battle()->AutoControllMode() == AutoControllState::AutoOff;
    if (attacks && (savesSkills || !BuffPassSkill()))
        return CanBeUsedNow(normal) ? SelectNormalSkill() : CharacterState::None;
    // A skill named here skips the draw, whatever the weights are.
    if (const auto first = SkillBeforeDraw()) return *first;
    return DrawSkill(attacks);
}

CharacterState AIUnit::DrawSkill(bool attacksToo) {
    const int total = TotalWeight();
    if (total <= 0) return CharacterState::None;
    // With attacks, a draw that falls on the border between two skills goes to the first.
    const int draw = Random::Range(0, total) + (attacksToo ? 0 : 1);
    int sum = 0;
    for (const auto& [slot, skill] : _skillInventory) {
        if (slot == CharacterState::Dash || slot == CharacterState::Passive || !CanBeUsedNow(skill.get()))
            continue;
        if ((!attacksToo && IsNormalSkill(slot)) || !MayDraw(slot, attacksToo)) continue;
        // A draw whose skill isn't ready in its present form passes on, but not to a dash or a swap skill.
        if (skill->Weight == 0) continue;
        sum += skill->Weight;
        // Each skill covers the stretch of the sum that its weight adds. With weights 3 and 2, a
        // draw of 3 still goes to the first skill and a draw of 4 to the second.
        if (draw > sum) continue;
        if (!attacksToo) return slot;
        if (IsNormalSkill(slot)) return DrawnNormalSkill();
        if (const CharacterState form = SelectSkillState(slot); CanBeUsedNow(GetSkillData(form))) return form;
    }
    return CharacterState::None;
}

void AIUnit::KeepDistanceActive(glm::vec3 away, float attackRange, float range) {
    // For an attack range of 10 the unit wants 9. At 6 it heads for a point 9 from where it
    // stands, and at 9 or more it stops and lets its speed fade out.
    const float wanted = attackRange * 0.9f;
    if (range >= wanted) return AiPathUpdate(false, true);
    AiPathUpdate(true, false);
    AiMove(Position() + SafeNormalize(away) * wanted);
}

void AIUnit::ForceActionTimeController(bool stop) {
    if (stop)
        ActionTimeCheckStop();
    else
        _actionTimeEnd = false;
}

Routine AIUnit::ActionTimeCheck(float time) {
    _actionTimeEnd = false;
    // Time is counted in the unit's own time, frame by frame; a time of zero ends at once without
    // waiting.
    for (float passed = 0; passed < time; passed += UnitDeltaTime()) co_await NextFrame();
    _actionTimeEnd = true;
}

void AIUnit::ActionTimeCheckStop() {
    StopRoutine("ActionTimeCheck");
    // A stopped routine never reaches its last line, so the flag is set here, or the action would
    // seem to go on.
    _actionTimeEnd = true;
}

void AIUnit::TestBuff() {
    SetCurrentActiveSkill(CharacterState::None);
    ForceActionTimeController(true);
    IndicatorAllOff();
    CustomBuffData::AddToSelf("debuff_seonangnamu_groggy", *this, nullptr);
}
