#include "pictures/Pictures.h"
#include "screens/items/UIPopupItemInfo.h"
#include "ui/SceneManager.h"

namespace {

void ShowItem(const std::string& tid) {
    SceneManager::Instance()->sceneState = SceneState::LobbyScene;
    UIManager::Instance()->Show<UIPopupItemInfo>({{UIOption::Tid, tid}});
}

}  // namespace

PICTURE(UIPopupItemInfo) { ShowItem("i_essence_red_01"); }
PICTURE(PieceOfEquipment) { ShowItem("equip_01_aries_t1"); }
PICTURE(InfinityPack) { ShowItem("infinity_chain_pack"); }
PICTURE(WaysToAnItem) {
    ShowItem("i_gold");
    Press(UIManager::Instance()->GetUI<UIPopupItemInfo>()->GetObject(), "OnClickNavigationButton");
}
