/*
 * Swaps Riza between two sets of skills. NoCastSkillActive turns the stance on through
 * SpecialActive, SetStance records it in _isSpecial and selects the matching form of each pair in
 * StanceSkills, and SpecialUnActive takes it back. That happens when a skill of the stance fires
 * or when she dies. The particle follows the same flag, and _fade takes it out gradually.
 */
#include "combat/heroes/riza/RizaUnit.h"

#include "combat/heroes/kit/HeroEffects.h"
#include "combat/heroes/kit/SkillForms.h"
#include "state/stats/SkillInfo.h"
#include "tables/battle/SkillHitRows.h"

namespace {

constexpr SkillForms StanceSkills[] = {{CharacterState::Skill2, CharacterState::Skill7},
                                       {CharacterState::Skill3, CharacterState::Skill8}};
// What each raise of her special adds to the damage of the stance's skills.
constexpr float StanceDamagePerLevel = 0.05f;

}  // namespace

void RizaUnit::PassiveInit() {
    NoCastUnit::PassiveInit();
    SkillData* special = GetSkillData(CharacterState::Skill4);
    if (!special) return;
    SkillInfo& info = *special->GetSkillInfo();
    if (IsAwaken()) {
        info.AddCoolTimeAddtiveValue("awaken", ArgsOf(CharacterState::Skill4).Breakthrough(0, 1), true);
        special->UpdateMaxCoolTime();
    }
    // A negative total counts as 0, so the bonus can't turn into a loss. Three raises add 3 * 0.05
    // = 0.15 to the multiplier of Skill7 and of Skill8.
    const auto levels = static_cast<float>(std::max(info.TotalSkillReinforce(), 0));
    for (const SkillForms& forms : StanceSkills)
        if (SkillData* skill = GetSkillData(forms.other))
            skill->CusomMultiply += levels * StanceDamagePerLevel;
}

void RizaUnit::SetIsStriker(bool isStriker) {
    NoCastUnit::SetIsStriker(isStriker);
    SkillData* strike = GetSkillData(CharacterState::Skill8);
    const SkillData* special = GetSkillData(CharacterState::Skill4);
    if (isStriker && strike && special) strike->MaxCoolTime = special->MaxCoolTime;
}

void RizaUnit::OnEnabled() {
    NoCastUnit::OnEnabled();
    // Brings the particle in line with the flag, whatever state it was in when she was disabled.
    HeroEffects::Show(_specialParticle, _isSpecial);
}

void RizaUnit::Death() {
    NoCastUnit::Death();
    SpecialUnActive();
}

void RizaUnit::SkillFire(CharacterState slot, bool stateChange) {
    NoCastUnit::SkillFire(slot, stateChange);
    const bool isOfStance = std::ranges::count(StanceSkills, slot, &SkillForms::other) > 0;
    // The state is compared after the base has run, so a skill that didn't become her state leaves
    // the stance on.
    if (stateChange && isOfStance && GetCharacterState() == slot) SpecialUnActive();
}

void RizaUnit::NoCastSkillActive(CharacterState, SkillData& skill) {
    SpecialActive(skill);
    skill.CoolTimeOnly();
    // The base only does this while no skill plays.
    if (IsSkillPlay())
        Recycle();
    else if (ChangeDisableSoon)
        StrikeAndLeave();
}

// One who is called in for her special leaves when a skill's animation ends, and the stance has none.
void RizaUnit::StrikeAndLeave() {
    SkillSelectAndActive(CharacterState::Skill8, false);
    if (!IsSkillPlay()) HideModule();
}

void RizaUnit::SpecialActive(const SkillData& skill) {
    if (const Skill_Hit_TableData* hit = skill.GetSkillHitTableData(0, 0)) PlayVoiceSound(hit->tid);
    PlayFirstSound(skill);
    SetStance(true);
    // A fade from the last stance may still be running, and would go on lowering the alpha that is
    // set to 1 here.
    _fade.Stop();
    SetEffectAlpha(1);
    HeroEffects::Show(_specialParticle, true);
}

void RizaUnit::SpecialUnActive() {
    // Without this, a death after the stance has ended would start the fade over.
    if (!_isSpecial) return;
    SetStance(false);
    _fade.Restart(*this, DisableSpecialEffect());
}

void RizaUnit::SetStance(bool isOn) {
    _isSpecial = isOn;
    for (const SkillForms& forms : StanceSkills) forms.Select(*this, isOn);
}

Routine RizaUnit::DisableSpecialEffect() {
    // The share is turned round: 0.25 of the fade leaves an alpha of 0.75.
    return HeroEffects::Fade(*this, [this](float share) { SetEffectAlpha(1 - share); });
}

void RizaUnit::SetEffectAlpha(float alpha) const {
    HeroEffects::SetShare(_sepcialParticleRenderers, "_Alpha", alpha);
}
