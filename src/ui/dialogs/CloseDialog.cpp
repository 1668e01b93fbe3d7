/*
 * Carries out the answers of the closing dialogs: quit, go to the lobby, or stay.
 */
#include "ui/dialogs/CloseDialog.h"

#include "engine/device/Device.h"
#include "ui/SceneManager.h"
#include "ui/widgets/PlayToEnd.h"

Routine CloseDialog::Hide() {
    // Switching the panel off must wait until the animation has played.
    co_await PlayToEnd(_uiAni, "Close");
    SetActive(false);
}

void UIGameClose::OkButton() { Device::Quit(); }

void UIStageClose::OkButton() {
    SceneManager::Instance()->ChangeSceneState(SceneState::LobbyScene);
    SetActive(false);
}
