#include "screens/ScreenComponents.h"

void RegisterScreenComponents() {
    RegisterSocialScreenComponents();
    RegisterStageInfoComponents();
    RegisterStageMapComponents();
    RegisterStagePopupComponents();
    RegisterStageResultComponents();
    RegisterStageScreenComponents();
    RegisterStoreScreenComponents();
    RegisterTeamScreenComponents();
    RegisterItemScreenComponents();
}
