#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <functional>
#include <string>

class UIPopupAlert;
class UITextMover;
struct Alert;

// Where the player hears of the network and the server: failures, maintenance. It is a canvas of its own
// below the game manager and no screen of `UIManager`, so it stands above everything and outlives scenes.
class ServerCanvas final : public Component {
public:
    // The game manager's, or none before it is set up. Without it no request is sent.
    static ServerCanvas* Current();
    // Gives the game manager its canvas, with nothing on it.
    static void SetUp();

    void InitServerCanvas();
    void OnFrame() override;

    // Gives the alert's number.
    int ShowAlert(const Alert& alert);
    // Closes the alert with this number, unless the player has answered it or another has taken its place.
    void TakeBack(int alert);
    // With the usual title, whatever it is given.
    void ShowServerAlert(Alert alert);
    void ShowServerPopup(const std::string& message, std::function<void()> callback);
    // The player quits, or tries again where that is given.
    int QuitServerPopup(const std::string& message, std::function<void()> retry = {});
    // A maintenance: the game's time stops, and the only way on is to quit.
    void DisplayQuit();
    void ShowMaintenenacePopup(const std::string& message, const std::string& title,
                               std::function<void()> onOk, std::function<void()> onClosed);
    // Lets a notice run over the screen, except in the intro.
    void ShowTextMover(const std::string& message);
    void QuitButton();

    // Whether the server has something to say, which stands above everything.
    static bool IsSpeaking() { return Current() && Current()->OpenAlert(); }
    // The alert while it is on the screen, or none.
    UIPopupAlert* OpenAlert() const;
    // The game can't go on before the player has answered. A mere notice may stand there for as long as he
    // likes.
    bool IsWaitingForAnswer() const { return OpenAlert() && _needsAnswer; }

    FIELDS(ServerCanvas, _uiPopupAlert, _uiTextMover)

private:
    Ref<UIPopupAlert> _uiPopupAlert;
    Ref<UITextMover> _uiTextMover;
    bool _needsAnswer = false;
    int _alerts = 0;
};
