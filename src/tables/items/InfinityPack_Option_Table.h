#pragma once

#include "tables/BaseTable.h"
#include "tables/items/EquipmentRows.h"

// What an infinity pack does at each reinforcement level. Groups are named by the kind of pack.
class InfinityPack_Option_Table : public BaseTable<InfinityPack_Option_TableData> {
public:
    const InfinityPack_Option_TableData* GetTableData(std::string_view packType, int level) const {
        return ItemAt(GroupOf(_groups, packType), level);
    }

protected:
    void UpdateData() override;

private:
    RowGroups<InfinityPack_Option_TableData> _groups;
};
