/*
 * Finds supply rows by level or by the stage that unlocks one, taking the first match in the
 * table.
 */
#include "tables/items/Supplies_Table.h"

const Supplies_TableData& Supplies_Table::GetData(std::string_view stageTid) const {
    return OrEmpty(FirstWith(&Supplies_TableData::supplies_lv_condition, stageTid));
}

const Supplies_TableData& Supplies_Table::GetData(int level) const {
    return OrEmpty(FirstWith(&Supplies_TableData::supplies_lv, level));
}

bool Supplies_Table::IsLvUpStage(std::string_view stageTid) const {
    // Tests the pointer itself, since GetData would return an empty row for a stage without a
    // match.
    return FirstWith(&Supplies_TableData::supplies_lv_condition, stageTid);
}

int Supplies_Table::GetTimeValue(int level) const { return GetData(std::max(level, 1)).supplies_time_value; }

std::vector<std::string> Supplies_Table::GetItemList(int level) const {
    const auto* row = FirstWith(&Supplies_TableData::supplies_lv, std::max(level, 1));
    // Returns no entries for an unknown level; an empty row would give three empty ids.
    if (!row) return {};
    return {row->supplies_reward_01, row->supplies_reward_02, row->supplies_reward_03};
}
