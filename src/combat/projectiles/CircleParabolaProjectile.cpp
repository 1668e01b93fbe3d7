/*
 * Sends out a series of projectiles around a fixed hub. CircleLoop takes position and rotation
 * once, works out an angle for each index, and ShootSpoke asks the battle for a projectile aimed
 * that way.
 */
#include "combat/projectiles/CircleParabolaProjectile.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/GameManager.h"
#include "tables/battle/Skill_Hit_Table.h"

Routine CircleParabolaProjectile::CircleLoop() {
    co_await PhysicsStep();
    // Kept for the whole series, so later spokes leave from the same place and angle as the first.
    const HitOrigin hub = Here();
    const HitRow spoke = RowAt(_hitIndex + 1);
    // Without a next row the count is 0, so ShootSpoke never meets an empty row.
    const Series spokes{.count = spoke.row ? _skillHitTableData->projectile_loop_count : 0,
                        .interval = _skillHitTableData->projectile_loop_time};
    co_await Repeat(spokes, [&](int index) {
        ShootSpoke(
            spoke, hub,
            (_rotationAngle - _startAngle) / static_cast<float>(spokes.count) * static_cast<float>(index));
    });
    co_await Disable(1);
}

void CircleParabolaProjectile::ShootSpoke(HitRow spoke, HitOrigin hub, float angle) const {
    CombatControllerBase* battle = GameManager::CurrentBattle();
    // Battle or shooter may be gone by the time a later spoke is due; that spoke is then left out.
    if (!battle || !_shooter) return;
    // The angle turns about the hub's own upright axis, and the target lies _distance away from
    // the hub.
    const glm::vec3 way = hub.rotation * Euler({0, angle, 0}) * glm::vec3(0, 0, _distance);
    battle->GetProjectile(spoke.row->projectile_prefab, {.prograssIndex = _progressIndex,
                                                         .hitIndex = spoke.index,
                                                         .eventIndex = _eventIndex,
                                                         .skill = _skillData,
                                                         .shooter = _shooter,
                                                         .shootPosition = hub.position,
                                                         .targetPosition = hub.position + way,
                                                         .basePosition = hub.position,
                                                         .baseRotation = hub.rotation,
                                                         .baseScale = glm::vec3(1)});
}
