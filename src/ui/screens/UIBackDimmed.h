#pragma once

#include "ui/UIBase.h"

class Button;

// Darkens what lies behind an object, such as a tooltip, so that a tap beside the object closes it.
//
// Options: Object (the object), Interactable (whether a tap does anything, as it does without this option).
class UIBackDimmed final : public UIBase {
public:
    UIBackDimmed();

    void Show(const UIOptions& options) override;

    void OnClickBack();

    FIELDS(UIBackDimmed, _button)
    OPERATIONS(UIBackDimmed, OnClickBack)

    Ref<Object> Target;

private:
    Ref<Button> _button;
};
