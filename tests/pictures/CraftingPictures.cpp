/*
 * Pictures the crafting and cooking screens. Where a scene needs items, it gives them before Show,
 * so the screen opens with them in stock. In UICraft a Pass follows each change of tab, ahead of
 * the picture.
 */
#include "pictures/Pictures.h"
#include "screens/crafting/UICraft.h"
#include "screens/crafting/UICraftCook.h"
#include "screens/crafting/UIUseCookPopup.h"

PICTURE(UICraft) {
    Give({{"i_cook_rice_01", 9}, {"i_cook_herb_01", 20}, {"i_equip_reinforce_02", 40}});
    auto& screen = Show<UICraft>();
    Pass(1);
    Take("cook");
    Press(screen.GetObject(), "CraftTab");
    Pass(1);
    Take("craft");
    Press(screen.GetObject(), "LikeTab");
    Pass(1);
}
PICTURE(UICraftCook) {
    auto& screen = Show<UICraftCook>();
    Take("list");
    Press(screen.GetObject(), "OnClickFilterButton");
}
PICTURE(UIUseCookPopup) {
    Give({{"i_cook_bibimbap_01", 3}});
    auto& popup = Show<UIUseCookPopup>({{UIOption::EnumType, Consts::CONTENTS_TYPE_ID::stage_main}});
    // Taken before a cell is pressed, so it holds the popup as it opens.
    Take("none");
    Press(popup.GetObject(), "itemCell");
}
