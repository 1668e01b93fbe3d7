/*
 * Turns lock rows into condition records, either all conditions of a lock or its single
 * announcement. One helper builds both from parallel columns; the callers differ in the text they
 * pass, the error guide for conditions and the unlock message for announcements.
 */
#include "tables/screens/Lock_Table.h"

namespace {

OpenConditionData Condition(const Lock_TableData& row, int index, const std::string& message) {
    // The column is inverted: 0 turns UseParam on, another number turns it off.
    return {ItemAt(row.content_open_condition_type, index), ItemAt(row.open_condition_value_01, index),
            ItemAt(row.use_parameter, index) == 0, message};
}

}  // namespace

const Lock_TableData* Lock_Table::GetLockTableData(std::string_view contentIndex) const {
    // Content "12" is looked up as "content_tool_12_unlock".
    return TryGetData(fmt::format("content_tool_{}_unlock", contentIndex));
}

std::vector<OpenConditionData> Lock_Table::GetOpenConditions(std::string_view tid) const {
    std::vector<OpenConditionData> conditions;
    const auto* row = TryGetData(tid);
    if (!row) return conditions;
    // The type column alone sets the number of conditions.
    for (int i = 0; i < static_cast<int>(row->content_open_condition_type.size()); ++i)
        conditions.push_back(Condition(*row, i, ItemAt(row->str_error_guide, i)));
    return conditions;
}

std::optional<CheckOpenConditionsData> Lock_Table::GetData(std::string_view tid) const {
    const auto* row = TryGetData(tid);
    // An announcement carries just the first condition, even if the lock has several.
    if (!row || row->open_msg_check != 1) return std::nullopt;
    return CheckOpenConditionsData{Condition(*row, 0, row->unlock_msg), row->tid};
}

std::vector<CheckOpenConditionsData> Lock_Table::GetDatas() const {
    std::vector<CheckOpenConditionsData> announcements;
    for (const auto& row : DataArray())
        if (auto announcement = GetData(row.tid)) announcements.push_back(std::move(*announcement));
    return announcements;
}
