#include "screens/ScreenComponents.h"

#include "engine/object/Registration.h"
#include "screens/social/UIPvpResult.h"

void RegisterSocialScreenComponents() { REGISTER_COMPONENT(UIPvpResult, UIBase); }
