/*
 * Groups the stores by main tab, sorts them for display and works out refresh costs.
 */
#include "tables/items/Store_Option_Table.h"

#include "engine/base/Sort.h"

void Store_Option_Table::UpdateData() {
    _mainTabs = GroupBy(DataArray(), &Store_Option_TableData::main_option_group_tid);
}

OrderedMap<std::string, int> Store_Option_Table::SortStoreOption(std::string_view mainTab) const {
    // A copy, because GetStoreOptionGroupByMainOption returns the kept group itself, which has to
    // stay in row order.
    auto stores = GetStoreOptionGroupByMainOption(mainTab);
    StableSort(stores, [](const auto* a, const auto* b) { return a->order < b->order; });
    // Insertion order carries the sorting here; GetSortedOptions relies on it when it reads the
    // keys back.
    OrderedMap<std::string, int> orders;
    for (const auto* store : stores) orders.Add(store->tid, store->order);
    return orders;
}

std::vector<std::string> Store_Option_Table::GetSortedOptions(std::string_view mainTab) const {
    std::vector<std::string> tids;
    for (const auto& [tid, order] : SortStoreOption(mainTab)) tids.push_back(tid);
    return tids;
}

float Store_Option_Table::CountRefreshReuse(std::string_view tid, int count) const {
    const auto& store = OrEmpty(TryGetData(tid));
    const auto times = static_cast<float>(count), price = static_cast<float>(store.refresh_item_value);
    // A product, not a power: factor 1.5, price 100 and count 2 give 300. An unknown tid also ends
    // here and costs 0.
    if (store.refresh_reuse_increase_count == 0) return store.refresh_reuse_multiple * price * times;
    if (store.refresh_reuse_multiple != 0) return 0;
    // Price 50, increase 10 and count 3 give 80.
    return price + times * static_cast<float>(store.refresh_reuse_increase_count);
}
