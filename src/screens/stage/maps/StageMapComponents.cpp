/*
 * Registers the components of the stage maps with the engine, each under the name of its class and
 * a base. Those with UIBase are whole screens, those with Component are parts that sit in a screen
 * or on a card. The component headers only forward-declare the widget types that their Ref fields
 * point to, while the definitions of these types are included here.
 */
#include "screens/ScreenComponents.h"

#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Scrollbar.h"
#include "engine/ui/Slider.h"
#include "screens/contents/liberation/UILiberation.h"
#include "screens/stage/info/UIConditionItem.h"
#include "screens/stage/info/UIStageInfoSide.h"
#include "screens/stage/maps/ChapterCell.h"
#include "screens/stage/maps/NodeStrip.h"
#include "screens/stage/maps/ScrollFocuse.h"
#include "screens/stage/maps/StageItemCell.h"
#include "screens/stage/maps/StageNodeCell.h"
#include "screens/stage/maps/UIChapter.h"
#include "screens/stage/maps/UIMainStage.h"
#include "screens/stage/maps/UIStage.h"
#include "screens/stage/maps/UIStageLevelTab.h"
#include "screens/stage/maps/UIStageList.h"
#include "screens/stage/maps/UIStarReward.h"
#include "ui/lists/UIPaging.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIContentLcok.h"
#include "ui/widgets/UIRedDot.h"

void RegisterStageMapComponents() {
    REGISTER_COMPONENT(ChapterItem, Component);
    REGISTER_COMPONENT(ChapterCell, Component);
    REGISTER_COMPONENT(NodeStrip, Component);
    REGISTER_COMPONENT(ScrollFocuse, Component);
    REGISTER_COMPONENT(SubStageItem, Component);
    REGISTER_COMPONENT(StageItemCell, Component);
    // The class itself derives from the RecordCell template; the base named here is the plain
    // ScrollCell.
    REGISTER_COMPONENT(StageNodeCell, ScrollCell);
    REGISTER_COMPONENT(UIChapter, UIBase);
    REGISTER_COMPONENT(UIMainStage, UIBase);
    REGISTER_COMPONENT(UIStage, UIBase);
    // In spite of its prefix this is a part of a screen, registered under Component like
    // UIStarReward and UIStar below.
    REGISTER_COMPONENT(UIStageLevelTab, Component);
    REGISTER_COMPONENT(UIStageList, UIBase);
    REGISTER_COMPONENT(UIStarReward, Component);
    REGISTER_COMPONENT(UIStar, Component);
}
