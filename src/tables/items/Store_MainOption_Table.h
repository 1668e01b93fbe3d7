#pragma once

#include "tables/BaseTable.h"
#include "tables/items/StoreRows.h"

// The main tabs of the store screens.
class Store_MainOption_Table : public BaseTable<Store_MainOption_TableData> {
public:
    // The tabs of each store screen.
    const RowGroups<Store_MainOption_TableData>& GetDatas() const { return _screens; }
    const RowList<Store_MainOption_TableData>& GetStoreMainOptions(std::string_view classification) const {
        return GroupOf(_screens, classification);
    }
    // Those that have something to sell, in the order in which they are shown.
    RowList<Store_MainOption_TableData> SortedStoreMainOptions(std::string_view classification) const;
    // A tab, if it has something to sell.
    const Store_MainOption_TableData* GetMainOpData(std::string_view tid) const;
    // The first tab of a screen.
    const Store_MainOption_TableData* GetData(std::string_view classification) const {
        return ItemAt(GetStoreMainOptions(classification), 0);
    }
    std::string GetMainOpTid(std::string_view classification) const {
        return OrEmpty(GetData(classification)).tid;
    }
    // The tab with the lowest order of all.
    std::string FirstStoreOptionTid() const;

protected:
    void UpdateData() override;

private:
    RowGroups<Store_MainOption_TableData> _screens;
};
