/*
 * Drives a running notice and an alert: Init hides both, and each Show method settles what becomes
 * of the notice.
 */
#include "ui/dialogs/MaintenanceController.h"

#include "ui/SceneManager.h"
#include "ui/screens/AlertInfo.h"
#include "ui/widgets/UITextMover.h"

void MaintenanceController::Init() {
    _uiTextMover->SetActive(false);
    _alertInfo->SetActive(false);
}

void MaintenanceController::ShowTextMover(const std::string& message) {
    // In the intro a notice that is already running is hidden as well, and the new message is
    // dropped, not kept for later.
    if (SceneManager::Current() == SceneState::IntroScene)
        _uiTextMover->SetActive(false);
    else
        _uiTextMover->Show(message);
}

void MaintenanceController::ShowAert(Consts::PopupButtonType buttonType, const std::string& message,
                                     bool isShowExit, const std::string& title, Action onClikcOk,
                                     Action onClikcCancle, Action onClickClose) {
    // Taken down first, so that it does not run on beside the alert.
    _uiTextMover->SetActive(false);
    _alertInfo->Show(buttonType, message, isShowExit, title, std::move(onClikcOk), std::move(onClikcCancle),
                     std::move(onClickClose));
}
