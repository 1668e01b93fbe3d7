/*
 * Pulses from an endless routine while the drone is idle, and answers Skill3 with a second routine
 * that spins, explodes and hands out a buff. The hits are dealt through Strike with rows of the
 * hero's skills. SummonInit must come before the first Skill3, because it looks up the buff row
 * that ProtectTeam gives to the team.
 */
#include "combat/heroes/verorov/VerorovDefenceDroneUnit.h"

#include "combat/figures/Figure.h"
#include "combat/heroes/verorov/VerorovUnit.h"
#include "combat/skills/AnimationKeyEventReciver.h"
#include "engine/object/Object.h"
#include "tables/battle/BuffRows.h"

#include <cmath>

namespace {

constexpr const char* DefenceAura = "ch_verorov_passive_01_defenceaura";
constexpr const char* DefenceExplosion = "ch_verorov_activeb_01_explosion";
// Among the hits of Verorov's active A, and of the skill that gives the order.
constexpr int DronePulseHit = 2, DroneImpactHit = 3;
constexpr int DroneSpinHit = 0, DroneExplosionHit = 1;

}  // namespace

void VerorovDefenceDroneUnit::SummonInit(::VerorovUnit& hero) {
    VerorovDroneUnit::SummonInit(hero);
    StartDefenceModeRoutine();
    // From breakthrough 7 on, the row may name another buff. This has to be settled before the
    // lookup below, which also makes the aura last as long as the buff does.
    if (hero.Breakthrough >= 7)
        _defenceDroneActiveBBuffKey =
            BreakthroughArgs(hero.UnitKey()).Text(7, 1, _defenceDroneActiveBBuffKey);
    _defenceDroneActiveBBuffTableData = HeroUnit::BuffRow(_defenceDroneActiveBBuffKey);
    ParticlePlayData* aura = ParticleSet(DefenceAura);
    if (aura && _defenceDroneActiveBBuffTableData)
        aura->DestroyTime = _defenceDroneActiveBBuffTableData->buff_time_second;
}

void VerorovDefenceDroneUnit::ActiveEvent(bool active) {
    // What still shows would start over when it comes out again.
    if (!active && _animationKeyEventReciver) _animationKeyEventReciver->LoadTrans();
    VerorovDroneUnit::ActiveEvent(active);
    if (active && VerorovUnit()) StartDefenceModeRoutine();
}

Routine VerorovDefenceDroneUnit::DefenceModeRoutine() {
    for (Timers timers;;) {
        co_await NextFrame();
        Advance(timers);
        // The timers have already advanced, so a pulse that came due in another state goes off in
        // the first idle frame. Both kinds can go off in the same frame.
        if (GetCharacterState() != CharacterState::Idle) continue;
        if (timers.normal >= NormalCooltime()) {
            timers.normal = 0;
            OnHit(Hit());
        }
        if (timers.activeA >= ActiveACooltime()) {
            timers.activeA = 0;
            OnSkillHit(PulseImpact());
        }
    }
}

bool VerorovDefenceDroneUnit::Hit() { return Strike(HeroSkill(CharacterState::Skill2).get(), DronePulseHit); }

bool VerorovDefenceDroneUnit::PulseImpact() {
    const bool hasStruck = Strike(HeroSkill(CharacterState::Skill2).get(), DroneImpactHit);
    ShowParticle(DefenceExplosion);
    PlayHeroSound("CH_verorov_01_skill_activeA_01_hit_04");
    return hasStruck;
}

void VerorovDefenceDroneUnit::SkillActive(CharacterState slot, bool stateChange) {
    VerorovDroneUnit::SkillActive(slot, stateChange);
    if (slot == CharacterState::Skill3)
        _chargedPulseImpactRoutine.Restart(*this, ChargedPulseImpactRoutine());
}

// Strikes _spinHitCount times within two seconds, with shrinking gaps, then explodes and buffs the
// team. It runs on the time of the followed unit, not on the drone's own.
Routine VerorovDefenceDroneUnit::ChargedPulseImpactRoutine() {
    constexpr float duration = 2;
    const auto skill = HeroSkill(IsSwapOrder() ? CharacterState::Skill6 : CharacterState::Skill3);
    ShowParticle("ch_verorov_activeb_01_charge");
    int hitCount = 0;
    for (float time = 0, hitTime = 0; time < duration; time += FollowedDeltaTime()) {
        TrailBodies();
        if (time > hitTime && hitCount < _spinHitCount) {
            Strike(skill.get(), DroneSpinHit);
            // With 15 hits, the second is due after 2 * ln 2 / ln 15 = 0.51 seconds, the third
            // after 0.81 and the fourteenth after 1.95. For a single hit the condition fails,
            // which avoids dividing by ln 1 = 0.
            if (++hitCount < _spinHitCount)
                hitTime = duration * std::log(static_cast<float>(hitCount + 1)) /
                          std::log(static_cast<float>(_spinHitCount));
        }
        co_await NextFrame();
    }
    // The last hit is due at the full two seconds, which the loop above never reaches, so it lands
    // here. So do hits that long frames left over, since the loop deals one a frame at most.
    for (; hitCount < _spinHitCount; ++hitCount) Strike(skill.get(), DroneSpinHit);
    ShowParticle(DefenceExplosion);
    Strike(skill.get(), DroneExplosionHit);
    ProtectTeam();
}

// Pairs each joint in _drones with the rolling particle child of the same index, and ignores what
// either list has beyond the other. A trail takes the body's place on the ground plane but keeps
// its own height.
void VerorovDefenceDroneUnit::TrailBodies() const {
    const ParticlePlayData* rolling = ParticleSet("ch_verorov_activeb_01_rolling");
    Figure* figure = GetInChildren<Figure>();
    if (!rolling || !rolling->Root || !figure) return;
    const glm::vec3 middle = FollowTarget() ? FollowTarget()->Position() : Position();
    const auto trails = rolling->Root->Children();
    for (std::size_t i = 0; i < std::min(_drones.size(), trails.size()); ++i) {
        const Object* body = figure->Joint(_drones[i]);
        if (!body) continue;
        const glm::vec3 place = body->GetTransform().Position();
        // Dropping the height keeps the direction level, so the trail turns about the vertical
        // axis only.
        const glm::vec3 outward = SafeNormalize((place - middle) * glm::vec3(1, 0, 1));
        Transform& trail = trails[i]->GetTransform();
        trail.SetPosition({place.x, trail.Position().y, place.z});
        trail.SetRotation(LookRotation(Euler({0, -75, 0}) * outward));
    }
}

// The members come from the hero's team list, but the buff's source is the followed unit, which
// may be another one while she is off the field.
void VerorovDefenceDroneUnit::ProtectTeam() const {
    if (!VerorovUnit()) return;
    const auto passive = HeroSkill(CharacterState::Passive);
    for (AIModule* member : VerorovUnit()->GetMyTeamList(true))
        member->AddBuff({.row = _defenceDroneActiveBBuffTableData,
                         .skillInfo = passive ? passive->GetSkillInfo() : nullptr,
                         .source = FollowTarget(),
                         .applyTarget = Consts::APPLY_TARGET::tg_friendwithme});
    ShowParticle(DefenceAura);
}
