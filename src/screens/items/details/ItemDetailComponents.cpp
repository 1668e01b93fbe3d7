/*
 * Registers the components that make up the item details: the popup and its panels, the parts
 * inside a panel, the list of places where an item is found, and the equipment windows. Each entry
 * names a component and, beside it, the type it builds on.
 */
#include "engine/object/Registration.h"
#include "engine/ui/Image.h"
#include "screens/ScreenComponents.h"
#include "screens/items/UIPopupItemInfo.h"
#include "screens/items/details/ItemPopup.h"
#include "screens/items/details/ItemPopupCells.h"
#include "screens/items/details/UIHopaeReinforceEffect.h"
#include "screens/items/details/UIItemPopupNavigation.h"
#include "screens/items/details/UIOptionResult.h"
#include "screens/items/details/UIPopupEquipmentInfo.h"
#include "screens/items/details/UIPopupSelectStat.h"
#include "ui/cells/ItemCell.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/panels/ItemStatText.h"
#include "ui/panels/UIEquipStatText.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterItemDetailComponents() {
    REGISTER_COMPONENT(UIPopupItemInfo, UIPopup);
    // This one chooses between two ItemPopup panels; the panel in use then fills the parts
    // registered below.
    REGISTER_COMPONENT(UIItemPopup, UIBase);
    REGISTER_COMPONENT(ItemPopup, UIBase);
    // The base of the eight parts that follow. ItemPopup::Show finds its parts through this type,
    // so a new kind of part belongs here with the same base.
    REGISTER_COMPONENT(ItemPopupCell, Component);
    REGISTER_COMPONENT(ItemPopupCountableInfoCell, ItemPopupCell);
    REGISTER_COMPONENT(ItemPopupDescriptionCell, ItemPopupCell);
    REGISTER_COMPONENT(ItemPopupEffectCell, ItemPopupCell);
    REGISTER_COMPONENT(ItemPopupEquipmentInfoCell, ItemPopupCell);
    REGISTER_COMPONENT(ItemPopupEquipmentStatInfoCell, ItemPopupCell);
    REGISTER_COMPONENT(ItemPopupEquipmentStatMainOptionCell, ItemPopupCell);
    REGISTER_COMPONENT(ItemPopupEquipmentStatSubOptionCell, ItemPopupCell);
    REGISTER_COMPONENT(ItemPopupEquipmentEngraveCell, ItemPopupCell);

    REGISTER_COMPONENT(UIItemPopupNavigation, UIBase);
    REGISTER_COMPONENT(ItemPopupNavigationCell, ScrollCell);
    REGISTER_COMPONENT(ItemPopupNavigationCellLock, UIContentLcok);

    REGISTER_COMPONENT(UIHopaeReinforceEffect, Component);
    REGISTER_COMPONENT(UIOptionResult, Component);
    REGISTER_COMPONENT(UIPopupEquipmentInfo, Component);
    REGISTER_COMPONENT(UIPopupSelectStat, UIPopup);
}
