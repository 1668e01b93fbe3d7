/*
 * Registers the components of the profile screens, each together with its base: the screen itself
 * with UIBase, the two cells with ScrollCell and the panels with Component. Headers such as
 * UIUserProfile.h only forward-declare the types of their Ref fields, so the definitions are
 * included here.
 */
#include "screens/ScreenComponents.h"

#include "engine/object/Registration.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "screens/social/profile/UIEmailLink.h"
#include "screens/social/profile/UIInputCouponPopup.h"
#include "screens/social/profile/UIUserProfile.h"
#include "screens/social/profile/UIUserProfileIconPopup.h"
#include "screens/social/profile/UIUserProfileImageCell.h"
#include "screens/social/profile/UIUserProfileIntroductionPopup.h"
#include "screens/social/profile/UIUserProfileNicknamePopup.h"
#include "screens/social/profile/UIUserProfileRepresentativePopup.h"
#include "screens/social/profile/UIUserProfileTropy.h"
#include "screens/social/profile/UIUserProfileTropyPopup.h"
#include "screens/team/UICharacterList.h"
#include "ui/cells/RankerProfile.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/lists/UITab.h"
#include "ui/panels/UIAccountInfo.h"
#include "ui/screens/AlertInfo.h"
#include "ui/widgets/ExTMPUI.h"

// The second argument has to be the base that the class really has, so a new cell goes in with
// ScrollCell and a new panel with Component.
void RegisterProfileComponents() {
    REGISTER_COMPONENT(UIEmailLink, Component);
    REGISTER_COMPONENT(UIInputCouponPopup, Component);
    REGISTER_COMPONENT(UIUserProfile, UIBase);
    REGISTER_COMPONENT(UIUserProfileIconPopup, Component);
    REGISTER_COMPONENT(UIUserProfileImageCell, ScrollCell);
    REGISTER_COMPONENT(UIUserProfileIntroductionPopup, Component);
    REGISTER_COMPONENT(UIUserProfileNicknamePopup, Component);
    REGISTER_COMPONENT(UIUserProfileRepresentativePopup, Component);
    REGISTER_COMPONENT(UIUserProfileTropy, Component);
    REGISTER_COMPONENT(UIUserProfileTropyCell, ScrollCell);
    REGISTER_COMPONENT(UIUserProfileTropyPopup, Component);
}
