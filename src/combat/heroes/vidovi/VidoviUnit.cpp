/*
 * Holds the state of her fire, which the hold skill starts, speeds up and ends through the public
 * methods, and applies her breakthroughs and passive buffs. The attack speed of the hold drives
 * three things together: the rate of the hits, the animation and the pace of the fire effects.
 * ActiveAEnd sets back the speeds and lets the fire fade.
 */
#include "combat/heroes/vidovi/VidoviUnit.h"

#include "combat/heroes/kit/HeroEffects.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "state/stats/RuntimeStat.h"

namespace {

constexpr const char* FireParticles = "ch_vidovi_activea_001";
constexpr const char* RampKey = "breakthrough5MoveSpeed";

}  // namespace

void VidoviUnit::PassiveInit() {
    SetActiveAAlpha(1);
    HeroUnit::PassiveInit();
    InitTableValue();
    if (SkillData* hold = GetSkillData(CharacterState::Skill2)) {
        hold->CustomSelectType = SkillData::SkillCustomSelectType::All;
        hold->InitCustomData(0, 0);
    }
    const BreakthroughArgs row = BreakthroughRow();
    RuntimeStat& stats = Stats();
    if (Breakthrough >= 1)
        stats.Addtive_Skill_ActiveA_Decrease_Mp.DecreaseDP("vidoviBreakthrough1", row.Number(1, 0));
    // The row holds a share and the stat takes percent: 0.2 becomes 20.
    if (Breakthrough >= 3)
        stats.Addtive_Skill_ActiveB_Damage.AddPlus("vidoviBreakthough3", 100 * row.Number(3, 1));
    if (Breakthrough >= 7)
        stats.Addtive_Skill_Special_Damage.AddPlus("breakthrough7DamageUp", 100 * row.Number(7, 0));
}

// Breakthrough 1 replaces the passive's chance and both buff rows instead of adding to them.
void VidoviUnit::InitTableValue() {
    const BreakthroughArgs row = BreakthroughRow();
    const bool isBetter = Breakthrough >= 1;
    _buffProbability =
        isBetter ? row.Number(1, 1) : ArgsOf(CharacterState::Passive).Custom(0, _buffProbability);
    _vidoviAtkSpdBuffData = BuffRow(isBetter ? row.Text(1, 0) : "buff_vidovi_01_atk_spd_passive_01");
    _vidoviMoveSpdBuffData = BuffRow(isBetter ? row.Text(1, 1) : "buff_vidovi_01_move_spd_passive_01");
    _breakthrough5AtkSpdBonus = row.Number(5, 0, _breakthrough5AtkSpdBonus);
    _breakthrough5MoveSpdBonus = row.Number(5, 1, _breakthrough5MoveSpdBonus);
    // The hold divides its time by this value, so it has to be above zero.
    _breakthrough5ReachTime = PositiveTime(row.Number(5, 2, _breakthrough5ReachTime), _breakthrough5ReachTime,
                                           "The time of Vidovi's fifth breakthrough");
}

void VidoviUnit::UpdateAnimatorPatameters() {
    SetFloat("ActiveBAttackSpeed", Breakthrough >= 3 ? 1 + BreakthroughRow().Number(3, 0) : 1, true);
}

void VidoviUnit::EffectInit() {
    HeroUnit::EffectInit();
    for (ParticleEffect* effect : GetObject().GetAllInChildren<ParticleEffect>(true))
        if (effect->GetObject().Parent()->Name() == "CH_vidovi_activeA_001") _activeAEffects.Add(*effect);
}

void VidoviUnit::UpdateSimulationSpeed(float timeScale) {
    HeroUnit::UpdateSimulationSpeed(timeScale);
    // Kept so that AddActiveASpeedValue can set the pace of the effects again when only the attack
    // speed has changed.
    _lastTimeScale = timeScale;
    _activeAEffects.SetPace(timeScale * _activeAAttackSpeed);
}

float VidoviUnit::GetRotationSpeed() const {
    constexpr float degreesASecond = 90;
    // The result is the turn for one frame: 1.8 degrees for a frame of 0.02 seconds.
    return _isOnActiveA ? degreesASecond * UnitDeltaTime() : HeroUnit::GetRotationSpeed();
}

void VidoviUnit::HitCheck(const HitReport& report) {
    // One roll decides for the whole report, however many were hit, and gives both buffs or
    // neither.
    if (report.count >= 1 && Random::Value() <= _buffProbability)
        for (const Buff_TableData* row : {_vidoviAtkSpdBuffData, _vidoviMoveSpdBuffData})
            GiveBuff(*this, row, CharacterState::Passive);
    HeroUnit::HitCheck(report);
}

void VidoviUnit::ActiveAStart() {
    _isOnActiveA = true;
    _aiMoveRoutine.Restart(*this, AiMoveCheck());
}

// Does nothing once the hold is over. The fade of an earlier hold has to stop first, or it would
// dim and then hide the new fire.
void VidoviUnit::DisplayActiveA() {
    if (!_isOnActiveA) return;
    _fadeOut.Stop();
    SetActiveAAlpha(1);
    ShowParticle(FireParticles);
    _activeAAttackAble = true;
}

void VidoviUnit::ActiveAEnd() {
    // The fade is a routine on her object, so it is started only while that is active in the
    // scene.
    if (ActiveInHierarchy()) _fadeOut.Restart(*this, ActiveEndIEnumerator());
    _activeAAttackSpeed = 1;
    Stats().Addtive_Move_Speed.RemoveMultiply(RampKey);
    _activeAAttackAble = _isOnActiveA = false;
    _aiMoveRoutine.Stop();
}

Routine VidoviUnit::ActiveEndIEnumerator() {
    co_await HeroEffects::Fade(*this, [this](float share) { SetActiveAAlpha(1 - share); });
    // Comes after the fade, since hiding the particles first would cut it short.
    HideParticle(FireParticles);
}

// Progress is clamped to between 0 and 1. With a bonus of 1, half the way gives an attack speed of
// 1.5 and a full one 2. The bonus on her walk stays in her stats until ActiveAEnd removes it by
// the same key.
void VidoviUnit::AddActiveASpeedValue(float atkProgress, float moveProgress) {
    _activeAAttackSpeed = 1 + Clamp01(atkProgress) * _breakthrough5AtkSpdBonus;
    SetFloat("ActiveAAttackSpeed", _activeAAttackSpeed, true);
    UpdateSimulationSpeed(_lastTimeScale);
    Stats().Addtive_Move_Speed.AddMultiply(RampKey, Clamp01(moveProgress) * _breakthrough5MoveSpdBonus);
}

void VidoviUnit::SetActiveAAlpha(float alpha) const {
    HeroEffects::SetShare(_particleSystemRenderers, "_Alpha", alpha);
}
