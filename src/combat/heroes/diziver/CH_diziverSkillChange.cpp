/*
 * Switches the unit to its other form: the mask animation, the buffs of the hit row, the other
 * normal attack and the "on" event, which makes DiziverUnit fade its glow in. The skill then
 * disables itself.
 */
#include "combat/heroes/diziver/CH_diziverSkillChange.h"

#include "combat/heroes/kit/HeroArgs.h"
#include "combat/skills/BaseCustomBuff.h"
#include "combat/skills/SkillChangeBuffs.h"
#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "state/stats/SkillInfo.h"
#include "tables/battle/SkillHitRows.h"

// Static, because DiziverUnit::OnEnabled repeats it when she returns in this form.
void CH_diziverSkillChange::PullMaskDown(AIModule& diziver) {
    constexpr int maskLayer = 3;
    diziver.PlayLayer("MaskIdle", maskLayer);
    diziver.SetBool("Custom", true);
}

void CH_diziverSkillChange::CustomSkillOn() {
    PullMaskDown(*_aiModule);
    if (_skillHitTableData) AddFormBuffs();
    SwapNormalAttack(*_aiModule, true);
    _aiModule->CustomUnitEvent("on");
    _skillData->SkillUseData.SetSkillEnable(false);
}

void CH_diziverSkillChange::AddFormBuffs() const {
    const BreakthroughArgs row("diziver");
    const int breakthrough = _aiModule->Breakthrough;
    // From breakthrough 3 on, the buff named in the breakthrough row takes the place of each name
    // that isn't empty.
    for (const std::string& name : _skillHitTableData->HitBuffDatas().BuffNameList) {
        if (name.empty()) continue;
        if (breakthrough >= 1) _skillInfo->AddBuffTimeAddtiveValue("awaken", row.Number(1, 0), true);
        CustomBuffData::AddToSelf(breakthrough >= 3 ? row.Text(3, 0) : name, *_aiModule, _skillInfo);
    }
}
