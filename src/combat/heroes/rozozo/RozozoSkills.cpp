/*
 * Runs the held normal attack, the glow of the special and the hit of active B. A press starts
 * ChargeAttackCo, which waits out the charge, raises the hero's hold flags and strikes at an
 * interval until time or a condition ends it. Its own end and ExitCustomEvent both pass through
 * HoldingAttackEnd, which takes the flags back. The strikes wait for IsHoldAttackParticleOn, which
 * RozozoUnit raises when its animation reaches the hold.
 */
#include "combat/heroes/rozozo/RozozoSkills.h"

#include "combat/heroes/rozozo/RozozoUnit.h"
#include "combat/units/ScopedCounts.h"
#include "combat/units/UnitHelpers.h"
#include "tables/TableManager.h"
#include "tables/battle/Skill_Hit_Table.h"

namespace {

// Seconds from the press to the stream, between two of its hits, and of the longest stream.
constexpr float ChargeTurm = 0.15f;
constexpr float DamageTurm = 0.4f;
constexpr float DuringTime = 4;
constexpr float StreamRange = 11;

bool IsTargetInStreamRange(const AIModule& hero) {
    const AIModule* target = hero.MainTarget();
    return target && Utils::GroundDistance(hero.Position(), target->Position()) <= StreamRange;
}

}  // namespace

void CH_rozozoNormalCharge::CustomSkillStart(glm::vec3 targetPos) {
    auto* hero = dynamic_cast<RozozoUnit*>(_aiModule.Get());
    if (_isHolding || !hero) return;
    CustomSkill::CustomSkillStart(targetPos);
    hero->SetBool("Custom", false);
    // Removed under the same name before it is added, so repeated presses don't pile up handlers.
    hero->RemoveOnInputUpEvent(_skillData->Slot, _skillName);
    hero->AddOnInputUpEvent(_skillData->Slot, _skillName, Guard(this, [this] { ExitCustomEvent(); }));
    _chargeAttackCo.Restart(*hero, ChargeAttackCo(hero));
}

Routine CH_rozozoNormalCharge::ChargeAttackCo(Ref<RozozoUnit> hero) {
    // A button let go during this wait stops the coroutine before _isHolding is set.
    // HoldingAttackEnd then finds nothing to undo, and the press stays a plain attack.
    for (float time = 0; time <= ChargeTurm; time += hero->UnitDeltaTime()) co_await NextFrame();
    hero->SetBool("Custom", true);
    hero->IsHoldAttack = _isHolding = true;
    hero->UseAIChargeAttack();
    hero->InputStop();
    // Held by the coroutine, so it lasts as long as the stream and HoldingAttackEnd needn't give
    // it back.
    std::optional<ScopedSuperArmor> armour;
    if (hero->Breakthrough >= 1) armour.emplace(*hero);

    const bool isAutomatic = hero->IsAutomatic();
    // Starts full, so the first strike falls as soon as the particle is on. With one every 0.4
    // seconds after that, 4 seconds have room for about ten.
    float sinceHit = DamageTurm;
    for (float time = 0; time < DuringTime; time += hero->UnitDeltaTime()) {
        if (hero->GetCharacterState() != CharacterState::Skill1 || !hero->CheckMainCharacterDistance()) break;
        if (isAutomatic && (!hero->MainTarget() || hero->CheckNeedHealOrDespell())) break;
        if (sinceHit >= DamageTurm && hero->IsHoldAttackParticleOn) {
            hero->AnimationAttackActiveEvent(*_skillData, 0, 1, {});
            sinceHit = 0;
        }
        // Comes after the strike, so a hit that is due in this frame still lands before the
        // distance ends the stream.
        if (isAutomatic && !IsTargetInStreamRange(*hero)) break;
        sinceHit += hero->UnitDeltaTime();
        co_await NextFrame();
    }
    HoldingAttackEnd();
}

void CH_rozozoNormalCharge::ExitCustomEvent() {
    _chargeAttackCo.Stop();
    HoldingAttackEnd();
}

void CH_rozozoNormalCharge::HoldingAttackEnd() {
    auto* hero = dynamic_cast<RozozoUnit*>(_aiModule.Get());
    // Lets only the first of several calls through, since a stop may follow a stream that has
    // already ended by itself.
    if (!std::exchange(_isHolding, false) || !hero) return;
    if (hero->IsHoldAttackParticleOn) hero->HoldAttackEnd();
    hero->HoldEnd = true;
    hero->IsHoldAttack = false;
    hero->SetBool("Custom", false);
    hero->EndAIChargeAttack();
}

void CH_rozozoSpecial::CustomSkillStart(glm::vec3 targetPos) {
    CustomSkill::CustomSkillStart(targetPos);
    SetGlow(true);
}

void CH_rozozoSpecial::CustomSkillStop() {
    CustomSkill::CustomSkillStop();
    SetGlow(false);
}

void CH_rozozoSpecial::SetGlow(bool on) const {
    if (auto* hero = dynamic_cast<RozozoUnit*>(_aiModule.Get())) hero->SetWeaponParticleActive(on);
}

void CH_rozozoActiveB::CustomSkillOn() {
    const auto& rows = TableManager::Instance()->Skill_Hit_Table();
    // Goes straight to CheckOnHit, because the hero's AnimationAttackActiveEvent answers Skill3
    // with Cleanse.
    if (const auto* row = rows.TryGetData("CH_rozozo_01_skill_activeB_01_hit_01"))
        _aiModule->CheckOnHit({.skill = _skillData.get(), .row = row});
}
