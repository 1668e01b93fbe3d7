#pragma once

#include "core/ServerType.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Component.h"

#include <functional>

class InputField;
class Text;
class UIIntroEmailSetUp;

// Warns a player who wants to play as a guest, and signs him in when he still does.
class UIGuestLogin final : public Component {
public:
    // The callback runs as soon as the log-in is on its way.
    void Show(std::function<void()> callback);
    void OnClickSubmit();
    void OnClickClose() { Close(); }
    void Close() { SetActive(false); }

    OPERATIONS(UIGuestLogin, OnClickSubmit, OnClickClose)

private:
    std::function<void()> _callack;
};

// Offers the ways to sign in. It only chooses the kind of account; the session is the server client's matter.
class UILogin final : public Component {
public:
    void Show(std::function<void()> closed = {});
    void Close();
    // The number of a LoginType.
    void OnClickLogin(int type);
    void UniversalLogin(LoginType type);
    void OnClickCloseFailure();
    void ShowCaptionsInKorean();

    FIELDS(UILogin, _loginButton, _emailLogin, _googleLog, _appleLog, _guestLog, _emailLog, _inputField)
    OPTIONAL_FIELDS(UILogin, _failedObj, _guestLoginPopup)
    OPERATIONS(UILogin, OnClickLogin, OnClickCloseFailure)

private:
    void DeveloperLogin();

    OrderedMap<LoginType, Ref<Object>> _loginButton;
    Ref<Object> _failedObj;
    Ref<UIGuestLogin> _guestLoginPopup;
    Ref<UIIntroEmailSetUp> _emailLogin;
    Ref<Text> _googleLog;
    Ref<Text> _appleLog;
    Ref<Text> _guestLog;
    Ref<Text> _emailLog;
    Ref<InputField> _inputField;  // the account key that a developer types
    std::function<void()> _callBack;
};
