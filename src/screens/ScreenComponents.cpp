#include "screens/ScreenComponents.h"

void RegisterScreenComponents() {
    RegisterItemScreenComponents();
    RegisterSocialScreenComponents();
    RegisterStageScreenComponents();
    RegisterStoreScreenComponents();
    RegisterItemScreenComponents();
}
