/*
 * Draws the gauge from the stack of dashes: the whole ones in hand, plus the part of the next that
 * its cooldown has won back. Binding a skill, a change of stack and the ticks of the cooldown lead
 * to the same redraw.
 */
#include "combat/battle/hud/DashButton.h"

#include "combat/skills/SkillData.h"
#include "engine/base/Format.h"
#include "engine/ui/Text.h"

void DashButton::AddEventsBaisc(::AIModule& unit, CharacterState slot, CharacterState skill, int index) {
    SkillButton::AddEventsBaisc(unit, slot, skill, index);
    if (_skillData) ShowGauge();
}

float DashButton::DashPrograss() const {
    if (!_skillData) return 0;
    const SkillUseData& dashes = _skillData->SkillUseData;
    return static_cast<float>(dashes.LocalStack()) / static_cast<float>(dashes.MaxStack());
}

void DashButton::StackUpdate(int stacks) {
    ShowPips(stacks);
    ShowGauge();
}

void DashButton::OnSkillCoolTimeChangeEvent(float /*weight*/, float seconds) {
    _skillCoolTime->SetText(ToText(seconds, "F1"));
    if (seconds > 0) ShowGauge();
}

void DashButton::ShowGauge() {
    const float coming = _skillData->IsCoolTime() ? 1 - _skillData->CoolTimeWeight() : 0;
    // With 1 of 3 dashes and a CoolTimeWeight of 0.25 this is 1/3 + 0.75/3, about 0.58.
    SetGageComboFillAmount(DashPrograss() + coming / static_cast<float>(_skillData->SkillUseData.MaxStack()));
}
