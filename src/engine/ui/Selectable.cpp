/*
 * Keeps track of whether the pointer is over a widget and pressing it, and turns that into a tint
 * for its graphic. The pointer handlers only set flags; the colour changes when ShowState is
 * called.
 */
#include "engine/ui/Selectable.h"

#include "engine/ui/Canvas.h"

bool Selectable::IsInteractable() const {
    if (!interactable) return false;
    for (const Object* object = &GetObject(); object; object = object->Parent()) {
        const CanvasGroup* group = object->Get<CanvasGroup>();
        if (!group || !group->ActiveAndEnabled()) continue;
        if (!group->interactable) return false;
        // Such a group has the last word: groups further up can no longer forbid use.
        if (group->ignoresParentGroups) return true;
    }
    return true;
}

Graphic* Selectable::TargetGraphic() const {
    return targetGraphic ? targetGraphic.Get() : Box().Parts().graphic;
}

void Selectable::ShowState(bool usable) const {
    Graphic* graphic = TargetGraphic();
    if (!graphic) return;
    const bool off = !usable || !interactable;
    // Being unusable outranks the pointer. A press that has slid off the widget shows the normal
    // tint until the pointer returns.
    graphic->SetTint(off ? disabledTint : _pressed && _over ? pressedTint : _over ? hoverTint : normalTint);
}

void Selectable::OnPointerEnter(PointerEvent&) { _over = true; }
void Selectable::OnPointerExit(PointerEvent&) { _over = false; }
void Selectable::OnPointerDown(PointerEvent& event) {
    if (event.button == 0) _pressed = true;
}
void Selectable::OnPointerUp(PointerEvent&) { _pressed = false; }
// Otherwise the widget could come back still looking hovered or pressed.
void Selectable::OnDisabled() { _over = _pressed = false; }
