/*
 * Gathers the pieces for one slot, filters and sorts them and shows them in a recycled scroll
 * list. SetCellData fills _itemCellDataList, and UpdateCell makes _shown from it, the list that
 * indexes refer to. Both hold the same entries, so a Selected mark outlives a new order or filter
 * but not a new gathering. Show gathers without rebuilding _shown, so UpdateCell has to follow it.
 * The owner then picks an entry through IndexOf and SelectCell, and hears of clicks through
 * _onChosen.
 */
#include "screens/equipment/UIEquipmentList.h"

#include "core/Call.h"
#include "screens/items/inventory/UIInventoryFilter.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/items/AllEquipInfo.h"
#include "tables/PlainTables.h"
#include "tables/items/Equipment_Table.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/SortHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/UIItemFilterButtons.h"

using namespace shorthands;

using Consts::ITEM_TYPE;
using Consts::ItemCustomValueType;

void UIEquipmentList::Init(std::function<void(const ItemCellData*)> onChosen) {
    _onChosen = std::move(onChosen);
    _recycleScroll->Init();
    for (const auto& cell : _recycleScroll->GetCellToList<ItemCell>()) {
        cell->SetDataCells(_shown);
        cell->IsUseItemPopup = false;
        cell->EnableUnSelected();
    }
    _filterPopup->SetCallback([this](const InventoryFilterDataList& filter) { UpdateFilterData(filter); });
}

void UIEquipmentList::Add(ItemCellData entry) {
    entry.OnClickCellWithIndex = [this](const std::string&, int index) {
        // The clicked row is in sight already. After a click on row 7, ScrollTo(7) does nothing,
        // while ScrollTo(2), once the piece has moved there, does scroll.
        _chosenPlace = index;
        // The shared pointer keeps the entry alive during the call, even if the owner gathers the
        // list anew in it.
        if (const auto clicked = SelectCell(index)) Call(_onChosen, clicked.get());
    };
    _itemCellDataList.push_back(std::make_shared<ItemCellData>(std::move(entry)));
}

void UIEquipmentList::SetCellData(bool isOnlyEquip, const std::shared_ptr<EquipInfo>& addItem) {
    // With none as the slot, every type fits.
    const auto fits = [this](ITEM_TYPE type) { return _subType == ITEM_TYPE::none || type == _subType; };
    const auto add = [this](const std::shared_ptr<EquipInfo>& piece) {
        // A piece with an id of its own is entered by that id; one out of a stack is entered as
        // the piece itself, because its id doesn't single it out.
        Add(piece->IsHaveUUID() ? ItemCellData(piece->Uid, ItemCustomValueType::Awake)
                                : ItemCellData(piece, ItemCustomValueType::Awake));
    };
    const AllEquipInfo& held = Player().AllEquipInfos;
    // Stores the new half and compares it with the old one. The list goes back to the top only
    // when the half changes, so a mere reload keeps its place.
    if (std::exchange(_showsWorn, isOnlyEquip) != isOnlyEquip) StartOver();
    _itemCellDataList.clear();
    // Goes in without a check of slot or wearer. The loops below skip it, or it would be listed
    // twice.
    if (addItem) add(addItem);
    // A free piece passes when the switch is off (true != false), a worn one when it is on (false
    // != true).
    for (const auto& [uid, piece] : held.EquipInfos)
        if (piece != addItem && fits(piece->ItemType) && piece->EquipCharacter.empty() != isOnlyEquip)
            add(piece);

    if (isOnlyEquip) {
        // Worn pieces out of stacks are gathered from the presets of all heroes. Those with their
        // own id are skipped here, as the loop above has taken them.
        for (const auto& hero : Player().CharacterInfo.GetAllSarn())
            for (const auto& preset : hero->GetAllEquipments())
                for (const auto& [slot, piece] : preset)
                    if (piece != addItem && fits(slot) && !piece->IsHaveUUID()) add(piece);
        return;
    }
    for (const auto& [tid, count] : held.StackEquipInfos) {
        ItemCellData stack(tid, ItemCustomValueType::Amount);
        // An id may stand in the stacks with a count of 0; it gets no row.
        if (count < 1 || !fits(stack.ItemType)) continue;
        stack.SetHaveCount(count);
        Add(std::move(stack));
    }
}

void UIEquipmentList::UpdateCell(SortOption option, const std::string& heroTid) {
    // NONE means that the order last used stays, which is what a reload or a new filter wants.
    if (option != SortOption::NONE) _currentSortOption = option;
    SharedList<ItemCellData> entries;
    for (const auto& entry : _itemCellDataList) {
        entry->SortType = _currentSortOption;
        if (_filterData.Passes(*entry)) entries.push_back(entry);
    }
    // Packs and other equipment each have their own sort function; both are called with the same
    // arguments.
    _shown = (_subType == ITEM_TYPE::infinity_pack
                  ? ExtensionMethod::ToInfinityPackSort
                  : ExtensionMethod::ToEquipmentSort)(entries, _isAsc, _currentSortOption, heroTid);
    _emptyObj->SetActive(_shown.empty());
    _recycleScroll->ActivateCells(static_cast<int>(_shown.size()));
}

// For a new order or filter, after which the old scroll position would point at other pieces.
void UIEquipmentList::ListAnew(SortOption option) {
    UpdateCell(option);
    StartOver();
}

int UIEquipmentList::IndexOf(const std::string& uid, const EquipInfo* worn) const {
    // Two heroes may wear pieces of one stack, which gives two entries with the same id. Only the
    // pointer tells them apart, so it is compared whenever the given piece has no id of its own.
    const auto isIt = [&](const auto& entry) {
        return entry->Uid == uid && (!worn || worn->IsHaveUUID() || entry->NoUUIDEquip.get() == worn);
    };
    const auto found = std::ranges::find_if(_shown, isIt);
    return found == _shown.end() ? -1 : static_cast<int>(found - _shown.begin());
}

// Marks are cleared before the range is checked, so -1 serves to choose nothing and returns null.
std::shared_ptr<ItemCellData> UIEquipmentList::SelectCell(int index) {
    AllDeselectCell();
    if (index < 0 || index >= std::ssize(_shown)) return nullptr;
    const auto& entry = _shown[index];
    entry->Selected = true;
    _recycleScroll->UpdateAllActivedCellData();
    return entry;
}

void UIEquipmentList::ScrollTo(int index) {
    if (std::exchange(_chosenPlace, index) != index) _recycleScroll->BringIntoSight(index);
}

// -1 is the place of no row, so the next ScrollTo to a real row brings it into sight.
void UIEquipmentList::StartOver() {
    _recycleScroll->FocusLine(0);
    _chosenPlace = -1;
}

// Goes through all gathered entries, not just the shown ones, so that a piece hidden by the filter
// loses its mark too.
void UIEquipmentList::AllDeselectCell() {
    for (const auto& entry : _itemCellDataList) entry->Selected = false;
}

// The slot is set first, since the filter buttons and the gathering depend on it. Order and filter
// of the slot before are dropped.
void UIEquipmentList::Show(ItemType equipType, bool isOnlyEquip) {
    _subType = equipType;
    SetActive(true);
    StartOver();
    InitFilterButton();
    InitFilter();
    _filterPopup->Close();
    SetCellData(isOnlyEquip);
}

void UIEquipmentList::InitFilterButton() {
    // Reset for packs as well: they get no order buttons, but their sort still takes this value.
    _isAsc = false;
    const bool hasOrder = _subType != ITEM_TYPE::infinity_pack;
    _filterButtons->SetActive(hasOrder);
    if (hasOrder)
        _filterButtons->Init(
            false, [this](bool isAsc) { UpdateAsc(isAsc); }, [this] { ShowFilter(); },
            [this](SortOption option) { ListAnew(option); });
}

// The filter is held both here and in the popup, so both are cleared together.
void UIEquipmentList::InitFilter() {
    _filterData.FilterClear();
    _filterPopup->AllButtonDisable();
    _filterPopup->ResetFilter();
}

void UIEquipmentList::UpdateFilterData(const InventoryFilterDataList& filter) {
    _filterData = filter;
    ListAnew(SortOption::NONE);
    // If the chosen piece passes the new filter, the choice stands. If not, its mark is removed
    // and the owner is told that nothing is chosen.
    if (std::ranges::any_of(_shown, [](const auto& entry) { return entry->Selected; })) return;
    AllDeselectCell();
    Call(_onChosen, nullptr);
}

// Replaces the attributes set before by this one and gives the popup the same filter. The rows
// follow at the next UpdateCell.
void UIEquipmentList::EquipAttributeFilter(int attribute) {
    _filterData.SetEffectList = {attribute};
    _filterPopup->FilterData = _filterData;
}

void UIEquipmentList::ResetFilter() {
    InitFilter();
    ListAnew(SortOption::NONE);
}

void UIEquipmentList::ShowFilter() { _filterPopup->Show(Consts::INVENTORY_TAB_TYPE::equipment); }

void UIEquipmentList::UpdateAsc(bool isAsc) {
    _isAsc = isAsc;
    ListAnew(SortOption::NONE);
}

void UIEquipmentList::OnClickTab(ItemType type) {
    if (type == _subType) return;
    _subType = type;
    ListAnew(SortOption::NONE);
}
