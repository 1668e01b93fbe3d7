/*
 * Deals its hits from `OnTriggerEntered()` while the range check flies the shot, spins its part
 * and disables it at the end. Its `PreHitEvent()` leaves out the base's stop of `_flight`, because
 * that routine must still end the shot after a hit.
 */
#include "combat/projectiles/HorizontalReactionActiveProjectile.h"

#include "combat/projectiles/ReactionProjectile.h"
#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "engine/base/Clock.h"
#include "engine/physics/Collider.h"
#include "tables/battle/Skill_Hit_Table.h"

void HorizontalReactionActiveProjectile::OnTriggerEntered(Collider& other) {
    AIModule* unit = nullptr;
    const AIFindType findType = Utils::GetAiModule(other, unit);
    // An active unit that is no enemy ends here without effect. A collider without a unit, or with
    // an inactive one, is still tried as a wall.
    if (unit && unit->isActive()) {
        if (IsEnemy(unit)) HitSingle(Found{unit, findType});
    } else if (IsShotWall(other)) {
        HitSingle(other.GetObject());
    }
}

void HorizontalReactionActiveProjectile::HitSingle(const Found& target) {
    // This goes round `Hit()` and its `_isHit` check, so a later touch can strike too.
    PreHitEvent();
    PlayAllSound();
    ::Hit hit = DirectHit(target, {.step = _progressIndex, .hit = _hitIndex});
    hit.needBuff = !_skillHitTableData->buff_names.empty();
    hit.useHitSound = false;
    hit.linkCheck = false;
    Apply(hit);
    Report(hit, 1);
}

void HorizontalReactionActiveProjectile::HitSingle(const Object& object) {
    if (auto* mine = object.Get<ReactionProjectile>()) mine->CustomEvent1();
}

Routine HorizontalReactionActiveProjectile::HorizontalRangeCheck() {
    MainParticleActive(true);
    co_await FlyToRange([this](float) { Spin(); });
    StopBody();
    co_await Disable(1);
}

void HorizontalReactionActiveProjectile::Spin() const {
    if (!_rotation || !_rotationObj) return;
    Transform& part = _rotationObj->GetTransform();
    // Multiplied on the right, the turn is about the part's own z axis: 360 degrees a second at a
    // step of 0.02 gives 7.2 degrees.
    part.SetLocalRotation(part.LocalRotation() * Euler({0, 0, _rotationAngle * Clock::PhysicsStep()}));
}
