/*
 * Fills a pop-up with two texts and two callbacks; either button runs its callback, if there is
 * one, and then closes the pop-up.
 */
#include "ui/screens/UIPopupGuestAlert.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

void UIPopupGuestAlert::Show(const UIOptions& options) {
    UIPopup::Show(options);
    const auto setText = [&](Text* widget, UIOption key) {
        // A missing option leaves the widget's present text alone.
        if (const Value* text = options.Find(key); widget && text) widget->SetText(text->Get<std::string>());
    };
    setText(_title, UIOption::Title);
    setText(_message, UIOption::Message);
    _onClickOk = options.Get(UIOption::OnClickOk).Get<std::function<void()>>();
    _onClickCancel = options.Get(UIOption::OnClickCancel).Get<std::function<void()>>();
    _buttonType = options.Get(UIOption::EnumType).Get(Consts::PopupButtonType::OK_CANCEL);
    if (_cancelButton) _cancelButton->SetActive(_buttonType == Consts::PopupButtonType::OK_CANCEL);
}

void UIPopupGuestAlert::OnClickOk() {
    // Runs a copy, because the callback may show this pop-up again and so replace the member while
    // it is running.
    if (const auto run = _onClickOk) run();
    Close(true);
}

void UIPopupGuestAlert::OnClickCancel() {
    if (const auto run = _onClickCancel) run();
    Close(true);
}
