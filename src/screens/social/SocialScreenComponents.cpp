#include "screens/ScreenComponents.h"

#include "engine/object/Registration.h"
#include "screens/social/UIClanInfo.h"
#include "screens/social/UIPvpLoading.h"
#include "screens/social/UIPvpResult.h"

void RegisterSocialScreenComponents() {
    REGISTER_COMPONENT(UIClanInfo, UIBase);
    REGISTER_COMPONENT(UIPvpLoading, UILoading);
    REGISTER_COMPONENT(UIPvpResult, UIBase);
}
