#include "screens/ScreenComponents.h"

void RegisterScreenComponents() {
    RegisterSocialScreenComponents();
    RegisterStageScreenComponents();
    RegisterStoreScreenComponents();
    RegisterTeamScreenComponents();
    RegisterItemScreenComponents();
}
