/*
 * Registers the components that make up the stage info screens with the engine, each one paired
 * with a base class. A single function holds the list, so a component added to these screens gets
 * its line there, along with the include of its header.
 */
#include "screens/ScreenComponents.h"

#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "screens/contents/ranked/UIBossInfo.h"
#include "screens/stage/info/UIBossDetail.h"
#include "screens/stage/info/UICombatButton.h"
#include "screens/stage/info/UIConditionItem.h"
#include "screens/stage/info/UIFoodButton.h"
#include "screens/stage/info/UISkillDetail.h"
#include "screens/stage/info/UIStageButtons.h"
#include "screens/stage/info/UIStageEnemyInfo.h"
#include "screens/stage/info/UIStageInfo.h"
#include "screens/stage/info/UIStageInfoBoss.h"
#include "screens/stage/info/UIStageInfoPopup.h"
#include "screens/stage/info/UIStageInfoSide.h"
#include "screens/stage/info/UIStageRewardInfo.h"
#include "screens/stage/info/UIStageStarList.h"
#include "screens/stage/maps/UIStarReward.h"
#include "screens/team/UIContentTeam.h"
#include "ui/cells/SkillCells.h"
#include "ui/cells/UITeamSlot.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/panels/UIStageBuff.h"
#include "ui/panels/UIStatInfo.h"
#include "ui/screens/AlertInfo.h"
#include "ui/widgets/ExTMPUI.h"

// The second argument names the base class, as the class declaration has it: UICombatButton and
// UIStageButtons derive from Component, while the three entries with UIBase are screens.
// UIStageButtons relies on that difference when it looks for UIStageInfoPopup in sight and closes
// it through a UIBase pointer.
void RegisterStageInfoComponents() {
    REGISTER_COMPONENT(UIBossDetail, Component);
    REGISTER_COMPONENT(UICombatButton, Component);
    REGISTER_COMPONENT(UIConditionItem, Component);
    REGISTER_COMPONENT(UIFoodButton, Component);
    REGISTER_COMPONENT(UISkillDetail, Component);
    REGISTER_COMPONENT(UIStageButtons, Component);
    REGISTER_COMPONENT(UIStageEnemyInfo, Component);
    REGISTER_COMPONENT(UIStageInfo, UIBase);
    REGISTER_COMPONENT(UIStageInfoBoss, UIBase);
    REGISTER_COMPONENT(UIStageInfoPopup, UIBase);
    REGISTER_COMPONENT(UIStageInfoSide, Component);
    REGISTER_COMPONENT(UIStageRewardInfo, Component);
    REGISTER_COMPONENT(UIStageStarList, Component);
}
