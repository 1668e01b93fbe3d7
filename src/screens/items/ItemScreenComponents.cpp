#include "engine/object/Registration.h"
#include "screens/ScreenComponents.h"
#include "screens/items/UIInventory.h"

void RegisterItemScreenComponents() { REGISTER_COMPONENT(UIInventory, UIBase); }
