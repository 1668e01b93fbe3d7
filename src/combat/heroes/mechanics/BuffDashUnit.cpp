/*
 * Carries out a dash within a single call: the buff goes on, the animation exit is raised at once
 * and the run is taken up again. SkillFire has to note the run before the base class handles the
 * skill, since DashByBuff relies on that note.
 */
#include "combat/heroes/mechanics/BuffDashUnit.h"

#include "tables/battle/SkillHitRows.h"

BuffDashUnit::BuffDashUnit() {
    _selectionRules = {.coolingRefusesStart = true,
                       .forceNeedsStack = false,
                       .dashInterrupts = false,
                       .asksComboInput = false,
                       .hitLagOnlyForCooling = true};
    _stepFade = 0;
    _paysForEveryStep = true;
}

void BuffDashUnit::SkillFire(CharacterState slot, bool stateChange) {
    using enum CharacterState;
    const CharacterState state = GetCharacterState();
    // A call without a state change keeps the earlier note.
    if (stateChange) _isRun = state == RunStart || state == Run || state == RunEnd;
    HeroUnit::SkillFire(slot, stateChange);
}

void BuffDashUnit::SkillStateChangeEvent(CharacterState slot) {
    const auto skill = _skillInventory.Get(slot);
    const Skill_TableData* row = skill ? skill->CurrnetSkillTalbeData() : nullptr;
    if (IsDead() || !row) return;
    if (slot != CharacterState::Dash)
        SkillCrossFade(slot, skill->GetCostDP(*this), *row, skill->PrograssIndex);
    GlobalCoolTimeCheck();
    skill->SkillActive(false);
    if (skill->FirstCombo()) skill->SetUseCount(skill->UseCount() + 1);
    if (slot == CharacterState::Dash) DashByBuff(*skill);
}

void BuffDashUnit::DashByBuff(const SkillData& dash) {
    // Just the first buff of the first hit is given; without one the dash still ends below.
    if (const Skill_Hit_TableData* hit = dash.GetSkillHitTableData(0, 0); hit && !hit->buff_names.empty())
        AddBuff({.row = BuffRow(hit->buff_names.front()),
                 .skillInfo = GetSkillInfoFromBuffTid(hit->buff_names.front(), dash),
                 .source = this,
                 .applyTarget = hit->apply_target});
    // Kept over the exit event, so that a hero back in its run has the pace it had before.
    const float pace = VelocityPrograss;
    SkillAnimationExitEvent(0, true);
    if (!_isRun) return;
    VelocityPrograss = pace;
    SetCharacterState(CharacterState::Run);
}
