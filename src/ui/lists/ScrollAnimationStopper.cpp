/*
 * Blocks scrolling while an animation plays, then allows it again. Two coroutines, each in its own
 * slot, wait for the end of the frame: one holds the list, the other scrolls it to a line. Both
 * read `_scroll` only after that wait, so a list set later in the same frame still counts.
 */
#include "ui/lists/ScrollAnimationStopper.h"

#include "engine/animation/Animator.h"
#include "engine/ui/ScrollView.h"
#include "ui/lists/RecycleScroll.h"

void ScrollAnimationStopper::ScollMoveStop() { _scrollMoveAbleCo.Restart(*this, HoldStill()); }

void ScrollAnimationStopper::MoveScrollToIndex(int index) {
    _scrollMoveIndex.Restart(*this, MoveAfterFrame(index));
}

void ScrollAnimationStopper::SetTopText() {
    if (_scrollRect) _scrollRect->SetVerticalPosition(1);
}

void ScrollAnimationStopper::SetMovable(bool movable) {
    if (_scroll) _scroll->SetEnableMovement(movable);
    if (!_scrollRect) return;
    _scrollRect->StopMovement();
    _scrollRect->SetEnabled(movable);
}

Routine ScrollAnimationStopper::HoldStill() {
    co_await EndOfFrame();
    if (!_anim) _anim = Get<Animator>();
    // Stays null for a bare `_scrollRect`, which is therefore held whatever its movement type.
    const ScrollView* list = _scroll ? _scroll->ScrollRect() : nullptr;
    const bool isShort = list && list->movement == ScrollMovement::Clamped;
    if (!_anim || isShort || (!_scroll && !_scrollRect)) co_return;

    // However this ends, the list can be moved again.
    struct Hold {
        ScrollAnimationStopper& stopper;
        explicit Hold(ScrollAnimationStopper& holding) : stopper(holding) { stopper.SetMovable(false); }
        ~Hold() { stopper.SetMovable(true); }
    } const hold(*this);
    // With 0.99, a state at 0.5 keeps waiting and one at 1.0 ends the hold.
    co_await Until([this] { return !_anim || _anim->CurrentState().normalizedTime >= _animNormalizedTime; });
}

Routine ScrollAnimationStopper::MoveAfterFrame(int index) {
    co_await EndOfFrame();
    if (_scroll) _scroll->FocusLine(index);
}
