#include "screens/social/profile/UIUserProfileNicknamePopup.h"

#include "core/Call.h"
#include "engine/ui/InputField.h"
#include "net/Replies.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "ui/widgets/CheckBadInputText.h"

using namespace shorthands;

void UIUserProfileNicknamePopup::Show(std::function<void()> onNicknameChanged,
                                      std::function<void(const std::string&)> onError) {
    _onNickNameChanged = std::move(onNicknameChanged);
    _onError = std::move(onError);
    SetActive(true);
}

void UIUserProfileNicknamePopup::OnClickSubmit() {
    const std::string& name = _inputField->GetText();
    if (!_request.Ended()) return;
    if (name == Player().AccountInfo.Name) return Close();
    if (const std::string problem = ProblemOf(name); !problem.empty()) return Refuse(problem);
    _request = Session().SetUserName(name, Guard(this, [this](JToken reply) {
                                         // The changed account otherwise.
                                         const JToken result = ResultOf(reply);
                                         if (result && result->is_string())
                                             return Refuse("str_ui_profile_uid_duplicate_01");
                                         Close();
                                         Call(_onNickNameChanged);
                                     }));
}

std::string UIUserProfileNicknamePopup::ProblemOf(const std::string& name) const {
    constexpr int leastWidth = 4;
    if (name.empty()) return "str_ui_profile_formguide_02";
    if (_badWords->CheckBadLanguage(name)) return "str_ui_profile_swearguide_01";
    const bool isShort = CheckBadInputText::GetStrintByte(name) < leastWidth;
    return isShort || CheckBadInputText::CheckConsonant(name) ? "str_ui_profile_formguide_01" : "";
}

void UIUserProfileNicknamePopup::Refuse(const std::string& textId) {
    if (_onError)
        Call(_onError, textId);
    else
        Toast(textId);
}
