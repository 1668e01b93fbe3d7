#pragma once

#include "core/SharedList.h"
#include "core/consts/Item.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "screens/items/inventory/InventoryFilterData.h"

#include <functional>
#include <memory>
#include <string>

class EquipInfo;
class ItemCell;
class RecycleScroll;
class UIInventoryFilter;
class UIItemFilterButtons;
struct ItemCellData;

// The pieces that a player can put into one slot: those that nobody wears, or those that any hero wears in
// either preset. What is held in a stack has one entry for the stack and one for each hero who wears one.
class UIEquipmentList final : public Component {
public:
    using ItemType = Consts::ITEM_TYPE;
    using SortOption = Consts::INVENTORY_FILTER_SORT_OPTION;

    // `onChosen` gets what was tapped, and none when a filter has hidden what was chosen.
    void Init(std::function<void(const ItemCellData* entry)> onChosen);
    // Starts anew with a slot: no filter, falling order.
    void Show(ItemType equipType, bool isOnlyEquip);
    // Gathers the pieces. `addItem` is listed in any case, as one that was just put on or taken off.
    void SetCellData(bool isOnlyEquip, const std::shared_ptr<EquipInfo>& addItem = nullptr);
    // Filters, sorts and draws them, what a hero wears first. `NONE` keeps the order that was chosen.
    void UpdateCell(SortOption option, const std::string& heroTid = {});

    // Whether there is nothing at all to filter.
    bool IsEmpty() const { return _itemCellDataList.empty(); }
    // The place of a piece in the list, or -1. A record out of a stack is found by its wearer.
    int IndexOf(const std::string& uid, const EquipInfo* worn = nullptr) const;
    // Marks one entry and gives it; none when there is no such place.
    std::shared_ptr<ItemCellData> SelectCell(int index);
    // Brings the chosen entry into sight after the list was drawn, unless it has kept its place.
    void ScrollTo(int index);
    void AllDeselectCell();

    void InitFilter();
    void UpdateFilterData(const InventoryFilterDataList& filter);
    // Leaves one set in; the list is drawn again with the next change.
    void EquipAttributeFilter(int attribute);
    void ResetFilter();
    void ShowFilter();
    void UpdateAsc(bool isAsc);
    void OnClickTab(ItemType type);
    void RefreshTab() { UpdateCell(SortOption::NONE); }
    void OnClickClose() { SetActive(false); }

    FIELDS(UIEquipmentList, _filterButtons, _recycleScroll, _filterPopup, _emptyObj)

private:
    void InitFilterButton();
    void StartOver();
    // In another order, or with another filter.
    void ListAnew(SortOption option);
    void Add(ItemCellData entry);

    Ref<UIItemFilterButtons> _filterButtons;
    Ref<RecycleScroll> _recycleScroll;
    Ref<UIInventoryFilter> _filterPopup;
    Ref<Object> _emptyObj;

    SharedList<ItemCellData> _itemCellDataList;
    SharedList<ItemCellData> _shown;
    int _chosenPlace = -1;
    bool _showsWorn = false;
    std::function<void(const ItemCellData*)> _onChosen;
    ItemType _subType = ItemType::equipment;
    bool _isAsc = false;
    InventoryFilterDataList _filterData;
    SortOption _currentSortOption{};
};
