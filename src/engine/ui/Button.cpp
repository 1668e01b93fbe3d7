/*
 * Turns a click of pointer button 0 into the bound calls, provided the button is active, enabled
 * and interactable.
 */
#include "engine/ui/Button.h"

void Button::OnCreated() { Box(); }

void Button::Click() {
    if (ActiveAndEnabled() && IsInteractable()) OnClick.Raise();
}

void Button::OnPointerClick(PointerEvent& event) {
    if (event.button == 0) Click();
}
