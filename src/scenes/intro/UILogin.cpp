/*
 * Shows the ways to log in and starts the one that is clicked. Google and Apple go through
 * SocialLogin first, and its result then goes to RestApiManager. The guest popup sends its own
 * log-in and calls back to close this panel, while e-mail hands over to its own screens. Close
 * runs the callback given to Show and then hides the panel.
 */
#include "scenes/intro/UILogin.h"

#include "core/Call.h"
#include "engine/base/Json.h"
#include "engine/device/SocialLogin.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "net/RestApiManager.h"
#include "scenes/intro/IntroTexts.h"
#include "scenes/intro/UIIntroEmail.h"

void UIGuestLogin::Show(std::function<void()> callback) {
    _callack = std::move(callback);
    SetActive(true);
}

void UIGuestLogin::OnClickSubmit() {
    RestApiManager::Instance()->Login(LoginType::GUEST, {});
    Close();
    Call(_callack);
}

void UILogin::Show(std::function<void()> closed) {
    if (const Ref<Object> developers = _loginButton.Get(LoginType::Cheat)) developers->SetActive(false);
    _callBack = std::move(closed);
    SetActive(true);
}

void UILogin::Close() {
    Call(_callBack);
    SetActive(false);
}

void UILogin::OnClickLogin(int type) {
    switch (const auto login = static_cast<LoginType>(type)) {
        case LoginType::GOOGLE:
        case LoginType::APPLE: return UniversalLogin(login);
        case LoginType::GUEST:
            if (_guestLoginPopup) _guestLoginPopup->Show([this] { Close(); });
            return;
        // The panel closes first, so its callback has run before the e-mail screens open.
        case LoginType::EMAIL: Close(); return _emailLogin->Show();
        case LoginType::Cheat: return DeveloperLogin();
        default: return;
    }
}

void UILogin::DeveloperLogin() {
    RestApiManager& session = *RestApiManager::Instance();
    // The check does not rely on the hidden button: on a live server the call itself ends here.
    if (IsLive(session.serverType)) return;
    session.Login(_inputField->GetText(), LoginType::Cheat, {}, {}, {}, false);
}

void UILogin::UniversalLogin(LoginType type) {
    const auto signIn = [this, type](const boost::json::value& result) {
        // The panel stays open through both steps, the platform's log-in and the server's, until
        // Login calls back.
        SocialLogin::Current().current = result;
        RestApiManager::Instance()->Login(type, WriteJson(result),
                                          Guard(this, [this](std::int64_t) { Close(); }));
    };
    const auto saySo = [this](const std::string&) {
        if (_failedObj) _failedObj->SetActive(true);
    };
    // Every type but APPLE is taken as Google, so callers must pass one of these two.
    SocialLogin::Current().LogIn(type == LoginType::APPLE ? SocialAccount::Apple : SocialAccount::Google,
                                 Guard(this, signIn), Guard(this, saySo));
}

void UILogin::OnClickCloseFailure() {
    if (_failedObj) _failedObj->SetActive(false);
}

void UILogin::ShowCaptionsInKorean() {
    // The language is given outright, so these captions are Korean whatever the player chose.
    _googleLog->SetText(IntroText("str_ui_login_google_01", SystemLanguage::Korean));
    _appleLog->SetText(IntroText("str_ui_login_apple_01", SystemLanguage::Korean));
    _guestLog->SetText(IntroText("str_ui_login_guest_01", SystemLanguage::Korean));
    _emailLog->SetText(IntroText("str_ui_login_email_01", SystemLanguage::Korean));
}
