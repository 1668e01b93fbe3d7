/*
 * Runs a charge whose growth Prograss answers for: it asks the battle while a slowed aim is active
 * and otherwise returns the last value kept. OnHeld chooses between aim and own time, TimeCheck
 * ends the charge once it is full, and OnReleased freezes the value for OnChargeEnd.
 */
#include "combat/heroes/mechanics/AimedChargeSkill.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/skills/SkillData.h"
#include "core/GameManager.h"
#include "tables/battle/SkillRows.h"

void AimedChargeSkill::CustomSkillStart(glm::vec3 targetPos) {
    HeldCustomSkill::CustomSkillStart(targetPos);
    // Comes after the base call, so OnChargeStart has already run and OnChargeEnd follows it as
    // its pair.
    if (_aiModule->GetAiState() != AiState::Manual) ExitCustomEvent();
}

void AimedChargeSkill::OnHeld() {
    const bool byHand = _aiModule->GetAiState() == AiState::Manual;
    _prograss = 0;
    OnChargeStart(byHand);

    CombatControllerBase* battle = GameManager::CurrentBattle();
    _isAiming = byHand && battle && !GameManager::Instance()->IsPvp();
    if (!_isAiming) return;
    battle->SkillDecalDimOn();
    ShowAim(*battle);
    battle->TimeScaleEventWithOutPlayer({.hitCancel = true,
                                         .maxTime = static_cast<float>(_skillTableData->skill_stop_time),
                                         .callback = Guard(this, [this] { ExitCustomEvent(); }),
                                         .skillState = _skillData->Slot});
}

void AimedChargeSkill::CustomSkillOn() {
    if (Charges()) _timeCheck.Restart(*_aiModule, TimeCheck());
}

Routine AimedChargeSkill::TimeCheck() {
    for (_localTime = 0; Prograss() < 1;) {
        co_await NextFrame();
        // The cap makes the share reach exactly 1: with `_maxTime` 2, 1.9 + 0.2 becomes 2, and 2 /
        // 2 ends the loop.
        _localTime = std::min(_localTime + _aiModule->UnitDeltaTime(), _maxTime);
        if (!_isAiming) _prograss = _localTime / _maxTime;
    }
    ExitCustomEvent();
}

float AimedChargeSkill::Prograss() {
    const CombatControllerBase* battle = _isAiming ? GameManager::CurrentBattle() : nullptr;
    if (battle && battle->ActiveTimeScaleEvent()) _prograss = battle->TimeScaleEventPrograss();
    return _prograss;
}

void AimedChargeSkill::OnReleased() {
    // The battle forgets how far the aim got when it ends.
    _prograss = Prograss();
    if (CombatControllerBase* battle = GameManager::CurrentBattle();
        std::exchange(_isAiming, false) && battle) {
        battle->TimeSclaeEventStop(false);
        _aiModule->SetRotation(battle->NavigationRot());
    }
    // Last, so that derived skills find the aim over and the hero already turned.
    OnChargeEnd();
}
