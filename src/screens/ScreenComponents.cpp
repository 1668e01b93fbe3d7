#include "screens/ScreenComponents.h"

void RegisterScreenComponents() {
    RegisterContentHubComponents();
    RegisterDungeonScreenComponents();
    RegisterLiberationComponents();
    RegisterRankedScreenComponents();
    RegisterEventScreenComponents();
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
