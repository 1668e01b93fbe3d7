/*
 * Registers the components of the stage pop-ups, each together with a base class, in one function.
 * The pop-up headers only forward-declare the widgets that their Ref fields hold, and the full
 * headers of those widgets are included here.
 */
#include "screens/ScreenComponents.h"

#include "engine/object/Registration.h"
#include "engine/ui/Image.h"
#include "screens/stage/popups/EntryPopups.h"
#include "screens/stage/popups/ProgressPopups.h"
#include "screens/stage/popups/RankedPopups.h"
#include "screens/stage/popups/RewardPopups.h"
#include "screens/stage/popups/SmallPopups.h"
#include "screens/stage/popups/StarRewardCell.h"
#include "screens/stage/popups/UINoticePopup.h"
#include "screens/stage/popups/UIPopupSweep.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/RewardRow.h"
#include "ui/cells/UITier.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UICounter.h"

void RegisterStagePopupComponents() {
    REGISTER_COMPONENT(UIPopupUseHelper, UIPopup);
    REGISTER_COMPONENT(UIPopupEnterCombat, UIPopup);
    // The base named here has to agree with the class declaration: this one derives straight from
    // UIBase, not from UIPopup, so a change of base in a header needs the same change here.
    REGISTER_COMPONENT(UIPopupAccountLvUp, UIBase);
    REGISTER_COMPONENT(UIUnlockPopup, UIBase);
    REGISTER_COMPONENT(UIPopupSupplyLvUp, UIBase);
    REGISTER_COMPONENT(UIPopupTotalResult, UIPopup);
    REGISTER_COMPONENT(UIPopupTotalScore, UIPopup);
    REGISTER_COMPONENT(UIPopupUsedTeam, UIPopup);
    REGISTER_COMPONENT(UIPopupStarReward, UIPopup);
    REGISTER_COMPONENT(UIPopupFinalReward, UIPopup);
    REGISTER_COMPONENT(UIPopupSkinIllust, UIBase);
    REGISTER_COMPONENT(UIEventFindRedivadiGokok, UIBase);
    REGISTER_COMPONENT(UIPopupDownload, UIPopup);
    REGISTER_COMPONENT(NoticePopupCell, Component);
    REGISTER_COMPONENT(UINoticePopup, UIBase);
    REGISTER_COMPONENT(UIPopupSweep, UIPopup);
    // The class derives from the template RecordCell<StarRewardCellData>, yet it is registered
    // under the plain ScrollCell.
    REGISTER_COMPONENT(StarRewardCell, ScrollCell);
}
