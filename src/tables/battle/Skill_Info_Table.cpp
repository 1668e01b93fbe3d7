/*
 * Writes the value line of a skill for a chosen level. GetSkillInfoString turns that level, and
 * optionally a higher one, into two damage factors; ValueText then makes each of up to three
 * values from the row's ids, and a sign may follow it. The numbers come from the skill, hit and
 * buff tables through TableManager, so those must be filled before a line is asked for. Damage and
 * some buff strengths scale with the level, while costs, times and counts read the same at every
 * level.
 */
#include "tables/battle/Skill_Info_Table.h"

#include "core/text/TextHelpers.h"
#include "tables/TableManager.h"
#include "tables/battle/Buff_Table.h"
#include "tables/battle/Skill_Hit_Table.h"
#include "tables/battle/Skill_Reinforce_Table.h"
#include "tables/battle/Skill_Table.h"

namespace {

using ExtensionMethod::ToTableArgs;
using Type = Consts::SKILL_INFO_VALUE_TYPE;
using Tids = std::vector<std::string>;

// With one decimal, the rest cut off. What is reckoned as 4.7999998 is 4.8.
std::string Number(float value) { return ToText(std::trunc(value * 10 + 0.01f) / 10); }

// The sum of a value over the rows that the ids name.
template <class Table, class ValueOf>
float Sum(const Table& table, const Tids& tids, ValueOf valueOf) {
    float sum = 0;
    // An id without a row adds nothing, so one missing id lowers the sum instead of losing the
    // whole value.
    for (const std::string& tid : tids)
        if (const auto* row = table.TryGetData(tid)) sum += static_cast<float>(valueOf(*row));
    return sum;
}

// What damage, or buffs, are multiplied with at the skill's level and at the one that is looked at beside it,
// or 0.
struct Factors {
    // Aggregate order matters: Factors{1} sets this one and leaves next at 0, which means no
    // comparison.
    float current = 0;
    float next = 0;
};

// A multiplier of 15000 with factors 1 and 1.5 gives 150 and 225, shown as 150 followed by a
// coloured +75. With next at 0 only 150 remains. Callers add the percent sign, so it comes after
// the coloured part.
std::string AtLevels(float multiplier, Factors factors) {
    const float base = factors.current * multiplier / 100, upgraded = factors.next * multiplier / 100;
    if (upgraded <= 0) return Number(base);
    return Number(base) + "<color=#4affd7>+" + Number(upgraded - base) + "</color>";
}

// The ids come in pairs: a hit and what its damage is multiplied with. A long text breaks only between them.
std::string DamageTimes(const Skill_Hit_Table& hits, const Tids& tids, Factors factors) {
    std::string text;
    // Stops before a last id that has no partner. Multipliers 15000 and 8000, paired with "3" and
    // "2", give "150% * 3 + 80% * 2" at factor 1.
    for (std::size_t i = 0; i + 1 < tids.size(); i += 2) {
        const auto* hit = hits.TryGetData(tids[i]);
        if (!hit) continue;
        // Asks whether text exists, not whether this is the first pair, so a skipped first hit
        // leaves no leading plus.
        if (!text.empty()) text += " + ";
        text += AtLevels(static_cast<float>(hit->skill_multiplier), factors) + "%\u00A0*\u00A0" + tids[i + 1];
    }
    return text;
}

std::string ValueText(const Skill_Info_TableData& row, Type type, const Tids& tids, Factors factors) {
    const auto& tables = *TableManager::Instance();
    const auto skills = [&](auto valueOf) { return Sum(tables.Skill_Table(), tids, valueOf); };
    // Sums the normal rows, not their PvP variants, so the line stays the same during a PvP
    // battle.
    const auto hits = [&](auto valueOf) { return Sum(tables.Skill_Hit_Table(), tids, valueOf); };
    const auto buffs = [&](auto valueOf) { return Sum(tables.Buff_Table(), tids, valueOf); };
    const auto damage = [&] {
        return AtLevels(hits([](const auto& hit) { return hit.skill_multiplier; }), factors);
    };
    const auto seconds = [](float value) { return ToTableArgs("str_ui_skill_second", {Number(value)}); };

    switch (type) {
        case Type::damage: return damage() + "%";
        case Type::damage_mul: return DamageTimes(tables.Skill_Hit_Table(), tids, factors);
        case Type::damage_atk: return ToTableArgs("str_desc_skill_value_damege_atk_01", {damage()}) + "%";
        case Type::damage_def: return ToTableArgs("str_desc_skill_value_damege_def_01", {damage()}) + "%";
        case Type::damage_hp: return ToTableArgs("str_desc_skill_value_damege_hp_01", {damage()}) + "%";
        case Type::cost: return Number(skills([](const auto& skill) { return skill.cost_dp; }));
        case Type::cooltime: return seconds(skills([](const auto& skill) { return skill.cooltime / 1000; }));
        case Type::charge_sp: return Number(skills([](const auto& skill) { return skill.charge_sp; }));
        case Type::charge_dp: return Number(hits([](const auto& hit) { return hit.charge_dp; }));
        case Type::charge_party_dp: return Number(hits([](const auto& hit) { return hit.charge_party_dp; }));
        case Type::buff_time: return seconds(buffs([](const auto& buff) { return buff.buff_time / 1000; }));
        case Type::buff_interval:
            return seconds(buffs([](const auto& buff) { return buff.interval / 1000; }));
        case Type::buff_multiplier: {
            // The level strengthens a buff only when the whole skill deals no damage. Otherwise
            // the buff is shown at factor 1 and without a coloured gain.
            const bool grows = OnlyGivesBuffs(tables.Skill_Table().GetReinforceSkills(row.skill_group));
            return AtLevels(buffs([](const auto& buff) { return buff.buff_multiplier; }),
                            grows ? factors : Factors{1}) +
                   "%";
        }
        case Type::buff_shield:
            return Number(buffs([](const auto& buff) { return buff.shield_rate / 1000; })) + "%";
        case Type::buff_count: return Number(buffs([](const auto& buff) { return buff.reiteration_count; }));
        // Takes its numbers from the row itself; the ids play no part.
        case Type::direct:
            return ToTableArgs(row.str_skill_value_direct,
                               {row.skill_value_direct.begin(), row.skill_value_direct.end()});
    }
    return {};
}

std::string Sign(std::string_view sign) { return sign == "0" ? "+" : sign == "1" ? "/" : ""; }

}  // namespace

void Skill_Info_Table::UpdateData() {
    _skills = GroupBy(DataArray(), &Skill_Info_TableData::skill_group);
    _skills.Remove("");
}

std::string Skill_Info_Table::GetSkillInfoString(const Skill_Info_TableData& row, int skillLevel,
                                                 int addSkillLevel) const {
    const auto& reinforces = TableManager::Instance()->Skill_Reinforce_Table();
    const Factors factors{
        reinforces.GetReinforceDamageMulValue(skillLevel),
        addSkillLevel >= 1 ? reinforces.GetReinforceDamageMulValue(skillLevel + addSkillLevel) : 0};
    const Tids* tids[] = {&row.skill_value_01, &row.skill_value_02, &row.skill_value_03};
    // The row has no sign for the third value; the empty one keeps the array in step with tids.
    const std::string signs[] = {Sign(row.skill_value_sign_01), Sign(row.skill_value_sign_02), ""};

    std::string text;
    // The number of types decides how many values appear. With two types the third id list is
    // ignored, and types beyond the third have no ids to go with.
    for (std::size_t i = 0; i < std::min(row.skill_info_value_type.size(), std::size(tids)); ++i)
        text += ValueText(row, row.skill_info_value_type[i], *tids[i], factors) + signs[i];
    return text;
}
