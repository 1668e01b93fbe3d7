#pragma once

#include "state/ServerValues.h"

#include <string>
#include <vector>

struct Store_TableData;

// What one store offers at present.
struct StoreInfo {
    std::string NowStore;                               // its row among the store options
    std::vector<const Store_TableData*> StoreItemList;  // in the server's order
    int RefreshCount = 0;                               // how often the player has had them changed

    // From the server's entry with its wrapping. Goods that the tables don't have are left out.
    static StoreInfo From(const std::string& storeTid, JToken token);

    // Free goods first, then by their order.
    std::vector<const Store_TableData*> AscendingItemList() const;
};
