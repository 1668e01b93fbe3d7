#include "screens/ScreenComponents.h"

#include "engine/object/Registration.h"
#include "screens/stage/UIDungeon.h"
#include "screens/stage/UILiberationMission.h"
#include "screens/stage/UIResult.h"
#include "screens/stage/UIResultDefeat.h"
#include "screens/stage/UIStageEnterMessage.h"
#include "screens/stage/UIStageInfo.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterStageScreenComponents() {
    REGISTER_COMPONENT(UIResult, UIBase);
    REGISTER_COMPONENT(UIResultDefeat, UIBase);
    REGISTER_COMPONENT(UIStageEnterMessage, UIBase);
    REGISTER_COMPONENT(UIDungeon, UIBase);
    REGISTER_COMPONENT(UILiberationMission, UIBase);
    REGISTER_COMPONENT(UIStageInfo, UIBase);
}
