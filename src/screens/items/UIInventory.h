#pragma once

#include "net/RewardRun.h"
#include "screens/items/inventory/InventoryFilterData.h"
#include "ui/UIBase.h"

#include <optional>
#include <string>
#include <vector>

class ExTMPUI;
class ItemCell;
class RecycleScroll;
class UIEquipmentTierFilter;
class UIInventoryDecompositionAmountPopup;
class UIInventoryDecompositionRewardPopup;
class UIInventoryFilter;
class UIInventoryItemInfo;
class UIItemFilterButtons;
class UIPopupEquipmentInfo;
class UITabMenu;
class UIToggleButtonBase;

// The player's bag: infinity packs, equipment, consumables, materials and dishes, a tab for each, with the
// details of one entry beside the list. In its second mode, a click picks what is to be taken apart or sold.
//
// Options: EnumType (`INVENTORY_TAB_TYPE`).
class UIInventory final : public UIBase {
public:
    using TabType = Consts::INVENTORY_TAB_TYPE;
    using SortOption = Consts::INVENTORY_FILTER_SORT_OPTION;

    UIInventory() { _uiType = UIType::Full; }
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;
    // Shows the open tab with what the player has now; filter, order and the chosen entry stay.
    void RefreshTab();

    // The place of an entry in the open list, by its own id or that of its row; -1 when it isn't there.
    int GetSelectDataIndex(const std::string& uid, bool isUid) const;
    // Picks an entry to be taken apart, or takes it out of the selection.
    void SelectDecompositionItems(const std::string& tid, int index, bool isBatches);

    void OnClickEquipReinforce() { ShowGrowth(false); }
    void OnClickTuning() { ShowGrowth(true); }
    void OnClickToggleDecomposition();
    void OnClickShowBatchDecompositionPopup();
    void OnClickShowDecompositionPopup();

    FIELDS(UIInventory, _uiTabMenu, _equipmentInfo, _itemInfo, _filterPopup, _recycleScroll, _notiObj,
           _infoObj, _reinforceObj, _tuningButton, _equipMaxCountText, _filterButtons, _equipTypeButtonList,
           _equipTypeObj, _decompositionRewardPopup, _decompositionAmountPopup, _decompositionBatchPopup,
           _decompositionToggleButton, _decompositionToggleText, _batchDecompositionButtonObj,
           BatchDecompositionButtonText, _decompositionSubmitObj, _decompositionSubmitText)
    OPERATIONS(UIInventory, OnClickEquipReinforce, OnClickTuning, OnClickToggleDecomposition,
               OnClickShowBatchDecompositionPopup, OnClickShowDecompositionPopup)

private:
    // UIInventory.cpp: the tabs, the list and the details.
    void OnClickTab(int index);
    void OnClickEquipTab(int index);
    void UpdateTab(TabType type, bool initView);
    // Gathers the entries of the tab as the player has them now, and lists them.
    void UpdateSubTab(SortOption option = SortOption::NONE);
    // In another order, or with another filter.
    void ListAnew(SortOption option = SortOption::NONE);
    SharedList<ItemCellData> Entries() const;
    SharedList<ItemCellData> EntriesOfSlot() const;
    void UpdateCount();
    void InitFilter();
    void UpdateFilterData(const InventoryFilterDataList& filter);
    void OnChangeInfo(const std::string& uid, int index);
    // The details of the chosen entry, unless it is used up or no longer listed.
    void ShowChosen();
    void ShowInfo(bool shown);
    void ShowGrowth(bool isTuning);
    void UpdateLockUI(const std::string& uid);
    bool IsEquipTab() const { return _inventory_Tab_Type <= TabType::equipment; }

    // UIInventory.Decomposition.cpp: what is picked, and what becomes of it.
    void ChangeDecompositionState(bool isOn);
    void InitDecompositionState();
    void CloseWindows();
    void UpdateDecompositionUIText();
    void SetBatchDecompositionData(const InventoryFilterDataList& tiers);
    void Pick(const std::string& key, int count);
    // Marks what is picked in the list, and shows what would come of it; with the second the list is drawn
    // anew.
    void MarkPicks();
    void ShowPicks();
    void OnClickDecomposition();
    void SellPicks();
    void DecomposePicks();
    void DecompositionSuccess();

    Ref<UITabMenu> _uiTabMenu;
    Ref<UIPopupEquipmentInfo> _equipmentInfo;
    Ref<UIInventoryItemInfo> _itemInfo;
    Ref<UIInventoryFilter> _filterPopup;
    Ref<RecycleScroll> _recycleScroll;
    Ref<Object> _notiObj;  // in the place of the details
    Ref<Object> _infoObj;
    Ref<Object> _reinforceObj;
    Ref<Object> _tuningButton;  // packs have no options
    Ref<ExTMPUI> _equipMaxCountText;
    Ref<UIItemFilterButtons> _filterButtons;
    std::vector<Ref<UIToggleButtonBase>> _equipTypeButtonList;  // all slots, and one for each
    Ref<Object> _equipTypeObj;
    std::vector<Ref<ItemCell>> _itemCells;
    SharedList<ItemCellData> _selectedData;  // what is listed, in this order
    TabType _inventory_Tab_Type{};
    int _curEquipIndex = 0;  // the slot; 0: all
    SortOption _currentSortOption{};
    bool _isAsc = false;
    InventoryFilterDataList _filterData;
    std::string _itemUid;  // what the details are about: the id of a piece, the row of an item

    Ref<UIInventoryDecompositionRewardPopup> _decompositionRewardPopup;
    Ref<UIInventoryDecompositionAmountPopup> _decompositionAmountPopup;
    Ref<UIEquipmentTierFilter> _decompositionBatchPopup;
    Ref<Object> _decompositionToggleButton;
    Ref<ExTMPUI> _decompositionToggleText;
    Ref<Object> _batchDecompositionButtonObj;
    Ref<ExTMPUI> BatchDecompositionButtonText;
    Ref<Object> _decompositionSubmitObj;
    Ref<ExTMPUI> _decompositionSubmitText;
    bool _decompositionState = false;
    std::optional<InventoryFilterDataList> _batch;  // the tiers that alone are listed
    InventoryFilterDataList _tmpFilterData;         // as it was before the mode
    OrderedMap<std::string, int>
        _decompositionList;  // how many of each: by id, of a stack and an item by row
    RewardRun _run;
};
