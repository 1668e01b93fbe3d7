/*
 * Splits a hero's skills into two kinds by looking the slot up in _noCastSkill: listed slots take
 * effect at once, while the rest go down HeroUnit's usual path. A press enters at
 * SkillButtonInputDown and, if it is taken, goes on to SkillActive and SkillFire, where the two
 * kinds part. _isPressed is up only while a press is being answered, which lets SkillActive tell
 * the player's press from other calls and take the hero over from the computer.
 */
#include "combat/heroes/mechanics/NoCastUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "tables/battle/SkillRows.h"

#include <algorithm>

NoCastUnit::NoCastUnit() {
    _selectionRules = {.coolingRefusesStart = true,
                       .forceNeedsStack = false,
                       .dashInterruptsInHitLag = false,
                       .hitLagOnlyForCooling = true};
}

bool NoCastUnit::IsNoCast(CharacterState slot) const {
    return std::ranges::find(_noCastSkill, slot) != _noCastSkill.end();
}

// A slot without a cast moves only _realActiveSkill, so the skill that is running stays the
// current one.
void NoCastUnit::SetCurrentActiveSkill(CharacterState slot) {
    if (IsNoCast(slot))
        _realActiveSkill = slot;
    else
        HeroUnit::SetCurrentActiveSkill(slot);
}

bool NoCastUnit::SkillButtonInputDown(CharacterState slot, bool force, bool fromAuto) {
    if (!fromAuto && IsPvp() && Battle()) Battle()->ToForceAutoOff();
    // Recorded before TakesPress, so a refused press still counts as held down.
    SkillButtonPress.Set(slot, true);
    if (!TakesPress(slot)) return false;
    const bool isDash = slot == CharacterState::Dash;
    AiStateSwipeDelayReset();
    if (!isDash) _onInputDownEvent.OnCustomEvent(slot);
    _isPressed = true;
    SkillSelectAndActive(slot, force);
    // SkillActive may not have been reached, or may have returned early; a flag left up would make
    // its next call look like a press.
    _isPressed = false;
    return !isDash;
}

void NoCastUnit::TakeOverFromComputer(CharacterState slot) {
    if (slot == CharacterState::Dash) {
        if (!IsNoCast(slot)) MoveStop();
        return;
    }
    if (GetPlayState() != PlayState::Player || GetControllState() != ControllState::Selected || !Battle())
        return;
    if (slot == CharacterState::Skill9 && Battle()->AutoControllMode() == AutoControllState::AllAuto) return;
    if (!IsNoCast(slot)) MoveStop();
    Battle()->AllPlayerAutoOffAttackOrder();
}

void NoCastUnit::SkillActive(CharacterState slot, bool stateChange) {
    SkillData* skill = GetSkillData(slot);
    if (!skill) return;
    skill->UseTargetQuaternion = false;
    skill->TargetQuaternion = {1, 0, 0, 0};
    // Lowered before the skill fires, so a nested SkillActive doesn't take the hero over a second
    // time.
    if (std::exchange(_isPressed, false)) TakeOverFromComputer(slot);
    SkillFire(slot, stateChange);
}

void NoCastUnit::SkillFire(CharacterState slot, bool stateChange) {
    if (!IsNoCast(slot)) return HeroUnit::SkillFire(slot, stateChange);
    const auto skill = _skillInventory.Get(slot);
    if (!skill) return;
    if (skill->CanComboInput) {
        skill->ComboButtonInput();
        SetCombo(true);
    }
    // Without a state change the call can only feed a combo; nothing is paid and no cooldown
    // starts.
    if (!stateChange) return;
    NoCastSkillActive(slot, *skill);
    if (IsSkillPlay()) return;
    // A skill that the computer has only picked would keep it from taking its chase up again.
    if (IsSkillActive() && GetCharacterState() != CurrentActiveSkill())
        SetCurrentActiveSkill(CharacterState::None);
    Recycle();
}

void NoCastUnit::NoCastSkillActive(CharacterState, SkillData& skill) {
    PayForNoCast(skill);
    PlayVoiceSound(skill, 0);
    skill.CoolTimeOnly();
}

void NoCastUnit::PayForNoCast(const SkillData& skill) {
    DpChange(-skill.GetCostDP(*this));
    if (Battle()) Battle()->TheWorldPointChange(static_cast<float>(skill.GetSkillTableData(0)->charge_sp));
    PlayFirstSound(skill);
}

glm::quat NoCastUnit::Rot(CharacterState slot) const {
    // Only a slot without a cast follows the aim, and only while Focurs() holds; otherwise the
    // hero's own rotation counts.
    return IsNoCast(slot) && Focurs() ? AimRotation(LastPivotRotate) : Rotation();
}
