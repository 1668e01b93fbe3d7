/*
 * Lists the raid bosses whose state marks them as current.
 */
#include "tables/content/Total_Table.h"

std::vector<std::string> Total_Table::GetBossTidList() const {
    return ColumnOf(Where([](const auto& row) { return row.state == 1; }), &Total_TableData::tid);
}
