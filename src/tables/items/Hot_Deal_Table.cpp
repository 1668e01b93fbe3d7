/*
 * Groups the tids of the offers, not their rows, by trigger.
 */
#include "tables/items/Hot_Deal_Table.h"

void Hot_Deal_Table::UpdateData() {
    _triggers = GroupBy(DataArray(), &Hot_Deal_TableData::deal_trigger, &Hot_Deal_TableData::tid);
}
