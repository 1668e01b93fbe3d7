/*
 * Measures an aimed charge by one of two clocks: the battle's slowed aim, or the hero's own time
 * in PvP or without a battle. OnHeld picks the clock by setting or clearing `_aimingIn`,
 * CustomSkillOn starts the watch over it, and OnReleased ends the aim and turns the hero.
 */
#include "combat/heroes/mechanics/AimedChargeCustomSkill.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/skills/SkillData.h"
#include "core/GameManager.h"
#include "engine/base/Numbers.h"
#include "tables/battle/PvpBattle.h"
#include "tables/battle/SkillRows.h"

void AimedChargeCustomSkill::OnHeld() {
    _prograss = 0;
    if (_aiModule->GetAiState() != AiState::Manual) return ExitCustomEvent();
    _aimingIn = PvpBattle::IsRunning() ? nullptr : GameManager::CurrentBattle();
    if (!_aimingIn) return;
    _aimingIn->SkillDecalDimOn();
    ShowAim(*_aimingIn);
    _aimingIn->TimeScaleEventWithOutPlayer({.hitCancel = true,
                                            .maxTime = static_cast<float>(_skillTableData->skill_stop_time),
                                            .callback = Guard(this, [this] { ExitCustomEvent(); }),
                                            .skillState = _skillData->Slot});
}

void AimedChargeCustomSkill::CustomSkillOn() {
    if (Charges()) _timeCheck.Restart(*_aiModule, TimeCheck());
}

// The end of an aim calls back by itself, unless a blow has ended it.
Routine AimedChargeCustomSkill::TimeCheck() {
    for (_localTime = 0; _aimingIn ? _aimingIn->ActiveTimeScaleEvent() : _localTime < _maxTime;) {
        co_await NextFrame();
        _localTime += _aiModule->UnitDeltaTime();
        // Clamped because the last frame can overshoot: 1.02 of 1 second still gives 1.
        if (!_aimingIn) _prograss = Clamp01(_localTime / _maxTime);
    }
    // Without effect if the aim's callback came first, since `_ing` is off by then.
    ExitCustomEvent();
}

void AimedChargeCustomSkill::OnReleased() {
    CombatControllerBase* battle = std::exchange(_aimingIn, nullptr);
    if (!battle || !battle->ActiveTimeScaleEvent()) return;
    // Must be read before the stop, after which the battle no longer knows it.
    _prograss = Clamp01(battle->TimeScaleEventPrograss());
    battle->TimeSclaeEventStop(false);
    _aiModule->SetRotation(battle->NavigationRot());
}
