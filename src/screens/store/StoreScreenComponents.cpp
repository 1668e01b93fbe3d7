#include "engine/object/Registration.h"
#include "screens/ScreenComponents.h"
#include "screens/store/LobbyOffers.h"
#include "screens/store/UIPopupSupply.h"
#include "screens/store/UIStore.h"

void RegisterStoreScreenComponents() {
    REGISTER_COMPONENT(HotdealButton, Component);
    REGISTER_COMPONENT(UISuppliesButtonObj, Component);
    REGISTER_COMPONENT(UIPopupSupply, UIBase);
    REGISTER_COMPONENT(UIStore, UIBase);
}
