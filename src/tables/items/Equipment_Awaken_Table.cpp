/*
 * Indexes the awakening rows by group name and finds a step by its position in the group. The item
 * type overload and the maximum use the type's name as the group.
 */
#include "tables/items/Equipment_Awaken_Table.h"

void Equipment_Awaken_Table::UpdateData() {
    _groups = GroupBy(DataArray(), &Equipment_Awaken_TableData::group_id);
    // Rows with an empty group_id belong to no equipment, so their group is dropped.
    _groups.Remove("");
}

const Equipment_Awaken_TableData* Equipment_Awaken_Table::GetAwakenData(std::string_view group,
                                                                        int awaken) const {
    // The step is the position in the group; the equip_awaken column is not consulted, so row
    // order matters.
    return ItemAt(GroupOf(_groups, group), awaken);
}

const RowList<Equipment_Awaken_TableData>& Equipment_Awaken_Table::GetAwakenData(
    Consts::ITEM_TYPE itemType) const {
    return GroupOf(_groups, NameOf(itemType));
}

std::vector<EquipmentAwakenMaterialData> Equipment_Awaken_Table::GetAwakenMaterialData(std::string_view group,
                                                                                       int awaken) const {
    const auto* row = GetAwakenData(group, awaken);
    if (!row) return {};
    // Both materials are returned, even if one of the columns is blank.
    return {{row->awaken_material_01, row->awaken_material_01_value},
            {row->awaken_material_02, row->awaken_material_02_value}};
}

int Equipment_Awaken_Table::GetMaxAwaken(Consts::ITEM_TYPE itemType) const {
    // Six rows are steps 0 to 5, giving 5. The cast to int comes first so that an empty group
    // gives -1, raised to 0, and not a huge unsigned number.
    return std::max(static_cast<int>(GetAwakenData(itemType).size()) - 1, 0);
}
