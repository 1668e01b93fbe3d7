/*
 * Turns the time of a charge into the strength of one blow. CustomSkillOn resets the blow's custom
 * data and starts the charge, OnCharged shows its progress on the particle and the figure, and
 * CustomSkillActive stores damage and scale before it strikes. ExitCustomEvent puts the rim light
 * out, also when no blow was struck.
 */
#include "combat/heroes/devorevo/CH_devorevoCharge.h"

#include "combat/heroes/kit/HeroEffects.h"
#include "combat/units/AIModule.h"
#include "engine/object/Object.h"
#include "tables/battle/SkillHitRows.h"

void CH_devorevoCharge::CustomSkillInit(AIModule& aiModule, const std::string& skillName,
                                        std::shared_ptr<SkillData> skillData) {
    ChargeCustomSkill::CustomSkillInit(aiModule, skillName, std::move(skillData));
    _skillHitTableData = _skillData->GetSkillHitTableData(BlowStep, 0);
    _skillData->CustomSelectType = SkillData::SkillCustomSelectType::Hit;
    Blow().CustomType = SkillData::SkillCustomType::Charge;
}

void CH_devorevoCharge::CustomSkillOn() {
    if (!_ing) return;
    Transform* particle = _aiModule->ShowParticle(_startParticleKey);
    _particle = particle ? &particle->GetObject() : nullptr;
    if (!Charges()) return;
    // Assigning the whole struct also drops the scale, damage and centre that the last blow left
    // behind.
    Blow() = {.CustomType = SkillData::SkillCustomType::Charge};
    // A share of 0 shrinks the particle and darkens the rim before the charge begins.
    OnCharged(0);
    StartCharge();
}

void CH_devorevoCharge::OnCharged(float share) {
    if (_particle) _particle->GetTransform().SetLocalScale(glm::vec3(1.5f * share));
    HeroEffects::SetFigureShare(*_aiModule, "_RimForce", share);
    // At full charge the particle goes, but the rim stays lit until ExitCustomEvent.
    if (share >= 1) _aiModule->HideParticle(_startParticleKey);
}

void CH_devorevoCharge::CustomSkillActive() {
    SkillData::SkillCustomData& blow = Blow();
    if (const Skill_Hit_TableData* hit = _skillHitTableData; hit && hit->center_z != 0)
        blow.Center = {1, 1, 1 + hit->projectile_attack_radius * (blow.Scale - 1) / 2 / hit->center_z};
    blow.Damage = blow.Scale = 1 + Prograss();
    _aiModule->AnimationAttackActiveEvent(*_skillData, BlowStep, 0, {});
    ExitCustomEvent();
}

void CH_devorevoCharge::ExitCustomEvent() {
    ChargeCustomSkill::ExitCustomEvent();
    HeroEffects::SetFigureShare(*_aiModule, "_RimForce", 0);
}
