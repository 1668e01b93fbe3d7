/*
 * Registers the panel components with the engine in one function, each under its class and a base.
 * The function holds no state and makes no components itself. A new panel class of this folder
 * needs its header above and a line below, in the same form as the others.
 */
#include "ui/UiFrameComponents.h"

#include "engine/object/Registration.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "ui/cells/RankerProfile.h"
#include "ui/panels/ItemStatText.h"
#include "ui/panels/PotentialStatText.h"
#include "ui/panels/SarnSlot.h"
#include "ui/panels/StatText.h"
#include "ui/panels/UIAccountInfo.h"
#include "ui/panels/UIEquipStatText.h"
#include "ui/panels/UINaviQuest.h"
#include "ui/panels/UIStageBuff.h"
#include "ui/panels/UIStatInfo.h"
#include "ui/panels/UIStatUpgradeResultUI.h"
#include "ui/widgets/ExImage.h"

void RegisterPanelComponents() {
    REGISTER_COMPONENT(UIAccountInfo, Component);
    REGISTER_COMPONENT(UIAccountStatus, Component);
    REGISTER_COMPONENT(SarnSlot, Component);
    REGISTER_COMPONENT(UIAttributeStat, Component);
    REGISTER_COMPONENT(StatText, Component);
    REGISTER_COMPONENT(PotentialStatText, Component);
    REGISTER_COMPONENT(UIAddStat, Component);
    REGISTER_COMPONENT(EndClearEvent, Component);
    REGISTER_COMPONENT(UIArenaAttackTarget, Component);
    REGISTER_COMPONENT(UIStatInfo, Component);
    REGISTER_COMPONENT(UIDetailStat, Component);
    REGISTER_COMPONENT(BuffInfoItem, Component);
    REGISTER_COMPONENT(UIStageBuff, Component);
    // The one entry that names UIBase, the base that screens such as UISetting derive from; the
    // other entries name Component directly.
    REGISTER_COMPONENT(UIStatUpgradeResultUI, UIBase);
    REGISTER_COMPONENT(UINaviQuest, Component);
    REGISTER_COMPONENT(ItemStatText, Component);
    REGISTER_COMPONENT(UIEquipStatText, Component);
    REGISTER_COMPONENT(UIEquipSubOptionButton, Component);
}
