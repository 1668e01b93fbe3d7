/*
 * Takes a name through cleaning, checks and delivery, for the player himself or for his clan; a
 * set _onClanNameChosen means the clan. Clean filters and cuts the text as it is typed, and
 * ProblemOf judges it on submit. A clan's name then goes to its callback, while the player's own
 * must also pass the waiting time and the server. Refuse reports a rejected name and leaves the
 * window open.
 */
#include "screens/social/profile/UIUserProfileNicknamePopup.h"

#include "core/Call.h"
#include "core/TimeHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "engine/ui/InputField.h"
#include "net/Replies.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "ui/screens/AlertInfo.h"
#include "ui/widgets/CheckBadInputText.h"

#include <cmath>

using namespace shorthands;

void UIUserProfileNicknamePopup::OnStarted() {
    _inputField->OnValueChanged.Add(this, &UIUserProfileNicknamePopup::Clean);
}

void UIUserProfileNicknamePopup::Clean(const std::string& typed) {
    // The filter runs before the cut, so the width limit counts what the filter leaves.
    _inputField->SetText(CheckBadInputText::TrimStringWithLengthOfByte(Utils::GetStringInputException(typed),
                                                                       ToInt(INPUT_NAME_OTHER::Name)));
}

void UIUserProfileNicknamePopup::Show(std::function<void()> onNicknameChanged,
                                      std::function<void(const std::string&)> onError) {
    _onNickNameChanged = std::move(onNicknameChanged);
    _onError = std::move(onError);
    _onClanNameChosen = {};
    Open(ExtensionMethod::ToTableText("str_ui_profile_name"),
         ExtensionMethod::ToTableText("str_ui_profile_name_rule"), "");
}

void UIUserProfileNicknamePopup::Show(const std::string& title, const std::string& message,
                                      const std::string& name,
                                      std::function<void(const std::string&)> onChosen) {
    // With no onError here, a refused clan name shows as a toast.
    _onError = {};
    _onClanNameChosen = std::move(onChosen);
    Open(title, message, name);
}

void UIUserProfileNicknamePopup::Open(const std::string& title, const std::string& message,
                                      const std::string& name) {
    SetActive(true);
    _inputField->SetText(name);
    const auto close = [this] { Close(); };
    if (_alertInfo)
        _alertInfo->Show(
            Consts::PopupButtonType::OK_CANCEL, message, true, title, [this] { OnClickSubmit(); }, close,
            close, close);
}

void UIUserProfileNicknamePopup::OnClickSubmit() {
    const std::string name = _inputField->GetText();
    if (!_request.Ended()) return;
    // An unchanged own name closes without a request or a word about the waiting time; a clan's
    // name is not compared.
    if (!_onClanNameChosen && name == Player().AccountInfo.Name) return Close();
    if (const std::string problem = ProblemOf(name); !problem.empty()) return Refuse(problem);
    if (_onClanNameChosen) {
        Close();
        return Call(_onClanNameChosen, name);
    }
    if (const int hours = CheckNicknameChangeTime())
        return Refuse(ExtensionMethod::ToTableArgs("str_ui_name_chang_error_01", {hours}));
    _request = Session().SetUserName(name, Guard(this, [this](JToken reply) {
                                         // The changed account otherwise.
                                         const JToken result = ResultOf(reply);
                                         // A string as the result means a refusal, and the window
                                         // stays open with the name in it.
                                         if (result && result->is_string())
                                             return Refuse("str_ui_profile_uid_duplicate_01");
                                         Close();
                                         Call(_onNickNameChanged);
                                     }));
}

std::string UIUserProfileNicknamePopup::ProblemOf(const std::string& name) {
    // A width of 3 is refused and 4 is enough, unless CheckConsonant objects; an empty name is
    // caught first for its own message.
    constexpr int leastWidth = 4;
    if (name.empty()) return "str_ui_profile_formguide_02";
    if (CheckBadInputText::HasBannedWord(name)) return "str_ui_profile_swearguide_01";
    const bool isShort = CheckBadInputText::GetStrintByte(name) < leastWidth;
    return isShort || CheckBadInputText::CheckConsonant(name) ? "str_ui_profile_formguide_01" : "";
}

int UIUserProfileNicknamePopup::CheckNicknameChangeTime() {
    // The wait is counted to the stored moment itself, with no period added here; text that can't
    // be parsed counts as 0.
    const auto from = Parse<std::int64_t>(Player().AccountInfo.LastNicknameChange);
    const double hours = ExtensionMethod::GetRemainTime(DateTime(from.value_or(0))).TotalHours();
    // 1.2 hours left give 2, and a moment already past gives 0, which lets OnClickSubmit go on.
    return hours > 0 ? static_cast<int>(std::ceil(hours)) : 0;
}

void UIUserProfileNicknamePopup::Refuse(const std::string& textOrId) {
    if (_onError)
        Call(_onError, textOrId);
    else
        Toast(textOrId);
}
