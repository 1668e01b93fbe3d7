#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "net/RestApiManager.h"

#include <optional>
#include <string>

class Button;
class InputField;
class Text;
class UILogin;
class UIToastMessage;

// What the screens of the e-mail account share: each says its outcome in a toast, and leads back to the
// log-in screen when it is cancelled. Passwords are gone from them as soon as they hide.
class UIIntroEmailScreen : public Component {
public:
    void OnClickClose();

    FIELDS(UIIntroEmailScreen, _parent, _toast, _publicLoginPopup)
    OPERATIONS(UIIntroEmailScreen, OnClickClose)

protected:
    void Say(const std::string& tid);
    // These say what is wrong, if anything.
    bool AcceptsAddress(const std::string& address);
    bool AcceptsPassword(const std::string& password, const std::string& repeated);
    void SignIn(const std::string& address, const std::string& password);

private:
    Ref<Object> _parent;  // holds all of these screens
    Ref<UIToastMessage> _toast;
    Ref<UILogin> _publicLoginPopup;
};

// A screen that has the server send a code, which may be typed for ten minutes and sent again after three, or
// at once to another address.
class UIIntroCodeScreen : public UIIntroEmailScreen {
public:
    void OnEnabled() override { OnFrame(); }
    void OnFrame() override;

    FIELDS(UIIntroCodeScreen, _time, _reSendTime, _number, _reSendLimit, _reSendNumber, _check)

protected:
    virtual std::string Address() const = 0;
    void ForgetCode();
    // For the request that asks for a code.
    RestApiManager::ReplyHandler OnCodeSent();
    void WaitForSending(const RestRequest& request) { _sending = request; }
    // For the request that hands the code in.
    RestApiManager::ReplyHandler OnCodeChecked(std::function<void()> accepted);
    RestApiManager::ReplyHandler OnCheckFailed();

    Ref<InputField> _number;

private:
    Ref<Text> _time;        // how long the code may still be typed
    Ref<Text> _reSendTime;  // the caption of the send button
    float _reSendLimit = 180;
    Ref<Button> _reSendNumber;
    Ref<Button> _check;
    RestRequest _sending;
    std::string _sentTo;
    std::optional<double> _sentAt;  // in real seconds, so that the waits go on while the screen is hidden
};

class UIIntroEmailLogin final : public UIIntroEmailScreen {
public:
    void Login();
    void ToSignUp() { SwitchTo(*_signUp); }
    void ToFindChange() { SwitchTo(*_findChange); }
    void OnDisabled() override;

    FIELDS(UIIntroEmailLogin, _email, _pw, _signUp, _findChange)
    OPERATIONS(UIIntroEmailLogin, Login, ToSignUp, ToFindChange)

private:
    void SwitchTo(Object& screen);

    Ref<InputField> _email;
    Ref<InputField> _pw;
    Ref<Object> _signUp;
    Ref<Object> _findChange;
};

// Makes the account once the code is right.
class UIIntroNumberCheck final : public UIIntroCodeScreen {
public:
    void EmailSignUp(std::string address, std::string password);
    void ReSend();
    void Check();
    void OnDisabled() override;

    FIELDS(UIIntroNumberCheck, _email)
    OPERATIONS(UIIntroNumberCheck, ReSend, Check)

private:
    std::string Address() const override { return _id; }

    Ref<Text> _email;
    std::string _id;
    std::string _pw;
};

class UIIntroEmailSignUp final : public UIIntroEmailScreen {
public:
    void SignUp();
    void OnDisabled() override;

    FIELDS(UIIntroEmailSignUp, introNumberCheck, _email, _pw1, _pw2)
    OPERATIONS(UIIntroEmailSignUp, SignUp)

private:
    Ref<UIIntroNumberCheck> introNumberCheck;
    Ref<InputField> _email;
    Ref<InputField> _pw1;
    Ref<InputField> _pw2;
};

// Sets a new password in place of a forgotten one.
class UIIntroFindPassWard final : public UIIntroCodeScreen {
public:
    void ReSend();
    void Check();
    void OnDisabled() override;

    FIELDS(UIIntroFindPassWard, _email, _pw1, _pw2)
    OPERATIONS(UIIntroFindPassWard, ReSend, Check)

private:
    std::string Address() const override;

    Ref<InputField> _email;
    Ref<InputField> _pw1;
    Ref<InputField> _pw2;
};

// Holds the four screens, and begins with the log-in.
class UIIntroEmailSetUp final : public Component {
public:
    void Show();

    FIELDS(UIIntroEmailSetUp, _login, _signUp, _checkNum, _findChamgePw)

private:
    Ref<UIIntroEmailLogin> _login;
    Ref<UIIntroEmailSignUp> _signUp;
    Ref<UIIntroNumberCheck> _checkNum;
    Ref<UIIntroFindPassWard> _findChamgePw;
};
