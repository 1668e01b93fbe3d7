#pragma once

#include "tables/BaseTable.h"
#include "tables/items/ItemRows.h"

// Every item: currencies, consumables, materials, boxes, tickets and the kinds of equipment.
class Item_Table : public BaseTable<Item_TableData> {
public:
    const RowList<Item_TableData>& GetDatas(Consts::ITEM_TYPE type) const {
        return GroupOf(_itemTypes, type);
    }
    RowList<Item_TableData> GetDatas(Consts::ITEM_TYPE type, Consts::ITEM_ETC_SUBGROUP subgroup) const;
    const RowList<Item_TableData>& GetDatas(Consts::ITEM_USE_EFFECT effect) const {
        return GroupOf(_itemEffects, effect);
    }
    // The first item with a use effect, with a certain value of it or any.
    const Item_TableData* GetData(Consts::ITEM_USE_EFFECT effect) const {
        return ItemAt(GetDatas(effect), 0);
    }
    const Item_TableData* GetData(Consts::ITEM_USE_EFFECT effect, std::string_view value) const;
    // All items of other types.
    RowList<Item_TableData> GetExpectDatas(Consts::ITEM_TYPE type) const;
    // The place in the order of item lists, or -1.
    int GetIndex(std::string_view tid) const { return PositionOf(tid); }

protected:
    void UpdateData() override;

private:
    RowGroups<Item_TableData, Consts::ITEM_TYPE> _itemTypes;
    RowGroups<Item_TableData, Consts::ITEM_USE_EFFECT> _itemEffects;
};
