#include "engine/object/Registration.h"
#include "engine/ui/Image.h"
#include "screens/ScreenComponents.h"
#include "screens/items/inventory/UIInventoryFilter.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterInventoryComponents() {
    REGISTER_COMPONENT(UIInventoryFilterButton, UIFilterButtonBase);
    REGISTER_COMPONENT(UIInventoryFilter, Component);
}
