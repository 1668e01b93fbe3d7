/*
 * Registers the classes of the limit break page with the engine, each under its base: the page
 * under UICharacterBase, the scene object under CameraProp, and the slot and detail popup as plain
 * components.
 */
#include "screens/ScreenComponents.h"

#include "engine/object/Registration.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "screens/character/limit/UICharacterLimitObject.h"
#include "screens/character/limit/UICharacterLimitbreak.h"
#include "screens/character/limit/UICharacterLimitbreakDetailPopup.h"
#include "ui/cells/ItemCell.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterLimitComponents() {
    REGISTER_COMPONENT(UICharacterLimitObject, CameraProp);
    REGISTER_COMPONENT(UICharacterLimitSlot, Component);
    REGISTER_COMPONENT(UICharacterLimitbreakDetailPopup, Component);
    REGISTER_COMPONENT(UICharacterLimitbreak, UICharacterBase);
}
