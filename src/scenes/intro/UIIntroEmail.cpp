/*
 * Leads a player through signing in by e-mail, making an account or replacing a password. Input is
 * checked here first, then sent through RestApiManager, and the state in the reply picks the toast
 * or the next step, with 200 as success. Sign-up passes address and password on to the number
 * check, which signs in once the code is accepted. Both code screens share the countdown in
 * OnFrame, which works from the time and address that OnCodeSent noted.
 */
#include "scenes/intro/UIIntroEmail.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "scenes/intro/IntroTexts.h"
#include "scenes/intro/UILogin.h"
#include "ui/toasts/UIToastMessage.h"

namespace {

constexpr float EmailToastSeconds = 2;
constexpr int CodeLifeSeconds = 600;
constexpr int AddressIsTaken = 935501;
constexpr int CodeIsOver = 935504;

void EmptyInputs(std::initializer_list<InputField*> inputs) {
    for (InputField* input : inputs)
        if (input) input->SetText({});
}

}  // namespace

void UIIntroEmailScreen::OnClickClose() {
    _publicLoginPopup->Show();
    SetActive(false);
    _parent->SetActive(false);
}

void UIIntroEmailScreen::Say(const std::string& tid) {
    _toast->ShowText(IntroText(tid), RealSeconds(EmailToastSeconds));
}

bool UIIntroEmailScreen::AcceptsAddress(const std::string& address) {
    const bool isGood = Utils::IsValidEmail(address);
    if (!isGood) Say("str_ui_email_error_01");
    return isGood;
}

bool UIIntroEmailScreen::AcceptsPassword(const std::string& password, const std::string& repeated) {
    // The rule comes first, so a password that breaks it gets that message even if the two entries
    // differ as well.
    const bool followsRule = Utils::isPassCheck(password);
    if (followsRule && password == repeated) return true;
    Say(followsRule ? "str_ui_email_login_errer_01" : "str_ui_email_error_02");
    return false;
}

void UIIntroEmailScreen::SignIn(const std::string& address, const std::string& password) {
    // Success hides the holder of all these screens; another state leaves the screen open for a
    // new try.
    const auto answered = [this](std::int64_t state) {
        state == 200 ? _parent->SetActive(false) : Say("str_ui_email_login_errer_02");
    };
    RestApiManager::Instance()->Login(address, LoginType::EMAIL, password, Guard(this, answered), {}, true);
}

void UIIntroCodeScreen::OnFrame() {
    // Sixty seconds after a code went to the same address, with a limit of 180, the send button is
    // locked and reads 120s, while the code has 540s left. For another address untilResend is 0,
    // so the button opens once no request is running. With no code sent there is no countdown, and
    // the check button is locked.
    const int passed = _sentAt ? static_cast<int>(Clock::UnscaledTime() - *_sentAt) : 0;
    const int untilResend = _sentAt && _sentTo == Address() ? static_cast<int>(_reSendLimit) - passed : 0;
    _reSendNumber->interactable = _sending.Ended() && untilResend <= 0;
    _reSendTime->SetText(untilResend > 0 ? fmt::format("{}s", untilResend)
                                         : IntroText("str_ui_email_check_number_send_01"));
    _check->interactable = _sentAt && passed < CodeLifeSeconds;
    _time->SetText(_sentAt ? fmt::format("{}s", std::max(CodeLifeSeconds - passed, 0)) : "");
}

void UIIntroCodeScreen::ForgetCode() { _sentAt.reset(); }

RestApiManager::ReplyHandler UIIntroCodeScreen::OnCodeSent() {
    // The address is captured when the request is made, so typing another one before the reply
    // does not change what _sentTo records. A failed request leaves the time and address of an
    // earlier code as they were.
    return Guard(this, [this, address = Address()](std::int64_t state, JToken) {
        if (state == 200) {
            _sentAt = Clock::UnscaledTime();
            _sentTo = address;
        }
        Say(state == 200              ? "str_ui_email_check_number_success_01"
            : state == AddressIsTaken ? "str_ui_email_already_01"
                                      : "str_ui_email_check_number_error_02");
    });
}

RestApiManager::ReplyHandler UIIntroCodeScreen::OnCodeChecked(std::function<void()> accepted) {
    return Guard(this, [this, accepted](std::int64_t state, JToken) {
        if (state == 200) return accepted();
        // Another one can be sent at once.
        if (state == CodeIsOver) ForgetCode();
        Say(state == CodeIsOver ? "str_ui_email_check_number_error_04"
                                : "str_ui_email_check_number_error_01");
    });
}

RestApiManager::ReplyHandler UIIntroCodeScreen::OnCheckFailed() {
    return Guard(this, [this](std::int64_t, JToken) { Say("str_ui_email_check_number_error_03"); });
}

void UIIntroEmailLogin::Login() {
    // There is one password field here; passing it twice makes the comparison hold, so only the
    // password rule is tested.
    if (AcceptsAddress(_email->GetText()) && AcceptsPassword(_pw->GetText(), _pw->GetText()))
        SignIn(_email->GetText(), _pw->GetText());
}

void UIIntroEmailLogin::SwitchTo(Object& screen) {
    SetActive(false);
    screen.SetActive(true);
}

void UIIntroEmailLogin::OnDisabled() { EmptyInputs({_email, _pw}); }

void UIIntroEmailSignUp::SignUp() {
    if (!AcceptsAddress(_email->GetText()) || !AcceptsPassword(_pw1->GetText(), _pw2->GetText())) return;
    // The texts are handed over before this screen hides, since hiding empties its inputs.
    introNumberCheck->EmailSignUp(_email->GetText(), _pw1->GetText());
    SetActive(false);
}

void UIIntroEmailSignUp::OnDisabled() { EmptyInputs({_email, _pw1, _pw2}); }

void UIIntroNumberCheck::EmailSignUp(std::string address, std::string password) {
    // The old code is forgotten before the screen appears, because OnEnabled runs OnFrame while
    // _id may still hold the previous address. No code is requested here; that is left to ReSend.
    ForgetCode();
    SetActive(true);
    _id = std::move(address);
    _pw = std::move(password);
    _email->SetText(_id);
}

void UIIntroNumberCheck::ReSend() {
    WaitForSending(RestApiManager::Instance()->EmailSignUp(_id, _pw, OnCodeSent()));
}

void UIIntroNumberCheck::Check() {
    RestApiManager::Instance()->EmailActive(_id, _number->GetText(),
                                            OnCodeChecked([this] { SignIn(_id, _pw); }), OnCheckFailed());
}

void UIIntroNumberCheck::OnDisabled() {
    _pw.clear();
    if (_email) _email->SetText({});
    EmptyInputs({_number});
}

std::string UIIntroFindPassWard::Address() const { return _email->GetText(); }

void UIIntroFindPassWard::ReSend() {
    if (AcceptsAddress(_email->GetText()))
        WaitForSending(RestApiManager::Instance()->PassWardSetup(_email->GetText(), OnCodeSent()));
}

void UIIntroFindPassWard::Check() {
    if (!AcceptsPassword(_pw1->GetText(), _pw2->GetText())) return;
    RestApiManager::Instance()->AcivePassWardSetUp(_email->GetText(), _number->GetText(), _pw1->GetText(),
                                                   OnCodeChecked([this] { OnClickClose(); }),
                                                   OnCheckFailed());
}

void UIIntroFindPassWard::OnDisabled() { EmptyInputs({_email, _pw1, _pw2}); }

void UIIntroEmailSetUp::Show() {
    // The others are hidden first, so the log-in is the one screen showing when the holder
    // appears, whichever was left open before.
    _signUp->SetActive(false);
    _checkNum->SetActive(false);
    _findChamgePw->SetActive(false);
    _login->SetActive(true);
    SetActive(true);
}
