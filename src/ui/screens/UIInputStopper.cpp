/*
 * Switches the player's input off on Show and resets the count of such holds on Close; the Escape
 * key is disabled for it.
 */
#include "ui/screens/UIInputStopper.h"

#include "core/input/InputManager.h"

UIInputStopper::UIInputStopper() { _useEscClose = false; }

void UIInputStopper::Show(const UIOptions&) {
    if (InputManager* input = InputManager::Instance()) input->SetEnableInput(false);
}

void UIInputStopper::Close(bool needCached) {
    UIBase::Close(needCached);
    if (InputManager* input = InputManager::Instance()) input->InitEnableCount();
}
