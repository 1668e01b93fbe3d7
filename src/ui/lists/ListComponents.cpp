/*
 * Makes the list components known to the engine by registering each class together with its base,
 * and sets ListMaker as the maker of plain widgets. RecycleScroll and ChatRecycleScroll depend on
 * known classes when they have no template: MakeFirstCell looks the cell class up by its type and
 * gives no cell if it isn't found.
 */
#include "ui/UiFrameComponents.h"

#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/lists/ChatRecycleScroll.h"
#include "ui/lists/ChatScrollCell.h"
#include "ui/lists/PlainLists.h"
#include "ui/lists/RecyclableDropDown.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/lists/ScrollAnimationStopper.h"
#include "ui/lists/ScrollCell.h"
#include "ui/lists/SwipeScroll.h"
#include "ui/lists/UIPaging.h"
#include "ui/lists/UITMPAddScroll.h"
#include "ui/lists/UITab.h"
#include "ui/lists/UITabMenu.h"
#include "ui/lists/UIUseBoxCounter.h"
#include "ui/widgets/ExButton.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIRedDot.h"

void RegisterListComponents() {
    // From here on a list class that is asked for as a plain widget gets a scroll view from
    // ListMaker::Make.
    PlainWidgets::Use(std::make_unique<ListMaker>());

    REGISTER_COMPONENT(ScrollCell, Component);
    REGISTER_COMPONENT(ChatScrollCell, Component);
    REGISTER_COMPONENT(SwipeScrollCell, Component);
    REGISTER_COMPONENT(RecycleScroll, Component);
    REGISTER_COMPONENT(ChatRecycleScroll, Component);
    REGISTER_COMPONENT(SwipeScroll, Component);
    REGISTER_COMPONENT(PagingRectItem, Component);
    REGISTER_COMPONENT(UIPaging, Component);
    // Names ScrollCell, from which it derives, as its base; that class is registered further up.
    REGISTER_COMPONENT(RecyclableDropDownCell, ScrollCell);
    REGISTER_COMPONENT(RecyclableDropDown, Component);
    REGISTER_COMPONENT(UITab, ScrollCell);
    REGISTER_COMPONENT(UIUseBoxCounter, Component);
    REGISTER_COMPONENT(ScrollAnimationStopper, Component);
    REGISTER_COMPONENT(UITMPAddScroll, Component);
    REGISTER_COMPONENT(UITabMenu, Component);
}
