/*
 * Fires the passive's hit before the base enters a step; PassiveInit must have found its row, or
 * OnPassive does nothing.
 */
#include "combat/heroes/sinsi/SinsiUnit.h"

#include "tables/battle/SkillHitRows.h"

void SinsiUnit::PassiveInit() {
    const SkillData* passive = PassiveSkill();
    if (!passive) return;
    _passiveCooltime = passive->MaxCoolTime;
    _hitData = PassiveHit();
}

bool SinsiUnit::SkillAnimationEnterEvent(const SkillStep& step) {
    OnPassive();
    return HeroUnit::SkillAnimationEnterEvent(step);
}

void SinsiUnit::OnPassive() {
    if (!_hitData || _rest.Running()) return;
    AnimationAttackActiveEvent(_hitData->tid, {});
    ShowParticle(_hitData->projectile_prefab);
    // While this wait runs, _rest.Running() turns further steps away; awakened, she starts none.
    if (!IsAwaken()) _rest.Restart(*this, WaitPassive());
}

Routine SinsiUnit::WaitPassive() { co_await UnitSeconds(_passiveCooltime); }
