/*
 * Groups the main tabs by store screen and picks those worth showing. The grouping is done once on
 * loading, while the check for goods asks the player's state on each call, so the same query can
 * give other tabs later.
 */
#include "tables/items/Store_MainOption_Table.h"

#include "engine/base/Sort.h"
#include "state/GameInfoManager.h"

namespace {

// Goes by the number that CheckMainTabIsDisable returns: above 0 means there are goods. Without a
// GameInfoManager no tab passes.
bool HasGoods(const Store_MainOption_TableData& tab) {
    const auto* player = GameInfoManager::Instance();
    return player && player->CheckMainTabIsDisable(tab.tid) > 0;
}

}  // namespace

void Store_MainOption_Table::UpdateData() {
    _screens = GroupBy(DataArray(), &Store_MainOption_TableData::store_classification);
}

RowList<Store_MainOption_TableData> Store_MainOption_Table::SortedStoreMainOptions(
    std::string_view classification) const {
    // Where builds a new list, so sorting it leaves the group in row order.
    auto tabs = Where(GetStoreMainOptions(classification), HasGoods);
    StableSort(tabs, [](const auto* a, const auto* b) { return a->order < b->order; });
    return tabs;
}

const Store_MainOption_TableData* Store_MainOption_Table::GetMainOpData(std::string_view tid) const {
    const auto* tab = TryGetData(tid);
    return tab && HasGoods(*tab) ? tab : nullptr;
}

std::string Store_MainOption_Table::FirstStoreOptionTid() const {
    // Looks at all screens and doesn't check for goods; among equal orders the earliest row wins.
    const auto& tabs = DataArray();
    const auto first = std::min_element(tabs.begin(), tabs.end(),
                                        [](const auto& a, const auto& b) { return a.order < b.order; });
    return first == tabs.end() ? std::string() : first->tid;
}
