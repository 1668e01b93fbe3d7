/*
 * Asks for a code to be sent to an address, then links the account with the address, the code and
 * a password. A successful ReSend records when and where the code went, and OnFrame derives both
 * countdowns and the state of both buttons from that record. Check sends the input, and OnLinked
 * drops the record once the code is used up. Both requests share `_request`, so neither button
 * works while one is running.
 */
#include "screens/social/profile/UIEmailLink.h"

#include "core/Call.h"
#include "core/Cases.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

namespace {

constexpr int SecondsOfACode = 600;

// What the server says to the two requests.
constexpr int Done = 200;
constexpr int AddressTaken = 870001;
constexpr int WrongCode = 870002;
constexpr int CodeTooOld = 870003;

}  // namespace

void UIEmailLink::Show(std::function<void()> onLinked) {
    _onLinked = std::move(onLinked);
    SetActive(true);
}

std::optional<int> UIEmailLink::AgeOfCode() const {
    if (!_sentAt) return std::nullopt;
    const int age = static_cast<int>(Clock::UnscaledTime() - *_sentAt);
    // At 599 seconds the code still counts, at 600 it is treated as if none had been sent.
    return age < SecondsOfACode ? std::optional(age) : std::nullopt;
}

void UIEmailLink::OnFrame() {
    const std::optional<int> age = AgeOfCode();
    // The wait applies only to the address that got the last code. With a limit of 180 and a code
    // sent 50 seconds ago the button shows 130s; typing another address gives 0 and frees it.
    const int untilResend = age && _sentTo == _email->GetText() ? static_cast<int>(_reSendLimit) - *age : 0;
    _reSendNumber->interactable = _request.Ended() && untilResend <= 0;
    _reSendTime->SetText(untilResend > 0 ? Format("{0}s", untilResend)
                                         : ExtensionMethod::ToTableText("str_ui_account_link_11"));
    _check->interactable = _request.Ended() && age;
    _time->SetText(age ? Format("{0}s", SecondsOfACode - *age) : "");
}

// The address stays as long as a code that was sent to it counts.
void UIEmailLink::OnDisabled() {
    // An input may be missing when the panel is disabled, so each is tested first.
    for (const auto& input : {_number, _pw1, _pw2})
        if (input) input->SetText("");
    if (_email && !AgeOfCode()) _email->SetText("");
}

void UIEmailLink::ReSend() {
    const std::string address = _email->GetText();
    if (!Utils::IsValidEmail(address)) return Toast("str_ui_account_link_06");
    // The address is captured because the field can be edited before the answer comes.
    _request = Session().LinkAccount(address, Guard(this, [this, address](std::int64_t code, JToken) {
                                         // A refusal leaves the record of an earlier code
                                         // untouched, so that code can still be typed.
                                         if (code == Done) {
                                             _sentAt = Clock::UnscaledTime();
                                             _sentTo = address;
                                         }
                                         Toast(CaseOf<const char*>(code,
                                                                   {{Done, "str_ui_account_link_10"},
                                                                    {AddressTaken, "str_ui_account_link_08"},
                                                                    {CodeTooOld, "str_ui_account_link_09"}},
                                                                   "str_ui_account_link_07"));
                                     }));
}

void UIEmailLink::Check() {
    // Both tests run on the device, so a bad password costs no request.
    if (!Utils::isPassCheck(_pw1->GetText())) return Toast("str_ui_account_link_01");
    if (_pw1->GetText() != _pw2->GetText()) return Toast("str_ui_account_link_02");
    _request = Session().ActiveLinkEmail(_email->GetText(), _number->GetText(), _pw1->GetText(),
                                         Guard(this, [this](std::int64_t code, JToken) { OnLinked(code); }),
                                         [](std::int64_t, JToken) { Toast("str_ui_server_error_title_01"); });
}

void UIEmailLink::OnLinked(std::int64_t code) {
    constexpr int serverFault = 870010;
    Toast(CaseOf<const char*>(code,
                              {{Done, "str_ui_account_link_05"},
                               {WrongCode, "str_ui_account_link_04"},
                               {CodeTooOld, "TimeOver"},
                               {serverFault, "str_ui_server_error_title_01"}},
                              "str_ui_account_link_03"));
    // A code that has failed too often is over as well, and another one can be sent at once.
    if (code == Done || code == CodeTooOld) _sentAt.reset();
    // After other answers the panel stays open for another try. On success the record is already
    // gone when Close runs, so OnDisabled clears the address as well.
    if (code != Done) return;
    Close();
    Call(_onLinked);
}
