/*
 * Registers the components of the dungeon screens in one function, each together with a type it
 * builds on: a cell of a scrolling list, small widgets, whole screens and the variants of the
 * level dungeon.
 */
#include "screens/ScreenComponents.h"

#include "engine/object/Object.h"
#include "engine/object/Registration.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Slider.h"
#include "screens/contents/dungeons/ContentNodeCell.h"
#include "screens/contents/dungeons/DungeonWidgets.h"
#include "screens/contents/dungeons/UIDungeon.h"
#include "screens/contents/dungeons/UIInfinity.h"
#include "screens/contents/dungeons/UILevelDungeon.h"
#include "screens/stage/info/UIStageInfoSide.h"
#include "screens/stage/maps/NodeStrip.h"
#include "screens/stage/maps/UIStarReward.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/TotalRankCell.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/lists/UITabMenu.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIContentLcok.h"

void RegisterDungeonScreenComponents() {
    REGISTER_COMPONENT(ContentNodeCell, ScrollCell);
    REGISTER_COMPONENT(UIDungeonBonusInfo, Component);
    REGISTER_COMPONENT(UIManjangRankInfo, Component);
    REGISTER_COMPONENT(UIDungeon, UIBase);
    REGISTER_COMPONENT(UIInfinity, UIBase);
    REGISTER_COMPONENT(UIInfinityRank, UIBase);
    REGISTER_COMPONENT(UILevelDungeon, UIBase);
    // This class and the four after it have empty bodies and take all their behaviour from
    // UILevelDungeon. Only their type and the values of their fields, such as _contentId, tell
    // them apart, so a change to UILevelDungeon reaches all five.
    REGISTER_COMPONENT(UIGoldDungeon, UILevelDungeon);
    REGISTER_COMPONENT(UIExpDungeon, UILevelDungeon);
    REGISTER_COMPONENT(UIElementalDungeon, UILevelDungeon);
    REGISTER_COMPONENT(UIPositionDungeon, UILevelDungeon);
    REGISTER_COMPONENT(UIBossDungeon, UILevelDungeon);
}
