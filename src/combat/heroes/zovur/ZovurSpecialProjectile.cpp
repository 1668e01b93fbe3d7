/*
 * Strikes enemies and buffs friends inside one field, a strike at a time. ShootEvent turns the
 * field and starts the routine of repeated hits. CheckHit then makes a single query and sorts its
 * result twice, first for enemies and then for friends.
 */
#include "combat/heroes/zovur/ZovurSpecialProjectile.h"

#include "combat/heroes/kit/HeroUnit.h"
#include "core/scene/SceneHelpers.h"
#include "engine/base/Log.h"
#include "tables/battle/SkillHitRows.h"

void ZovurSpecialProjectile::ShootEvent() {
    GetTransform().SetRotation(LookRotation(ExtensionMethod::Vector2(_targetPosition - _shootPosition)));
    SetEmission(true);
    StartRoutine(ContinueHit());
}

void ZovurSpecialProjectile::PreDisableEvent() {
    SetEmission(false);
    ForceDisable(1);
}

void ZovurSpecialProjectile::CheckHit(int index) {
    using enum Consts::APPLY_TARGET;
    // With a _hitIndex of 2, strike 0 uses row 0 and the later ones use the carried row. If the
    // row is missing or the shooter is dead, the strike gives no buffs either.
    const HitRow hit = index == 0 ? RowAt(_hitIndex - 2) : CarriedRow();
    if (ShooterIsDead() || !hit.row) return;
    // Queried without regard to tribe, because the same colliders serve both checks below.
    const SkillData::Volume volume{.colliders = _shooter->CheckOnHitNoTribe(Query(hit, Here()))};

    const auto strike = [&](AIModule& enemy, AIFindType findType) {
        Apply(DirectHit({&enemy, findType}, {.step = _progressIndex, .hit = hit.index}));
        GiveBuff(enemy, 1, tg_enemy);
    };
    const auto enemies = SkillData::TribeAndAngleCheck(
        tg_enemy, *_shooter, *hit.row, volume, {.ignore = _shooter, .callback = strike, .angleCheck = false});
    // Sent once for the whole strike, with no target but the number of enemies.
    Report(DirectHit({}, {.step = _progressIndex, .hit = hit.index}), static_cast<int>(enemies.units.size()));

    const auto cheer = [&](AIModule& ally, AIFindType) { GiveBuff(ally, 0, tg_friendwithme); };
    // Unlike the enemy check, this one does not ignore the shooter, and it uses the projectile's
    // own row even on the first strike.
    SkillData::TribeAndAngleCheck(tg_friendwithme, *_shooter, *_skillHitTableData, volume,
                                  {.callback = cheer, .angleCheck = false});
    PlayAttackSound();
    if (!enemies.units.empty()) PlayHitSound();
}

void ZovurSpecialProjectile::GiveBuff(AIModule& unit, std::size_t buffIndex,
                                      Consts::APPLY_TARGET applyTarget) const {
    const std::vector<std::string>& names = _skillHitTableData->buff_names;
    // Friends ask for index 0 and enemies for 1. A row with one name thus buffs friends, while
    // enemies get nothing but a logged error.
    if (buffIndex >= names.size())
        return Log::ErrorOnce("{} needs a buff for friends and one for enemies", _skillHitTableData->tid);
    unit.AddBuff({.row = HeroUnit::BuffRow(names[buffIndex]),
                  .skillInfo = _skillData->GetSkillInfo(),
                  .source = _shooter,
                  .applyTarget = applyTarget});
}
