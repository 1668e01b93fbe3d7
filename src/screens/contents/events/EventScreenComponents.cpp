/*
 * Enters the component classes of the event screens in the engine's registration, pairing each
 * with the base it is registered under. List cells go in as ScrollCell, full pages as UIBase, the
 * bonus list as UIPopup, and the nodes and tabs as plain Component. Many of the included engine,
 * cell and widget headers supply full types that the component headers merely forward-declare for
 * their Ref fields.
 */
#include "screens/ScreenComponents.h"

#include "engine/object/Object.h"
#include "engine/object/Registration.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "screens/contents/events/EventQuestCell.h"
#include "screens/contents/events/EventStageCell.h"
#include "screens/contents/events/UIChapterTab.h"
#include "screens/contents/events/UIEventBonusCharacter.h"
#include "screens/contents/events/UIEventMain.h"
#include "screens/contents/events/UIEventStage.h"
#include "screens/contents/events/UIEventStore.h"
#include "screens/stage/info/UIStageInfoSide.h"
#include "screens/stage/maps/NodeStrip.h"
#include "screens/stage/maps/UIStageLevelTab.h"
#include "screens/stage/maps/UIStarReward.h"
#include "ui/cells/CharacterCell.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/RewardRow.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/screens/AlertInfo.h"
#include "ui/widgets/ExButton.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIContentLcok.h"

void RegisterEventScreenComponents() {
    REGISTER_COMPONENT(EventQuestCell, ScrollCell);
    REGISTER_COMPONENT(EventStageNode, Component);
    // The class derives from RecordCell<EventStageCellData>, but the base named here is
    // ScrollCell; BonusCharacterCell is entered the same way.
    REGISTER_COMPONENT(EventStageCell, ScrollCell);
    REGISTER_COMPONENT(UIEventStageLevel, Component);
    REGISTER_COMPONENT(UIChapterTab, Component);
    REGISTER_COMPONENT(UIStory, UIBase);
    REGISTER_COMPONENT(BonusCharacterCell, ScrollCell);
    REGISTER_COMPONENT(UIEventBonusCharacter, UIPopup);
    REGISTER_COMPONENT(UIEventMain, UIBase);
    REGISTER_COMPONENT(UIEventStage, UIBase);
    REGISTER_COMPONENT(UIEventMenuTab, Component);
    REGISTER_COMPONENT(EventStoreItemCell, ScrollCell);
    REGISTER_COMPONENT(UIEventStore, UIBase);
}
