/*
 * Fires a custom skill when a unit that the owner may attack enters a trigger volume.
 * InitCustomSkillOnly binds the skill and switches the volume and its particles on; Stop switches
 * them off and leaves the skill bound.
 */
#include "combat/skills/CustomSkillCollider.h"

#include "combat/skills/CustomSkill.h"
#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/physics/Collider.h"

void CustomSkillCollider::Init() {
    _collider = Get<Collider>();
    _aiModule = GetInParent<AIModule>();
}

void CustomSkillCollider::InitCustomSkillOnly(CustomSkill& customSkill) {
    _customSkill = &customSkill;
    Init();
    if (_collider) _collider->SetEnabled(true);
    if (!_particleSystem) return;
    _particleSystem->loop = true;
    _particleSystem->Play();
}

void CustomSkillCollider::Stop() {
    if (_collider) _collider->SetEnabled(false);
    // Only the looping ends here; the effect itself is not told to stop.
    if (_particleSystem) _particleSystem->loop = false;
}

void CustomSkillCollider::OnTriggerEntered(Collider& other) {
    const AIModule* unit = Utils::GetAiModule(other);
    if (unit && _customSkill && _aiModule && _aiModule->AttackTribeCheck(*unit, true))
        _customSkill->CustomSkillActive();
}
