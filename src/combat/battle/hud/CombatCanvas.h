#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

#include <vector>

class AutoButtonController;
class CombatComboLink;
class CombatPlayerDisplay;
class ExTMPUI;
class Joystick;
class SkillButtonController;
class Slider;
class UICombatInfinity;
class UICombatToast;
class UIEventController;

// What the player sees and presses over a battle. The battle, its script and its units find every widget
// here.
class CombatCanvas : public Component {
public:
    Ref<::Joystick> Joystick;
    Ref<::CombatPlayerDisplay> CombatPlayerDisplay;
    Ref<::SkillButtonController> SkillButtonController;
    Ref<::UIEventController> UIEventController;
    Ref<::UICombatToast> UICombatToast;
    Ref<Object> SpeechBoxParent;  // the boxes in which heroes speak stand below it
    Ref<::AutoButtonController> AutoButtonController;
    Ref<::UICombatInfinity> UICombatInfinity;
    Ref<::CombatComboLink> CombatComboLink;
    std::vector<Ref<ExTMPUI>> LeftTimes;  // minutes, seconds and hundredths of a countdown
    Ref<Slider> TimeStopSlider;           // how long an aim has been held
    OPTIONAL_FIELDS(CombatCanvas, Joystick, CombatPlayerDisplay, SkillButtonController, UIEventController,
                    UICombatToast, SpeechBoxParent, AutoButtonController, UICombatInfinity, CombatComboLink,
                    LeftTimes, TimeStopSlider)

    // Sets the buttons and their key hints up for the controller in use.
    void Init() { NOT_BUILT(); }
};
