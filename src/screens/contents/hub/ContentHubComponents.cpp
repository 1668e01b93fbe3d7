/*
 * Registers the content screen and its reward line with the object system, each under the base
 * class that its header declares.
 */
#include "screens/ScreenComponents.h"

#include "engine/object/Registration.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "screens/contents/hub/UIContent.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UICategory.h"

void RegisterContentHubComponents() {
    REGISTER_COMPONENT(UIContent, UIBase);
    REGISTER_COMPONENT(UIContentReward, Component);
}
