/*
 * Lists what the player holds on the current tab and shows the details of the chosen entry.
 * UpdateSubTab rebuilds _selectedData from the held things, narrows it by slot, batch and filter,
 * sorts it, and has the scroll draw it. A click on a cell reaches OnChangeInfo, which opens the
 * details or, in decomposition mode, changes the picks. Since each rebuild makes new entries,
 * _itemUid remembers the choice, and ShowChosen looks it up again afterwards.
 */
#include "screens/items/UIInventory.h"

#include "core/text/TextHelpers.h"
#include "screens/equipment/EquipMenuType.h"
#include "screens/equipment/UIEquip.h"
#include "screens/equipment/UIEquipmentTierFilter.h"
#include "screens/items/details/UIPopupEquipmentInfo.h"
#include "screens/items/inventory/DecompositionPopups.h"
#include "screens/items/inventory/UIInventoryFilter.h"
#include "screens/items/inventory/UIInventoryItemInfo.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "state/items/AllEquipInfo.h"
#include "state/items/ItemInfo.h"
#include "tables/items/Item_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/SortHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/lists/UITabMenu.h"
#include "ui/screens/FadeController.h"
#include "ui/widgets/UIItemFilterButtons.h"
#include "ui/widgets/UIToggleButtonBase.h"

using namespace shorthands;

namespace {

using Consts::ITEM_TYPE;
using Consts::ItemCustomValueType;

// A piece with an id of its own gets its own entry; a stack gets one entry that carries its
// amount.
std::shared_ptr<ItemCellData> EntryOf(const EquipInfo& piece) {
    if (piece.IsHaveUUID()) return std::make_shared<ItemCellData>(piece.Uid, ItemCustomValueType::Awake);
    auto entry = std::make_shared<ItemCellData>(piece.Tid, ItemCustomValueType::Amount);
    entry->SetHaveCount(piece.Amount());
    return entry;
}

}  // namespace

void UIInventory::Init() {
    UIBase::Init();
    _uiTabMenu->SetUITabMenu([this](int index) { OnClickTab(index); });
    _filterPopup->SetCallback([this](const InventoryFilterDataList& filter) { UpdateFilterData(filter); });
    _decompositionBatchPopup->SetCallback(
        [this](const InventoryFilterDataList& tiers) { SetBatchDecompositionData(tiers); });
    _recycleScroll->Init();
    // The cells are fetched once, after the scroll's Init. They are given _selectedData a single
    // time, so later rebuilds have to fill this same member.
    _itemCells = _recycleScroll->GetCellToList<ItemCell>();
    for (const auto& cell : _itemCells) {
        cell->SetDataCells(_selectedData);
        cell->IsUseItemPopup = false;
    }
    _equipmentInfo->LockCallback = [this](const std::string& uid) { UpdateLockUI(uid); };
    for (const auto& button : _equipTypeButtonList)
        button->InitButton([this](int index) { OnClickEquipTab(index); });
    _filterButtons->Init(
        false,
        [this](bool isAsc) {
            _isAsc = isAsc;
            ListAnew();
        },
        [this] { _filterPopup->Show(_inventory_Tab_Type, &_filterData); },
        [this](SortOption option) { ListAnew(option); });
}

void UIInventory::Show(const UIOptions& options) {
    _curEquipIndex = 0;
    // Without the option the screen opens on the infinityPack tab.
    _inventory_Tab_Type = options.Get(UIOption::EnumType).Get(TabType::infinityPack);
    UpdateTab(_inventory_Tab_Type, true);
}

void UIInventory::Refresh() {
    UIBase::Refresh();
    RefreshTab();
}

// Keeps the filter, the sorting and the chosen entry, but ends decomposition mode.
void UIInventory::RefreshTab() { UpdateTab(_inventory_Tab_Type, false); }

void UIInventory::OnClickTab(int index) {
    // A click on the open tab does nothing, so its filter and choice survive.
    if (const TabType type{index}; type != _inventory_Tab_Type) UpdateTab(type, true);
}

void UIInventory::UpdateTab(TabType type, bool initView) {
    // Written first, because IsEquipTab and the steps below go by it.
    _inventory_Tab_Type = type;
    _uiTabMenu->RefreshTab(ToInt(type));
    // Comes before the view is set up, as it may put a saved filter back. A refresh keeps that
    // filter, while a fresh view clears it; the other way round the old filter would return.
    InitDecompositionState();
    if (initView) {
        _itemUid.clear();
        InitFilter();
        _currentSortOption = ExtensionMethod::GetDefaultOption(type);
        // Item tabs start in ascending order, equipment tabs in descending order.
        _isAsc = !IsEquipTab();
    }
    _filterButtons->UpdateSortType(type, initView);
    _filterButtons->SetAscState(_isAsc);
    _filterButtons->SetActive(type == TabType::equipment);
    _equipTypeObj->SetActive(type == TabType::equipment);
    for (const auto& button : _equipTypeButtonList) button->SetOnOffImage(_curEquipIndex);
    _decompositionToggleButton->SetActive(type != TabType::consumables);
    UpdateDecompositionUIText();
    UpdateCount();
    UpdateSubTab();
    if (initView) _recycleScroll->FocusLine(0);
    // Needs the new list, in which it looks for the remembered entry.
    ShowChosen();
}

void UIInventory::OnClickEquipTab(int index) {
    if (index == _curEquipIndex) return;
    _curEquipIndex = index;
    for (const auto& button : _equipTypeButtonList) button->SetOnOffImage(index);
    // Going back to the first button forgets the chosen piece. With the other buttons it stays
    // chosen as long as it is still listed.
    if (index == 0) _itemUid.clear();
    ListAnew();
}

void UIInventory::UpdateCount() {
    _equipMaxCountText->SetActive(IsEquipTab());
    if (!IsEquipTab()) return;
    const auto held = _inventory_Tab_Type == TabType::infinityPack ? Player().GetInfinityPackInfoList(false)
                                                                   : Player().GetEquipmentInfoList(false);
    // A stack takes one place here, whatever its amount.
    _equipMaxCountText->SetText(Format("{0} / {1}", held.size(), Player().SlotMaxCount));
}

SharedList<ItemCellData> UIInventory::Entries() const {
    const GameInfoManager& player = Player();
    SharedList<ItemCellData> entries;
    if (IsEquipTab()) {
        const auto pieces = _inventory_Tab_Type == TabType::infinityPack
                                ? player.GetInfinityPackInfoList(false)
                                : player.GetEquipmentInfoList(false);
        for (const auto& piece : pieces) entries.push_back(EntryOf(*piece));
        return entries;
    }
    const bool isConsumable = _inventory_Tab_Type == TabType::consumables;
    const ITEM_TYPE types[] = {isConsumable ? ITEM_TYPE::consumables : ITEM_TYPE::stuff};
    // Used-up items are left out. What is not consumable is split in two: dishes go to the cook
    // tab, the rest to the other one.
    for (const auto& [uid, item] : player.GetItemInfos(types))
        if (item->Amount > 0 &&
            (isConsumable || item->ItemData->IsDish() == (_inventory_Tab_Type == TabType::cook)))
            entries.push_back(std::make_shared<ItemCellData>(uid, ItemCustomValueType::RewardAmount));
    return entries;
}

SharedList<ItemCellData> UIInventory::EntriesOfSlot() const {
    auto entries = Entries();
    // Button 0 stands for all slots, so button 3 asks for item type index 2. The index is kept
    // when the tab changes, hence the test of the tab.
    if (_inventory_Tab_Type == TabType::equipment && _curEquipIndex > 0)
        std::erase_if(entries, [slot = Utils::IntToItemType(_curEquipIndex - 1)](const auto& entry) {
            return entry->ItemType != slot;
        });
    return entries;
}

void UIInventory::UpdateSubTab(SortOption option) {
    // NONE means that the last option stays in force.
    if (option != SortOption::NONE) _currentSortOption = option;
    _selectedData = EntriesOfSlot();
    // The batch narrows the list first, and the player's filter then works on what is left.
    if (_batch) _selectedData = _batch->GetEquipDecompositionFilterData(_selectedData);
    std::erase_if(_selectedData, [this](const auto& entry) { return !_filterData.Passes(*entry); });
    // Both equipment sorts return a new list, while the item sort is called for its effect on the
    // list itself.
    if (_inventory_Tab_Type == TabType::infinityPack)
        _selectedData = ExtensionMethod::ToInfinityPackSort(_selectedData, _isAsc, _currentSortOption, "");
    else if (IsEquipTab())
        _selectedData = ExtensionMethod::ToEquipmentSort(_selectedData, _isAsc, _currentSortOption, "");
    else
        ExtensionMethod::ToItemSort(_selectedData, _isAsc);
    // The entries are new after each rebuild, so they need their sort type and click handler
    // again.
    for (const auto& entry : _selectedData) {
        entry->SortType = _currentSortOption;
        entry->OnClickCellWithIndex = [this](const std::string& uid, int index) { OnChangeInfo(uid, index); };
    }
    // Picks are marked before the cells are activated, since the cells draw from the entries.
    MarkPicks();
    _recycleScroll->ActivateCells(static_cast<int>(_selectedData.size()));
}

void UIInventory::ListAnew(SortOption option) {
    UpdateSubTab(option);
    _recycleScroll->FocusLine(0);
    // ShowChosen ends in OnChangeInfo, which in decomposition mode would treat the remembered
    // entry as a click and change the picks.
    if (!_decompositionState) ShowChosen();
}

void UIInventory::InitFilter() { _filterData.FilterClear(); }

void UIInventory::UpdateFilterData(const InventoryFilterDataList& filter) {
    _filterData = filter;
    ListAnew();
}

int UIInventory::GetSelectDataIndex(const std::string& uid, bool isUid) const {
    // Gives -1 when the entry is not listed, for instance because the filter hides it.
    const auto found = std::ranges::find(_selectedData, uid, isUid ? &ItemCellData::Uid : &ItemCellData::Tid);
    return found == _selectedData.end() ? -1 : static_cast<int>(found - _selectedData.begin());
}

void UIInventory::OnChangeInfo(const std::string& uid, int index) {
    if (_decompositionState) return SelectDecompositionItems(uid, index, false);
    _itemUid = uid;
    // The index counts down to 0 at the clicked entry: with 2 the entries see 2, 1 and 0, and the
    // third is selected. A negative index selects none.
    for (const auto& entry : _selectedData) entry->Selected = index-- == 0;
    for (const auto& cell : _itemCells) cell->SetActiveSelected(cell->Selected());
    ShowInfo(true);
    _reinforceObj->SetActive(IsEquipTab());
    _tuningButton->SetActive(_inventory_Tab_Type == TabType::equipment);
    // The two detail panels share the info area, so one is closed before the other is filled.
    if (IsEquipTab()) {
        _itemInfo->Close();
        _equipmentInfo->UpdateEquipmentUI(uid, 0);
    } else {
        _equipmentInfo->Close();
        _itemInfo->UpdateItem(uid);
    }
}

void UIInventory::ShowChosen() {
    const int index = GetSelectDataIndex(_itemUid, IsEquipTab());
    if (index >= 0) return OnChangeInfo(_itemUid, index);
    // What is no longer listed is forgotten, and the notice takes the place of the details.
    _itemUid.clear();
    ShowInfo(false);
}

void UIInventory::ShowInfo(bool shown) {
    _infoObj->SetActive(shown);
    _notiObj->SetActive(!shown);
}

void UIInventory::ShowGrowth(bool isTuning) {
    const auto show = [this, isTuning] {
        const auto page = isTuning ? EquipMenuType::Rebalance : EquipMenuType::Reinforce;
        // A piece out of a stack gets an id of its own.
        const auto follow = [this](const std::string& uid, int, const auto&) { _itemUid = uid; };
        UIManager::Instance()->Show<UIEquip>(
            {{UIOption::Tid, _itemUid},
             {UIOption::EnumType, page},
             {UIOption::Callback2, UIEquip::PieceCallback(Guard(this, follow))}});
    };
    // The page is opened by the fade's callback, so show reads _itemUid when it runs and not when
    // it is made here.
    UIManager::Instance()->FadeController()->StartFadeRoutine(1, 0.3f, 0, 0, WhileInSight(this, show));
}

// A piece that came out of its stack has an entry of its own from now on.
void UIInventory::UpdateLockUI(const std::string& uid) {
    _itemUid = uid;
    // The list has to be rebuilt first; in the old one ShowChosen would not find a new id and
    // would drop the choice.
    UpdateSubTab();
    ShowChosen();
}
