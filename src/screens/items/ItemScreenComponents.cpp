/*
 * Enters the component classes of the item screens in the engine's registry, each together with a
 * more general type: ScrollCell for the two list cells, UIPopup for the preset screen and
 * Component for the two cells that belong to it.
 */
#include "engine/object/Registration.h"
#include "engine/ui/Image.h"
#include "screens/ScreenComponents.h"
#include "screens/items/ChoiceItemCell.h"
#include "screens/items/DecompositionRewardCell.h"
#include "screens/items/UIQuickEquipPresetUI.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/RankerProfile.h"
#include "ui/cells/UITeamSlot.h"
#include "ui/lists/UIUseBoxCounter.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIToggleButtonBase.h"

void RegisterItemScreenComponents() {
    REGISTER_COMPONENT(DecompositionRewardCell, ScrollCell);
    REGISTER_COMPONENT(UIQuickEquipPresetUI, UIPopup);
    REGISTER_COMPONENT(UIQuickEquipPresetCharacterCell, Component);
    REGISTER_COMPONENT(UIQuickEquipPresetCharacterCellEquipCell, Component);
    REGISTER_COMPONENT(ChoiceItemCell, ScrollCell);
}
