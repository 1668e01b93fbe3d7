/*
 * Runs the inventory mode in which held things are picked and turned into rewards.
 * _decompositionList holds the picks with their counts, keyed by Uid on the equipment tabs and by
 * Tid on the others. Clicks reach it through SelectDecompositionItems and Pick, a batch choice
 * fills it directly, and MarkPicks carries it over to the listed entries and the preview. After
 * the alert is confirmed, the picks are sent off by DecomposePicks or SellPicks. Success leaves
 * the mode, which also clears the picks.
 */
#include "screens/items/UIInventory.h"

#include "core/text/TextHelpers.h"
#include "engine/base/Numbers.h"
#include "net/RestApiManager.h"
#include "screens/equipment/UIEquipmentTierFilter.h"
#include "screens/items/details/UIPopupEquipmentInfo.h"
#include "screens/items/inventory/DecompositionPopups.h"
#include "screens/items/inventory/UIInventoryFilter.h"
#include "screens/items/inventory/UIInventoryItemInfo.h"
#include "state/Shorthands.h"
#include "state/items/AllEquipInfo.h"
#include "state/items/ItemInfo.h"
#include "tables/PlainTables.h"
#include "tables/items/Equipment_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Reward_Table.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/cells/ItemCellData.h"
#include "ui/helpers/SortHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIItemFilterButtons.h"

using namespace shorthands;

namespace {

// What one unit becomes; none for what can't be taken apart or sold.
const std::vector<const Reward_TableData*>& RewardsOf(const std::string& tid) {
    const TableManager& tables = Tables();
    std::string group;
    // All three tables are asked, and a later match replaces the group of an earlier one.
    if (const auto* item = tables.Item_Table().TryGetData(tid)) group = item->change_item;
    if (const auto* piece = tables.Equipment_Table().TryGetData(tid)) group = piece->change_item;
    if (const auto* pack = tables.InfinityPack_Table().TryGetData(tid)) group = pack->change_item;
    return tables.Reward_Table().GetDatas(group);
}

// Null when the key belongs to no held piece, as with an ordinary item.
std::shared_ptr<EquipInfo> PieceOf(const std::string& key) {
    auto piece = Player().GetEquipInfo(key);
    return piece ? piece : Player().GetInfinityPackInfo(key);
}

// The tables know only table ids, while a piece may be picked by an id of its own. A key that no
// piece answers to is taken as a table id already.
std::string TidOf(const std::string& key) {
    const auto piece = PieceOf(key);
    return piece ? piece->Tid : key;
}

// Decides which question the alert asks. Grades above the second count as rare; an id found in
// neither table does not.
bool IsRare(const std::string& key) {
    const std::string tid = TidOf(key);
    const auto* piece = Tables().Equipment_Table().TryGetData(tid);
    const auto* item = Tables().Item_Table().TryGetData(tid);
    return (piece && piece->equip_grade > Consts::EQUIP_GRADE::t2) || (item && item->item_grade > 2);
}

}  // namespace

void UIInventory::OnClickToggleDecomposition() { ChangeDecompositionState(!_decompositionState); }

void UIInventory::ChangeDecompositionState(bool isOn) {
    // Must run before the state is overwritten, because it looks at the old state to decide
    // whether a saved filter has to be put back.
    InitDecompositionState();
    // Saved after the reset, so that switching on while already on saves the player's own filter
    // and not the one used within the mode.
    _tmpFilterData = _filterData;
    _decompositionState = isOn;
    _equipmentInfo->Close();
    _itemInfo->Close();
    _reinforceObj->SetActive(false);
    ShowInfo(isOn);
    if (isOn) _decompositionRewardPopup->Show(IsEquipTab());
    UpdateDecompositionUIText();
    UpdateCount();
    UpdateSubTab();
    if (!isOn) ShowChosen();
}

void UIInventory::InitDecompositionState() {
    // Only a mode that was on has a saved filter worth restoring; otherwise an old copy would
    // replace the current one.
    if (_decompositionState) _filterData = _tmpFilterData;
    _decompositionState = false;
    _decompositionList.clear();
    _batch.reset();
    _decompositionRewardPopup->SetActive(false);
    CloseWindows();
}

// They cover only the list, and leave the tabs and the buttons below in reach.
void UIInventory::CloseWindows() {
    _filterButtons->OnClickCloseSortbutton();
    _filterPopup->Close();
    _decompositionAmountPopup->Close();
    _decompositionBatchPopup->Close();
}

void UIInventory::UpdateDecompositionUIText() {
    const char* action = IsEquipTab() ? "str_ui_inventory_button_01" : "str_ui_inventory_button_02";
    ExtensionMethod::ToTableText(*_decompositionToggleText,
                                 _decompositionState ? "str_s_button_bay_04" : action);
    ExtensionMethod::ToTableText(*_decompositionSubmitText, action);
    _decompositionSubmitObj->SetActive(_decompositionState);
    _batchDecompositionButtonObj->SetActive(_decompositionState && IsEquipTab());
    // While a batch is in force, the button keeps the label that SetBatchDecompositionData gave
    // it.
    if (!_batch) ExtensionMethod::ToTableText(*BatchDecompositionButtonText, "str_ui_inventory_button_03");
}

void UIInventory::SelectDecompositionItems(const std::string& tid, int index, bool isBatches) {
    const auto entry = ItemAt(_selectedData, index);
    // On the equipment tabs the id that comes in is already the key. On the others a click brings
    // the entry's Uid, so the Tid is taken from the entry; without an entry the id is used as it
    // is.
    const std::string key = IsEquipTab() || !entry ? tid : entry->Tid;
    // A second click drops the pick, whatever its count.
    if (_decompositionList.Contains(key)) return Pick(key, 0);
    const auto piece = IsEquipTab() ? PieceOf(key) : nullptr;
    if (piece && (piece->IsLock || !piece->EquipCharacter.empty())) {
        if (!isBatches) Toast("str_ui_inventory_sales_impossibility_01");
        // Even a refused click redraws the cells, so that they show the picks as they really are.
        return ShowPicks();
    }
    if (RewardsOf(TidOf(key)).empty()) return ShowPicks();

    // Things count as one unit unless they are stacked, and only then is there an amount to ask
    // for.
    int held = 1;
    if (piece && !piece->IsHaveUUID()) held = piece->Amount();
    const auto item = IsEquipTab() ? nullptr : Player().GetItemInfo(key, true);
    if (item && item->ItemData->item_overlap == Consts::ITEM_OVERLAP::Stack) held = item->Amount;
    // A stack of 7 opens the amount pop-up on a click, but is picked with all 7 in a batch.
    if (held == 1 || isBatches) return Pick(key, held);
    _decompositionAmountPopup->Show(
        key, held, [this, key](int count) { Pick(key, count); }, [this] { ShowPicks(); });
}

void UIInventory::Pick(const std::string& key, int count) {
    // A count of 0 is how a pick is taken back.
    if (count > 0)
        _decompositionList.Set(key, count);
    else
        _decompositionList.Remove(key);
    ShowPicks();
}

void UIInventory::ShowPicks() {
    // The entries are marked first, since the cells are redrawn from them.
    MarkPicks();
    _recycleScroll->UpdateAllActivedCellData();
}

// Locked pieces are covered.
void UIInventory::MarkPicks() {
    for (const auto& entry : _selectedData) {
        entry->SellingValue = _decompositionList.Get(IsEquipTab() ? entry->Uid : entry->Tid);
        // Outside the mode, Selected belongs to OnChangeInfo and is left alone.
        if (_decompositionState) entry->Selected = entry->SellingValue > 0;
        const auto piece = _decompositionState && IsEquipTab() ? PieceOf(entry->Uid) : nullptr;
        // Outside the mode there is no piece here, which clears the covers left from it.
        entry->Dimmed = piece && piece->IsLock;
    }
    if (!_decompositionState) return;
    OrderedMap<std::string, int> rewards;
    for (const auto& [key, count] : _decompositionList)
        for (const auto* reward : RewardsOf(TidOf(key))) {
            int& sum = rewards[reward->item_tid];
            // Multiplied and added in 64 bits, then held within int. A sum of 20 with 3 units of
            // 50 each becomes 170, and one too large stays at the limit instead of wrapping round.
            sum = SaturatingCast<int>(sum + std::int64_t{count} * reward->item_min);
        }
    _decompositionRewardPopup->UpdateData(_decompositionList, rewards);
}

void UIInventory::OnClickShowBatchDecompositionPopup() {
    CloseWindows();
    _decompositionBatchPopup->Show();
    _decompositionBatchPopup->Init();
}

void UIInventory::SetBatchDecompositionData(const InventoryFilterDataList& tiers) {
    // Worked out before anything changes, so a choice that matches nothing leaves the screen as it
    // was.
    const auto chosen = tiers.GetEquipDecompositionFilterData(EntriesOfSlot());
    if (chosen.empty()) return Toast("str_ui_inventory_sales_warning_error_03");
    // Switching on clears the old picks and the old batch and saves the filter. The lines below
    // rely on that: the filter may now be emptied, and the new batch and picks would be lost if
    // they were set earlier.
    ChangeDecompositionState(true);
    InitFilter();
    _batch = tiers;
    if (!tiers.EquipGradeList.empty())
        ExtensionMethod::ToTableText(*BatchDecompositionButtonText, "str_ui_inventory_button_04",
                                     {ToInt(tiers.EquipGradeList.front())});
    bool isAnyRefused = false;
    // Locked pieces are left out with a single message for all of them; raised ones and those that
    // give nothing are left out silently.
    for (const auto& entry : chosen) {
        const auto piece = PieceOf(entry->Uid);
        if (piece->IsLock)
            isAnyRefused = true;
        else if (!piece->IsRaised() && !RewardsOf(piece->Tid).empty())
            _decompositionList.Set(entry->Uid, piece->IsHaveUUID() ? 1 : piece->Amount());
    }
    if (isAnyRefused) Toast("str_ui_inventory_sales_impossibility_01");
    // Comes last because the new list is narrowed by _batch and marked from the picks.
    ListAnew();
}

void UIInventory::OnClickShowDecompositionPopup() {
    if (_decompositionList.empty())
        return Toast(IsEquipTab() ? "str_ui_inventory_sales_warning_error_01"
                                  : "str_ui_inventory_sales_warning_error_02");
    // One rare pick is enough to change the question for the whole selection.
    const bool isAnyRare =
        std::ranges::any_of(_decompositionList, [](const auto& picked) { return IsRare(picked.first); });
    const std::string action = IsEquipTab() ? "01" : "02";
    using ExtensionMethod::ToTableText;
    UIManager::Instance()->ShowAlert(
        {.buttonType = Consts::PopupButtonType::OK_CANCEL,
         .title = ToTableText("str_ui_inventory_button_" + action),
         .message = ToTableText(
             (isAnyRare ? "str_ui_inventory_sales_warning_check_" : "str_ui_inventory_sales_check_") +
             action),
         .onClickOK = Guard(this, [this] { OnClickDecomposition(); })});
}

void UIInventory::OnClickDecomposition() {
    // Checked again on confirmation: a run may still be under way, or the picks may be gone by
    // then.
    if (_run.Running() || _decompositionList.empty()) return;
    IsEquipTab() ? DecomposePicks() : SellPicks();
}

void UIInventory::SellPicks() {
    const std::vector<std::pair<std::string, int>> items(_decompositionList.begin(),
                                                         _decompositionList.end());
    Session().ChangeinventoryItem(items, Guard(this, [this] { DecompositionSuccess(); }));
}

void UIInventory::DecomposePicks() {
    const int most = Define("qn_hopae_change_max").opt_01_int;
    const bool isPack = _inventory_Tab_Type == TabType::infinityPack;
    struct Batch {
        RestApiManager::Tids stacked, uuids;
    };
    std::vector<Batch> batches;
    for (int number = 0; const auto& [key, count] : _decompositionList) {
        // The limit counts picks, not units: with a limit of 2, five picks make batches of 2, 2
        // and 1. A limit of 0 or less puts everything into one batch, and testing it first avoids
        // dividing by 0.
        if (batches.empty() || (most > 0 && number % most == 0)) batches.emplace_back();
        ++number;
        if (PieceOf(key)->IsHaveUUID())
            batches.back().uuids.push_back(key);
        else
            batches.back().stacked.insert(batches.back().stacked.end(), static_cast<std::size_t>(count), key);
    }
    std::vector<RewardRun::Request> requests;
    for (const Batch& batch : batches)
        requests.push_back([batch, isPack](RewardRun::OnReply read) {
            const auto send =
                isPack ? &RestApiManager::DecompositionInfinityPack : &RestApiManager::DecompositionEquipment;
            return (Session().*send)(batch.stacked, batch.uuids, false, std::move(read));
        });
    _run.Start(std::move(requests), Guard(this, [this](bool isAnyGone) {
                   // If nothing was taken apart, the mode and the picks stay.
                   if (isAnyGone) DecompositionSuccess();
               }));
}

void UIInventory::DecompositionSuccess() { ChangeDecompositionState(false); }
