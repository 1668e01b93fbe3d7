/*
 * Registers the component classes of the skill tab, each together with its base class. Headers
 * such as OlderSkillPanels.h only forward-declare the widgets their fields refer to, so the full
 * types are included here.
 */
#include "screens/ScreenComponents.h"

#include "engine/object/Registration.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "screens/character/skill/OlderSkillPanels.h"
#include "screens/character/skill/UICharacterSkill.h"
#include "screens/character/skill/UICustomeSkill.h"
#include "screens/character/skill/UISkillInfo.h"
#include "screens/character/skill/UISkillTooltip.h"
#include "screens/team/UISkillSlot.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/SkillCells.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIToggleButtonBase.h"

void RegisterSkillTabComponents() {
    // The second name has to agree with the class's declaration: UICharacterSkill derives from
    // UICharacterBase, while UICustomeSkill derives from Component directly.
    REGISTER_COMPONENT(SkillDetailStatSlot, Component);
    REGISTER_COMPONENT(UISkillInfo, Component);
    REGISTER_COMPONENT(UICustomeSkill, Component);
    REGISTER_COMPONENT(UICharacterSkill, UICharacterBase);
    REGISTER_COMPONENT(UICharacterSkillInfo, Component);
    REGISTER_COMPONENT(UISkillReinforceWindow, Component);
    REGISTER_COMPONENT(UISkillTooltip, UIPopup);
}
