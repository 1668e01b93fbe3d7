/*
 * Strikes through contacts alone: neither a touch nor the range check calls `Hit()`.
 * `_duplication` is cleared before the base launches, so that an enemy struck by the last shot can
 * be struck by this one.
 */
#include "combat/projectiles/HorizontalPenetrateProjectile.h"

#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "tables/battle/Skill_Hit_Table.h"

void HorizontalPenetrateProjectile::ShootEvent() {
    _duplication.Clear();
    HorizontalProjectile::ShootEvent();
}

void HorizontalPenetrateProjectile::OnTriggerEntered(Collider& other) {
    AIModule* unit = nullptr;
    const AIFindType findType = Utils::GetAiModule(other, unit);
    // `Add()` refuses a unit that is already in the set, so a second touch, or another collider of
    // the same unit, does nothing.
    if (!IsEnemy(unit) || !_duplication.Add(*unit)) return;

    const std::vector<std::string>& buffs = _skillHitTableData->buff_names;
    ::Hit hit = DirectHit({unit, findType}, {.step = _progressIndex, .hit = _hitIndex});
    hit.origin = Here();
    // A list whose first name is empty counts as having no buffs.
    hit.needBuff = !buffs.empty() && !buffs.front().empty();
    hit.useHitSound = true;
    Apply(hit);
    Report(hit, 1);
}

// Its range ends it only when the first step gets there; otherwise its time does.
Routine HorizontalPenetrateProjectile::HorizontalRangeCheck() {
    MainParticleActive(true);
    co_await PhysicsStep();
    const glm::vec3 way = GetTransform().Position() - _shootPosition;
    if (glm::dot(way, way) >= _realRange) {
        // Out of range, it stops, touches nobody more and goes dark, but still runs through the
        // same `Disable()` below.
        StopBody();
        ColliderSwitch(false);
        MainParticleActive(false);
    }
    co_await Disable(1);
}
