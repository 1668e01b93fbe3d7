/*
 * Registers the components of the store screens, each together with a base type.
 * HotdealPopupChecker, which comes with LobbyOffers.h, derives from no component and so has no
 * entry here.
 */
#include "engine/object/Registration.h"
#include "engine/ui/Image.h"
#include "screens/ScreenComponents.h"
#include "screens/store/LobbyOffers.h"
#include "screens/store/UIPopupSupply.h"
#include "screens/store/UIStore.h"
#include "screens/store/popups/UIPopupPurchaseGoods.h"
#include "screens/store/popups/UIPopupRefresh.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UICounter.h"

void RegisterStoreScreenComponents() {
    REGISTER_COMPONENT(HotdealButton, Component);
    REGISTER_COMPONENT(UISuppliesButtonObj, Component);
    REGISTER_COMPONENT(UIPopupPurchaseGoods, UIPopup);
    REGISTER_COMPONENT(UIPopupRefresh, UIPopup);
    REGISTER_COMPONENT(UIPopupSupply, UIBase);
    REGISTER_COMPONENT(UIStore, UIBase);
}
