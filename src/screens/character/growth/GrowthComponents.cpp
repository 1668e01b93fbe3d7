/*
 * Makes the classes of the growth pages known to the engine, pairing each with the base class it
 * is registered under. Two are pages on UICharacterBase, one is a popup on UIBase and the other
 * five are plain components. Only the component base is named: the pointer handlers that
 * UIExpItemSlot also implements do not appear here.
 */
#include "screens/ScreenComponents.h"

#include "engine/object/Registration.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "screens/character/growth/AwakenWidgets.h"
#include "screens/character/growth/UICharacterAwaken.h"
#include "screens/character/growth/UICharacterGrowth.h"
#include "screens/character/growth/UIExpItemSlot.h"
#include "screens/character/growth/UIReinforceResultUI.h"
#include "screens/team/UICharacterLimitIcon.h"
#include "ui/cells/ItemCell.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/lists/ScrollAnimationStopper.h"
#include "ui/panels/StatText.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIAmount.h"

void RegisterGrowthComponents() {
    REGISTER_COMPONENT(UIExpItemSlot, Component);
    REGISTER_COMPONENT(UICharacterGrowth, UICharacterBase);
    REGISTER_COMPONENT(UICharacterAwaken, UICharacterBase);
    REGISTER_COMPONENT(UIReinforceResultUI, UIBase);
    REGISTER_COMPONENT(UICharacterAwakenNode, Component);
    REGISTER_COMPONENT(UICharacterAwakenDescPopup, Component);
    REGISTER_COMPONENT(UICharacterAwakenIcon, Component);
    REGISTER_COMPONENT(UICharacterAwakenStrikerEffectDesc, Component);
}
