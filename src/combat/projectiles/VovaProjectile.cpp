/*
 * Keeps one creature as a child of the shot and switches it on and off with each use. The
 * animation's cue starts a strike cycle that makes struck units target the creature, and
 * activeUnits remembers them so that the taunts can be lifted when the animation ends or the shot
 * is disabled.
 */
#include "combat/projectiles/VovaProjectile.h"

#include "combat/units/AIModule.h"
#include "core/ResourceManager.h"
#include "engine/animation/ParticleEffect.h"
#include "tables/battle/Skill_Hit_Table.h"

// Taken once, before any scaling; otherwise a shot of size 2 would double its parts again at each
// use.
void VovaProjectile::InitEvent() {
    for (const Object* part : _scaleObjects) _ownScales.push_back(part->GetTransform().LocalScale());
}

void VovaProjectile::ShootEvent() {
    // Done before the creature is created under this object, whose scale is 1 by then.
    ScaleParts();
    PlayAttackSound();
    if (!_vova)
        if (const Object* made = ResourceManager::Instance()->Create("FAB_CH_vova_01", &GetObject()))
            _vova = made->Get<AIModule>();
    if (_vova) _vova->SetActiveInBattle(true);
}

void VovaProjectile::ScaleParts() {
    const float scale = GetTransform().LocalScale().x;
    for (std::size_t i = 0; i < _scaleObjects.size(); ++i)
        _scaleObjects[i]->GetTransform().SetLocalScale(_ownScales[i] * scale);
    GetTransform().SetLocalScale(glm::vec3(1));
}

void VovaProjectile::CustomEvent1() {
    EndTaunts();
    SetLooping(true);
    Show(_groundHitParticles, true);
    // A repeated cue replaces the running cycle, so two never strike side by side.
    _hitCycle.Restart(*this, HitCycle());
}

void VovaProjectile::SetLooping(bool loops) const {
    for (ParticleEffect* effect : _loopParticles) effect->loop = loops;
}

Routine VovaProjectile::HitCycle() {
    const float rowGap = _skillHitTableData->projectile_loop_time;
    while (_shooter) {
        HitQuery query = Query(CarriedRow(), {_pivot->GetTransform().Position()});
        query.useHitSound = !_useHitSoundPlay;
        const std::vector<AIModule*> struck = _shooter->CheckOnHit(query);
        for (AIModule* unit : struck) {
            // The taunt is filed under this object's id, the same one with which EndTaunts removes
            // it.
            if (_vova) unit->UpdateForceTarget(GetObject().Id(), *_vova);
            activeUnits.Add(*unit);
        }
        if (!struck.empty()) PlayHitSound();
        co_await UnitSeconds(rowGap > 0 ? rowGap : _hitGap);
    }
}

void VovaProjectile::AnimationEnd() {
    _hitCycle.Stop();
    SetLooping(false);
    EndTaunts();
    ForceDisable(1);
}

void VovaProjectile::EndTaunts() {
    for (AIModule* unit : activeUnits.Units()) unit->RemoveForceTarget(GetObject().Id());
    activeUnits.Clear();
}

void VovaProjectile::DisableEvent() {
    // Needed here too, as the shot can be disabled before its animation ends.
    EndTaunts();
    if (_vova) _vova->SetActiveInBattle(false);
    Show(_groundHitParticles, false);
}
