/*
 * Serves reinforcement rows by grade, or by grade and level, from an index that UpdateData builds.
 */
#pragma once

#include "tables/BaseTable.h"
#include "tables/items/EquipmentRows.h"

// The reinforcement levels of each grade of equipment.
class Equipment_Reinforce_Table : public BaseTable<Equipment_Reinforce_TableData> {
public:
    const RowList<Equipment_Reinforce_TableData>& GetDatas(Consts::EQUIP_GRADE grade) const {
        return GroupOf(_grades, grade);
    }
    const Equipment_Reinforce_TableData* GetData(Consts::EQUIP_GRADE grade, int reinforce) const;
    int GetMaxReinforce(Consts::EQUIP_GRADE grade) const;

protected:
    void UpdateData() override;

private:
    // Keyed by the enum itself, since group_id holds a grade in these rows and not a text.
    RowGroups<Equipment_Reinforce_TableData, Consts::EQUIP_GRADE> _grades;
};
