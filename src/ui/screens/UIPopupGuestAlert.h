#pragma once

#include "ui/UIPopup.h"

class Text;

// Tells a guest what he risks without an account, and lets him go on or back.
//
// Options: Title, Message, OnClickOk, OnClickCancel, EnumType (PopupButtonType, else both buttons).
class UIPopupGuestAlert final : public UIPopup {
public:
    void Show(const UIOptions& options) override;

    void OnClickOk();
    void OnClickCancel();
    void OnClickExit() { OnClickCancel(); }

    OPTIONAL_FIELDS(UIPopupGuestAlert, _title, _message)
    OPERATIONS(UIPopupGuestAlert, OnClickOk, OnClickCancel)
    OPTIONAL_OPERATIONS(UIPopupGuestAlert, OnClickExit)

private:
    Ref<Text> _title;
    Ref<Text> _message;
    Consts::PopupButtonType _buttonType = Consts::PopupButtonType::OK_CANCEL;
};
