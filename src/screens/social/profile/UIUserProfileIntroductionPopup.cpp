/*
 * Edits one text for two uses, the player's introduction and a clan's notice, and the last Show
 * decides which: a set _onNoticeChosen means the notice. Open fills the window with the limits of
 * that use, and Trim cuts the text while it is typed. OnClickSubmit then hands a notice straight
 * to its callback, or sends an introduction to the server and closes on the answer.
 */
#include "screens/social/profile/UIUserProfileIntroductionPopup.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/InputField.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "ui/screens/AlertInfo.h"
#include "ui/widgets/CheckBadInputText.h"

using namespace shorthands;

void UIUserProfileIntroductionPopup::OnStarted() {
    _inputField->OnValueChanged.Add(this, &UIUserProfileIntroductionPopup::Trim);
}

void UIUserProfileIntroductionPopup::Trim(const std::string& typed) {
    _inputField->SetText(CheckBadInputText::TrimStringWithLengthOfByte(typed, _limitWord));
}

void UIUserProfileIntroductionPopup::Show(std::function<void()> onChanged) {
    _onChanged = std::move(onChanged);
    // Cleared so that a notice callback left from an earlier opening can't catch the introduction.
    _onNoticeChosen = {};
    Open(ExtensionMethod::ToTableText("str_ui_profile_introduction"), Player().AccountInfo.About, 50, 100);
}

void UIUserProfileIntroductionPopup::Show(const std::string& title, const std::string& notice,
                                          std::function<void(const std::string&)> onChosen) {
    _onNoticeChosen = std::move(onChosen);
    Open(title, notice, 180, 180);
}

void UIUserProfileIntroductionPopup::Open(const std::string& title, const std::string& text,
                                          int limitCharacters, int limitWidth) {
    SetActive(true);
    _inputField->characterLimit = limitCharacters;
    // Trim reads this limit at each change, so it is set before the text goes in.
    _limitWord = limitWidth;
    _inputField->SetText(text);
    const auto close = [this] { Close(); };
    _alertInfo->Show(
        Consts::PopupButtonType::OK_CANCEL, "", true, title, [this] { OnClickSubmit(); }, close, close,
        close);
}

void UIUserProfileIntroductionPopup::OnClickSubmit() {
    const std::string text = _inputField->GetText();
    // While an earlier request still runs, a second tap does nothing.
    if (!_request.Ended()) return;
    if (CheckBadInputText::HasBannedWord(text)) return Toast("str_ui_profile_swearguide_01");
    if (_onNoticeChosen) {
        Close();
        return Call(_onNoticeChosen, text);
    }
    _request = Session().SetAbout(text, Guard(this, [this](JToken) {
                                      Close();
                                      Call(_onChanged);
                                  }));
}
