#pragma once

#include "ui/UIBase.h"

#include <functional>

class Button;

// Base of the pop-ups: they stand on the pop-up canvas, whatever their layout says, and answer with OK or
// cancel.
class UIPopup : public UIBase {
public:
    UIPopup() { _isPopup = true; }

    void OnCreated() override;
    // Forgets the answers of the last showing. Pop-ups call this first.
    void Show(const UIOptions& options) override;

    OPTIONAL_FIELDS(UIPopup, _okButton, _cancelButton)

protected:
    Ref<Button> _okButton;
    Ref<Button> _cancelButton;
    std::function<void()> _onClickOk;
    std::function<void()> _onClickCancel;
};
