#include "scenes/SceneComponents.h"

#include "engine/animation/Animator.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/object/Registration.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Slider.h"
#include "scenes/lobby/LobbyController.h"
#include "scenes/lobby/UILobby.h"
#include "scenes/lobby/UILobbyBanner.h"
#include "scenes/lobby/UIMenu.h"
#include "scenes/lobby/boards/UIAttendance.h"
#include "scenes/lobby/boards/UIEventPopup.h"
#include "scenes/lobby/help/UIHelper.h"
#include "scenes/lobby/help/UIHelperCollection.h"
#include "scenes/lobby/hero/TalkBox.h"
#include "scenes/lobby/hero/TouchAreaController.h"
#include "scenes/lobby/hero/TouchAreaObject.h"
#include "scenes/lobby/hero/UICharacterModel.h"
#include "scenes/lobby/hero/UICharacterModelViewer.h"
#include "scenes/lobby/plaza/CustomAni_Lobby.h"
#include "scenes/lobby/plaza/LobbyBackground.h"
#include "scenes/lobby/plaza/LobbyDirector.h"
#include "scenes/lobby/presets/CustomLobbyManager.h"
#include "scenes/lobby/presets/UILobbySetting.h"
#include "scenes/lobby/presets/UILobbySettingPreview.h"
#include "scenes/lobby/presets/UILobbyTypeTab.h"
#include "screens/store/LobbyOffers.h"
#include "screens/team/UICharacterList.h"
#include "ui/cells/ItemCell.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/lists/UIPaging.h"
#include "ui/panels/UIAccountInfo.h"
#include "ui/panels/UINaviQuest.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIContentLcok.h"
#include "ui/widgets/UIRedDot.h"

void RegisterLobbyComponents() {
    REGISTER_COMPONENT(LobbyController, Component);
    REGISTER_COMPONENT(Lobby3DBGObject, Component);
    REGISTER_COMPONENT(UILobby, UIBase);
    REGISTER_COMPONENT(UILobbyButton, Component);
    REGISTER_COMPONENT(UILobbySwitchButton, Component);
    REGISTER_COMPONENT(UILobbyBanner, Component);
    REGISTER_COMPONENT(LobbyBannerCell, SwipeScrollCell);
    REGISTER_COMPONENT(UIMenu, UIBase);
    REGISTER_COMPONENT(UIMenuButton, Component);

    REGISTER_COMPONENT(UILobbyTypeTab, Component);
    REGISTER_COMPONENT(UILobbySettingSlot, Component);
    REGISTER_COMPONENT(UILobbySettingPreview, UIBase);
    REGISTER_COMPONENT(LobbyPreviewCell, ScrollCell);
    REGISTER_COMPONENT(UILobbySetting, UIBase);

    REGISTER_COMPONENT(AttendanceRewardCell, ScrollCell);
    REGISTER_COMPONENT(UIAttendance, UIBase);
    REGISTER_COMPONENT(UIAttendance28, UIAttendance);
    REGISTER_COMPONENT(EventPopupBannerCell, ScrollCell);
    REGISTER_COMPONENT(UIEventPopup, UIBase);

    REGISTER_COMPONENT(HelperLayout, Component);
    REGISTER_COMPONENT(HelperLayoutController, Component);
    REGISTER_COMPONENT(UIHelper, UIBase);
    REGISTER_COMPONENT(HelperCollectionCell, ScrollCell);
    REGISTER_COMPONENT(UIHelperCollection, UIBase);

    REGISTER_COMPONENT(TalkBox, Component);
    REGISTER_COMPONENT(UICharacterInteraction, TalkBox);
    REGISTER_COMPONENT(UINpcInteraction, TalkBox);
    REGISTER_COMPONENT(TouchArea, Component);
    REGISTER_COMPONENT(TouchAreaObject, Component);
    REGISTER_COMPONENT(TouchAreaController, Component);
    REGISTER_COMPONENT(UICharacterModelObject, Component);
    REGISTER_COMPONENT(UICharacterModel, UIBase);
    REGISTER_COMPONENT(UICharacterModelViewer, Component);

    REGISTER_COMPONENT(CustomAni_Lobby, Component);
    REGISTER_COMPONENT(LobbyCharacter, Component);
    REGISTER_COMPONENT(LobbyBackground, Component);
    REGISTER_COMPONENT(LobbyDirector, Component);
    REGISTER_COMPONENT(LobbyInitTouch, Component);

    REGISTER_COMPONENT(CustomLobbyManager, SingletonBase);
}
