#pragma once

#include "tables/BaseTable.h"
#include "tables/items/StoreRows.h"

// An item that goods cost.
struct MaterialData {
    Consts::ITEM_TYPE materialType{};
    std::string materialTid;
    int materialValue = 0;
};

// Everything on sale, and what can be crafted and cooked.
class Store_Table : public BaseTable<Store_TableData> {
public:
    // The last row with a key, and the last of a store.
    const Store_TableData* GetItemDataByTid(std::string_view tid) const {
        return LastWith(&Store_TableData::tid, tid);
    }
    const Store_TableData* GetItemDataByGroupID(std::string_view storeTid) const {
        return LastWith(&Store_TableData::group_id, storeTid);
    }

    // What a store shows, hot and new goods first.
    const RowList<Store_TableData>& GetStoreItemList(std::string_view storeTid) const {
        return GroupOf(_shown, storeTid);
    }
    // All rows of a group, of one store type or of any.
    RowList<Store_TableData> GetStoreTabList(std::string_view storeType, std::string_view groupId) const;
    RowList<Store_TableData> GetItemListByTid(std::string_view groupId) const;

    // The show rates of a store's goods together.
    int GetItemShowRate(std::string_view storeTid) const;
    // How a store's goods are bought: the purchase type of its last row.
    std::string GetStoreType(std::string_view storeTid) const;
    std::vector<MaterialData> GetItemMaterialsData(std::string_view tid) const;

    // The goods of a store that are free, and those for an advertisement.
    std::vector<std::string> GetFreeItems(std::string_view storeTid) const {
        return GoodsFor(storeTid, "free");
    }
    std::vector<std::string> GetADItems(std::string_view storeTid) const { return GoodsFor(storeTid, "ad"); }
    bool IsFreeItem(std::string_view storeTid) const { return !GetFreeItems(storeTid).empty(); }
    bool IsAdItem(std::string_view storeTid) const { return !GetADItems(storeTid).empty(); }

protected:
    void UpdateData() override;

private:
    std::vector<std::string> GoodsFor(std::string_view storeTid, std::string_view purchaseType) const;

    // The goods with the store type "store", by the store that sells them.
    RowGroups<Store_TableData> _stores;
    RowGroups<Store_TableData> _shown;
};
