#pragma once

#include "tables/BaseTable.h"
#include "tables/items/StoreRows.h"

// The stores below the main tabs, and what it costs to have their goods changed.
class Store_Option_Table : public BaseTable<Store_Option_TableData> {
public:
    // The stores of a main tab in row order, and in the order in which they are shown.
    const RowList<Store_Option_TableData>& GetStoreOptionGroupByMainOption(std::string_view mainTab) const {
        return GroupOf(_mainTabs, mainTab);
    }
    std::vector<std::string> GetSortedOptions(std::string_view mainTab) const;
    // The latter with their orders.
    OrderedMap<std::string, int> SortStoreOption(std::string_view mainTab) const;
    const Store_Option_TableData* GetStoreOprionData(std::string_view tid) const { return TryGetData(tid); }

    bool IsPossibleToRefresh(std::string_view tid, int count) const {
        return count < OrEmpty(TryGetData(tid)).refresh_limit;
    }
    // The cost of a refresh after so many others. It grows by an amount or by a factor; with both it is free.
    float CountRefreshReuse(std::string_view tid, int count) const;
    // The main tab of the first store.
    std::string FirstStoreOptionTid() const { return OrEmpty(GetDataByIndex(0)).main_option_group_tid; }

protected:
    void UpdateData() override;

private:
    RowGroups<Store_Option_TableData> _mainTabs;
};
