/*
 * Registers the toast manager and both toast kinds with the engine under their base classes, the
 * picture toast as a kind of the plain one.
 */
#include "ui/UiFrameComponents.h"

#include "engine/object/Registration.h"
#include "ui/toasts/ToastMessageManager.h"
#include "ui/toasts/UIToastMessage.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterToastComponents() {
    REGISTER_COMPONENT(ToastMessageManager, UIBase);
    REGISTER_COMPONENT(UIToastMessage, Component);
    REGISTER_COMPONENT(UIImageToastMessage, UIToastMessage);
}
