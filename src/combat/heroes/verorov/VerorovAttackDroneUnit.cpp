/*
 * Runs the drone from one endless routine that aims, attacks when a timer is due and looks for a
 * target about once a second. Skill3 adds a second routine, the salvo, which runs beside the
 * first. Both work with the same _lockOnTarget, and their hit rows come from the hero's skills, so
 * a skill that she lacks leaves nothing to fire.
 */
#include "combat/heroes/verorov/VerorovAttackDroneUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/heroes/verorov/VerorovUnit.h"
#include "combat/projectiles/ProjectileBase.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "tables/battle/SkillHitRows.h"

namespace {

constexpr float LockOnRange = 7;
constexpr float RealSecondsBetweenSearches = 1;
// Among the hits of Verorov's active A.
constexpr int DroneShotHit = 0, DroneMissileHit = 1;

}  // namespace

// Null when the hero lacks the skill, so callers test the row before they read it.
const Skill_Hit_TableData* VerorovAttackDroneUnit::Missile::Row() const {
    return skill ? skill->GetSkillHitTableData(0, hitIndex) : nullptr;
}

void VerorovAttackDroneUnit::SummonInit(::VerorovUnit& hero) {
    VerorovDroneUnit::SummonInit(hero);
    _shootingModeRoutine.Restart(*this, ShootingModeRoutine());
}

void VerorovAttackDroneUnit::ActiveEvent(bool active) {
    VerorovDroneUnit::ActiveEvent(active);
    // The timers are locals of the routine, so both cooltimes start from zero whenever the drone
    // comes out. Before SummonInit there is no hero, and the routine isn't started.
    if (active && VerorovUnit()) _shootingModeRoutine.Restart(*this, ShootingModeRoutine());
}

Routine VerorovAttackDroneUnit::ShootingModeRoutine() {
    Timers timers;
    for (float sinceSearch = 0;;) {
        Aim();
        AttackWhenDue(timers);
        co_await NextFrame();
        Advance(timers);
        sinceSearch += Clock::UnscaledDeltaTime();
        // No search is made during Skill3, so the salvo keeps the target that SkillActive found
        // for it. The count still goes on, and an overdue search runs in the first frame after
        // that state.
        if (sinceSearch <= RealSecondsBetweenSearches || GetCharacterState() == CharacterState::Skill3)
            continue;
        _lockOnTarget = DetectTarget(LockOnRange);
        sinceSearch = 0;
    }
}

// The distance is measured from the drone, even though the target is that of another unit. A
// target at exactly maxDistance is already too far.
AIModule* VerorovAttackDroneUnit::DetectTarget(float maxDistance) const {
    AIModule* spotter = VerorovUnit();
    // Off the field she sees nobody.
    if (spotter && !spotter->Active()) spotter = FollowTarget();
    AIModule* target = spotter ? spotter->GetMainTargetTotal() : nullptr;
    return target && glm::distance(Position(), target->Position()) < maxDistance ? target : nullptr;
}

void VerorovAttackDroneUnit::Aim() {
    if (!_lockOnTarget && !FollowTarget()) return;
    const glm::quat wanted = _lockOnTarget
                                 ? LookRotation(SafeNormalize(_lockOnTarget->Position() - Position()))
                                 : FollowTarget()->Rotation();
    // At a speed of 5, a frame of 0.02 seconds covers a tenth of the remaining turn. The clamp
    // stops frames longer than 0.2 seconds from turning past the goal.
    SetRotation(glm::slerp(Rotation(), wanted, Clamp01(_aimRotateSpeed * FollowedDeltaTime())));
}

// A timer that is due without a target stays due, so the attack comes in the first frame that has
// one. Skill3 holds back the normal shot but not the missile.
void VerorovAttackDroneUnit::AttackWhenDue(Timers& timers) {
    const auto hasTarget = [this] { return _lockOnTarget && _lockOnTarget->isActive(); };
    if (timers.normal >= NormalCooltime() && GetCharacterState() != CharacterState::Skill3 && hasTarget()) {
        timers.normal = 0;
        Shoot();
    }
    if (timers.activeA >= ActiveACooltime() && hasTarget()) {
        timers.activeA = 0;
        LaunchMissile({HeroSkill(CharacterState::Skill2), DroneMissileHit});
        OnSkillHit(true);
    }
}

void VerorovAttackDroneUnit::Shoot() {
    const bool hasStruck = Strike(HeroSkill(CharacterState::Skill2).get(), DroneShotHit);
    ShowParticle("ch_verorov_passive_01_shoot");
    PlayHeroSound("CH_verorov_01_skill_activeA_01_hit_01");
    OnHit(hasStruck);
}

void VerorovAttackDroneUnit::LaunchMissile(const Missile& missile) {
    const Skill_Hit_TableData* row = missile.Row();
    ProjectileBase* projectile = row && Battle() ? Battle()->GetProjectile(row->projectile_prefab) : nullptr;
    if (!projectile) return;
    projectile->Shoot(row->projectile_prefab, {.hitIndex = missile.hitIndex,
                                               .eventIndex = -1,
                                               .skill = missile.skill,
                                               .shooter = this,
                                               .shootPosition = Position() + _missileLaunchPositionOffset});
}

void VerorovAttackDroneUnit::SkillActive(CharacterState slot, bool stateChange) {
    VerorovDroneUnit::SkillActive(slot, stateChange);
    const Skill_Hit_TableData* row = SalvoMissile().Row();
    if (slot != CharacterState::Skill3 || !row) return;
    // The search reaches as far as the salvo's own row says, not LockOnRange. If it finds nobody,
    // the old target is dropped and the salvo flies all the same.
    _lockOnTarget = DetectTarget(row->projectile_distance);
    Salvo();
}

VerorovAttackDroneUnit::Missile VerorovAttackDroneUnit::SalvoMissile() const {
    return IsSwapOrder() ? Missile{HeroSkill(CharacterState::Skill6), 2}
                         : Missile{HeroSkill(CharacterState::Skill8), 0};
}

void VerorovAttackDroneUnit::Salvo() { _salvoRoutine.Restart(*this, SalvoRoutine(ActiveBMissileCount)); }

// With 5 missiles and an interval of 0.1, the first four leave once the time has passed 0, 0.1,
// 0.2 and 0.3 seconds, one a frame at most. The fifth follows a frame after the fourth, with the
// next hit index. For a count of 1 or less the loop is skipped and only that last missile flies.
Routine VerorovAttackDroneUnit::SalvoRoutine(int missiles) {
    // Asked once, so the whole salvo keeps its skill even if the hero leaves Skill6 meanwhile.
    const Missile missile = SalvoMissile();
    float time = 0;
    for (int count = 0; count < missiles - 1; time += UnitDeltaTime()) {
        if (time > _salvoInterval * static_cast<float>(count)) {
            LaunchMissile(missile);
            ++count;
        }
        co_await NextFrame();
    }
    LaunchMissile({missile.skill, missile.hitIndex + 1});
}
