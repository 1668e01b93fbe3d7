/*
 * Drives two panels for taking things apart or selling them. The first lists the picks beside
 * their rewards, each list filling its own scroll. The second asks for an amount: its counter
 * redraws the cell on each change, and its two callbacks are stored in Show and used up when the
 * panel is submitted or disabled.
 */
#include "screens/items/inventory/DecompositionPopups.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "screens/items/DecompositionRewardCell.h"
#include "state/Shorthands.h"
#include "state/items/EquipInfo.h"
#include "tables/items/Item_Table.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/SortHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/UICounter.h"

using namespace shorthands;

void UIInventoryDecompositionRewardPopup::Show(bool isEquipTab) {
    SetActive(true);
    ExtensionMethod::ToTableText(
        *_tabTypeDescText, isEquipTab ? "str_ui_inventory_sales_info_01" : "str_ui_inventory_sales_info_03");
    ExtensionMethod::ToTableText(*_descText, "str_ui_inventory_compensation_01");
}

void UIInventoryDecompositionRewardPopup::List::Fill(RecycleScroll& scroll,
                                                     const std::vector<DecompositionRewardData>& rows) {
    // The list is emptied and refilled in place, because the cells are handed it on the first fill
    // alone.
    data.clear();
    for (const auto& row : rows) data.push_back(std::make_shared<DecompositionRewardData>(row));
    // std::exchange returns the old flag while setting it, so the scroll is set up once and later
    // fills go straight to ActivateCells.
    if (!std::exchange(isReady, true)) {
        scroll.Init();
        for (const auto& cell : scroll.GetCellToList<DecompositionRewardCell>()) {
            cell->SetCellDatas(data);
            cell->IsPick = isOfPicks;
        }
    }
    scroll.ActivateCells(static_cast<int>(data.size()));
}

void UIInventoryDecompositionRewardPopup::UpdateData(const OrderedMap<std::string, int>& picks,
                                                     const OrderedMap<std::string, int>& rewards) {
    const auto rowsOf = [](const auto& counts) {
        std::vector<DecompositionRewardData> rows;
        for (const auto& [tid, count] : counts) rows.push_back({tid, count});
        return rows;
    };
    _matData.Fill(*_matScroll, rowsOf(picks));
    auto sorted = rowsOf(rewards);
    // Rewards are sorted; picks keep the order in which the map holds them.
    ExtensionMethod::ToSortItemData(sorted);
    _rewardData.Fill(*_rewardScroll, sorted);
}

void UIInventoryDecompositionAmountPopup::Show(const std::string& key, int held,
                                               std::function<void(int)> submitCallback,
                                               std::function<void()> closeCallback) {
    _submitCallback = std::move(submitCallback);
    _closeCallback = std::move(closeCallback);
    SetActive(true);
    const bool isItem = Tables().Item_Table().TryGetData(key);
    ExtensionMethod::ToTableText(*_titleText,
                                 isItem ? "str_ui_inventory_button_02" : "str_ui_inventory_button_01");
    // The key is captured by value because the counter calls back after Show has returned and its
    // reference may be gone.
    _counter->Init(1, held, 1, nullptr, [this, key](int count) { ShowCount(key, count); });
}

// The key is the row id of an item, or else the id of a piece or pack, tried in that order. If
// none matches, the cell stays as it is.
void UIInventoryDecompositionAmountPopup::ShowCount(const std::string& key, int count) {
    if (const auto* item = Tables().Item_Table().TryGetData(key))
        return _itemCell->UpdateData(key, item->item_type, Consts::ItemCustomValueType::Amount, count);
    auto piece = Player().GetEquipInfo(key);
    if (!piece) piece = Player().GetInfinityPackInfo(key);
    if (piece) _itemCell->UpdateCell(*piece, Consts::ItemCustomValueType::RewardAmount, count);
}

void UIInventoryDecompositionAmountPopup::OnClickSubmitButton() {
    // Has to come before Close, which disables the panel and leads to OnDisabled; that would
    // otherwise run the close callback on a submit too.
    _closeCallback = nullptr;
    Close();
    // The member is emptied before the callback runs, so a callback that opens the panel again can
    // store a new one without losing it.
    Call(std::exchange(_submitCallback, nullptr), _counter->Count());
}

// Emptying the member first keeps the callback from running twice if the panel is disabled again.
void UIInventoryDecompositionAmountPopup::OnDisabled() { Call(std::exchange(_closeCallback, nullptr)); }
