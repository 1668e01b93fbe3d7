/*
 * Registers the stage title's screen as a component, with UIBase as its base.
 */
#include "screens/ScreenComponents.h"

#include "engine/object/Registration.h"
#include "screens/stage/UIStageEnterMessage.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterStageScreenComponents() { REGISTER_COMPONENT(UIStageEnterMessage, UIBase); }
