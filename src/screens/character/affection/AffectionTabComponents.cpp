/*
 * Registers the components of the affection page with the engine, each under its class and its
 * base. The page's headers only forward-declare many of the widgets they refer to, so the includes
 * here bring in the full types ahead of the registrations.
 */
#include "screens/ScreenComponents.h"

#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "screens/character/affection/LevelRewards.h"
#include "screens/character/affection/UICharacterLikeAbility.h"
#include "screens/character/affection/UICharacterLikeAbilityVoice.h"
#include "screens/character/affection/UICharacterLikeabilityCon.h"
#include "screens/character/affection/UICharacterProfileCon.h"
#include "screens/character/affection/UICharacterRecordPopup.h"
#include "screens/character/growth/UIExpItemSlot.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIToggleButtonBase.h"

// The second argument has to follow the class declaration: a class that changes its base needs its
// line here changed too, as with UICharacterLikeAbility, which stands on UICharacterBase.
void RegisterAffectionTabComponents() {
    REGISTER_COMPONENT(UICharacterLikeAbilityRecordSlot, Component);
    REGISTER_COMPONENT(UICharacterRecordPopupIndexButton, Component);
    REGISTER_COMPONENT(UICharacterRecordPopup, Component);
    REGISTER_COMPONENT(UICharacterLikeAbilityConText, Component);
    REGISTER_COMPONENT(UICharacterProfileCon, Component);
    REGISTER_COMPONENT(UICharacterLikeAbilityVoiceSlot, Component);
    REGISTER_COMPONENT(UICharacterLikeAbilityVoice, Component);
    REGISTER_COMPONENT(UICharacterLikeAbility, UICharacterBase);

    // The cells and popups for gifts, rewards and stories follow. The two popups are registered on
    // UIPopup, whose Show and Close they build on.
    REGISTER_COMPONENT(GiftItemCell, Component);
    REGISTER_COMPONENT(RewardItemCell, Component);
    REGISTER_COMPONENT(UICharacterLikeabilityCon, Component);
    REGISTER_COMPONENT(UIPopupReceivedRewardLA, UIPopup);
    REGISTER_COMPONENT(UIPopupLARewardItemInfo, UIPopup);
    REGISTER_COMPONENT(StoryCell, Component);
    REGISTER_COMPONENT(UICharacterStoryCon, Component);
}
