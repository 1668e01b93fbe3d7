/*
 * Quits on OK, or plays the closing animation and then closes.
 */
#include "ui/dialogs/UIPopupGameClose.h"

#include "engine/device/Device.h"
#include "ui/widgets/PlayToEnd.h"

void UIPopupGameClose::OkButton() { Device::Quit(); }

void UIPopupGameClose::CloseButton() {
    // Further presses are ignored while it is already closing.
    if (!_closing.Running()) _closing.Restart(*this, CloseAfterAnimation());
}

Routine UIPopupGameClose::CloseAfterAnimation() {
    co_await PlayToEnd(_uiAni, "Close");
    Close(true);
}
