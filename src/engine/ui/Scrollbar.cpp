/*
 * Turns a value from 0 to 1 and a handle size into the handle's place on its track, and pointer
 * positions back into a value. Changes to either redraw the handle through ShowValue; only a
 * changed value can raise the event.
 */
#include "engine/ui/Scrollbar.h"

void Scrollbar::SetHandleSize(float share) {
    size = Clamp01(share);
    ShowValue();
}

void Scrollbar::Set(float to, bool tell) {
    to = Clamp01(to);
    if (to == value) return;
    value = to;
    ShowValue();
    if (tell) OnValueChanged.Raise(value);
}

void Scrollbar::ShowValue() {
    // The handle travels only the part it does not cover: value 0.5 and size 0.2 put it from 0.4
    // to 0.6.
    const float start = value * (1 - size);
    if (handle) SlideTrack{direction}.Cover(*handle, start, start + size);
}

void Scrollbar::OnCreated() {
    Box();
    ShowValue();
}

RectTransform& Scrollbar::Track() const {
    RectTransform* track = handle ? handle->Parent() : nullptr;
    return track ? *track : Box();
}

void Scrollbar::OnPointerDown(PointerEvent& event) {
    Selectable::OnPointerDown(event);
    if (event.button != 0 || !IsInteractable()) return;
    const bool onHandle = handle && handle->ContainsScreenPoint(event.position);
    const float share = SlideTrack{direction}.ShareAt(Track(), event.position);
    // Beside the handle, half its size is taken as the grip, so OnDrag centres it under the
    // pointer. The grip must be set before that call.
    _grip = onHandle ? share - value * (1 - size) : size / 2;
    if (!onHandle) OnDrag(event);
}

void Scrollbar::OnDrag(PointerEvent& event) {
    // A handle that fills the track leaves 1 - size at zero, which the next line divides by.
    if (event.button != 0 || !IsInteractable() || size >= 1) return;
    SetValue((SlideTrack{direction}.ShareAt(Track(), event.position) - _grip) / (1 - size));
}
