/*
 * Passes his landed hits on to the passive buff, prepares the renderer for the glow and raises
 * stack limits once he is awakened. The buff is kept from PassiveInit and may be missing, so it is
 * checked at each hit.
 */
#include "combat/heroes/dezidev/DezidevUnit.h"

#include "combat/skills/BaseCustomBuff.h"
#include "engine/render/Renderer.h"

void DezidevUnit::EffectInit() {
    HeroUnit::EffectInit();
    _customEffect.Init(*this, {_skinned}, _customEffectKey);
}

void DezidevUnit::PassiveInit() {
    _passiveBuff = AddPassiveBuffs();
    if (!IsAwaken()) return;
    for (const CharacterState slot : {CharacterState::Skill2, CharacterState::Skill3, CharacterState::Dash})
        if (SkillData* skill = GetSkillData(slot)) skill->SkillUseData.SetMaxStack(2);
}

void DezidevUnit::HitToOther(const Hit& hit) {
    // Told before the base class handles the hit, so the buff already knows of it by then.
    if (_passiveBuff) _passiveBuff->SetCustomBool(true);
    HeroUnit::HitToOther(hit);
}

void DezidevUnit::OnDisabled() {
    HeroUnit::OnDisabled();
    _customEffect.Finish();
}
