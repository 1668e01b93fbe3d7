#pragma once

#include "core/SharedList.h"
#include "net/RequestRecords.h"
#include "net/RestRequest.h"
#include "screens/equipment/UIEquipBase.h"
#include "screens/items/inventory/InventoryFilterData.h"

#include <cstdint>
#include <vector>

class EquipmentReinforceCell;
class ExTMPUI;
class ItemStatText;
class RecycleScroll;
class Slider;
class UIEquipmentTierFilter;
class UIItemFilterButtons;
struct ItemCellData;

// Reinforces the piece with stones and, unless it is an infinity pack, with pieces that nobody wears. What is
// put in stands in the entries of the list, so that what the player sees marked is what is sent.
class UIEquipReinforce final : public UIEquipBase {
public:
    using SortOption = Consts::INVENTORY_FILTER_SORT_OPTION;

    void OnCreated() override;
    void ChangeTab(EquipMenuType type) override;
    void UpdateUI() override;

    void OnClickReinforce();
    // Fills the piece up with the least waste of stones, or with all of them and the simplest pieces of the
    // list.
    void OnClickAutoSelectMaterial();
    void OnClickShowEquipmentFilter();
    void OnClickShowReinforceInfoPopup() { _helpInfoPopup->SetActive(!_helpInfoPopup->ActiveSelf()); }
    void OnClickCloseReinforceInfoPopup() { _helpInfoPopup->SetActive(false); }
    void AllItemUnSelect();

    FIELDS(UIEquipReinforce, _maxLayer, _noMaxLayer, _recycleScroll, _equipemntTierFilter, _filterButtons,
           _curReinforceText, _nextReinforceText, _reinforceExpSlider, _reinforceAddExpSlider,
           _reinforceExpText, _dimmedImage, _helpInfoPopup, _basicStat, _hiddenChoiceText)
    OPTIONAL_FIELDS(UIEquipReinforce, _infinityPackLines, _infinityPackEnhancements)
    OPERATIONS(UIEquipReinforce, OnClickReinforce, OnClickAutoSelectMaterial, OnClickShowReinforceInfoPopup)
    OPTIONAL_OPERATIONS(UIEquipReinforce, OnClickCloseReinforceInfoPopup, OnClickShowEquipmentFilter)

private:
    // What the request takes: counted stones, counted pieces out of stacks, and pieces by their ids.
    struct Materials {
        ItemEntries Stones;
        ItemEntries Stacked;
        std::vector<std::string> Pieces;
        bool Empty() const { return Stones.empty() && Stacked.empty() && Pieces.empty(); }
    };

    void UpdateCellData();
    void UpdateCell(SortOption option);
    // In another order, or with another filter.
    void ListAnew(SortOption option);
    void SelectEquipLevelMaterialItem(int index);
    void UnSelectEquipLevelMaterialItem(const std::string& tid);
    std::int64_t SelectedExp() const;
    Materials Selected() const;
    void UpdateReinforceExp();
    void ShowHiddenChoice();
    void ShowStats(int level);
    void ReinforceSuccess(int levelBefore);

    Ref<Object> _maxLayer;
    Ref<Object> _noMaxLayer;
    Ref<RecycleScroll> _recycleScroll;
    Ref<UIEquipmentTierFilter> _equipemntTierFilter;
    Ref<UIItemFilterButtons> _filterButtons;
    Ref<ExTMPUI> _curReinforceText;
    Ref<ExTMPUI> _nextReinforceText;
    Ref<Slider> _reinforceExpSlider;
    Ref<Slider> _reinforceAddExpSlider;
    Ref<ExTMPUI> _reinforceExpText;
    Ref<Object> _dimmedImage;
    Ref<Object> _helpInfoPopup;
    Ref<ItemStatText> _basicStat;
    Ref<ExTMPUI> _hiddenChoiceText;
    std::vector<Ref<ItemStatText>> _infinityPackLines;    // damage, probability and cooldown
    std::vector<Ref<ExTMPUI>> _infinityPackEnhancements;  // at +10, +20 and +30

    SharedList<ItemCellData> _itemCellDatas;
    SharedList<ItemCellData> _shown;
    InventoryFilterDataList _filterData;
    bool _isAsc = false;
    SortOption _currentSortOption{};
    RestRequest _request;
};
