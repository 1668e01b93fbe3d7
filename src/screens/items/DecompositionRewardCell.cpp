/*
 * Draws one line of the decomposition preview, whose Tid is either an item's table id or the key
 * of a held piece. The item table decides which of the two it is, for drawing as well as for
 * clicks.
 */
#include "screens/items/DecompositionRewardCell.h"

#include "screens/items/UIInventory.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "state/items/EquipInfo.h"
#include "tables/items/Item_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"

using namespace shorthands;

using Consts::ItemCustomValueType;

void DecompositionRewardCell::ShowRecord(DecompositionRewardData& record) {
    if (const auto* item = Tables().Item_Table().TryGetData(record.Tid)) {
        _cell->IsUseItemPopup = true;
        return _cell->UpdateData(record.Tid, item->item_type, ItemCustomValueType::Amount, record.Amount);
    }
    auto piece = Player().GetEquipInfo(record.Tid);
    // If neither list knows the key, the cell's contents are left as they were.
    if (!piece) piece = Player().GetInfinityPackInfo(record.Tid);
    _cell->IsUseItemPopup = false;
    if (piece) _cell->UpdateCell(*piece, ItemCustomValueType::RewardAmount, record.Amount);
}

void DecompositionRewardCell::OnClickCell() {
    if (!IsPick) return _cell->OnClickCell();
    const auto record = Record();
    auto* inventory = UIManager::Instance()->GetUI<UIInventory>();
    if (!record || !inventory) return;
    // Copied, since the call below updates the preview and may replace this record.
    const std::string tid = record->Tid;
    const bool isUid = !Tables().Item_Table().TryGetData(tid);
    // A pick that the filter hides has index -1; its id alone then identifies it.
    inventory->SelectDecompositionItems(tid, inventory->GetSelectDataIndex(tid, isUid), false);
}
