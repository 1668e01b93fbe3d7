/*
 * Keeps the chosen count of one item and turns presses into changes of it. Both Init forms find
 * the item and its experience and end in Setup. Pressing the cell or the minus button starts a
 * routine that changes the count by one at a time until it is released or stopped. All changes of
 * the count except Clear go through UpdateAppliedCount, which redraws the slot and tells the
 * listener the difference.
 */
#include "screens/character/growth/UIExpItemSlot.h"

#include "core/Call.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/ui/EventTrigger.h"
#include "state/Shorthands.h"
#include "tables/heroes/Character_LikeAbility_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/cells/ItemCell.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIExpItemSlot::OnStarted() {
    // Uses a trigger that is already on the button and adds one only if there is none.
    auto* trigger = _removeButton->Get<EventTrigger>();
    if (!trigger) trigger = &_removeButton->Add<EventTrigger>();
    trigger->Add(PointerEventKind::Down).callback.Add(this, [this](PointerEvent&) { MinusButtonDown(); });
    trigger->Add(PointerEventKind::Up).callback.Add(this, [this](PointerEvent&) { MinusButtonUp(); });
}

void UIExpItemSlot::Init(const std::string& itemTid, Changed onExpChanged) {
    const auto* item = Tables().Item_Table().TryGetData(itemTid);
    // A missing item or a value that is not a number counts as no experience.
    const int exp = item ? Parse<int>(item->item_use_effect_value).value_or(0) : 0;
    Setup(itemTid, exp, std::move(onExpChanged));
}

void UIExpItemSlot::Init(const std::string& heroTid, int giftIndex, Changed onExpChanged) {
    const auto gifts = Tables().Character_LikeAbility_Table().GetGiftItemList(heroTid);
    const GiftItemData gift =
        giftIndex >= 0 && giftIndex < std::ssize(gifts) ? gifts[giftIndex] : GiftItemData();
    Setup(gift.ItemTid, gift.ItemExpValue, std::move(onExpChanged));
}

void UIExpItemSlot::Setup(const std::string& itemTid, int exp, Changed onExpChanged) {
    // Must come before the fields change: the old listener still gets back the old choice at its
    // old worth, such as -300 for 3 items of 100.
    UpdateAppliedCount(0);
    const auto* item = Tables().Item_Table().TryGetData(itemTid);
    _enableAdd = item != nullptr;
    if (!item) return;
    _itemTid = itemTid;
    _item_type = item->item_type;
    _onExpChanged = std::move(onExpChanged);
    _exp = exp;
    _expTMP->SetText(ToText(exp));
    Refresh();
}

int UIExpItemSlot::Amount() const { return Player().GetAmount(_itemTid); }

int UIExpItemSlot::Cost() const {
    const auto* item = Tables().Item_Table().TryGetData(_itemTid);
    return item ? item->item_use_cost : 0;
}

void UIExpItemSlot::UpdateAppliedCount(int count) {
    // Stores the new count and works out the difference in one step. At 100 each, going from 2 to
    // 5 gives +300 and from 5 to 0 gives -500.
    const int change = _exp * (count - std::exchange(_appliedCount, count));
    _applyCountTMP->SetText(ToText(count, "N0"));
    // The cell shows what would be left: 10 held and 3 chosen reads 7.
    if (!_itemTid.empty())
        _itemCell->UpdateData(_itemTid, _item_type, Consts::ItemCustomValueType::Amount, Amount() - count);
    _removeButton->SetActive(count > 0);
    SetActiveSelectUI(count != 0);
    // Comes last, so a listener that asks the slot for its count or cost already sees the new
    // state.
    if (change != 0) Call(_onExpChanged, change);
}

void UIExpItemSlot::Refresh() {
    UpdateAppliedCount(0);
    SetActiveDimmedCheckAmount(false);
}

void UIExpItemSlot::Clear() {
    // Resets the fields directly, so no listener hears of it and the texts stay as they are.
    _itemTid.clear();
    _onExpChanged = {};
    _exp = _appliedCount = 0;
}

void UIExpItemSlot::Use(bool dimmed) {
    Refresh();
    SetActiveDimmed(dimmed);
}

void UIExpItemSlot::SetActiveDimmed(bool dimmed) {
    _itemCell->UpdateDimmedImage(dimmed);
    if (dimmed) StopButtonCo(true);
}

void UIExpItemSlot::SetActiveDimmedCheckAmount(bool dimmed) {
    _itemCell->UpdateDimmedImage(dimmed || Amount() == 0);
    if (dimmed) StopButtonCo(true);
}

void UIExpItemSlot::SetActiveSelectUI(bool shown) { _selectObj->SetActive(shown); }

void UIExpItemSlot::OnClickCell() {
    if (Amount() > _appliedCount) return UpdateAppliedCount(_appliedCount + 1);
    Toast("str_ui_stage_failed_enoughmaterials");
    // Ends the held press too, or the message would come again with each repeat.
    StopButtonCo(true);
}

void UIExpItemSlot::OnClickMinusButton() {
    UpdateAppliedCount(std::max(_appliedCount - 1, 0));
    if (_appliedCount == 0) StopButtonCo(false);
}

void UIExpItemSlot::OnClickValueChange(bool isAdd) {
    if (!isAdd)
        OnClickMinusButton();
    else if (_enableAdd)
        OnClickCell();
}

void UIExpItemSlot::OnPointerDown(PointerEvent&) {
    // Stops a running minus press, so that the two do not work against each other.
    StopButtonCo(false);
    if (_enableAdd && !_buttonDownCo.Running()) _buttonDownCo.Restart(*this, Repeat(true));
}

void UIExpItemSlot::OnPointerUp(PointerEvent&) { StopButtonCo(true); }

void UIExpItemSlot::MinusButtonDown() {
    if (!_minusButtonDownCo.Running()) _minusButtonDownCo.Restart(*this, Repeat(false));
}

Routine UIExpItemSlot::Repeat(bool isAdd) {
    // Read once for the whole press. When adding, the loop ends as soon as all held items are
    // chosen. When giving back, that condition still holds at zero, and it is OnClickMinusButton
    // that stops the routine.
    const int held = Amount();
    OnClickValueChange(isAdd);
    co_await RealSeconds(_coroutineStartDelay);
    for (int step = 1; held > _appliedCount; ++step) {
        OnClickValueChange(isAdd);
        // With a delay of 0.3 seconds, the first three repeats wait 0.3 each, the next twelve 0.09
        // and all later ones 0.03.
        co_await Seconds(_coroutineDelay * (step > 15 ? 0.1f : step > 3 ? 0.3f : 1.0f));
    }
}
