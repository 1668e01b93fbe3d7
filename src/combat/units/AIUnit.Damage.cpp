/*
 * Decides whether a blow lands on a unit and carries it through to hit points, statistics and
 * numbers on screen. The attacker runs DamageActiveCheck; the struck unit then takes the hit
 * through HitFromOther, which works out a heal or a damage amount, lets the shields absorb damage
 * and applies the rest with DamageCheck. Damage from buffs comes in by BuffDamageCheck and shares
 * the shields and the counting. Amounts stay positive along the way, and the type of the change
 * decides whether they are added or taken off at the end.
 */
#include "combat/units/AIUnit.h"
#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/script/AiEventController.h"
#include "combat/skills/SkillData.h"
#include "combat/units/DamageRules.h"
#include "engine/base/Random.h"
#include "state/stats/RuntimeStat.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/TeamRows.h"
#include "tables/heroes/CharacterRows.h"

#include <algorithm>

namespace {

// It runs on the battle, so that it goes on while the unit waits on the bench.
Routine ContinuousUpdateHp(Ref<AIModule> unit, float amount) {
    // Both the reference and the death are asked again before each part, since the unit can go or
    // die during a wait. A heal of 50 comes as ten parts of 5, a tenth of a second of the unit's
    // own time apart.
    for (int part = 0; part < 10 && unit && !unit->IsDead(); ++part) {
        unit->UpdateHp(amount * 0.1f);
        co_await unit->UnitSeconds(0.1f);
    }
}

}  // namespace

// Runs on the attacker and gives true only if the hit gets past every check on the target.
bool AIUnit::DamageActiveCheck(const Hit& hit, bool avoidCheck) {
    AIModule& target = *hit.target;
    const bool isOutOfTime =
        target.GetPlayState() == PlayState::Player && Battle() && Battle()->ActiveTheWorldEvent();
    // The target's Avoid is asked only when the caller wants it. While the world event is active,
    // units of the player cannot be struck at all.
    if ((avoidCheck && target.Avoid()) || isOutOfTime || target.PerfectDefense()) return false;
    if (target.BlockSuccessCheck()) return false;
    // A true answer here lets the hit go on to the shield object, which can still stop it. A false
    // one ends below as a miss.
    if (target.IsDodge(*this)) return !target.ShieldObjectCheck(*this, hit.multiplier);
    target.DisplayNumber(
        {.type = DamageUIType::Miss, .source = this, .point = hit.point, .findType = hit.findType});
    return false;
}

void AIUnit::Hited(const HitReport& report, const Skill_Hit_TableData& row) {
    // The extra skill fires as Skill100, so its own hits are left out; otherwise one extra shot
    // could set off the next.
    if (report.skill->Slot != CharacterState::Skill100) ActiveInfinityExtraSkill();
    AISkillUser::Hited(report, row);
}

void AIUnit::OnAttackEvent(int attackerIndex, float dp, float sp) {
    // The attacker itself gets no DP from this event, while the points in sp go to the battle as a
    // whole.
    if (attackerIndex != Index()) This().DpChange(dp);
    if (sp != 0 && Battle()) Battle()->TheWorldPointChange(sp);
}

float AIUnit::HitFromOther(const Hit& hit) {
    if (IsDead() || !_runtimeStat) return 0;
    // Aggro is added before the hit is split into heal and damage, so heals and hits with a
    // multiplier of zero count for it too.
    AddAggroValueToTargetObject(*hit.attacker, hit.aggro);
    return HitFromOtherActive(hit);
}

float AIUnit::HitFromOtherActive(const Hit& hit) {
    if (hit.multiplier <= 0) return 0;
    AIModule& attacker = *hit.attacker;
    HpChange change{.source = &attacker, .point = hit.point, .findType = hit.findType};
    // Whatever is not damage is a heal, and whatever is not a plain heal is spread over time. Zero
    // goes back because no damage was done.
    if (hit.hitUseType != Consts::HIT_USE_TYPE::damage) {
        change.amount = CalculateHeal(attacker, hit.multiplier);
        change.type =
            hit.hitUseType == Consts::HIT_USE_TYPE::heal ? DamageUIType::Heal : DamageUIType::ContinuousHeal;
        DamageCheck(change);
        return 0;
    }

    if (CharType() == Consts::CHAR_TYPE::rare_mon && Battle()) Battle()->WaitDisplayBossBox(*this);
    const DamageResult blow = CalculateDamage(attacker, hit.multiplier, hit.customDamageData);
    const float left = ShieldCheck(blow.damage);
    // This has to be read before DamageCheck lowers the hit points. A blow of 100 on a unit with
    // 30 left gives 30 taken and 100 whole.
    const float taken = std::min(left, CurrentHitPoint());
    // A remainder of 0.4 behind the shields still costs 1 hit point, but a blow they absorb
    // completely stays at 0.
    change.amount = left > 0 ? std::max(left, 1.0f) : left;
    const bool hurtsPlayer = GetPlayState() != PlayState::Monster && (!IsPvp() || attacker.IsPvPEnemy);
    change.type = hurtsPlayer ? DamageUIType::Hit : blow.type;
    RefreshCombatRoutine();
    DamageCheck(change);

    // Comes after DamageCheck because the kill is credited by asking whether the unit is dead now.
    CountDamage(&attacker, taken, change.amount);
    // DP is reckoned from the blow before the shields, so absorbed damage brings it as well.
    DpChange(DamageRules::DpFromBlow(Stats(), blow.damage) + hit.sendDp);
    if (!IsDead()) ReportHostileHit(attacker);
    if (hit.hitEvent) OnHitEvent(*this);
    return change.amount;
}

// `whole` is the blow as it was, also where this had fewer hit points left.
void AIUnit::CountDamage(AIModule* attacker, float taken, float whole) {
    if (BattleStat) BattleStat->AddReceiveDamage(taken);
    // Damage without a source, from the unit itself or from anyone but a hero is counted as
    // received but credited to nobody.
    if (!attacker || attacker == this || attacker->CharType() != Consts::CHAR_TYPE::pc) return;
    if (attacker->BattleStat)
        attacker->BattleStat->AddAttackDamage(Consts::HIT_USE_TYPE::damage, taken, whole);
    if (IsDead()) attacker->OnKillEvent();
}

void AIUnit::RefreshCombatRoutine() {
    if (!Battle()) return;
    Battle()->RefreshRemainCombatTime();
    Battle()->WaitNoneCombat();
}

// Only the first hit that a scripted unit takes can start its fight.
void AIUnit::ReportHostileHit(const AIModule& attacker) {
    // The flag is set last, so a hit before the controller exists does not use up the one chance.
    // A first hit from a race that is not hostile does use it up.
    if (!AiController || AiController->IsEntered() || std::exchange(IsCheckHostileHit, true)) return;
    const CharacterTableExtension* row = attacker.CharacterTableData();
    if (row && _tribeTableData && _tribeTableData->HasHostile(row->race)) AiController->OnEnterAttack();
}

// With 1,000 attack, a skill of 150 % strikes a target with 5,000 defence, which lets half of it through, for
// 750. With 50 % critical damage, a critical blow does 1,125. Colours and bonuses change that, and chance by
// 3 %.
DamageResult AIUnit::CalculateDamage(AIModule& attacker, float multiplier, const CustomDamageData& custom) {
    const RuntimeStat& theirs = attacker.Stats();
    const RuntimeStat& own = Stats();
    const auto party = Battle() ? Battle()->GetPlayers(attacker.IsPvPEnemy) : CombatControllerBase::Units();
    const float defence = DamageRules::Defence(own, theirs.Current_Penetration());
    float damage = DamageRules::FinishFactor(attacker, *this, party, IsPvp()) *
                   (theirs.Current_Attack() * DamageRules::ShareThrough(defence) * multiplier);

    // The resistance is taken off the rate: 0.3 against 0.1 leaves a chance of 20 %. The test for
    // more than zero is needed because a draw of exactly 0 would otherwise pass.
    const float criticalChance = theirs.Current_Critical_Rate() - own.Current_Critical_Resist();
    const bool isCritical = criticalChance > 0 && Random::Value() <= criticalChance;
    // Critical defence can cancel the bonus but not turn it into a loss: 0.5 against 0.7 leaves
    // the factor at 1.
    if (isCritical)
        damage *= 1 + std::max(theirs.Current_Critlcal_Damage() - own.Current_Critical_Defence(), 0.0f);

    const DamageRules::Advantage advantage = DamageRules::Compatibility(own, theirs);
    damage = advantage.factor * (damage * Random::Range(0.97f, 1.03f));
    damage *= BuffAddDamage.MultiplyValue();
    // Added after the factors above, so neither a critical blow nor an advantage enlarges it. With
    // a defence of 100, a value of 0.1 and 1,000 hit points left, it adds 50.
    if (custom.CustomDamage == CustomDamageDataType::NowHp)
        damage += 100 / (defence + 100) * (CurrentHitPoint() * custom.Value);
    damage = std::max(damage, 1.0f);

    // Working out the damage also heals the attacker, so this must run once for each blow. The
    // share is taken from the full damage, before shields and before the limit of the hit points
    // left.
    const float lifeSteal = damage * theirs.Currnet_Life_Steal();
    attacker.LifeSteal(lifeSteal);
    return {damage, lifeSteal, isCritical ? DamageUIType::Critical : advantage.type};
}

float AIUnit::CalculateHeal(const AIModule& healer, float multiplier) const {
    return healer.Stats().Current_Attack() * multiplier;
}

// Damage of a buff has no critical blow and no random spread. If its source is gone, the advantage
// counts as neutral.
float AIUnit::ExportCalculateDamage(const Buff& buff) const {
    const AIModule* source = buff.AiModule();
    const float advantage = source ? DamageRules::Compatibility(Stats(), source->Stats()).factor : 1;
    const float share = DamageRules::ShareThrough(DamageRules::Defence(Stats(), buff.Penetration()));
    return advantage * (share * buff.TotalDamage() * (buff.Multplier() * buff.GetBuffMultiplyValue()));
}

void AIUnit::AddShieldCheck(Buff& buff) {
    // A buff listed twice would absorb twice from the same blow.
    if (std::ranges::find(_shieldChecks, &buff, &Ref<Buff>::Get) == _shieldChecks.end())
        _shieldChecks.emplace_back(&buff);
}

void AIUnit::RemoveShieldCheck(const Buff& buff) {
    std::erase_if(_shieldChecks, [&](const Ref<Buff>& shield) { return shield.Get() == &buff; });
}

float AIUnit::ShieldCheck(float damage) {
    // Ended shields go first so that they absorb nothing more. The others work in the order they
    // were added, each on what the last one left, and those behind the one that brings it to zero
    // are not touched.
    std::erase_if(_shieldChecks, [](const Ref<Buff>& shield) { return !shield || shield->ForceEnd; });
    for (const Ref<Buff>& shield : _shieldChecks)
        if (damage > 0) damage = shield->Absorb(damage);
    return damage;
}

void AIUnit::DamageCheck(const HpChange& change) {
    DamageCheckDiplayNumCheck(change);
    DisplayNumber(change);
}

void AIUnit::BuffDamageCheck(const HpChange& change) {
    HpChange left = change;
    if (!change.IsHeal()) left.amount = ShieldCheck(change.amount);
    // What was taken is measured from the hit points themselves, so heals and blows stopped by
    // perfect defence are not counted.
    const float before = CurrentHitPoint();
    DamageCheckDiplayNumCheck(left);
    DisplayNumber(left);
    if (const float taken = before - CurrentHitPoint(); taken > 0)
        CountDamage(change.source, taken, left.amount);
}

void AIUnit::DamageCheckDiplayNumCheck(const HpChange& change) {
    if (IsDead()) return;
    // A heal over time runs on the unit itself only when there is no battle to carry it.
    if (change.type == DamageUIType::ContinuousHeal)
        (Battle() ? static_cast<Component&>(*Battle()) : *this)
            .StartRoutine(ContinuousUpdateHp(this, change.amount));
    else if (change.type == DamageUIType::Heal)
        UpdateHp(change.amount);
    else if (change.ignorePrefectDefence || !PerfectDefense())
        UpdateHp(-change.amount);
}

void AIUnit::LifeSteal(float value) {
    if (value != 0) UpdateHp(value);
}

void AIUnit::Death() {
    // Goes around the shields and ignores perfect defence, with an amount no smaller than the hit
    // points left. A unit with NeverDie still keeps 1, as UpdateHp sees to that.
    DamageCheckDiplayNumCheck({.amount = std::max(1e9f, CurrentHitPoint()),
                               .type = DamageUIType::Critical,
                               .source = this,
                               .displayNumber = false,
                               .ignorePrefectDefence = true});
}
