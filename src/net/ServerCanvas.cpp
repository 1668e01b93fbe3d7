/*
 * Shows the alerts about the server on one shared pop-up, and a moving text beside it, on a canvas
 * below the game manager. SetUp has to run first, since it finds or creates the canvas and stores
 * it where Current looks it up. The alert methods build an Alert and hand it to ShowAlert, which
 * puts it up and numbers it; with that number TakeBack can close it later.
 */
#include "net/ServerCanvas.h"

#include "core/GameManager.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Clock.h"
#include "engine/content/Assets.h"
#include "engine/device/Device.h"
#include "engine/ui/Canvas.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/widgets/UITextMover.h"

ServerCanvas* ServerCanvas::Current() {
    // The result is null without a game manager and before SetUp has stored a canvas, so callers
    // have to check it.
    const GameManager* game = GameManager::Instance();
    return game ? game->ServerCanvas.Get() : nullptr;
}

void ServerCanvas::SetUp() {
    GameManager& game = *GameManager::Instance();
    // A log-out makes a new manager on the same object, where the canvas still is.
    if (!game.GetInChildren<ServerCanvas>()) Assets::Current().Instantiate("ServerCanvas", &game.GetObject());
    // The search is repeated because the canvas may only just have been created. It can still find
    // none, hence the check before the set-up.
    game.ServerCanvas = game.GetInChildren<ServerCanvas>();
    if (game.ServerCanvas) game.ServerCanvas->InitServerCanvas();
}

void ServerCanvas::InitServerCanvas() {
    _uiPopupAlert->SetActive(false);
    _uiTextMover->SetActive(false);
}

// It fits the screen as the other canvases do.
void ServerCanvas::OnFrame() {
    const UIManager* screens = UIManager::Instance();
    const Canvas* model = screens ? screens->GetCanvas(Consts::UICanvasType::UI) : nullptr;
    if (Canvas* own = Get<Canvas>(); own && model && own->Match() != model->Match())
        own->SetMatch(model->Match());
}

int ServerCanvas::ShowAlert(const Alert& alert) {
    _needsAnswer = alert.onClickOK || alert.onClickCancel;
    alert.ShowOn(*_uiPopupAlert);
    return ++_alerts;
}

void ServerCanvas::TakeBack(int alert) {
    // Only the latest alert can be taken back: if the question was number 4 and another alert has
    // since become 5, TakeBack(4) leaves the pop-up alone.
    if (alert == _alerts && OpenAlert()) OpenAlert()->Close(true);
}

void ServerCanvas::ShowServerAlert(Alert alert) {
    alert.title.clear();
    ShowAlert(alert);
}

void ServerCanvas::ShowServerPopup(const std::string& message, std::function<void()> callback) {
    ShowAlert({.title = ExtensionMethod::ToTableText("str_ui_server_error_title"),
               .message = message,
               .onClickOK = std::move(callback)});
}

int ServerCanvas::QuitServerPopup(const std::string& message, std::function<void()> retry) {
    using enum Consts::PopupButtonType;
    // retry is tested here before it is moved from below, which holds because a braced list is
    // evaluated in order. OK quits and cancel retries; without a retry only OK is offered.
    return ShowAlert({.buttonType = retry ? OK_CANCEL : OK,
                      .title = ExtensionMethod::ToTableText("str_ui_server_error_title"),
                      .message = message,
                      .ok = ExtensionMethod::ToTableText("str_ui_server_quit"),
                      .cancel = ExtensionMethod::ToTableText("str_ui_server_retry"),
                      .onClickOK = Device::Quit,
                      .onClickCancel = std::move(retry)});
}

void ServerCanvas::DisplayQuit() {
    Clock::SetTimeScale(0);
    QuitServerPopup(ExtensionMethod::ToTableText("str_ui_server_closed"));
}

void ServerCanvas::ShowMaintenenacePopup(const std::string& message, const std::string& title,
                                         std::function<void()> onOk, std::function<void()> onClosed) {
    ShowAlert({.alerType = Consts::AlerType::Middle,
               .title = title,
               .message = message,
               .isUseDimdClose = true,
               .onClickOK = std::move(onOk),
               .onClickClosed = std::move(onClosed)});
}

void ServerCanvas::ShowTextMover(const std::string& message) {
    // In the intro the message is dropped and a text that is still showing is hidden.
    if (SceneManager::Current() == SceneState::IntroScene)
        _uiTextMover->SetActive(false);
    else
        _uiTextMover->Show(message);
}

void ServerCanvas::QuitButton() { Device::Quit(); }

UIPopupAlert* ServerCanvas::OpenAlert() const {
    return _uiPopupAlert->ActiveSelf() ? _uiPopupAlert.Get() : nullptr;
}
