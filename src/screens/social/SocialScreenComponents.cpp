#include "screens/ScreenComponents.h"

#include "engine/object/Registration.h"
#include "engine/ui/InputField.h"
#include "screens/social/UIEmailLink.h"
#include "screens/social/UIInputCouponPopup.h"
#include "screens/social/UIPvP.h"
#include "screens/social/UIPvpLoading.h"
#include "screens/social/UIPvpResult.h"
#include "screens/social/profile/UIUserProfileNicknamePopup.h"
#include "ui/widgets/CheckBadInputText.h"

void RegisterSocialScreenComponents() {
    REGISTER_COMPONENT(UIEmailLink, Component);
    REGISTER_COMPONENT(UIInputCouponPopup, Component);
    REGISTER_COMPONENT(UIPvP, UIBase);
    REGISTER_COMPONENT(UIPvpLoading, UILoading);
    REGISTER_COMPONENT(UIPvpResult, UIBase);
    REGISTER_COMPONENT(UIUserProfileNicknamePopup, Component);
}
