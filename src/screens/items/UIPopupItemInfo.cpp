/*
 * Takes the item's id and the Bool flag, false when absent, from the options and lets the inner
 * panel draw them.
 */
#include "screens/items/UIPopupItemInfo.h"

#include "screens/items/details/ItemPopup.h"

void UIPopupItemInfo::Show(const UIOptions& options) {
    UIPopup::Show(options);
    _uiItemPopup->ShowUI(ItemPopup::IdIn(options), options.Get(UIOption::Bool).Get(false));
}
