/*
 * Darkens the scene for skills through one global shader value. Two causes share it: a level that
 * DimRoutine fades down, holds and fades up, and a switch for aiming that overrides this level
 * while it is on.
 */
#include "combat/battle/CombatControllerBase.h"

#include "combat/units/AIModule.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/render/Drawing.h"
#include "tables/battle/SkillRows.h"

namespace {

constexpr float DimForce = 0.05f;  // the brightness that is left
constexpr float DimSpeed = 5;      // brightness a second

}  // namespace

void CombatControllerBase::SetDim(float level) {
    _dim.level = level;
    // The level is remembered even while the switch hides it, so turning the switch off shows it
    // again.
    Drawing::Current().globals.SetFloat("GlobalDim", _dim.isSkillDim ? DimForce : Clamp01(level));
}

void CombatControllerBase::SetSkillDim(bool dim) {
    _dim.isSkillDim = dim;
    SetDim(_dim.level);
}

void CombatControllerBase::SkillDecalDimOn() {
    if (_selectModule) SetSkillDim(true);
}

void CombatControllerBase::GlobalDecalStart(float holdSeconds) {
    if (_dim.isSkillDim) SetDim(DimForce);  // an aim has darkened it already
    // The longer hold wins, they don't add up: 0.4 left and 1 asked for give 1.
    _dim.holdLeft = std::max(_dim.holdLeft, holdSeconds);
    if (!_dim.isHeld) _dim.routine.Restart(*this, DimRoutine());
}

Routine CombatControllerBase::DimRoutine() {
    _dim.isHeld = true;
    while (_dim.level > DimForce) {
        // From 1 down to 0.05 takes 0.95 / 5 = 0.19 seconds at normal speed.
        SetDim(std::max(_dim.level - DimSpeed * Clock::DeltaTime() * _time.toReal, DimForce));
        co_await NextFrame();
    }
    while (_dim.holdLeft > 0) {
        co_await NextFrame();
        _dim.holdLeft -= Clock::DeltaTime() * _time.toHeroes;
    }
    // Cleared before the scene brightens, so that a new start in this phase restarts the routine
    // and darkens from the current level.
    _dim.isHeld = false;
    _dim.holdLeft = 0;
    while (_dim.level < 1) {
        SetDim(_dim.level + DimSpeed * Clock::DeltaTime() * _time.toHeroes);
        co_await NextFrame();
    }
    SetDim(1);
}

// The scene stays dark, now for an aim.
void CombatControllerBase::GlobalDecalStop() {
    _dim.routine.Stop();
    _dim.isHeld = false;
    _dim.holdLeft = 0;
    // Once the aim is over, the scene is fully bright at once.
    _dim.level = 1;
    SetSkillDim(true);
}

void CombatControllerBase::SkillActiveEvent(AIModule& hero, const Skill_TableData& skill,
                                            CharacterState slot) {
    if (IsSpecialSkill(slot) && hero.GetControllState() == ControllState::Selected &&
        skill.skill_dim_time != 0)
        hero.SpecialGlobalDecalStartCheck(skill.skill_dim_time);
}

bool CombatControllerBase::IsSpecialSkill(CharacterState slot) { return slot == CharacterState::Skill4; }
