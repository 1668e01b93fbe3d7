/*
 * Indexes the script tasks by stage and then by group when the table is built, and answers
 * questions about one stage. Group lookups read that index, while lookups by task type go through
 * Tasks and then take `ec_value_01`, whose meaning depends on the type.
 */
#include "tables/battle/EventController_Table.h"

void EventController_Table::UpdateData() {
    // The index keeps pointers to the table's rows, so those rows must not move afterwards. With
    // the stage as the outer key, equal group names in two stages stay apart.
    for (const auto& row : DataArray()) _stages[row.stage_number][row.ec_group].push_back(&row);
}

const RowList<EventController_TableData>& EventController_Table::GetGroupList(std::string_view stageNumber,
                                                                              std::string_view group) const {
    return GroupOf(GetGroupData(stageNumber), group);
}

RowList<EventController_TableData> EventController_Table::GetStageEventControllerList(
    std::string_view stageNumber) const {
    return Where([&](const auto& row) { return row.stage_number == stageNumber; });
}

RowList<EventController_TableData> EventController_Table::Tasks(std::string_view stageNumber,
                                                                Consts::EC_FUNCTION_TYPE type) const {
    return Where(
        [&](const auto& row) { return row.stage_number == stageNumber && row.ec_function_type == type; });
}

OrderedMap<std::string, std::string> EventController_Table::GetEventControllerSpawnNameList(
    std::string_view stageNumber) const {
    OrderedMap<std::string, std::string> units;
    // Keyed by task, not by unit, so two tasks that spawn the same unit keep an entry each.
    for (const auto* row : Tasks(stageNumber, Consts::EC_FUNCTION_TYPE::spawn))
        units.Set(row->tid, row->ec_value_01);
    return units;
}

std::vector<std::string> EventController_Table::GetChangeTeamGroupIdList(std::string_view stageNumber) const {
    return ColumnOf(Tasks(stageNumber, Consts::EC_FUNCTION_TYPE::change_team),
                    &EventController_TableData::ec_value_01);
}

std::vector<std::string> EventController_Table::GetSequenceKeyList(std::string_view stageNumber) const {
    return ColumnOf(Tasks(stageNumber, Consts::EC_FUNCTION_TYPE::sequence),
                    &EventController_TableData::ec_value_01);
}
