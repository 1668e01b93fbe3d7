/*
 * Flies a projectile out along one curve and back along another, and feeds DP and SP as it
 * strikes. ShootEvent settles the mode, the hit row and the flight time before it hands over to
 * the base class; ContiueMove moves the object one physics step at a time, and CheckHit strikes
 * with the row at _hitIndex.
 */
#include "combat/heroes/nano/NanoActiveBProjectile.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "engine/base/Numbers.h"
#include "tables/BaseTable.h"
#include "tables/battle/SkillHitRows.h"

void NanoActiveBProjectile::ShootEvent() {
    const bool isAwakened = _normalObj && _shooter->Breakthrough >= 3;
    _autoAddMode = isAwakened || !_normalObj;
    if (isAwakened) ++_hitIndex;
    if (_normalObj) {
        Show(_normalObj, !isAwakened);
        Show(_activeObj, isAwakened);
    }
    const Skill_Hit_TableData& carried = *_skillHitTableData;
    _endTime = carried.projectile_loop_time * static_cast<float>(carried.projectile_loop_count);
    ContinueMoveProjectile::ShootEvent();
}

void NanoActiveBProjectile::CheckHit(int) {
    const HitRow hit = RowAt(_hitIndex);
    if (ShooterIsDead() || !hit.row) return;
    // Feeding comes before the strike and doesn't depend on it, so a check that hits nobody still
    // brings the points.
    if (_autoAddMode) Feed(hit.row->custome_float_arg);
    if (StrikeWithOwnSound(hit, Here()) > 0) PlayHitSound();
}

void NanoActiveBProjectile::Feed(const std::vector<float>& amounts) const {
    const float dp = ItemAt(amounts, 0), teamDp = ItemAt(amounts, 1), sp = ItemAt(amounts, 2);
    if (dp > 0) _shooter->DpChange(dp);
    CombatControllerBase* battle = GameManager::CurrentBattle();
    if (battle && (teamDp > 0 || sp > 0) && _shooter->GetPlayState() == PlayState::Player)
        battle->OnChargePointEvent(_shooter->Index(), teamDp, sp);
}

Routine NanoActiveBProjectile::ContiueMove() {
    // With a loop time of 0.2, a count of 10 and a _returnPrograss of 0.5, the flight lasts 2
    // seconds and turns at 1.
    const float turnTime = _endTime * _returnPrograss;
    float time = 0;
    while (time < turnTime) {
        time += UnitFixedDeltaTime();
        const float share = Clamp01(_startCurve(time / turnTime));
        GetTransform().SetPosition(glm::mix(_shootPosition, _endPosition, share));
        co_await PhysicsStep();
    }
    const glm::vec3 home = _shooter ? _shooter->Position() : _shootPosition;
    // Set once at the turn, so later steps of hers don't bend the way back. The zero keeps the
    // blade at the height of _endPosition.
    const glm::vec3 wayBack = SafeNormalize(home - _endPosition) * glm::vec3(_distance, 0, _distance);
    while (time < _endTime) {
        time += UnitFixedDeltaTime();
        const float share = _returnCurve((time - turnTime) / (_endTime - turnTime));
        GetTransform().SetPosition(_endPosition + wayBack * share);
        co_await PhysicsStep();
    }
    DisableCheck();
}
