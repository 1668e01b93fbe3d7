#pragma once

#include "core/SharedList.h"
#include "core/consts/Item.h"

#include <vector>

struct ItemCellData;

// What one button of the inventory's filter stands for: the value in the field of its kind.
struct InventoryFilterData {
    InventoryFilterData() = default;
    explicit InventoryFilterData(Consts::EQUIP_GRADE grade)
        : SendData(Consts::INVENTORY_FILTER_DATA_TYPE::EquipGrade), EquipGrede(grade) {}

    Consts::INVENTORY_FILTER_DATA_TYPE SendData = Consts::INVENTORY_FILTER_DATA_TYPE::ItemType;
    int SetType = 0;
    Consts::EQUIP_FILTER_TYPE EquipState = Consts::EQUIP_FILTER_TYPE::engrave;
    Consts::ITEM_TYPE ItemType = Consts::ITEM_TYPE::NonItem;
    int CookType = -1;
    Consts::EQUIP_GRADE EquipGrede = Consts::EQUIP_GRADE::none;
};

// A filter of an item list. An empty list leaves everything in. Whoever is handed one keeps a copy.
struct InventoryFilterDataList {
    std::vector<int> SetEffectList;                         // numbers of sets
    std::vector<Consts::EQUIP_FILTER_TYPE> EquipStateList;  // a piece needs all of these
    std::vector<Consts::ITEM_TYPE> ItemTypeList;
    std::vector<int> CookTypeList;  // 0: raw, 1: cooked
    std::vector<int> CharacterGradeTypeList;
    std::vector<Consts::EQUIP_GRADE> EquipGradeList;

    void FilterClear() { *this = {}; }
    void UpdateData(const InventoryFilterDataList& data) { *this = data; }
    int GetFilterDataCount() const;
    // Of those kinds by which equipment is picked to be taken apart.
    int GetFilterDataCountToDecomposition() const;

    // Adds what a button stands for, or takes it out again.
    void Toggle(const InventoryFilterData& data);
    bool Contains(const InventoryFilterData& data) const;
    // Whether an entry of the inventory stays in the list.
    bool Passes(const ItemCellData& entry) const;
    // The equipment and packs of the chosen sets that are no higher than the chosen tier.
    SharedList<ItemCellData> GetEquipDecompositionFilterData(
        const SharedList<ItemCellData>& originData) const;
};
