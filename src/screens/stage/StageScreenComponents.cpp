#include "screens/ScreenComponents.h"

#include "engine/object/Registration.h"
#include "screens/stage/UIResult.h"
#include "screens/stage/UIResultDefeat.h"
#include "screens/stage/UIStageEnterMessage.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterStageScreenComponents() {
    REGISTER_COMPONENT(UIResult, UIBase);
    REGISTER_COMPONENT(UIResultDefeat, UIBase);
    REGISTER_COMPONENT(UIStageEnterMessage, UIBase);
}
