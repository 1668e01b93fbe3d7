/*
 * Arms a mine and swaps its idle look for its burst. A unit's contact puts the question to the
 * callback given to Show, while ExplosionFromServer bursts directly. Both go through ShowBurst,
 * whose flag _isExplosion then blocks Show and ExplosionFromServer until Init clears it.
 */
#include "combat/projectiles/SpawnParticle.h"

#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "core/scene/SceneHelpers.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/physics/Collider.h"
#include "engine/physics/SphereCollider.h"

void SpawnParticle::Show(Arming arming) {
    if (_isExplosion) return;
    _arming = std::move(arming);
    _sphereCollider->SetRadius(_arming.hitRadius);
    _mineParticle->startLifetime = _arming.displayTime;
    ShowBurst(false);
}

void SpawnParticle::OnTriggerEntered(Collider& other) {
    AIModule* unit = Utils::GetAiModule(other);
    if (!unit || !_arming.hitCallback) return;
    // Comes before the question, so the mine is moved even if the answer is no.
    PutOnGround();
    if (_arming.hitCallback(_arming.index, _mineParticle->GetTransform().Position(), *unit)) ShowBurst(true);
}

void SpawnParticle::ExplosionFromServer() {
    if (_isExplosion) return;
    PutOnGround();
    ShowBurst(true);
}

void SpawnParticle::PutOnGround() { GetTransform().SetPosition(ExtensionMethod::Vector2(GetTransform())); }

void SpawnParticle::ShowBurst(bool burst) {
    _isExplosion = burst;
    _mineParticle->SetActive(!burst);
    _explosionObj->SetActive(burst);
    SetActive(true);
}
