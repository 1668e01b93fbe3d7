#include "engine/object/Registration.h"
#include "screens/ScreenComponents.h"
#include "screens/items/DecompositionRewardCell.h"
#include "screens/items/UIInventory.h"
#include "screens/items/UIPopupUseBox.h"
#include "ui/cells/ItemCell.h"

void RegisterItemScreenComponents() {
    REGISTER_COMPONENT(UIInventory, UIBase);
    REGISTER_COMPONENT(DecompositionRewardCell, ScrollCell);
    REGISTER_COMPONENT(UIPopupUseBox, UIPopup);
}
