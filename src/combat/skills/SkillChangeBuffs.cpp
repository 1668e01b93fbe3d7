/*
 * Switches a hero between two sets of skills and keeps the HUD buttons in line. IsSkillChange
 * holds the current form, and SwapNormalAttack lets the rest of a switch go on only when that flag
 * really changes. When a form's buff ends, EndEvent breaks off a normal attack in progress and
 * calls ChangeBack, which each buff may order in its own way.
 */
#include "combat/skills/SkillChangeBuffs.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/SkillButtonController.h"
#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"

namespace {

void FreeSpecialSkill(const AIModule& hero) {
    hero.GetSkillData(CharacterState::Skill4)->SkillUseData.SetSkillEnable(true);
}

}  // namespace

void ShowSkillForm(const AIModule& hero, CharacterState usual, CharacterState other, bool showsOther) {
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    SkillButtonController* buttons = battle ? battle->SkillButtonController() : nullptr;
    if (!buttons || battle->SelectModule() != &hero) return;
    // A skill that the battle ignores stays hidden in either form.
    buttons->SetActiveSkill(usual, !showsOther && !battle->IsIgnoreSkill(usual));
    buttons->SetActiveSkill(other, showsOther && !battle->IsIgnoreSkill(other));
}

bool SwapNormalAttack(AIModule& hero, bool changed) {
    // NextNormalSelect steps on instead of setting a form, so a second call for the same form
    // would leave the attack out of line with the flag.
    if (hero.IsSkillChange == changed) return false;
    hero.IsSkillChange = changed;
    hero.NextNormalSelect();
    ShowSkillForm(hero, CharacterState::Skill1, CharacterState::Skill11, changed);
    return true;
}

void SetSkillSetChanged(AIModule& hero, bool changed) {
    if (!SwapNormalAttack(hero, changed)) return;
    hero.NextSkillState(CharacterState::Skill2);
    hero.NextSkillState(CharacterState::Skill3);
    ShowSkillForm(hero, CharacterState::Skill2, CharacterState::Skill7, changed);
    ShowSkillForm(hero, CharacterState::Skill3, CharacterState::Skill8, changed);
}

void SkillChangeBuffBase::ChangeEvent(bool active) {
    if (!active) ForceEnd();
}

void SkillChangeBuffBase::EndEvent() {
    // LeaveForm and the overrides use Skill4's data without a check, so a hero without it stops
    // here.
    if (!_aiModule || !_aiModule->GetSkillData(CharacterState::Skill4)) return;
    _aiModule->SetCombo(false);
    // Has to come before ChangeBack, which moves SelectNormalSkill on to the other attack.
    if (_aiModule->CurrentActiveSkill() == _aiModule->SelectNormalSkill() && _aiModule->IsSkillPlay())
        _aiModule->GetActiveSkillData()->ForceEnd = true;
    ChangeBack();
}

void SkillChangeBuffBase::ChangeBack() {
    SetSkillSetChanged(*_aiModule, false);
    LeaveForm();
}

void SkillChangeBuffBase::LeaveForm() {
    FreeSpecialSkill(*_aiModule);
    _aiModule->CustomUnitEvent("off");
    _aiModule->MoveSpeedUpdate();
}

void ZazuSpeicalBuff::ChangeBack() {
    LeaveForm();
    SetSkillSetChanged(*_aiModule, false);
}

void DiziverSkillBuff::ChangeBack() {
    _aiModule->SetBool("Custom", false);
    SwapNormalAttack(*_aiModule, false);
    _aiModule->CustomUnitEvent("off");
    FreeSpecialSkill(*_aiModule);
}
