/*
 * Registers the component classes of the inventory and its popups with the engine, each with its
 * base class. Headers such as DecompositionPopups.h merely forward-declare the types of their
 * fields, like ItemCell and UICounter, so the full headers are included here to make those types
 * complete where the macros expand.
 */
#include "engine/object/Registration.h"
#include "engine/ui/Image.h"
#include "screens/ScreenComponents.h"
#include "screens/equipment/UIEquipmentTierFilter.h"
#include "screens/items/UIInventory.h"
#include "screens/items/UIPopupUseBox.h"
#include "screens/items/details/UIItemPopupNavigation.h"
#include "screens/items/details/UIPopupEquipmentInfo.h"
#include "screens/items/inventory/DecompositionPopups.h"
#include "screens/items/inventory/UIInventoryFilter.h"
#include "screens/items/inventory/UIInventoryItemInfo.h"
#include "screens/items/inventory/UIInventoryTab.h"
#include "ui/cells/ItemCell.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/lists/UITabMenu.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UICounter.h"
#include "ui/widgets/UIItemFilterButtons.h"
#include "ui/widgets/UIToggleButtonBase.h"

// The second argument is the base that the class is declared with: the two decomposition popups
// are plain components, for example, and not a UIPopup.
void RegisterInventoryComponents() {
    REGISTER_COMPONENT(UIInventory, UIBase);
    REGISTER_COMPONENT(UIInventoryItemInfo, Component);
    REGISTER_COMPONENT(UIInventoryTab, Component);
    REGISTER_COMPONENT(UIInventoryFilterButton, UIFilterButtonBase);
    REGISTER_COMPONENT(UIInventoryFilter, Component);
    REGISTER_COMPONENT(UIInventoryDecompositionRewardPopup, Component);
    REGISTER_COMPONENT(UIInventoryDecompositionAmountPopup, Component);
    REGISTER_COMPONENT(UIPopupUseBox, UIPopup);
}
