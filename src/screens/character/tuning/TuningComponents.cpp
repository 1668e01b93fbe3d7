/*
 * Registers the three components of the tuning page, each with its direct base class: Component
 * for the slot and the popup, UICharacterBase for the page. A changed base has to be changed here
 * too.
 */
#include "screens/ScreenComponents.h"

#include "engine/object/Registration.h"
#include "engine/ui/Slider.h"
#include "screens/character/tuning/UICharacterRebalance.h"
#include "screens/character/tuning/UICharacterRebalanceMainPopup.h"
#include "screens/equipment/UICharacterRebalanceTargetOptionPopup.h"
#include "screens/equipment/UIEquipEngraveInfoPopup.h"
#include "screens/equipment/UIEquipRebalancePopup.h"
#include "ui/cells/ItemCell.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UICounter.h"

void RegisterTuningComponents() {
    REGISTER_COMPONENT(UICharacterRebalanceSlot, Component);
    REGISTER_COMPONENT(UICharacterRebalanceMainPopup, Component);
    REGISTER_COMPONENT(UICharacterRebalance, UICharacterBase);
}
