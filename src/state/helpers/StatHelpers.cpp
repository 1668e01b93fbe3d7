/*
 * Turns stats and options into text, icons and numbers. The names of stats come from TextId, which
 * derives the text id from the name of the enum value, so renaming a value changes the text that
 * is looked up. The options of equipment and of heroes are different row types with the same
 * fields; two templates hold the shared logic, and the public overloads forward to them.
 */
#include "state/helpers/StatHelpers.h"

#include "core/text/TextHelpers.h"
#include "engine/base/Numbers.h"
#include "engine/base/Utf8.h"
#include "tables/heroes/GrowthRows.h"
#include "tables/items/EquipmentRows.h"
#include "ui/helpers/AttributeHelpers.h"

namespace {

using Consts::OPT_TYPE;
using Consts::STAT_APPLY;

// STAT_APPLY::attack gives "str_ui_stat_attack_001". Lower case lets POTENTIAL_OPEN_REWARD::Attack
// arrive at the same text.
template <NamedEnum Stat>
std::string TextId(Stat stat) {
    return "str_ui_stat_" + ToLower(NameOf(stat)) + "_001";
}

template <class Row>
std::string StatString(const Row& row, const std::string& value) {
    using enum STAT_APPLY;
    // The stats of single skills get the value as an argument even when it is empty; the default
    // case switches to the plain name then.
    switch (row.stat_apply) {
        case skill_normal_damage:
        case skill_activeA_damage:
        case skill_activeB_damage:
        case skill_special_damage:
        case skill_activeA_decrease_mp:
        case skill_activeB_decrease_mp: return ExtensionMethod::ToTableText(row.stat_apply, value);
        // These name the subtype of hero first, taken from retune_subtype, and then the stat.
        case subtype_damage_up:
        case subtype_decrease_mp:
        case subtype_party_damage_up:
            return ExtensionMethod::ToTableText(
                       ExtensionMethod::GetCharacterSubTypeString(row.retune_subtype)) +
                   " " + ExtensionMethod::ToTableText(row.stat_apply, value);
        default:
            return value.empty() ? ExtensionMethod::ToTableText(row.stat_apply)
                                 : ExtensionMethod::ToTableText(row.stat_apply, value);
    }
}

template <class Row>
float SubOptionValue(const Row& row, float roll) {
    // Bounds 1 and 2 with a roll of 0.57 give 1.57, then 15.7, cut to 15, so 1.5. The cut goes
    // towards zero, so a value is never shown as larger than the roll earned.
    return std::trunc(Lerp(row.opt_01_min, row.opt_01_max, roll) * 10) / 10;
}

}  // namespace

std::string ExtensionMethod::ToTableText(STAT_APPLY stat) { return ToTableText(TextId(stat)); }
std::string ExtensionMethod::ToTableText(STAT_APPLY stat, const std::string& value) {
    return ToTableArgs(TextId(stat), {value});
}

std::string ExtensionMethod::ToTableText(Consts::POTENTIAL_OPEN_REWARD reward) {
    using enum Consts::POTENTIAL_OPEN_REWARD;
    switch (reward) {
        case Attack:
        case Defence:
        case Hp: return ToTableText(TextId(reward));
        case PotentialPoint: return ToTableText("str_ui_char_growth_potential_point_01");
        case PotentialCorePoint: return ToTableText("str_ui_char_growth_potential_point_02");
    }
    // Reached only by a number that is none of the named values.
    return {};
}

std::string ExtensionMethod::ToIconName(STAT_APPLY stat) {
    switch (stat) {
        case STAT_APPLY::defence: return "UI_Status_Depense";
        case STAT_APPLY::hp: return "UI_Status_HP";
        case STAT_APPLY::attack: return "UI_Status_Attack";
        default: return "UI_gaksung";
    }
}

bool ExtensionMethod::IsMainStat(STAT_APPLY stat) {
    return stat == STAT_APPLY::hp || stat == STAT_APPLY::attack || stat == STAT_APPLY::defence;
}

bool ExtensionMethod::IsValue(STAT_APPLY stat) {
    // Both ranges rest on the order of the enum: a stat inserted between their ends becomes a
    // share without any change here.
    return !(stat >= STAT_APPLY::critical_rate && stat <= STAT_APPLY::life_steal) &&
           !(stat >= STAT_APPLY::hit_recovery && stat <= STAT_APPLY::dodge_rate);
}

OPT_TYPE ExtensionMethod::GetOptType(STAT_APPLY stat) {
    // Chooses between two types only; float_value and add_rate never come from here.
    return IsValue(stat) ? OPT_TYPE::value : OPT_TYPE::rate;
}

bool ExtensionMethod::IsDecreaseMpStat(STAT_APPLY stat) {
    return stat == STAT_APPLY::skill_activeA_decrease_mp || stat == STAT_APPLY::skill_activeB_decrease_mp ||
           stat == STAT_APPLY::subtype_decrease_mp || stat == STAT_APPLY::dp_decerase_use_value;
}

std::string ExtensionMethod::ToOptionString(OPT_TYPE type) {
    // The sign says nothing about scaling: add_rate has a "%", yet ToStatValue leaves its 15 at
    // 15, while a rate of 15 becomes 0.15.
    return type == OPT_TYPE::rate || type == OPT_TYPE::float_value || type == OPT_TYPE::add_rate ? "%" : "";
}

Consts::StatType ExtensionMethod::ToOptionType(OPT_TYPE type) {
    // Only rate multiplies. A float_value is added, although it is shown with "%" and is divided
    // by 100 as well.
    return type == OPT_TYPE::rate ? Consts::StatType::Mul : Consts::StatType::Plus;
}

std::string ExtensionMethod::GetStatString(const Equipment_SubOption_TableData& row,
                                           const std::string& value) {
    return StatString(row, value);
}
std::string ExtensionMethod::GetStatString(const Character_SubOption_TableData& row,
                                           const std::string& value) {
    return StatString(row, value);
}
float ExtensionMethod::GetSubOptionValue(const Equipment_SubOption_TableData& row, float roll) {
    return SubOptionValue(row, roll);
}
float ExtensionMethod::GetSubOptionValue(const Character_SubOption_TableData& row, float roll) {
    return SubOptionValue(row, roll);
}
