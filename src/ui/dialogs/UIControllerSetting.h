#pragma once

#include "core/ControllerType.h"
#include "engine/animation/Animator.h"
#include "ui/UIBase.h"

#include <vector>

// Lets the player choose what he steers with. Nothing changes before he presses OK.
class UIControllerSetting final : public UIBase {
public:
    void Show(const UIOptions& options) override;

    void SetControllerKeyboard() { Select(ControllerType::Keyboard); }
    void SetControllerMouse() { Select(ControllerType::Mouse); }
    void SetControllerMouseNav() { Select(ControllerType::MouseNav); }
    void SetControllerKeyboardMouse() { Select(ControllerType::KeyboardMouse); }
    void SetControllerPad() { Select(ControllerType::XBoxPad); }
    void OkButton();
    void CloseButton();

    FIELDS(UIControllerSetting, _buttonAnis, _key)
    OPTIONAL_FIELDS(UIControllerSetting, _uiAni)
    OPERATIONS(UIControllerSetting, SetControllerKeyboard, SetControllerMouse, SetControllerMouseNav,
               SetControllerKeyboardMouse, SetControllerPad, OkButton, CloseButton)

private:
    void Select(ControllerType type);
    Routine CloseAfterAnimation();

    Ref<Animator> _uiAni;
    std::vector<Ref<Animator>> _buttonAnis;  // of the buttons, in the order of the types
    std::string _key = "On";                 // what marks a button as selected
    ControllerType _selectControllerType = ControllerType::Keyboard;
    RoutineSlot _closing;
};
