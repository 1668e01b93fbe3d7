/*
 * Makes the lobby's component classes known to the engine in one call, each together with the
 * class it builds on. Run it before a scene that uses them is loaded.
 */
#include "scenes/SceneComponents.h"

#include "engine/object/Registration.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Slider.h"
#include "scenes/lobby/LobbyController.h"
#include "scenes/lobby/UILobby.h"
#include "scenes/lobby/UILobbyBanner.h"
#include "scenes/lobby/UIMenu.h"
#include "scenes/lobby/hero/TalkBox.h"
#include "scenes/lobby/hero/TouchAreaController.h"
#include "screens/store/hotdeals/HotDeals.h"
#include "screens/store/supplies/UISuppliesButtonObj.h"
#include "ui/lists/UIPaging.h"
#include "ui/panels/UIAccountInfo.h"
#include "ui/panels/UINaviQuest.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIContentLcok.h"
#include "ui/widgets/UIRedDot.h"

void RegisterLobbyComponents() {
    // LobbyController.h merely forward-declares Camera and TouchAreaController, to which its
    // listed fields refer, so their headers are included here beside the registrations. The second
    // name has to match the base in the class declaration.
    REGISTER_COMPONENT(LobbyController, Component);
    REGISTER_COMPONENT(Lobby3DBGObject, Component);
    REGISTER_COMPONENT(UILobby, UIBase);
    REGISTER_COMPONENT(UILobbyButton, Component);
    REGISTER_COMPONENT(UILobbySwitchButton, Component);
    REGISTER_COMPONENT(UILobbyBanner, Component);
    REGISTER_COMPONENT(LobbyBannerCell, SwipeScrollCell);
    REGISTER_COMPONENT(UIMenu, UIBase);
    REGISTER_COMPONENT(UIMenuButton, Component);
}
