/*
 * Makes the common screen parts known to the component registry, each by its class and the base
 * class it builds on. It holds no state and does nothing but register, in one function. A new part
 * of this kind needs its header above and a line below.
 */
#include "ui/UiFrameComponents.h"

#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "ui/UIPopupAlert.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/screens/AlertInfo.h"
#include "ui/screens/CounterPanels.h"
#include "ui/screens/DimController.h"
#include "ui/screens/FadeController.h"
#include "ui/screens/LoadingCanvas.h"
#include "ui/screens/UIBackDimmed.h"
#include "ui/screens/UIBlock.h"
#include "ui/screens/UIGlobalLoading.h"
#include "ui/screens/UIHover.h"
#include "ui/screens/UIInputStopper.h"
#include "ui/screens/UILoading.h"
#include "ui/screens/UIPopupGuestAlert.h"
#include "ui/screens/UIPopupNoti.h"
#include "ui/screens/UIRewardList.h"
#include "ui/screens/UITopMenu.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UITicketCounter.h"

void RegisterCommonScreenComponents() {
    // The first four are plain components that other code calls directly, with no Show that takes
    // UIOptions.
    REGISTER_COMPONENT(FadeController, Component);
    REGISTER_COMPONENT(DimController, Component);
    REGISTER_COMPONENT(LoadingCanvas, Component);
    REGISTER_COMPONENT(AlertInfo, Component);
    REGISTER_COMPONENT(UIBackDimmed, UIBase);
    REGISTER_COMPONENT(UIBlock, UIBase);
    // Names UIBlock as its base, not UIBase, and comes after it; UIGlobalLoading and UILoading
    // below follow the same pattern.
    REGISTER_COMPONENT(UIBlock_Store, UIBlock);
    REGISTER_COMPONENT(UIInputStopper, UIBase);
    REGISTER_COMPONENT(UILoading, UIBase);
    REGISTER_COMPONENT(UIGlobalLoading, UILoading);
    REGISTER_COMPONENT(UITopMenu, UIBase);
    REGISTER_COMPONENT(UIPopupGuestAlert, UIPopup);
    REGISTER_COMPONENT(UIPopupNoti, UIPopup);
    // This panel and the next share one header, CounterPanels.h.
    REGISTER_COMPONENT(UICashInfo, UIBase);
    REGISTER_COMPONENT(UIActionPointRecovery, UIBase);
    REGISTER_COMPONENT(UIRewardList, UIBase);
    REGISTER_COMPONENT(UIHover, UIBase);
}
