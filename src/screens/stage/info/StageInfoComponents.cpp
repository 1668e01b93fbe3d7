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
#include "screens/team/UIContentTeam.h"
#include "ui/cells/SkillCells.h"
#include "ui/cells/UITeamSlot.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/panels/UIStageBuff.h"
#include "ui/panels/UIStatInfo.h"
#include "ui/screens/AlertInfo.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterStageInfoComponents() {
    REGISTER_COMPONENT(UIBossDetail);
    REGISTER_COMPONENT(UICombatButton);
    REGISTER_COMPONENT(UIConditionItem);
    REGISTER_COMPONENT(UIFoodButton);
    REGISTER_COMPONENT(UISkillDetail);
    REGISTER_COMPONENT(UIStageButtons);
    REGISTER_COMPONENT(UIStageEnemyInfo);
    REGISTER_COMPONENT(UIStageInfo, UIBase);
    REGISTER_COMPONENT(UIStageInfoBoss, UIBase);
    REGISTER_COMPONENT(UIStageInfoPopup, UIBase);
    REGISTER_COMPONENT(UIStageInfoSide);
    REGISTER_COMPONENT(UIStageRewardInfo);
    REGISTER_COMPONENT(UIStageStarList);
}
