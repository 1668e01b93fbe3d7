/*
 * Chooses the name of a form's buff when the skill is set up, and puts that buff on the unit when
 * the skill is switched on. CustomSkillInit has to run first, as it leaves the name in _formBuff.
 */
#include "combat/heroes/zazu/ZazuSpecial.h"

#include "combat/heroes/kit/HeroArgs.h"
#include "combat/skills/BaseCustomBuff.h"
#include "combat/skills/SkillChangeBuffs.h"
#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "tables/battle/SkillHitRows.h"

void ZazuSpecial::CustomSkillInit(AIModule& aiModule, const std::string& skillName,
                                  std::shared_ptr<SkillData> skillData) {
    SkillChangeBase::CustomSkillInit(aiModule, skillName, std::move(skillData));
    if (!_skillHitTableData || _skillHitTableData->HitBuffDatas().BuffNameList.empty()) return;
    _formBuff = _skillHitTableData->HitBuffDatas().BuffNameList.front();
    // Levels 1 and 2 read the text of breakthrough 1, and from 3 on that of breakthrough 3; at 0
    // the hit row's first buff stays.
    if (const int level = aiModule.Breakthrough; level >= 1)
        _formBuff = BreakthroughArgs("zazu").Text(level >= 3 ? 3 : 1, 0, _formBuff);
}

void ZazuSpecial::CustomSkillOn() {
    _aiModule->CustomUnitEvent("on");
    CustomBuffData::AddToSelf(_formBuff, *_aiModule, _skillInfo);
    SetSkillSetChanged(*_aiModule, true);
    _skillData->SkillUseData.SetSkillEnable(false);
}
