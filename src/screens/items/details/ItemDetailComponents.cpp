#include "engine/object/Registration.h"
#include "screens/ScreenComponents.h"
#include "screens/items/details/UIOptionResult.h"
#include "screens/items/details/UIPopupEquipmentInfo.h"

void RegisterItemDetailComponents() {
    REGISTER_COMPONENT(UIOptionResult, Component);
    REGISTER_COMPONENT(UIPopupEquipmentInfo, Component);
}
