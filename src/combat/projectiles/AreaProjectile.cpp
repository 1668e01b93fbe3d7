/*
 * Runs a ground zone from its painted decal to its last strike. PreShootEvent sets up the decal;
 * then Active fades it in, repeats CheckHit, calls LastStrikeEvent, fades it out and releases the
 * shooter. CheckHit gets its targets from CollidersInReach, which the variant with a safe circle
 * overrides to leave out whoever stands in it.
 */
#include "combat/projectiles/AreaProjectile.h"

#include "combat/projectiles/MathUtil.h"
#include "combat/units/AIModule.h"
#include "core/scene/SceneHelpers.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/navigation/PathFollower.h"
#include "engine/physics/Collider.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"

namespace {

// Both the painted hole and the hit test use this, so that what is shown matches who is spared.
constexpr float SafeCircleRadius = 4;

}  // namespace

void AreaProjectile::PreShootEvent() {
    _decalProjector->size = {2 * _attackRadius, 2 * _attackRadius, 20};
    _decalProjector->OwnMaterial().SetColour("_HoleSize", glm::vec4(0));
    _decalProjector->fade = 0;
}

Routine AreaProjectile::Active() {
    co_await OverUnitTime(_fadeTime, [this](float share) { _decalProjector->fade = share; });
    co_await Repeat(CarriedSeries(), [this](int) { CheckHit(); });
    LastStrikeEvent();
    co_await OverUnitTime(_fadeTime / 5, [this](float share) { _decalProjector->fade = 1 - share; });
    DiableProjectile();
}

void AreaProjectile::DiableProjectile() {
    if (_shooter) _shooter->SetBool("Custom", true);
    ForceDisable(1);
}

std::vector<Collider*> AreaProjectile::CollidersInReach() const {
    HitQuery query = Query({_skillHitTableData, 0}, Here());
    query.prograssIndex = 0;
    return _shooter->CheckOnHitNoTribe(query);
}

void AreaProjectile::CheckHit() {
    if (ShooterIsDead()) return;
    PlayAttackSound();
    const std::vector<Found> enemies = EnemiesAmong(CollidersInReach());
    for (const Found& enemy : enemies) {
        ::Hit hit = DirectHit(enemy, {});
        // Compares addresses, so the loop must go by reference; a copy would never match the first
        // entry.
        hit.isFirstHit = &enemy == &enemies.front();
        Apply(hit);
    }
    Report(DirectHit({}, {}), static_cast<int>(enemies.size()));
    if (!enemies.empty()) PlayHitSound();
}

void JangseunggwiActiveDDProjectile::PreShootEvent() {
    // Goes first because it sets _HoleSize to 0, which would wipe out the circle painted below.
    AreaProjectile::PreShootEvent();
    LoopSafeParticles(true);
    Transform& safe = _safeObj->GetTransform();
    safe.SetLocalPosition(MathUtil::SectorRingPos(2, 0.9f * _attackRadius));
    if (const PathFollower* ground = _shooter->AiPath()) {
        // Not behind a wall.
        const glm::vec3 within = ground->ClampToMesh(safe.Position());
        safe.SetPosition({within.x, safe.Position().y, within.z});
    }
    Show(_safeObj, true);
    Material& material = _decalProjector->OwnMaterial();
    material.SetColour("_HolePosition", {-safe.Position().x, -safe.Position().z, 0, 0});
    material.SetColour("_HoleSize", glm::vec4(SafeCircleRadius));
}

std::vector<Collider*> JangseunggwiActiveDDProjectile::CollidersInReach() const {
    std::vector<Collider*> colliders = _shooter->CheckOnHitNoTribe(Query(CarriedRow(), Here()));
    std::erase_if(colliders, [this](const Collider* collider) {
        const glm::vec3 way = collider->GetTransform().Position() - _safeObj->GetTransform().Position();
        // Measured to the collider's own position and not to its edge: at exactly 4 one is spared,
        // at 4.1 one is hit.
        return glm::length(ExtensionMethod::Vector2(way)) <= SafeCircleRadius;
    });
    return colliders;
}

// Switched on again at each shot, since the last strike leaves it off. Without looping, the
// particles run out instead of vanishing at once.
void JangseunggwiActiveDDProjectile::LoopSafeParticles(bool loop) {
    for (const Ref<ParticleEffect>& effect : _safeParticles) effect->loop = loop;
}
