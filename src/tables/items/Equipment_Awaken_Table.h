#pragma once

#include "tables/BaseTable.h"
#include "tables/items/EquipmentRows.h"

// An item that awakening takes.
struct EquipmentAwakenMaterialData {
    std::string ItemKey;
    int Amount = 0;
};

// The awakening steps of equipment. The rows of a group are its steps in order; groups are named by the
// equipment's `awaken_id` or by its item type.
class Equipment_Awaken_Table : public BaseTable<Equipment_Awaken_TableData> {
public:
    const Equipment_Awaken_TableData* GetAwakenData(std::string_view group, int awaken) const;
    const RowList<Equipment_Awaken_TableData>& GetAwakenData(Consts::ITEM_TYPE itemType) const;
    std::vector<EquipmentAwakenMaterialData> GetAwakenMaterialData(std::string_view group, int awaken) const;
    // The last step of an item type.
    int GetMaxAwaken(Consts::ITEM_TYPE itemType) const;
    const RowGroups<Equipment_Awaken_TableData>& EquipAwakenDict() const { return _groups; }

protected:
    void UpdateData() override;

private:
    RowGroups<Equipment_Awaken_TableData> _groups;
};
