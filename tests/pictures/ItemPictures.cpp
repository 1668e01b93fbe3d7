/*
 * Shows item popups, the inventory, the box popup and the crafting screens. The short tests only
 * open a screen and leave the picture to TearDown. UIInventory and UIPopupUseBox lead one screen
 * through several states, take the earlier ones themselves and leave the last one open.
 */
#include "pictures/Pictures.h"
#include "screens/items/UIInventory.h"
#include "screens/items/UIPopupItemInfo.h"
#include "screens/items/UIPopupUseBox.h"
#include "state/Shorthands.h"
#include "tables/items/Item_Table.h"
#include "ui/SceneManager.h"
#include "ui/cells/ItemCell.h"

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
PICTURE(UIInventory) {
    // Presses the first cell of the list. front() needs at least one cell, so the player must own
    // something for the open tab before this is called.
    const auto press = [](const UIInventory& bag) {
        bag.GetObject()
            .FindDescendant("recycleScroll")
            ->GetAllInChildren<ItemCell>(false)
            .front()
            ->OnClickCell();
    };
    Give({{"i_essence_red_01", 12}, {"i_cook_rice_01", 4}, {"equip_01_aries_t1", 40}});
    UIInventory& bag = Show<UIInventory>({{UIOption::EnumType, Consts::INVENTORY_TAB_TYPE::equipment}});
    press(bag);
    Take("equipment");
    TakeForHelp("system_inven", "decompositionToggleButton");
    bag.OnClickToggleDecomposition();
    press(bag);
    Take("dismantling");
    bag.OnClickShowBatchDecompositionPopup();
    Take("tiers");
    // The same screen is shown again with another tab, and its first cell stays pressed for the
    // closing picture.
    bag.Show({{UIOption::EnumType, Consts::INVENTORY_TAB_TYPE::stuff}});
    press(bag);
}
PICTURE(UIPopupUseBox) {
    Give({{"i_box_choice_01", 3}});
    const auto show = [&](const char* tid) {
        Show<UIPopupUseBox>({{UIOption::Data, shorthands::Tables().Item_Table().TryGetData(tid)}});
    };
    // Give adds only the choice box; this one is shown straight from its table row.
    show("i_box_equip_01");
    Take("random");
    show("i_box_choice_01");
}
PICTURE(UIQuickEquipPresetUI) {
    UIManager::Instance()->Show("UIQuickEquipPresetUI",
                                {{UIOption::List, std::vector<std::string>{"CH_noa_01", "CH_shion_01"}}});
}
PICTURE(UICraftBg) { UIManager::Instance()->Show("UICraftBg"); }
PICTURE(UICraftCookBg) { UIManager::Instance()->Show("UICraftCookBg"); }
PICTURE(UICraftRoraRoomBg) { UIManager::Instance()->Show("UICraftRoraRoomBg"); }
