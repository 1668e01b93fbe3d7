/*
 * Registers the component classes of the pause, result, defeat and sweep screens, each with a
 * base: UIBase for the screens, Component for the parts placed on them.
 */
#include "screens/ScreenComponents.h"

#include "engine/object/Registration.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "screens/stage/info/UIConditionItem.h"
#include "screens/stage/info/UIFoodButton.h"
#include "screens/stage/results/UIExpResult.h"
#include "screens/stage/results/UIPause.h"
#include "screens/stage/results/UIResult.h"
#include "screens/stage/results/UIResultDefeat.h"
#include "screens/stage/results/UIStageResultStars.h"
#include "screens/stage/results/UISweepResult.h"
#include "screens/stage/results/UITotalResult.h"
#include "screens/team/UIBattleStat.h"
#include "ui/cells/ItemCell.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

// Headers such as Slider.h and UIFoodButton.h are included beside the classes' own, because those
// only forward-declare the types that their fields refer to.
void RegisterStageResultComponents() {
    REGISTER_COMPONENT(UICharacterResultExp, Component);
    REGISTER_COMPONENT(UIExpResult, Component);
    REGISTER_COMPONENT(UIPause, UIBase);
    REGISTER_COMPONENT(UIResult, UIBase);
    REGISTER_COMPONENT(UIResultBg, UIBase);
    REGISTER_COMPONENT(UIResultDefeat, UIBase);
    REGISTER_COMPONENT(UIStageResultStars, Component);
    REGISTER_COMPONENT(UISweepResult, Component);
    REGISTER_COMPONENT(UITotalResult, Component);
}
