/*
 * Turns an option's id and roll into a stat, a value to reckon with and a text to show. Init looks
 * in the table that the type names and fills the fields from the row; the name is fetched anew on
 * each call.
 */
#include "state/items/OptionInfo.h"

#include "engine/base/Format.h"
#include "state/Shorthands.h"
#include "state/helpers/StatHelpers.h"
#include "tables/PlainTables.h"

using namespace shorthands;

void OptionInfo::Init(const std::string& optionId, float roll, SUBOPTION_TABLE_TYPE type) {
    OptionTid = optionId;
    _baseValue = roll;
    const TableManager& tables = Tables();
    const bool isEquip = type == SUBOPTION_TABLE_TYPE::equip;
    EquipSubOptionData = isEquip ? tables.Equipment_SubOption_Table().TryGetData(optionId) : nullptr;
    CharacterSubOptionData = isEquip ? nullptr : tables.Character_SubOption_Table().TryGetData(optionId);

    // Serves both row types, which share these field names. Without a row the fields keep what
    // they had, which is 0 and empty text in a new record.
    const auto take = [&](const auto* row) {
        if (!row) return;
        _optType = row->opt_01_type;
        _statApply = row->stat_apply;
        _subTypeName = row->retune_subtype == Consts::CHAR_SUBTYPE::none ? "" : NameOf(row->retune_subtype);
        // Text and value come from the same number: a percentage of 15.5 is shown as "15.5%" and
        // reckoned as 0.155.
        const float shown = ExtensionMethod::GetSubOptionValue(*row, roll);
        ValueString = ToText(shown) + ExtensionMethod::ToOptionString(_optType);
        Value = ExtensionMethod::ToStatValue(_optType, shown);
    };
    take(EquipSubOptionData);
    take(CharacterSubOptionData);
}

std::string OptionInfo::OptionName() const {
    if (EquipSubOptionData) return ExtensionMethod::GetStatString(*EquipSubOptionData, "");
    return CharacterSubOptionData ? ExtensionMethod::GetStatString(*CharacterSubOptionData, "") : "";
}
