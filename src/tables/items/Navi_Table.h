#pragma once

#include "tables/BaseTable.h"
#include "tables/items/ItemRows.h"

// A place where an item can be had: a stage, a store, a quest …
struct NaviTypeValuePair {
    Consts::ITEM_NAVI_SORT_TYPE Type{};
    std::string Value;
};

// Where each item can be had.
class Navi_Table : public BaseTable<Navi_TableData> {
public:
    const std::vector<NaviTypeValuePair>& GetNaviDataList(std::string_view itemTid) const {
        return GroupOf(_places, itemTid);
    }
    bool ContainsNaviData(std::string_view itemTid) const { return _places.Contains(itemTid); }

protected:
    void UpdateData() override;

private:
    ValueGroups<NaviTypeValuePair> _places;
};
