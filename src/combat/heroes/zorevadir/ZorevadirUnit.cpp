/*
 * Both hooks do their own work before they hand on to the base, so the cooldown is cleared and the
 * passive's flag raised by the time it runs.
 */
#include "combat/heroes/zorevadir/ZorevadirUnit.h"

#include "combat/skills/BaseCustomBuff.h"

bool ZorevadirUnit::SkillAnimationEnterEvent(const SkillStep& step) {
    if (CurrentActiveSkill() == CharacterState::Skill1 && step.prograss == 1)
        if (SkillData* activeA = GetSkillData(CharacterState::Skill2)) activeA->CoolTimeClear();
    return HeroUnit::SkillAnimationEnterEvent(step);
}

void ZorevadirUnit::HitToOther(const Hit& hit) {
    if (_passiveBuff) _passiveBuff->SetCustomBool(true);
    HeroUnit::HitToOther(hit);
}
