/*
 * Registers the components of the ranked contents, each together with its base class. Whole
 * screens go in under UIBase, the two list cells, ContentBossCell and TotalRewardCell, under
 * ScrollCell, and the remaining parts under plain Component. UITotal and UIChallenge differ: their
 * base is UIRankContent, which is itself registered under UIBase.
 */
#include "screens/ScreenComponents.h"

#include "engine/object/Object.h"
#include "engine/object/Registration.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "screens/contents/ranked/BossHealth.h"
#include "screens/contents/ranked/TotalRewardCell.h"
#include "screens/contents/ranked/UIBossInfo.h"
#include "screens/contents/ranked/UIRankContent.h"
#include "screens/contents/ranked/UITotalBoss.h"
#include "screens/contents/ranked/UITotalDetail.h"
#include "screens/contents/ranked/UITotalInfo.h"
#include "screens/contents/ranked/UITotalRank.h"
#include "screens/contents/ranked/UITotalReward.h"
#include "screens/stage/info/UIBossDetail.h"
#include "screens/stage/info/UICombatButton.h"
#include "screens/stage/info/UIFoodButton.h"
#include "screens/stage/info/UISkillDetail.h"
#include "screens/team/UIContentTeam.h"
#include "ui/cells/HeroPortrait.h"
#include "ui/cells/RewardRow.h"
#include "ui/cells/SkillCells.h"
#include "ui/cells/UITier.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIRedDot.h"

void RegisterRankedScreenComponents() {
    REGISTER_COMPONENT(BossHealth, Component);
    REGISTER_COMPONENT(UIBossInfo, Component);
    REGISTER_COMPONENT(UIRankContent, UIBase);
    // Both screens name UIRankContent, registered just above, as their base instead of UIBase.
    REGISTER_COMPONENT(UITotal, UIRankContent);
    REGISTER_COMPONENT(UIChallenge, UIRankContent);
    REGISTER_COMPONENT(UITotalBoss, Component);
    REGISTER_COMPONENT(ContentBossCell, ScrollCell);
    REGISTER_COMPONENT(UITotalDetail, UIBase);
    REGISTER_COMPONENT(UITotalInfo, UIBase);
    REGISTER_COMPONENT(UITotalRank, Component);
    REGISTER_COMPONENT(UITotalRewardTab, Component);
    REGISTER_COMPONENT(UITotalReward, Component);
    REGISTER_COMPONENT(TotalRewardCell, ScrollCell);
}
