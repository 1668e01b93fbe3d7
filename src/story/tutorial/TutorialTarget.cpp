/*
 * Puts a widget on a canvas of its own, one above the tutorial's, and reports the player's press,
 * release or click through a callback. `Lift` sets this up and `PutBack` takes it away; the list
 * that was held still scrolls again from `OnDisabled`.
 */
#include "story/tutorial/TutorialTarget.h"

#include "core/Call.h"
#include "engine/object/Object.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "ui/UIManager.h"

TutorialTarget& TutorialTarget::Lift(Object& widget, Consts::ACT_TYPE act, std::function<void()> used) {
    auto& target = widget.Add<TutorialTarget>();
    target._act = act;
    target._used = std::move(used);
    target._lift = &widget.Add<Canvas>();
    target._lift->overridesSorting = true;
    // The tutorial's own canvas is just below.
    target._lift->sortingOrder =
        UIManager::Instance()->GetCanvas(Consts::UICanvasType::UITutorial)->sortingOrder + 1;
    // A list that was already disabled is not remembered, so `OnDisabled` won't switch it on by
    // mistake.
    if (auto* list = widget.GetInParent<ScrollView>(); list && list->Enabled()) {
        target._heldList = list;
        list->StopMovement();
        list->SetEnabled(false);
    }
    return target;
}

void TutorialTarget::PutBack() {
    // `_lift` belongs to this component, so the canvas must go first.
    if (_lift) Object::DestroyNow(*_lift);
    Object::DestroyNow(*this);
}

void TutorialTarget::OnDisabled() {
    if (_heldList) _heldList->SetEnabled(true);
    _heldList = nullptr;
}

void TutorialTarget::OnPointerDown(PointerEvent&) {
    if (_act == Consts::ACT_TYPE::point_down) Call(_used);
}

void TutorialTarget::OnPointerUp(PointerEvent&) {
    if (_act == Consts::ACT_TYPE::point_up) Call(_used);
}

// A click counts for each kind of act, even after a press has already called this, so the callback
// must bear being called twice.
void TutorialTarget::OnPointerClick(PointerEvent&) { Call(_used); }
