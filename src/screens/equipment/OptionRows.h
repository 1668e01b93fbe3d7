#pragma once

#include "state/items/OptionInfo.h"
#include "tables/PlainTables.h"
#include "tables/TableManager.h"

#include <string>

// Visits the options that can be rolled: for a hero all of his table, for a piece of equipment those of its
// group, or all if the group is empty.
template <class Visit>
void VisitOptions(SUBOPTION_TABLE_TYPE type, const std::string& group, Visit visit) {
    const TableManager& tables = *TableManager::Instance();
    if (type == SUBOPTION_TABLE_TYPE::character)
        for (const auto& row : tables.Character_SubOption_Table().DataArray()) visit(row);
    else
        for (const auto& row : tables.Equipment_SubOption_Table().DataArray())
            if (group.empty() || row.group_id == group) visit(row);
}
