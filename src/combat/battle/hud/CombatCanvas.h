#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <vector>

class AutoButtonController;
class Camera;
class CombatComboLink;
class CombatPlayerDisplay;
class ExTMPUI;
class FollowButtonController;
class Joystick;
class KeyHint;
class SkillButtonController;
class Slider;
class TheWorldButton;
class UICombatInfinity;
class UICombatToast;
class UIEventController;
class UIEventControllerCheat;

// What the player sees and presses over a battle. The battle, its script and its units find every widget
// here; a layout may leave any of them out.
class CombatCanvas : public Component {
public:
    Ref<::Joystick> Joystick;
    Ref<::CombatPlayerDisplay> CombatPlayerDisplay;
    Ref<::SkillButtonController> SkillButtonController;
    Ref<::UIEventController> UIEventController;
    Ref<::UICombatToast> UICombatToast;
    Ref<Object> SpeechBoxParent;  // the boxes in which heroes speak stand below it
    Ref<::AutoButtonController> AutoButtonController;
    Ref<::UIEventControllerCheat> UIEventControllerCheat;
    Ref<::FollowButtonController> FollowButtonController;
    Ref<::UICombatInfinity> UICombatInfinity;
    Ref<::CombatComboLink> CombatComboLink;
    std::vector<Ref<ExTMPUI>> LeftTimes;  // minutes, seconds and hundredths of a countdown
    Ref<Slider> TimeStopSlider;           // how long an aim has been held
    OPTIONAL_FIELDS(CombatCanvas, Joystick, CombatPlayerDisplay, SkillButtonController, UIEventController,
                    UICombatToast, SpeechBoxParent, AutoButtonController, UIEventControllerCheat,
                    FollowButtonController, UICombatInfinity, CombatComboLink, LeftTimes, TimeStopSlider,
                    _characterGuideButton, _theWorldButton, _autoKey, _pauseKey, _moveKeys)

    // Sets the buttons and their key hints up for the controller in use.
    void Init();
    // The skill buttons make way for the button of an interaction.
    void InteractionButtonSwitch(bool isInteracting);
    void ChangeCamera(Camera* camera);

    void OnClickPause();
    void OnClickFollow();
    void OnClickCharacterGuide();
    OPTIONAL_OPERATIONS(CombatCanvas, OnClickPause, OnClickFollow, OnClickCharacterGuide)

    void OnCreated() override;

private:
    void ShowWidgetsOfStage();
    void ShowKeys();

    Ref<Object> _characterGuideButton;
    Ref<TheWorldButton> _theWorldButton;
    Ref<KeyHint> _autoKey, _pauseKey;
    std::vector<Ref<KeyHint>> _moveKeys;  // up, left, down and right
};
