/*
 * Runs the success callback only if the typed text equals a keyword in the current language;
 * otherwise a toast appears and the popup stays open for another try.
 */
#include "ui/dialogs/UISettingAccountLeavePopup.h"

#include "core/LocalizeManager.h"
#include "engine/ui/InputField.h"
#include "ui/UIManager.h"

void UISettingAccountLeavePopup::Show(std::function<void()> successCallback) {
    SetActive(true);
    _successCallback = std::move(successCallback);
    // Clears the last entry, so the keyword has to be typed anew.
    _inputField->SetText("");
}

bool UISettingAccountLeavePopup::CheckEqualsString() const {
    const LocalizeManager* language = LocalizeManager::Instance();
    // Without a LocalizeManager nothing matches.
    return language && _inputField->GetText() == language->GetString("str_option_account_leave_keyword_01");
}

void UISettingAccountLeavePopup::OnClickSubmit() {
    if (!CheckEqualsString()) {
        if (UIManager* screens = UIManager::Instance())
            screens->ShowToastMessage("str_option_account_leave_not_match_01");
        return;
    }
    if (_successCallback) _successCallback();
    Close();
}
