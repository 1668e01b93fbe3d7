/*
 * Brings the ends of a held skill together in ExitCustomEvent: the button's release, the
 * animation, a stop and the loss of the skill's state. The first to come detaches the input, stops
 * the clock and calls OnReleased. ChargeCustomSkill adds a clock that a derived skill starts with
 * StartCharge.
 */
#include "combat/heroes/mechanics/HeldCustomSkill.h"

#include "combat/skills/SkillData.h"
#include "tables/battle/SkillRows.h"

void HeldCustomSkill::CustomSkillStart(glm::vec3 targetPos) {
    CustomSkill::CustomSkillStart(targetPos);
    _ing = true;
    _localTime = 0;
    _aiModule->AddOnInputUpEvent(_skillData->Slot, _skillName, Guard(this, [this] { ExitCustomEvent(); }));
    // Last, because OnHeld may end the skill at once, and `_ing` and the input event must be in
    // place for that.
    OnHeld();
}

// A stun takes the hero out of the skill without stopping its script.
Routine HeldCustomSkill::CustomSkillIEnumerator() {
    co_await Until([this] { return _aiModule->GetCharacterState() != _skillData->Slot; });
    ExitCustomEvent();
}

void HeldCustomSkill::CustomSkillStop() {
    CustomSkill::CustomSkillStop();
    ExitCustomEvent();
}

void HeldCustomSkill::ExitCustomEvent() {
    // Later ends find `_ing` off, so OnReleased runs once for each start.
    if (!std::exchange(_ing, false)) return;
    _aiModule->RemoveOnInputUpEvent(_skillData->Slot, _skillName);
    _timeCheck.Stop();
    OnReleased();
}

bool HeldCustomSkill::Charges() const {
    return _ing && _skillTableData->cost_type == Consts::COST_TYPE::loopseconds;
}

ChargeCustomSkill::ChargeCustomSkill(float maxTime, std::string startParticleKey)
    : _startParticleKey(std::move(startParticleKey)), _maxTime(maxTime) {}

void ChargeCustomSkill::CustomSkillInit(AIModule& aiModule, const std::string& skillName,
                                        std::shared_ptr<SkillData> skillData) {
    HeldCustomSkill::CustomSkillInit(aiModule, skillName, std::move(skillData));
    aiModule.OnForuceChange.Add(this, &HeldCustomSkill::ExitCustomEvent);
}

void ChargeCustomSkill::OnHeld() {
    _autoFinish = !_aiModule->Focurs() || _aiModule->GetAiState() != AiState::Manual;
    _aiModule->SetBool("Custom", false);
}

void ChargeCustomSkill::OnReleased() {
    _aiModule->HideParticle(_startParticleKey);
    _aiModule->SetBool("Custom", true);
}

Routine ChargeCustomSkill::TimeCheck() {
    for (_localTime = 0; _localTime < _maxTime;) {
        co_await NextFrame();
        // Capped for an exact end: 1.4 + 0.2 of 1.5 seconds counts as 1.5, a share of 1.
        _localTime = std::min(_localTime + _aiModule->UnitDeltaTime(), _maxTime);
        OnCharged(Prograss());
    }
    // In the player's hands a full charge is held until another end comes.
    if (_autoFinish) ExitCustomEvent();
}
