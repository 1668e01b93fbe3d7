#pragma once

#include "tables/BaseTable.h"
#include "tables/items/EquipmentRows.h"

// Every piece of equipment, from the lowest grade to the highest.
class Equipment_Table : public BaseTable<Equipment_TableData> {
public:
    const RowList<Equipment_TableData>& GetEquipDataList(Consts::ITEM_TYPE type) const {
        return GroupOf(_equipTypes, type);
    }
    // The grade of the last row.
    Consts::EQUIP_GRADE GetMaxEquipGrade() const;

protected:
    void UpdateData() override;

private:
    RowGroups<Equipment_TableData, Consts::ITEM_TYPE> _equipTypes;
};
