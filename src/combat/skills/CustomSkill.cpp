/*
 * Holds the common life cycle of custom skills, and the skill that changes a hero's skill set.
 * CustomSkillInit comes first, as the later steps use the unit and the skill data that it stores.
 * Starting then runs CustomSkillIEnumerator on the unit, which does nothing unless a kind
 * overrides it.
 */
#include "combat/skills/CustomSkill.h"

#include "combat/skills/BaseCustomBuff.h"
#include "combat/skills/CustomSkillCollider.h"
#include "combat/skills/SkillChangeBuffs.h"
#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "tables/battle/SkillHitRows.h"

void CustomSkill::CustomSkillInit(AIModule& aiModule, const std::string& skillName,
                                  std::shared_ptr<SkillData> skillData) {
    _aiModule = &aiModule;
    _skillName = skillName;
    _skillData = std::move(skillData);
    _skillInfo = _skillData->GetSkillInfo();
    _skillTableData = _skillData->GetSkillTableData(0);
    _skillHitTableData = _skillData->GetSkillHitTableData(0, 0);
}

void CustomSkill::CustomSkillStart(glm::vec3) {
    // Also stops the collider of an earlier run, which restarting the routine alone would leave as
    // it is.
    CustomSkillStop();
    _iEnumerator.Restart(*_aiModule, CustomSkillIEnumerator());
}

void CustomSkill::CustomSkillStop() {
    if (_customSkillCollider) _customSkillCollider->Stop();
    _iEnumerator.Stop();
}

Routine CustomSkill::CustomSkillIEnumerator() { co_return; }

void SkillChangeBase::CustomSkillInit(AIModule& aiModule, const std::string& skillName,
                                      std::shared_ptr<SkillData> skillData) {
    CustomSkill::CustomSkillInit(aiModule, skillName, std::move(skillData));
    // Replaces hit 0, which the base has just stored, with hit 1. The base has to run first
    // because it fills _skillData; the parameter has been moved from by now.
    _skillHitTableData = _skillData->GetSkillHitTableData(0, 1);
}

void SkillChangeBase::CustomSkillOn() {
    _aiModule->CustomUnitEvent("on");
    // AddToSelf passes over names without a row or script, so the loop needs no check of its own.
    if (_skillHitTableData)
        for (const std::string& name : _skillHitTableData->HitBuffDatas().BuffNameList)
            CustomBuffData::AddToSelf(name, *_aiModule, _skillInfo);
    SetSkillSetChanged(*_aiModule, true);
    _skillData->SkillUseData.SetSkillEnable(false);
}
