/*
 * Turns presses on the plus and minus buttons into a selected count between 0 and the amount
 * owned. Pointer down starts a coroutine that begins to repeat after half a second; pointer up
 * before that counts as a tap. A drag that begins before the repeating stops the coroutine and
 * goes to the scroll view instead. The shared _state decides which of the three a touch has
 * become.
 */
#include "messenger/LikeabilityItemCell.h"

#include "core/Call.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/ScrollView.h"
#include "state/Shorthands.h"
#include "tables/items/Item_Table.h"
#include "ui/cells/ItemCell.h"
#include "ui/lists/RecycleScroll.h"

#include <algorithm>

using namespace shorthands;

void LikeabilityItemCell::OnStarted() {
    _itemCell->IsUseItemPopup = false;
    for (const bool isAdd : {false, true}) {
        Object& button = *(isAdd ? _plusButtonObject : _minusButtonObject);
        auto& trigger = button.Add<EventTrigger>();
        trigger.Add(PointerEventKind::Down).callback.Add(this, [this, isAdd](PointerEvent&) {
            OnPointerDown(isAdd);
        });
        trigger.Add(PointerEventKind::Up).callback.Add(this, [this](PointerEvent&) { OnPointerUp(); });
    }
}

void LikeabilityItemCell::ShowRecord(LikeabilityItemCellData& gift) {
    _favoriteIcon->SetActive(gift.IsFavorite);
    ShowCount(gift);
}

// The item shows what is left after the selection, so 5 owned and 2 selected show 3. It is dimmed
// by the amount owned, not by what is left.
void LikeabilityItemCell::ShowCount(const LikeabilityItemCellData& gift) {
    const int owned = Player().GetAmount(gift.Tid);
    if (const auto* item = Tables().Item_Table().TryGetData(gift.Tid))
        _itemCell->UpdateData(gift.Tid, item->item_type, Consts::ItemCustomValueType::Amount,
                              owned - gift.SelectedCount);
    _itemCell->UpdateDimmedImage(owned < 1);
    _selectedObject->SetActive(gift.SelectedCount > 0);
    _minusButtonObject->SetActive(gift.SelectedCount > 0);
    _selectedCountTmp->SetText(ToText(gift.SelectedCount));
}

void LikeabilityItemCell::Change(bool isAdd, int step) {
    const auto gift = Record();
    if (!gift) return;
    const int owned = Player().GetAmount(gift->Tid);
    gift->SelectedCount = std::clamp(gift->SelectedCount + (isAdd ? step : -step), 0, owned);
    // The listener gets the record by reference and may change it, so the count is drawn
    // afterwards.
    Call(OnSelectedCountChanged, *gift);
    ShowCount(*gift);
}

void LikeabilityItemCell::OnPointerDown(bool isAdd) {
    _direction = isAdd;
    _state = EventState::Idle;
    _holdRoutine.Restart(*this, Hold(isAdd));
}

void LikeabilityItemCell::OnPointerUp() {
    // The state is tested before it is reset: after a hold or a drag, lifting the finger must not
    // add one more.
    if (_state == EventState::Idle) Change(_direction, 1);
    _holdRoutine.Stop();
    _state = EventState::Idle;
}

Routine LikeabilityItemCell::Hold(bool isAdd) {
    constexpr int largestStep = 5, changesOfOneStep = 4;
    co_await Seconds(0.5f);
    _state = EventState::Holding;
    const Ref<Object>& button = isAdd ? _plusButtonObject : _minusButtonObject;
    // Minus goes with the last one, and what is hidden isn't told that the finger has left it.
    for (int change = 0; button->ActiveInHierarchy(); ++change) {
        // Changes 0 to 3 go by 1, changes 4 to 7 by 2, and from change 16 on by 5; the first 16
        // changes move the count by 40 unless a limit stops it.
        Change(isAdd, std::min(1 + change / changesOfOneStep, largestStep));
        co_await Seconds(0.05f);
    }
    // Without this a button that vanished under the finger would leave Holding behind, and later
    // drags would not move the list.
    _state = EventState::Idle;
}

void LikeabilityItemCell::OnBeginDrag(PointerEvent& event) {
    if (_state == EventState::Holding) return;
    _state = EventState::Dragging;
    _holdRoutine.Stop();
    if (Scroll()) Scroll()->ScrollRect()->OnBeginDrag(event);
}

void LikeabilityItemCell::OnDrag(PointerEvent& event) {
    if (_state != EventState::Holding && Scroll()) Scroll()->ScrollRect()->OnDrag(event);
}

// Passed on in any state, because OnPointerUp may have set it back to Idle by then.
void LikeabilityItemCell::OnEndDrag(PointerEvent& event) {
    if (Scroll()) Scroll()->ScrollRect()->OnEndDrag(event);
}
