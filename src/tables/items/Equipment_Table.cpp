/*
 * Groups equipment by item type and takes the highest grade from the last row, so the rows must be
 * ordered by grade.
 */
#include "tables/items/Equipment_Table.h"

void Equipment_Table::UpdateData() { _equipTypes = GroupBy(DataArray(), &Equipment_TableData::item_type); }

Consts::EQUIP_GRADE Equipment_Table::GetMaxEquipGrade() const {
    return OrEmpty(GetDataByIndex(ArrayCount() - 1)).equip_grade;
}
