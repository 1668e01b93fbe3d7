/*
 * Registers the components of the equipment page with the engine, each together with its base
 * class.
 */
#include "screens/ScreenComponents.h"

#include "engine/object/Registration.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Image.h"
#include "screens/character/equip/EquipPopups.h"
#include "screens/character/equip/EquipWidgets.h"
#include "screens/character/equip/UICharacterEquip.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/panels/StatText.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIToggleButtonBase.h"

void RegisterEquipTabComponents() {
    REGISTER_COMPONENT(UICharacterEquipItem, Component);
    REGISTER_COMPONENT(UICharacterEquipActiveSetUI, Component);
    // The base named here has to match the class declaration: this one derives from CameraProp and
    // the page itself from UICharacterBase, while the others derive straight from Component.
    REGISTER_COMPONENT(UICharacterEquipObject, CameraProp);
    REGISTER_COMPONENT(UICharacterEquipDetailStatPopup, Component);
    REGISTER_COMPONENT(UIRecommendEquipPopupButton, Component);
    REGISTER_COMPONENT(UIRecommendEquipPopup, Component);
    REGISTER_COMPONENT(UICharacterEquip, UICharacterBase);
}
