#include "screens/ScreenComponents.h"

#include "engine/object/Registration.h"
#include "screens/social/UIPvP.h"

void RegisterSocialScreenComponents() { REGISTER_COMPONENT(UIPvP, UIBase); }
