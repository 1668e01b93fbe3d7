/*
 * Lets the player spread the uses of a box over its rewards, one cell for each reward. The buttons
 * all end in Choose, which limits the change, stores it in the record, notes the new count with
 * the pop-up and then passes on the change itself. SetCounterDimd draws the covers from what the
 * pop-up says is left. Choose does not call it, so the covers follow only when it is called from
 * elsewhere.
 */
#include "screens/items/ChoiceItemCell.h"

#include "core/text/TextHelpers.h"
#include "screens/items/UIPopupUseBox.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "ui/UIManager.h"
#include "ui/cells/CellHelpers.h"
#include "ui/cells/ItemCell.h"
#include "ui/lists/UIUseBoxCounter.h"

using namespace shorthands;

namespace {

// Null when the pop-up is not in sight, so each caller checks.
UIPopupUseBox* OpenBox() { return UIManager::Instance()->GetUIInSight<UIPopupUseBox>(); }

// The names of equipment take the number of their slot.
std::string NameOfChoice(const ChoiceItemCellData& reward) {
    const auto look = ItemLook::Of(reward.ItemId, reward.ItemType);
    if (!look) return {};
    if (!ExtensionMethod::IsEquip(reward.ItemType)) return ExtensionMethod::ToTableText(look->nameId);
    const std::string type = NameOf(reward.ItemType);
    // The digits after the last underscore are the slot: a type name ending in "_3" gives 3, shown
    // as "03". Without an underscore the whole name is parsed, and what is no number counts as 0.
    const int slot = Parse<int>(type.substr(type.rfind('_') + 1)).value_or(0);
    return ExtensionMethod::ToTableArgs(look->nameId, {ToText(slot, "D2")});
}

}  // namespace

void ChoiceItemCell::ShowRecord(ChoiceItemCellData& reward) {
    _nameTMP->SetText(NameOfChoice(reward));
    _itemCell->ShowReward(reward.ItemId, reward.ItemType, reward.RewardAmount);
    _itemCell->HideNaviBtn = true;
    SetItemHoldTMP();
    SetCounterTMP();
    SetCounterDimd();
}

void ChoiceItemCell::SetItemHoldTMP() {
    if (const auto reward = Record())
        _holdTMP->SetText(ExtensionMethod::ToTableArgs(
            "str_ui_amount_001", {Player().GetAmount(reward->ItemId, reward->ItemType)}));
}

void ChoiceItemCell::SetCounterTMP() {
    const auto reward = Record();
    if (!reward) return;
    _counter->_countTMP->SetText(ToText(reward->ChoiceCount));
    // Outside choosing only the text changes, and the pop-up's notes stay as they are.
    if (UIPopupUseBox* box = OpenBox(); box && box->IsChoosing())
        box->SetChoicedItems(reward->RewardId, reward->ChoiceCount);
}

void ChoiceItemCell::SetCounterDimd() {
    const UIPopupUseBox* box = OpenBox();
    if (!Record() || (box && !box->IsChoosing())) return;
    // Without a pop-up there is nothing left to hand out, so adding is covered.
    const bool isFull = !box || box->GetEnableUseCount() <= 0;
    for (const auto& cover : {_counter->_maxDimd, _counter->_plusDimd}) cover->SetActive(isFull);
    for (const auto& cover : {_counter->_minDimd, _counter->_minusDimd})
        cover->SetActive(Record()->ChoiceCount == 0);
}

void ChoiceItemCell::UpdateUseBoxCounter(int count, bool isAdd) {
    // Takes the size of a change and its direction apart: Choose passes -3 on as 3 and false.
    if (UIPopupUseBox* box = OpenBox()) box->SetMaxUseCount(count, isAdd);
}

void ChoiceItemCell::OnClickMax() {
    if (const UIPopupUseBox* box = OpenBox()) Choose(box->GetEnableUseCount());
}

// A covered button still hears its clicks.
void ChoiceItemCell::Choose(int change) {
    const auto reward = Record();
    if (!reward) return;
    const UIPopupUseBox* box = OpenBox();
    // Never below 0, because the clamp needs its upper bound to be no less than its lower one.
    const int left = box ? std::max(box->GetEnableUseCount(), 0) : 0;
    // With 2 chosen and 3 uses left the change stays within -2 and 3. A minus at 0 therefore
    // becomes 0 and ends here.
    change = std::clamp(change, -reward->ChoiceCount, left);
    if (change == 0) return;
    reward->ChoiceCount += change;
    SetCounterTMP();
    UpdateUseBoxCounter(std::abs(change), change > 0);
}

void ChoiceItemCell::ResetChoiceItemCells() {
    ResetCounterTMP();
    // Reports the 0 before the covers are drawn from the pop-up's numbers.
    SetCounterTMP();
    SetCounterDimd();
}

void ChoiceItemCell::ResetCounterTMP() {
    if (const auto reward = Record()) reward->ChoiceCount = 0;
    _counter->_countTMP->SetText("0");
}

void ChoiceItemCell::SetResetItemCell() {
    SetItemHoldTMP();
    ResetCounterTMP();
    SetCounterDimd();
}
