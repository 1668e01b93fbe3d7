#include "screens/ScreenComponents.h"

#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "screens/character/affection/UICharacterLikeAbility.h"
#include "screens/character/affection/UICharacterLikeAbilityVoice.h"
#include "screens/character/affection/UICharacterProfileCon.h"
#include "screens/character/affection/UICharacterRecordPopup.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIToggleButtonBase.h"

void RegisterAffectionTabComponents() {
    REGISTER_COMPONENT(UICharacterLikeAbilityRecordSlot, Component);
    REGISTER_COMPONENT(UICharacterRecordPopupIndexButton, Component);
    REGISTER_COMPONENT(UICharacterRecordPopup, Component);
    REGISTER_COMPONENT(UICharacterLikeAbilityConText, Component);
    REGISTER_COMPONENT(UICharacterProfileCon, Component);
    REGISTER_COMPONENT(UICharacterLikeAbilityVoiceSlot, Component);
    REGISTER_COMPONENT(UICharacterLikeAbilityVoice, Component);
    REGISTER_COMPONENT(UICharacterLikeAbility, UICharacterBase);
}
