/*
 * Ties a gauge to her attacks: HitCheck fills it after Skill3, and each attack event of Skill1
 * reads it before any seed is made. PassiveInit picks buff rows and numbers by breakthrough, and
 * the later methods and the field's projectile rely on them. The glow follows animation events,
 * but death, disabling and a skill that is cut off put it out too.
 */
#include "combat/heroes/dedoze/DedozeUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/heroes/dedoze/DedozeNormalProjectile.h"
#include "combat/heroes/kit/DamageBonus.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "combat/units/UnitHelpers.h"
#include "core/Consts.h"
#include "engine/base/Numbers.h"
#include "engine/physics/Physics.h"
#include "tables/battle/BuffRows.h"
#include "tables/battle/SkillHitRows.h"

namespace {

constexpr const char* WeaponLight = "ch_dedoze_special_weaponfx";

// From 2 seeds for a plain step to 5 + 2 = 7 for a last step that heals.
int SeedCount(bool heals, bool isLastStep) { return (heals ? 5 : 2) + (isLastStep ? 2 : 0); }

}  // namespace

void DedozeUnit::PassiveInit() {
    HeroEffects::SetGlowColour(*this, _glowColour);
    SetGlow(0);
    HeroUnit::PassiveInit();

    const BreakthroughArgs row = BreakthroughRow();
    _passiveBuffTableData = BuffRow("buff_dedoze_01_passive_01");
    _activeABuffTableData = BuffRow(Breakthrough >= 3 ? row.Text(3, 0) : "buff_dedoze_01_activeA_01");
    // The entry of level 1 holds until that of level 5 replaces it, so at level 3 she still heals
    // by the first.
    _healBuffTableData =
        BuffRow(Breakthrough >= 1 ? row.Text(Breakthrough >= 5 ? 5 : 1, 0) : "buff_dedoze_01_normal_01");
    if (Breakthrough >= 7) _specialExtraTime = row.Number(7, 1);
    if (Breakthrough >= 1) _hitGageChargeValueMultiplier = row.Number(1, 0);
    if (Breakthrough >= 3) SetDamageBonus(GetSkillData(CharacterState::Skill4), "awaken", row.Number(3, 0));
}

void DedozeUnit::OnSelectEvent() { ShowGauge(MaxHealGage, _healGage); }

void DedozeUnit::UpdateHealGauge(int delta) {
    // A gain beyond the limit is lost: 90 and 60 more make 100.
    _healGage = std::clamp(_healGage + delta, 0, MaxHealGage);
    UpdateGauge(_healGage);
}

void DedozeUnit::HitCheck(const HitReport& report) {
    HeroUnit::HitCheck(report);
    if (report.skill->Slot != CharacterState::Skill3) return;
    // A miss still gives 30. A hit gives 60 plus the bonus, so a multiplier of 0.5 makes it 90,
    // however many enemies were struck.
    UpdateHealGauge(report.count < 1 ? 30 : RoundToInt((1 + _hitGageChargeValueMultiplier) * 60));
}

int DedozeUnit::AnimationAttackActiveEvent(SkillData& skill, int prograssIndex, int hitIndex,
                                           const AttackEvent& event) {
    if (skill.Slot == CharacterState::Skill1) {
        NormalAttack(skill, prograssIndex, hitIndex, event.eventIndex);
        // The seeds have yet to fly, so there are no hits to report from here.
        return 0;
    }
    if (skill.Slot == CharacterState::Skill2)
        for (AIModule* member : GetMyTeamList(true))
            member->AddBuff(
                {.row = _activeABuffTableData, .skillInfo = skill.GetSkillInfo(), .source = member});
    // Below level 7 the event's own hit index is kept.
    if (skill.Slot == CharacterState::Skill3 && Breakthrough >= 7) hitIndex = ActiveBHitIndex();
    return HeroUnit::AnimationAttackActiveEvent(skill, prograssIndex, hitIndex, event);
}

void DedozeUnit::NormalAttack(SkillData& skill, int prograssIndex, int hitIndex, int eventIndex) {
    const Skill_Hit_TableData* hit = skill.GetSkillHitTableData(prograssIndex, hitIndex);
    // Leaving here, before the gauge is read, means that a step without a hit row or a battle
    // costs no charge.
    if (!hit || !Battle()) return;
    // Kept in a variable because HealTeam lowers the gauge: with exactly 20 in it the heal leaves
    // 0, and this step must still send the larger fan.
    const bool heals = _healGage >= GageCost;
    if (heals) HealTeam();

    AIModule* target = FindTarget(skill);
    const int count = SeedCount(heals, prograssIndex == 2);
    for (int i = 1; i <= count; ++i) {
        auto* seed = dynamic_cast<DedozeNormalProjectile*>(Battle()->GetProjectile(hit->projectile_prefab));
        // The angles depend on the count alone, so a seed that can't be had leaves a gap and the
        // others stay in place.
        if (!seed) continue;
        // The seeds cut the range into count + 1 equal parts and leave its edges free. With 2
        // seeds and 150 degrees the shares 1/3 and 2/3 give -25 and 25 degrees.
        const float share = static_cast<float>(i) / static_cast<float>(count + 1);
        const glm::quat turn = Rotation() * Euler({0, _normalProjectileAngleRange * (share - 0.5f), 0});
        const glm::vec3 direction = turn * glm::vec3(0, 0, 1);
        const glm::vec3 start = Position() + direction * _normalProjectileMinimumDistance;
        // Target and rotation have to be set before Shoot: the seed gives up without a target and
        // launches along its own forward axis.
        seed->SetTarget(target);
        seed->GetTransform().SetRotation(turn);
        seed->GetTransform().SetLocalScale(glm::vec3(1));
        seed->Shoot(hit->projectile_prefab, {.prograssIndex = prograssIndex,
                                             .hitIndex = hitIndex,
                                             .eventIndex = eventIndex,
                                             .skill = skill.shared_from_this(),
                                             .shooter = this,
                                             .shootPosition = start,
                                             .targetPosition = start + direction});
    }
}

void DedozeUnit::HealTeam() {
    if (Breakthrough >= 5) GiveBuff(*this, _passiveBuffTableData, CharacterState::Skill1);
    // Calculated once from her own side, so each member is given the same amount.
    const float amount =
        _healBuffTableData ? CalculateHeal(*this, _healBuffTableData->buff_skill_multiplier) : 0;
    for (AIModule* member : GetMyTeamList(true)) member->UpdateHp(amount);
    UpdateHealGauge(-GageCost);
    ShowParticle("ch_dedoze_normal_heal");
}

AIModule* DedozeUnit::FindTarget(const SkillData& skill) {
    if (IsPvp()) return GetMainTargetTotal();
    // The reach comes from hit 0 of the skill's current step, whichever hit the event is for.
    const Skill_Hit_TableData* hit = skill.GetSkillHitTableData(skill.PrograssIndex, 0);
    if (!hit) return nullptr;
    return NearestEnemyAmong(
        Physics::OverlapSphere(Position(), hit->projectile_distance, Consts::Layer::LayerMaskUnit));
}

AIModule* DedozeUnit::NearestEnemyAmong(const std::vector<Collider*>& colliders) const {
    std::vector<AIModule*> enemies = UnitsAmong(colliders);
    std::erase_if(enemies, [this](const AIModule* unit) { return !AttackTribeCheck(*unit, true); });
    const auto nearest = std::ranges::min_element(enemies, {}, [this](const AIModule* unit) {
        return Utils::GroundDistance(Position(), unit->HitTargetObject().Position());
    });
    // With no enemy left min_element returns the end, which must not be read.
    return nearest == enemies.end() ? nullptr : *nearest;
}

std::string DedozeUnit::ActiveBParticleKey() const {
    return Breakthrough >= 7 ? "ch_dedoze_activeb_002" : "ch_dedoze_activeb_001";
}

void DedozeUnit::CustomUnitEvent(const std::string& arg) {
    if (arg == "SpecialStart") SpecialStart();
    if (arg == "SpecialEnd") SpecialEnd();
    if (arg == "DisplayParticleActiveB") ShowParticle(ActiveBParticleKey());
}

void DedozeUnit::SpecialStart() {
    _isGlowing = true;
    ShowParticle(WeaponLight);
    HeroEffects::SetShare(_particleSystemRenderers, "_Alpha", 1);
    // Both fades share one slot, so that a new one takes the place of one still running and they
    // don't write the glow against each other.
    _glow.Restart(*this, HeroEffects::Fade(*this, [this](float share) { SetGlow(share); }));
}

void DedozeUnit::SpecialEnd() {
    // Only the first call after a start gets through. Death and a cut-off skill may both come
    // here, and a second fade would begin again at full light.
    if (!std::exchange(_isGlowing, false)) return;
    _glow.Restart(*this, HeroEffects::Fade(*this, [this](float share) {
        SetGlow(1 - share);
        HeroEffects::SetShare(_particleSystemRenderers, "_Alpha", 1 - share);
        // The particle stays until the fade is complete; hidden sooner, its light would vanish at
        // once.
        if (share == 1) HideParticle(WeaponLight);
    }));
}

void DedozeUnit::SetGlow(float share) { HeroEffects::SetFigureShare(*this, "_EmissionLerp", share); }

// A special that is cut off never reaches its last event.
void DedozeUnit::ForceDisposeSkillEvent() { SpecialEnd(); }

void DedozeUnit::StatDeathEvent() {
    HeroUnit::StatDeathEvent();
    SpecialEnd();
}

void DedozeUnit::OnDisabled() {
    HeroUnit::OnDisabled();
    // There is no fade here: the glow drops to 0 directly, and the cleared flag makes a later
    // SpecialEnd do nothing.
    _isGlowing = false;
    SetGlow(0);
}
