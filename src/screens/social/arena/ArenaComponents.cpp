/*
 * Registers the arena's screens and their parts with the object system, each together with the
 * class it derives from. Full screens are based on UIBase, the loading screen on UILoading, and
 * the parts inside them on Component.
 */
#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Slider.h"
#include "screens/ScreenComponents.h"
#include "screens/social/arena/UIPvP.h"
#include "screens/social/arena/UIPvpLoading.h"
#include "screens/social/arena/UIPvpOffenceTeam.h"
#include "screens/social/arena/UIPvpReady.h"
#include "screens/social/arena/UIPvpResult.h"
#include "screens/team/UIBattleStat.h"
#include "screens/team/UIPvpTab.h"
#include "ui/cells/PvPBattleCell.h"
#include "ui/cells/PvpTeamCell.h"
#include "ui/cells/UIPvpFormationSlot.h"
#include "ui/cells/UITeamSlot.h"
#include "ui/cells/UITier.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExInputField.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterArenaScreenComponents() {
    REGISTER_COMPONENT(UIPvP, UIBase);
    REGISTER_COMPONENT(UIPvpChangeTier, UIBase);
    REGISTER_COMPONENT(UIPvpDefenceTeam, UIBase);
    REGISTER_COMPONENT(UIPvpLoading, UILoading);
    REGISTER_COMPONENT(UIPvpLoadingInfo, Component);
    REGISTER_COMPONENT(UIPvpLoadingSlot, Component);
    // The one entry whose base is itself registered in this function, above it: the attacking team
    // extends the screen of the defending team, so it isn't listed with UIBase.
    REGISTER_COMPONENT(UIPvpOffenceTeam, UIPvpDefenceTeam);
    REGISTER_COMPONENT(UIPvpReady, UIBase);
    REGISTER_COMPONENT(UIPvpReadyInfo, Component);
    REGISTER_COMPONENT(UIPvpResult, UIBase);
    REGISTER_COMPONENT(UIPvpTeamFormation, Component);
}
