/*
 * Builds a store's offer from the server's ids, resolved to table rows, and sorts a copy of it for
 * display.
 */
#include "state/items/StoreInfo.h"

#include "engine/base/Sort.h"
#include "tables/TableManager.h"
#include "tables/items/Store_Table.h"

#include <boost/json/array.hpp>

StoreInfo StoreInfo::From(const std::string& storeTid, JToken token) {
    const auto entry = ServerMap::Of(token);
    StoreInfo store{.NowStore = storeTid, .RefreshCount = ExtensionMethod::N_Int(entry.Need("R"))};
    // Without a list the store simply has no goods.
    if (const auto* tids = ExtensionMethod::SS_JArray(entry.Need("IS")))
        for (const auto& tid : *tids) {
            const auto* goods =
                TableManager::Instance()->Store_Table().TryGetData(ExtensionMethod::PlainText(&tid));
            // Rows are compared by address, so an id that is listed twice is offered once.
            if (goods && !std::ranges::count(store.StoreItemList, goods))
                store.StoreItemList.push_back(goods);
        }
    return store;
}

std::vector<const Store_TableData*> StoreInfo::AscendingItemList() const {
    const auto place = [](const Store_TableData* one) {
        // False sorts before true, so a free item of order 9 precedes a paid one of order 1. Equal
        // places keep the server's order.
        return std::pair(one->purchase_type != "free", one->order);
    };
    auto goods = StoreItemList;
    StableSort(goods, [&](const auto* a, const auto* b) { return place(a) < place(b); });
    return goods;
}
