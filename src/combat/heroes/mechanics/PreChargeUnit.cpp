/*
 * Puts a charge between asking for a skill and firing it. SkillActive sends a slot in
 * _preChargeSkill to StartCharge, and the release of its button, or the computer at full charge,
 * leads through the stored callback to ChargeSkillActive and HeroUnit's SkillActive.
 * _aniChargedState names the charging slot throughout: it refuses other presses, picks the
 * animation and tells ChargeCancle what to end. Staggering, death, disabling and a forbidden skill
 * all end a charge through ChargeCancle.
 */
#include "combat/heroes/mechanics/PreChargeUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/SkillButton.h"
#include "combat/battle/hud/SkillButtonController.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "engine/animation/ParticleEffect.h"
#include "tables/battle/SkillRows.h"

void PreChargeUnit::PassiveInit() {
    HeroUnit::PassiveInit();
    _hitState.AddOnStateChangedEvent(this, &PreChargeUnit::HitStateChange);
    for (auto& [slot, charge] : _preChargeSkill) {
        charge.Init(*this, slot);
        SkillData* skill = GetSkillData(slot);
        if (!skill) continue;
        // The slot is copied into the callback, which outlives this loop.
        skill->CustomSkillOnEvent.Add(this, [this, charging = slot] {
            if (Focurs()) DimOtherButtons(charging);
        });
        skill->CustomSkillOffEvent.Add(this, [this] { DimOtherButtons(CharacterState::None); });
    }
}

void PreChargeUnit::DimOtherButtons(CharacterState charging) const {
    const auto* buttons = !IsPvp() && Battle() ? Battle()->SkillButtonController() : nullptr;
    if (!buttons) return;
    // With None the condition fails for every slot, so each veil is taken off.
    for (const auto& [slot, skill] : _skillInventory)
        if (SkillButton* button = buttons->GetSkillButton(slot))
            HeroEffects::Show(button->PassibleDim, charging != CharacterState::None && slot != charging &&
                                                       slot != CharacterState::Dash);
}

void PreChargeUnit::SelectEvent(ControllState previous) {
    HeroUnit::SelectEvent(previous);
    // A charge that is running when the selection changes needs its button view and the dimming
    // set again.
    if (!IsCharging()) return;
    if (SkillButton* button = OwnSkillButton(_aniChargedState)) button->SkillOnView(true);
    DimOtherButtons(_aniChargedState);
}

bool PreChargeUnit::SkillButtonInputDown(CharacterState slot, bool force, bool fromAuto) {
    if (IsCharging() && slot != CharacterState::Dash) return false;
    return HeroUnit::SkillButtonInputDown(slot, force, fromAuto);
}

void PreChargeUnit::SkillButtonInputUp(CharacterState slot) {
    // Only the release of the charging slot fires it; letting go of another button leaves the
    // charge alone.
    if (IsCharging() && slot == _aniChargedState) _preChargeSkill[slot].Active();
    HeroUnit::SkillButtonInputUp(slot);
}

void PreChargeUnit::SkillActive(CharacterState slot, bool stateChange) {
    const SkillData* skill = GetActiveSkillData();
    if (!skill) return;
    if (_preChargeSkill.Contains(slot)) {
        if (skill->IsAniPlay) return;
        // A slot that is asked for while a charge runs falls through: the charge is dropped and
        // the skill starts without a rank's animation.
        if (!IsCharging()) return StartCharge(slot, stateChange);
    }
    ChargeCancle();
    HeroUnit::SkillActive(slot, stateChange);
}

void PreChargeUnit::StartCharge(CharacterState slot, bool stateChange, PreChargeSkillData::Request request) {
    ChargeCancle();
    _aniChargedState = slot;
    PreChargeSkillData& charge = _preChargeSkill[slot];
    charge.StateChange = stateChange;
    // Wraps the caller's own `fire`. _aniChargedState must still name the slot while the skill
    // starts, or StepAnimation would leave out the rank's key; it is cleared before the caller's
    // part runs, which therefore sees no charge.
    request.fire = [this, slot, onFired = std::move(request.fire)] {
        ChargeSkillActive(slot, _preChargeSkill[slot]);
        _aniChargedState = CharacterState::None;
        if (onFired) onFired();
    };
    charge.ChargeStart(std::move(request));
}

void PreChargeUnit::ChargeSkillActive(CharacterState slot, const PreChargeSkillData& data) {
    if (const SkillData* skill = GetSkillData(slot)) skill->CustomSkillOffEvent();
    AiPathUpdate(false, false);
    SetCurrentActiveSkill(slot);
    // Goes straight to the base: this class's own SkillActive would call ChargeCancle and lose the
    // rank before the animation is chosen.
    HeroUnit::SkillActive(slot, data.StateChange);
}

std::string PreChargeUnit::StepAnimation(SkillData& skill, const Skill_TableData& row) {
    const bool isCharged = skill.Slot == _aniChargedState;
    // A row "a" with the rank key "_2" plays "a_2"; below the first rank, or without a charge, it
    // plays plain "a".
    skill.PreChargeKey = isCharged ? _preChargeSkill[skill.Slot].GetAnimationKey().value_or("") : "";
    return row.tid + skill.PreChargeKey;
}

void PreChargeUnit::ChargeCancle() {
    // Cleared first, so a call that comes back here from the off event returns at once.
    const CharacterState slot = std::exchange(_aniChargedState, CharacterState::None);
    if (slot == CharacterState::None) return;
    if (const SkillData* skill = GetSkillData(slot)) skill->CustomSkillOffEvent();
    _preChargeSkill[slot].ChargeStop();
}

void PreChargeUnit::HitStateChange(HitState, HitState state) {
    // Recovering or standing up doesn't end a charge; all other hit states do.
    if (state != HitState::None && state != HitState::StandUp) ChargeCancle();
}

// Skill1 answers to this switch and the other slots to OtherSkillTotalValueUpdate, so forbidding
// one kind leaves a charge of the other running.
void PreChargeUnit::NormalSkillTotalValueUpdate(bool allowed) {
    HeroUnit::NormalSkillTotalValueUpdate(allowed);
    if (!allowed && _aniChargedState == CharacterState::Skill1) ChargeCancle();
}

void PreChargeUnit::OtherSkillTotalValueUpdate(bool allowed) {
    HeroUnit::OtherSkillTotalValueUpdate(allowed);
    if (!allowed && _aniChargedState != CharacterState::Skill1) ChargeCancle();
}

void PreChargeUnit::StatDeathEvent() {
    ChargeCancle();
    HeroUnit::StatDeathEvent();
}

void PreChargeUnit::OnDisabled() {
    HeroUnit::OnDisabled();
    ChargeCancle();
}
