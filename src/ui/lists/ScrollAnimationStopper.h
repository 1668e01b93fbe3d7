#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "ui/lists/RecycleScroll.h"

class Animator;

class ScrollView;

// Holds the list of a panel still until the panel's opening animation is nearly over. A scrolled text goes
// back to its top when the panel closes.
class ScrollAnimationStopper final : public Component {
public:
    // Begins anew; a panel calls it when it is shown without having been hidden.
    void ScollMoveStop();
    // Scrolls the list to a line at the end of this frame.
    void MoveScrollToIndex(int index);
    void SetScroll(RecycleScroll* scroll) { _scroll = scroll; }
    void SetTopText();

    void OnEnabled() override { ScollMoveStop(); }
    void OnDisabled() override { SetTopText(); }

    FIELDS(ScrollAnimationStopper, _animNormalizedTime)
    OPTIONAL_FIELDS(ScrollAnimationStopper, _scroll, _scrollRect, _anim)

private:
    Routine HoldStill();
    Routine MoveAfterFrame(int index);
    void SetMovable(bool movable);

    Ref<RecycleScroll> _scroll;
    Ref<ScrollView> _scrollRect;
    Ref<Animator> _anim;  // none: the one beside it
    float _animNormalizedTime = 0.99f;
    RoutineSlot _scrollMoveAbleCo;
    RoutineSlot _scrollMoveIndex;
};
