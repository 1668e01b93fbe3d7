/*
 * Fits the reach of a skill to the nearest enemy straight ahead. One ray gives the distance, which
 * then goes both into the skill's custom hit data and into the particle's offset, so that hit and
 * visual end at the same place.
 */
#include "combat/heroes/dedoze/CH_dedozeActiveB.h"

#include "combat/heroes/dedoze/DedozeUnit.h"
#include "combat/skills/AnimationKeyEventReciver.h"
#include "core/Consts.h"
#include "engine/physics/Physics.h"
#include "tables/battle/SkillHitRows.h"

void CH_dedozeActiveB::CustomSkillOn() {
    const auto* hero = dynamic_cast<DedozeUnit*>(_aiModule.Get());
    if (!hero || !_skillHitTableData) return;
    const float length = _skillHitTableData->center_z;
    const glm::vec3 forward = hero->GetTransform().Forward();
    // The ray starts half a unit behind her, so an enemy pressed against her is still met. The
    // extra 0.5 makes up for it: a length of 6 gives a ray of 6.5 that ends 6 ahead.
    const glm::vec3 from = hero->Position() + glm::vec3(0, 0.5f, 0) - forward * 0.5f;
    std::vector<Collider*> inTheWay;
    for (const PhysicsHit& hit :
         Physics::RaycastAll(from, forward, length + 0.5f, Consts::Layer::LayerMaskUnit))
        inTheWay.push_back(hit.collider);
    const AIModule* enemy = hero->NearestEnemyAmong(inTheWay);
    // With nobody in the way the full length of the row stays.
    const glm::vec3 end(0, 0, enemy ? glm::distance(hero->Position(), enemy->Position()) : length);

    _skillData->CustomSelectType = SkillData::SkillCustomSelectType::Hit;
    _skillData->InitCustomData(0, hero->ActiveBHitIndex()) = {
        .CustomType = SkillData::SkillCustomType::Override, .Center = end};
    AnimationKeyEventReciver* model = hero->GetAnimationKeyEventReciver();
    if (!model) return;
    model->DisableParticle(hero->ActiveBParticleKey());
    model->UpdateTranOptionValue(hero->ActiveBParticleKey(), end, {1, 0, 0, 0}, glm::vec3(1));
}
