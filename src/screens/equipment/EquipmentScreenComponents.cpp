/*
 * Registers the classes of the equipment screens with the object system, each together with its
 * base. Only the result screen is registered as a UIBase; the filter and the two popups are plain
 * components.
 */
#include "engine/object/Registration.h"
#include "engine/ui/Slider.h"
#include "screens/ScreenComponents.h"
#include "screens/equipment/UICharacterRebalanceTargetOptionPopup.h"
#include "screens/equipment/UIEquipRebalancePopup.h"
#include "screens/equipment/UIEquipReinforceResultUI.h"
#include "screens/equipment/UIEquipmentTierFilter.h"
#include "screens/items/inventory/UIInventoryFilter.h"
#include "ui/cells/UIEquipAwakenIcon.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/panels/UIEquipStatText.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterEquipmentScreenComponents() {
    REGISTER_COMPONENT(UIEquipmentTierFilter, Component);
    REGISTER_COMPONENT(UIEquipReinforceResultUI, UIBase);
    REGISTER_COMPONENT(UIEquipRebalancePopup, Component);
    REGISTER_COMPONENT(UICharacterRebalanceTargetOptionPopup, Component);
}
