/*
 * Sorts the goods into two sets of groups on loading: _stores has all rows of the type "store",
 * _shown only those on sale, ordered by mark. Questions about a whole store go to _stores, and so
 * include goods that aren't shown; the tab and group lists search the whole table instead, to
 * reach crafting rows too.
 */
#include "tables/items/Store_Table.h"

#include "engine/base/Sort.h"

namespace {

// Lower ranks are shown first. An empty or unknown mark gets 3 and so comes after "none".
int MarkRank(const Store_TableData& row) {
    if (row.mark_type == "hot") return 0;
    if (row.mark_type == "new") return 1;
    return row.mark_type == "none" ? 2 : 3;
}

}  // namespace

void Store_Table::UpdateData() {
    for (const auto& row : DataArray())
        if (row.store_type == "store") _stores[row.group_id].push_back(&row);

    // Runs after the loop above, since it needs complete groups. A store with nothing on sale
    // still gets an entry, with an empty list.
    for (const auto& [storeTid, goods] : _stores) {
        auto shown = Where(goods, [](const auto& row) { return row.product_show_rate > 0; });
        // Only the mark decides; goods with the same mark keep their row order, and the order
        // column has no part in it.
        StableSort(shown, [](const auto* a, const auto* b) { return MarkRank(*a) < MarkRank(*b); });
        _shown.Set(storeTid, std::move(shown));
    }
}

RowList<Store_TableData> Store_Table::GetStoreTabList(std::string_view storeType,
                                                      std::string_view groupId) const {
    return Where([&](const auto& row) { return row.store_type == storeType && row.group_id == groupId; });
}

RowList<Store_TableData> Store_Table::GetItemListByTid(std::string_view groupId) const {
    // Without this, an empty id would match the rows that have no group_id.
    if (groupId.empty()) return {};
    return Where([&](const auto& row) { return row.group_id == groupId; });
}

int Store_Table::GetItemShowRate(std::string_view storeTid) const {
    int sum = 0;
    for (const auto* row : GroupOf(_stores, storeTid)) sum += row->product_show_rate;
    return sum;
}

std::string Store_Table::GetStoreType(std::string_view storeTid) const {
    const auto& goods = GroupOf(_stores, storeTid);
    return goods.empty() ? std::string() : goods.back()->purchase_type;
}

std::vector<MaterialData> Store_Table::GetItemMaterialsData(std::string_view tid) const {
    const auto& row = OrEmpty(TryGetData(tid));
    std::vector<MaterialData> materials = {{row.material_01_type, row.material_01, row.material_01_value},
                                           {row.material_02_type, row.material_02, row.material_02_value},
                                           {row.material_03_type, row.material_03, row.material_03_value}};
    // Drops unused slots, so an index in the result isn't a column number: with materials 01 and
    // 03 filled, 03 is at index 1. An unknown tid gives an empty list.
    std::erase_if(materials, [](const MaterialData& material) { return material.materialTid.empty(); });
    return materials;
}

std::vector<std::string> Store_Table::GoodsFor(std::string_view storeTid,
                                               std::string_view purchaseType) const {
    return ColumnOf(
        Where(GroupOf(_stores, storeTid), [&](const auto& row) { return row.purchase_type == purchaseType; }),
        &Store_TableData::tid);
}
