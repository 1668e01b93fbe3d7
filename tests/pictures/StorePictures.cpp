#include "pictures/Pictures.h"

#include "screens/store/popups/UIPopupPurchaseGoods.h"
#include "screens/store/popups/UIPopupRefresh.h"

PICTURE(UIPopupPurchaseGoods) { Show<UIPopupPurchaseGoods>({{UIOption::Tid, "i_action_point"}}); }

PICTURE(UIPopupRefresh) {
    Show<UIPopupRefresh>({{UIOption::Desc, "str_ui_pvp_refresh_02"},
                          {UIOption::Tid, "i_cash"},
                          {UIOption::Count, 20},
                          {UIOption::Current, 1},
                          {UIOption::Max, 5}});
}
