/*
 * Hits fill a gauge, and a full gauge starts a state in which those she strikes get a debuff.
 * HitCheck adds the points, SetPassiveStack limits the value and calls PassiveOn, and PassiveOnCo
 * drains it until the state ends. SkillActive starts the hold, the ride and the special, while
 * StateChangerCharacterStateChangeChack and OnDisabled break off what is still going. PassiveInit
 * must have loaded the points, limits and buff rows before.
 */
#include "combat/heroes/summer_reruz/SummerReruzUnit.h"

#include "combat/battle/hud/gauges/CharacterCustomGaugeUI.h"
#include "combat/heroes/kit/Conditions.h"
#include "combat/heroes/kit/DamageBonus.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "engine/animation/ParticleEffect.h"
#include "tables/battle/BuffRows.h"
#include "tables/battle/SkillHitRows.h"

#include <algorithm>

namespace {

constexpr const char* ReruzSpecialKey = "reruzSpecialMul";
constexpr const char* ReruzBleedKey = "reruzAwaken6Mul";

// The hits of a skill that fill the gauge. Their points stand in the skill's first hit row.
struct GaugeHits {
    CharacterState slot;
    int first, count;
};
constexpr GaugeHits ReruzGaugeHits[] = {{CharacterState::Skill1, 0, 4},
                                        {CharacterState::Skill2, 0, 5},
                                        {CharacterState::Skill3, 0, 3},
                                        {CharacterState::Skill4, 1, 3}};

}  // namespace

SummerReruzUnit::SummerReruzUnit() { _selectionRules.hitLagOnlyForCooling = true; }

void SummerReruzUnit::PassiveInit() {
    HeroUnit::PassiveInit();
    SetAddHitPoint();
    _passiveBuff = BuffRow("buff_reruz_swimsuit_passive");
    _passiveDebuff = BuffRow(Breakthrough >= 3 ? "debuff_PC_reruz_swimsuit_awaken_bleed_01"
                                               : "debuff_PC_reruz_swimsuit_bleed_01");
    _activeBLoopParticlePool.Init(_activeBLoopParticle, &GetObject(), _skillBPoolCreateCount);
}

void SummerReruzUnit::SetAddHitPoint() {
    using enum CharacterState;
    // The argument index starts at 0 for each skill, whatever its first hit. For Skill4, arguments
    // 0 to 2 thus belong to hits 1 to 3.
    for (const auto& [slot, first, count] : ReruzGaugeHits)
        for (int i = 0; i < count; ++i) _hitPoints[slot].Set(first + i, ArgsOf(slot).Custom(i));

    // The ride's times come from a different set of arguments than its gauge points, so index 0
    // can mean a duration here and points above.
    const HitArgs passive = ArgsOf(Passive), ride = ArgsOf(Skill3, 0, 1);
    _passiveMaxValue = passive.Custom(0, _passiveMaxValue);
    _passiveDecreasedPerSecond = passive.Custom(1, _passiveDecreasedPerSecond);
    if (IsAwaken()) {
        // The table gives the extra share: 0.5 makes 1.5, and a hit worth 10 then fills 15.
        _passiveGaugeMul = 1 + passive.Breakthrough(0, 1);
        _passiveDecreasedPerSecond = passive.Breakthrough(1, 5);
        _awaken6MulValue = passive.Breakthrough(2, _awaken6MulValue);
    }
    _awaken1SpecialMulValue = ArgsOf(Skill4).Breakthrough(0, _awaken1SpecialMulValue);
    _skillADuring = ArgsOf(Skill2, 0, 1).Custom(0, _skillADuring);
    _surfingDuring = ride.Custom(0, _surfingDuring);
    _surfingMinDuring = ride.Custom(1, _surfingMinDuring);
}

void SummerReruzUnit::OnSelectEvent() {
    ShowGauge(_passiveMaxValue, _curPassiveValue);
    ShowPassiveState();
}

void SummerReruzUnit::ShowPassiveState() {
    if (auto* gauge = CustomUI<SummerReruzCustomUI>()) gauge->PassiveOn(_isPassiveOn);
}

// Holds the value between 0 and the maximum: 95 plus 10 of 100 gives 100. A refill while the state
// is on only lengthens it, without a second start.
void SummerReruzUnit::SetPassiveStack(float value) {
    _curPassiveValue = std::max(std::min(value, _passiveMaxValue), 0.0f);
    if (_curPassiveValue >= _passiveMaxValue && !_isPassiveOn) PassiveOn();
    UpdateGauge(_curPassiveValue);
}

void SummerReruzUnit::PassiveOn() {
    // Set first, so that a change of the gauge during the steps below can't start the state again.
    _isPassiveOn = true;
    ShowPassiveState();
    AddBuff({.row = _passiveBuff, .source = this});
    _passiveOnCo.Restart(*this, PassiveOnCo());
}

Routine SummerReruzUnit::PassiveOnCo() {
    // The gauge is the state's only clock. At 100 points and 10 a second it lasts 10 seconds,
    // longer if hits add points meanwhile.
    while (_curPassiveValue > 0) {
        RemovePassiveStack(UnitDeltaTime() * _passiveDecreasedPerSecond);
        co_await NextFrame();
    }
    _isPassiveOn = false;
    ShowPassiveState();
    if (_passiveBuff) EndBuff(_passiveBuff->tid);
}

void SummerReruzUnit::HitCheck(const HitReport& report) {
    HeroUnit::HitCheck(report);
    // A miss yields no points. One report counts once, however many units it struck.
    const auto* points = report.count >= 1 ? _hitPoints.Find(report.skill->Slot) : nullptr;
    if (points && points->Contains(report.hitIndex))
        AddPassiveStack(points->Get(report.hitIndex) * _passiveGaugeMul);
}

std::vector<AIModule*> SummerReruzUnit::CheckOnHit(const HitQuery& query) {
    std::vector<AIModule*> struck = HeroUnit::CheckOnHit(query);
    if (!_isPassiveOn) return struck;
    for (AIModule* unit : struck)
        if (unit != this)
            unit->AddBuff({.row = _passiveDebuff, .skillInfo = query.skill->GetSkillInfo(), .source = this});
    return struck;
}

void SummerReruzUnit::ApplySkill(const Hit& hit) {
    const Skill_Hit_TableData* row = hit.skill->GetSkillHitTableData(hit.prograssIndex, hit.hitIndex);
    // The buff of her dash is no blow.
    if (!row || row->skill_multiplier == 0) return HeroUnit::ApplySkill(hit);
    // Read before the base applies the blow, which may itself change what the target suffers from.
    const bool earnsBonus =
        hit.isFirstHit && IsAwaken() && Conditions::IsUnder(*hit.target, Consts::BUFF_EFFECT::bleed);
    HeroUnit::ApplySkill(hit);
    // Whether the first target bled counts for the blows that follow.
    if (hit.isFirstHit) SetDamageBonus(hit.skill, ReruzBleedKey, _awaken6MulValue, earnsBonus);
}

// Refuses Skill2 while it is already the active skill, so a repeated press can't restart the hold.
bool SummerReruzUnit::CustomCheck(CharacterState slot) {
    return slot != CharacterState::Skill2 || CurrentActiveSkill() != slot;
}

void SummerReruzUnit::SkillActive(CharacterState slot, bool stateChange) {
    HeroUnit::SkillActive(slot, stateChange);
    // The base may not have entered the skill. Without this check a hold or ride would begin in a
    // foreign state, with no exit from it to clean up.
    if (GetCharacterState() != slot) return;
    if (slot == CharacterState::Skill2 && !_isSkillAPlay) StartSkillA();
    if (slot == CharacterState::Skill3) SurfingStateStart();
    if (slot == CharacterState::Skill4) StartSpecial();
}

void SummerReruzUnit::StartSpecial() {
    // Filling the gauge goes through the usual path, so it also turns the passive state on if that
    // was off.
    if (Breakthrough >= 1) SetPassiveStack(_passiveMaxValue);
    SetDamageBonus(GetSkillData(CharacterState::Skill4), ReruzSpecialKey, _awaken1SpecialMulValue,
                   Breakthrough >= 1);
}

// Her combos go on with the very next step, also where that is linked to this one.
void SummerReruzUnit::SkillAnimationSoftExitEvent(SkillData& skill, int prograss, bool end) {
    const bool isLast = skill.PrograssEndCheck(prograss);
    // A step that isn't ending is left alone, except the last one of a skill that is still active.
    if (!end && !(isLast && IsSkillActive())) return;
    // The last step, or one whose combo time has passed, ends the skill. Otherwise the index moves
    // on, from 1 to 2 for instance, and the next press continues there.
    if (isLast || !skill.IsComboTime)
        skill.SkillStateChange(SkillState::PlayEnd);
    else
        skill.PrograssIndex = prograss + 1;
    skill.IsAniPlay = skill.IsMoveControl = skill.IsRotationControl = false;
}

// Whatever takes her out of a skill, a stun and death too, ends what the skill has going.
bool SummerReruzUnit::StateChangerCharacterStateChangeChack(CharacterState from, CharacterState to) {
    // Steps of one skill keep the same state and must not break its hold or ride. On a real change
    // the effects stop without their closing ones.
    if (from != to) {
        EndHoldParticle(from, false);
        if (std::exchange(_isSkillAPlay, false)) SkillAHoldEnd();
        if (_surfingState) SurfingEnd();
    }
    return HeroUnit::StateChangerCharacterStateChangeChack(from, to);
}

void SummerReruzUnit::CustomUnitEvent(const std::string& arg) {
    // Starts the clock that SkillACo is waiting for.
    if (arg == "HoldAttack") _skillAAttackOn = true;
    // A blow that a dodge has cut off still raises its events while it fades out.
    const CharacterState slot = GetCharacterState();
    if (arg == "normalHold" && slot == CharacterState::Skill1) ShowParticle("ch_reruz_normal_hold");
    if (arg == "activeAHold" && slot == CharacterState::Skill2) ShowParticle("ch_reruz_activea_hold");
    if (arg == "normalHoldEnd") EndHoldParticle(CharacterState::Skill1, true);
    if (arg == "activeAHoldEnd") EndHoldParticle(CharacterState::Skill2, true);
    // The ride may be over before its animation raises this event, and the effect would then have
    // nobody to end it.
    if (arg == "displayActiveBParticle" && _surfingState) {
        HeroEffects::Switch(_activeBTempParticle, true);
        if (_activeBHoldParticle) _activeBHoldParticle->PlayParticle();
    }
    if (arg == "displayAttackBParticle")
        if (Transform* spray = ShowParticle("CH_reruzSwimsuit_skill_activeB_01_04"))
            spray->GetObject().SetParent(&GetObject());
}

// Stops a skill's lasting effect and, if asked, plays the closing one. Slots other than these
// three are ignored.
void SummerReruzUnit::EndHoldParticle(CharacterState slot, bool playEndParticle) {
    const auto end = [&](ParticleEffect* hold, ParticleEffect* ending) {
        HeroEffects::Switch(hold, false);
        if (playEndParticle) HeroEffects::Switch(ending, true);
    };
    if (slot == CharacterState::Skill1) end(_normalHoldParticle, _normalEndParticle);
    if (slot == CharacterState::Skill2) end(_activeAHoldParticle, _activeAEndParticle);
    if (slot == CharacterState::Skill3) end(_activeBTempParticle, _activeBEndParticle);
}

// Her passive state waits on the bench with her, and so does one that her wave starts meanwhile.
void SummerReruzUnit::OnEnabled() {
    HeroUnit::OnEnabled();
    // The stored gauge is kept, so a state left with 40 points drains on from 40. The call gives
    // the buff again and restarts the routine.
    if (_isPassiveOn) PassiveOn();
}

void SummerReruzUnit::OnDisabled() {
    HeroUnit::OnDisabled();
    // Clearing the flag here lets her start a new hold when she returns.
    if (std::exchange(_isSkillAPlay, false)) SkillAHoldEnd();
    if (_surfingState) SurfingEnd();
    // Those that are still shown would play again when she is back.
    for (ParticleEffect* ending : {_normalEndParticle, _activeAEndParticle, _activeBEndParticle})
        HeroEffects::Switch(ending, false);
}
