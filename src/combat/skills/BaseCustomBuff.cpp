/*
 * Maps buff names to scripts and binds each script to its unit and its buff. AddToSelf looks up
 * the table row, has GetBasePassiveBuff create and initialise the script, lets the unit make the
 * buff with that script, and then hands the buff to the script through AddBuff. Until that last
 * step a script knows its unit but has no buff, which is why both counts can answer 0.
 */
#include "combat/skills/BaseCustomBuff.h"

#include "combat/skills/GroggyBuffs.h"
#include "combat/skills/PassiveBuffs.h"
#include "combat/skills/SkillChangeBuffs.h"
#include "combat/units/AIModule.h"
#include "tables/TableManager.h"
#include "tables/battle/Buff_Table.h"

namespace {

// Gives all kinds the same function type, so that their creation can stand in one constexpr table;
// a kind needs a default constructor for it.
template <class Kind>
std::shared_ptr<BaseCustomBuff> NewCustomBuff() {
    return std::make_shared<Kind>();
}

// Names are compared whole, so a variant such as buff_nano_passive_ov_01 needs a row of its own,
// even where it shares its kind with buff_nano_passive.
constexpr std::pair<std::string_view, std::shared_ptr<BaseCustomBuff> (*)()> CustomBuffs[] = {
    {"buff_virezid_passive", NewCustomBuff<VirezidPassiveBuff>},
    {"buff_dezidev_passive", NewCustomBuff<DezidevPassiveBuff>},
    {"buff_zorevadir_passive", NewCustomBuff<DezidevPassiveBuff>},
    {"buff_devorevo_passive", NewCustomBuff<DevorevoPassiveBuff>},
    {"buff_zovur_passive", NewCustomBuff<ZovurPassiveBuff>},
    {"buff_vadodiv_passive", NewCustomBuff<VadodivPassiveBuff>},
    {"buff_vodidere_passive", NewCustomBuff<VodiderePassiveBuff>},
    {"buff_daduvor_passive", NewCustomBuff<AttackPassiveBuff>},
    {"buff_ravav_passive", NewCustomBuff<AttackPassiveBuff>},
    {"buff_nano_passive", NewCustomBuff<AttackPassiveBuff>},
    {"buff_nano_passive_ov_01", NewCustomBuff<AttackPassiveBuff>},
    {"buff_diziver_passive", NewCustomBuff<AttackPassiveBuff>},
    {"buff_divu_passive", NewCustomBuff<AttackPassiveBuff>},
    {"buff_roi_passive", NewCustomBuff<NoneCombatPassiveBuff>},
    {"buff_base_groggy_switch", NewCustomBuff<GroggyStartBuff>},
    {"buff_seonangnamu_groggyshield", NewCustomBuff<GroggyStartBuff>},
    {"buff_defence_groggy_switch", NewCustomBuff<DefenceGroggyStartBuff>},
    {"debuff_base_groggy", NewCustomBuff<GorggyBuff>},
    {"debuff_defence_groggy", NewCustomBuff<GorggyBuff>},
    {"debuff_seonangnamu_groggy", NewCustomBuff<GorggyBuff>},
    {"buff_diziver_special", NewCustomBuff<DiziverSkillBuff>},
    {"buff_diziver_special_awaken_ov", NewCustomBuff<DiziverSkillBuff>},
    {"buff_zuvizedu_special", NewCustomBuff<SkillChangeBuffBase>},
    {"buff_zazu_special", NewCustomBuff<ZazuSpeicalBuff>},
    {"buff_zazu_special_ov_01", NewCustomBuff<ZazuSpeicalBuff>},
    {"buff_zazu_special_ov_03", NewCustomBuff<ZazuSpeicalBuff>},
};

}  // namespace

void BaseCustomBuff::Init(AIModule& aiModule) { _aiModule = &aiModule; }

// With a null buff the string is still kept but OnBuffAdded isn't called, so overrides of that can
// count on having a buff.
void BaseCustomBuff::AddBuff(Buff* buff, const std::string& customString) {
    _buff = buff;
    _customString = customString;
    if (buff) OnBuffAdded();
}

int BaseCustomBuff::MaxReiterationCount() const { return _buff ? _buff->ReiterationCount : 0; }

int BaseCustomBuff::CurrentReiterationCount() const { return _buff ? _buff->CurrentReiterationCount() : 0; }

void BaseCustomBuff::ForceEnd() {
    if (_buff) _buff->ForceEnd = true;
}

std::shared_ptr<BaseCustomBuff> CustomBuffData::GetBasePassiveBuff(std::string_view buffName,
                                                                   AIModule& aiModule) {
    for (const auto& [name, create] : CustomBuffs) {
        if (name != buffName) continue;
        auto script = create();
        // The unit has to be known before the script is given out, because Check is asked once
        // before the buff arrives.
        script->Init(aiModule);
        return script;
    }
    return nullptr;
}

std::shared_ptr<BaseCustomBuff> CustomBuffData::AddToSelf(const std::string& buffName, AIModule& aiModule,
                                                          const std::shared_ptr<SkillInfo>& skillInfo,
                                                          const std::string& customString) {
    const Buff_TableData* row = TableManager::Instance()->Buff_Table().TryGetData(buffName);
    // A name needs both a table row and a script; if either is missing, the call ends before the
    // unit is touched.
    auto script = row ? GetBasePassiveBuff(buffName, aiModule) : nullptr;
    if (!script) return nullptr;
    script->AddBuff(
        aiModule.AddBuff({.row = row, .skillInfo = skillInfo, .source = &aiModule, .customBuff = script}),
        customString);
    return script;
}
