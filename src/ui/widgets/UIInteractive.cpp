/*
 * Keeps an entry on the screen stack while the object is enabled. With _needWait, input is
 * switched off first and the entry waits for ActiveEscInteraction, whose change of _isWait lets
 * the routine switch input on again.
 */
#include "ui/widgets/UIInteractive.h"

#include "core/input/InputManager.h"
#include "ui/UIManager.h"

void UIInteractive::OnEnabled() {
    if (_needWait)
        DisableEscInteraction();
    else
        ActiveEscInteraction();
}

void UIInteractive::OnDisabled() {
    _wait.Stop();
    // Clearing _isAdd here pairs one removal and one callback with a push.
    if (_isWait || !std::exchange(_isAdd, false)) return;
    if (UIManager* screens = UIManager::Instance()) screens->RemoveUIStack(_uiStack);
    _closeCallback.Raise();
}

void UIInteractive::Close() {
    if (_uiStack) _uiStack->Close();
}

void UIInteractive::ActiveEscInteraction() {
    // Made once and used again for later pushes.
    if (!_uiStack) _uiStack = std::make_shared<UIStack>(_target ? *_target : GetObject());
    if (UIManager* screens = UIManager::Instance()) screens->PushUiStack(_uiStack);
    _isWait = false;
    _isAdd = true;
}

// The wait has nothing left to give back.
void UIInteractive::InitInputCount() {
    ActiveEscInteraction();
    // Stopped here, the routine doesn't reach its own SetEnableInput(true).
    _wait.Stop();
    InputManager::Instance()->InitEnableCount();
}

void UIInteractive::DisableEscInteraction() {
    // Set before the routine starts, or its condition would hold at once.
    _isWait = true;
    _wait.Restart(*this, Wait());
}

void UIInteractive::RefreshEscInteraction() {
    _isWait = false;
    _wait.Stop();
}

Routine UIInteractive::Wait() {
    InputManager::Instance()->SetEnableInput(false);
    co_await Until([this] { return !_isWait; });
    InputManager::Instance()->SetEnableInput(true);
}
