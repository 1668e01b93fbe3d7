/*
 * Strikes on a timer while its trigger gives a buff to friends who enter and ends it when they
 * leave. ShootEvent settles the buff and the number of cycles, then starts the striking and the
 * bobbing side by side. _appliedAis remembers who was given the buff, so that leaving and
 * disabling end it for them alone.
 */
#include "combat/heroes/dedoze/DedozeSpecialProjectile.h"

#include "combat/heroes/dedoze/DedozeUnit.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "combat/units/UnitHelpers.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/base/Numbers.h"
#include "tables/battle/BuffRows.h"
#include "tables/battle/SkillHitRows.h"

void DedozeSpecialProjectile::SetHitTableData(int) {
    const bool hasBetterRows = _shooter->Breakthrough >= 5 && RowAt(1 + _addtiveIndex).row;
    ProjectileTrigger::SetHitTableData(hasBetterRows ? 1 : 0);
}

void DedozeSpecialProjectile::ShootEvent() {
    const Skill_Hit_TableData& row = *_skillHitTableData;
    SetCenterAlpha(1);
    GetTransform().SetRotation(ShooterRotation());
    GetTransform().SetLocalScale(glm::vec3(row.sphere_radius_max * 0.2f));

    const bool protects = _shooter->Breakthrough >= 7;
    _defenceBuffTableData = protects ? HeroUnit::BuffRow("buff_dedoze_01_special_breakthrough_01") : nullptr;
    // This time is a divisor below, so it has to be above zero.
    const float loopTime = PositiveTime(row.projectile_loop_time, 0.5f, "projectile_loop_time of " + row.tid);
    const auto* hero = dynamic_cast<const DedozeUnit*>(_shooter.Get());
    // The extra seconds become whole cycles: 2 seconds at a loop time of 0.5 add 4.
    const int moreCycles = hero ? RoundToInt(hero->SpecialExtraTime() / loopTime) : 0;
    if (_centerObj) StartRoutine(CenterObjMove());
    StartRoutine(ContinueHit(row.projectile_loop_count + moreCycles, loopTime));
}

Routine DedozeSpecialProjectile::ContinueHit(int loopCount, float loopTime) {
    // With hit index 0 the burst takes row 2 and the second strike of a cycle row 4; with index 1
    // they take rows 3 and 5.
    StrikeWithOwnSound(RowAt(_hitIndex + 2), Here());
    for (int cycle = 0; cycle < loopCount; ++cycle) {
        // The first cycle strikes together with the burst. Waits lie only between cycles, so 4
        // cycles of 0.5 seconds take 1.5 seconds.
        if (cycle > 0) co_await UnitSeconds(loopTime);
        const int struck = StrikeWithOwnSound(CarriedRow(), Here());
        StrikeWithOwnSound(RowAt(_hitIndex + 4), Here());
        HeroEffects::Switch(_cycleParticles, true);
        if (struck > 0) PlayHitSound();
    }
    StartRoutine(OverUnitTime(1 / HeroEffects::FadeRate, [this](float share) { SetCenterAlpha(1 - share); }));
    ForceDisable(1);
}

Routine DedozeSpecialProjectile::CenterObjMove() {
    Transform& center = _centerObj->GetTransform();
    // The remainder is kept when the phase wraps, so a long frame doesn't upset the rhythm: 0.95
    // and a step of 0.1 give 0.05. The loop has no end of its own.
    for (float phase = 0;; phase = std::fmod(phase + UnitDeltaTime() * _centerSpeed, 1.0f)) {
        center.SetLocalPosition({center.LocalPosition().x, _centerCurve(phase), center.LocalPosition().z});
        co_await NextFrame();
    }
}

void DedozeSpecialProjectile::SetCenterAlpha(float alpha) const {
    HeroEffects::SetShare(_centerRenderers, "_Alpha", alpha);
}

void DedozeSpecialProjectile::OnTriggerEntered(Collider& other) {
    AIModule* unit = Utils::GetAiModule(other);
    if (!unit || !_defenceBuffTableData || !_shooter) return;
    if (unit != _shooter.Get() && !_shooter->FriendlyTribeCheck(*unit, true)) return;
    _appliedAis.emplace_back(unit);
    unit->AddBuff({.row = _defenceBuffTableData, .skillInfo = _skillData->GetSkillInfo(), .source = unit});
}

void DedozeSpecialProjectile::OnTriggerLeft(Collider& other) {
    AIModule* unit = Utils::GetAiModule(other);
    // Only a unit found in the list had its buff from this field, and its entry also means that
    // there was a buff row.
    if (unit &&
        std::erase_if(_appliedAis, [&](const Ref<AIModule>& inside) { return inside.Get() == unit; }) > 0)
        unit->EndBuff(_defenceBuffTableData->tid);
}

void DedozeSpecialProjectile::OnDisabled() {
    ProjectileTrigger::OnDisabled();
    // The list is emptied before the first buff ends, so a unit that leaves the trigger meanwhile
    // isn't handled twice. Units that no longer exist are skipped.
    for (AIModule* unit : std::exchange(_appliedAis, {}))
        if (unit) unit->EndBuff(_defenceBuffTableData->tid);
}
