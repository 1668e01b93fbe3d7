/*
 * Sets up the switch that makes a monster groggy, and keeps its effect, its flag and a staged
 * skill order in step with that state. PassiveInit adds the monster's own switch or the usual one;
 * StartGroggy and EndGroggy then bracket the state. TickDamage stands apart from this.
 */
#include "combat/heroes/mechanics/GroggyUnit.h"

#include "combat/battle/script/AiEventController.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "combat/skills/BaseCustomBuff.h"
#include "combat/skills/SkillData.h"
#include "state/stats/RuntimeStat.h"
#include "tables/TableManager.h"
#include "tables/battle/Buff_Table.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/screens/Define_Table.h"

namespace {

constexpr const char* UsualGroggyDebuff = "debuff_base_groggy";

}  // namespace

void GroggyUnit::PassiveInit() {
    _passives.clear();
    if (!AddOwnPassives()) AddNamedPassive("buff_base_groggy_switch", {}, UsualGroggyDebuff);
}

bool GroggyUnit::AddOwnPassives() {
    const Skill_Hit_TableData* hit = PassiveHit();
    if (!hit) return false;
    const std::vector<std::string> names = hit->HitBuffDatas().BuffNameList;
    const BuffRequest request{.skillInfo = PassiveSkill()->GetSkillInfo(), .applyTarget = hit->apply_target};
    // With names a, b, c: if a is a switch, it alone is added, with b as its debuff. If not, a
    // stays as a passive, c joins it, and the false result brings the usual switch.
    if (!names.empty() && AddNamedPassive(names[0], request, names.size() > 1 ? names[1] : UsualGroggyDebuff))
        return true;
    for (std::size_t i = 2; i < names.size(); ++i) AddNamedPassive(names[i], request, {});
    return false;
}

bool GroggyUnit::AddNamedPassive(const std::string& name, BuffRequest request, std::string debuff) {
    AddPassiveString(name);
    request.row = TableManager::Instance()->Buff_Table().TryGetData(name);
    request.customBuff = CustomBuffData::GetBasePassiveBuff(name, *this);
    AddPassive({.request = request, .customString = std::move(debuff)});
    // The passive is added either way; only one with both a row and a script counts as a switch.
    return request.row && request.customBuff;
}

void GroggyUnit::StartGroggy() {
    HeroEffects::Show(_groggyEffect, true);
    _isGroggy = true;
    // Used is kept, because EndGroggy tells by it whether to cancel the order or to make it
    // available again.
    if (UseAiEventController && _useSkillState != UseSkillState::Used) _useSkillState = UseSkillState::Wait;
}

void GroggyUnit::EndGroggy() {
    HeroEffects::Show(_groggyEffect, false);
    _isGroggy = false;
    if (!UseAiEventController || !AiController) return;
    if (_useSkillState == UseSkillState::Used) {
        ActiveFollow();
        AiController->CancelUseSKill();
    } else if (AiController->IsWaitUseSkill()) {
        _useSkillState = UseSkillState::Available;
    }
}

// One that dies groggy never gets up.
void GroggyUnit::StatDeathEvent() {
    HeroEffects::Show(_groggyEffect, false);
    _isGroggy = false;
    AIUnit::StatDeathEvent();
}

float GroggyUnit::TickDamage(const Buff& buff, const AIModule* source) const {
    const Consts::BUFF_EFFECT effect = buff.BuffTableData().buff_effect;
    float bonus = 0;
    if (source)
        source->Stats().Addtive_Status_Abnormality_Damage.GetPlusValueForAnormalityDamage(effect, bonus);
    const auto* trial = _trialObj && effect == Consts::BUFF_EFFECT::bleed
                            ? TableManager::Instance()->Define_Table().TryGetData("TrialBleedMul")
                            : nullptr;
    // A base of 100 with a bonus of 0.5 and a trial factor of 2 gives 300. The floor keeps a bonus
    // below -1 from turning the damage negative.
    return ExportCalculateDamage(buff) * (trial ? trial->opt_01_float : 1) * std::max(1 + bonus, 0.0f);
}
