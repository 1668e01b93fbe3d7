/*
 * Registers the e-mail link, the coupon popup and the nickname popup with the object system, each
 * with Component as its base.
 */
#include "screens/ScreenComponents.h"

#include "engine/object/Registration.h"
#include "engine/ui/InputField.h"
#include "screens/social/UIEmailLink.h"
#include "screens/social/UIInputCouponPopup.h"
#include "screens/social/profile/UIUserProfileNicknamePopup.h"
#include "ui/widgets/CheckBadInputText.h"

void RegisterSocialScreenComponents() {
    REGISTER_COMPONENT(UIEmailLink, Component);
    REGISTER_COMPONENT(UIInputCouponPopup, Component);
    REGISTER_COMPONENT(UIUserProfileNicknamePopup, Component);
}
