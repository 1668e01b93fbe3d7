/*
 * Keeps watch while a monster has DP, and on going inactive adds the named debuff to it; the
 * debuff's end refills the DP.
 */
#include "combat/skills/GroggyBuffs.h"

#include "combat/units/AIModule.h"

bool DefenceGroggyStartBuff::Check(float) { return _aiModule->CurrentDp() > 0; }

void DefenceGroggyStartBuff::ChangeEvent(bool active) {
    if (!active && _buff) CustomBuffData::AddToSelf(_customString, *_aiModule, _buff->GetSkillInfo());
}

void GroggyStartBuff::ChangeEvent(bool active) {
    if (active) return;
    _aiModule->ForceDisposeSkill(true, false);
    _aiModule->ForceActionTimeController(true);
    _aiModule->IndicatorAllOff();
    // Comes last, so the running skill is disposed of before the debuff is added.
    DefenceGroggyStartBuff::ChangeEvent(active);
}

void GorggyBuff::EndEvent() {
    constexpr float moreThanAnyMaximum = 2147483648.0f;
    if (_aiModule) _aiModule->DpChange(moreThanAnyMaximum);
}
