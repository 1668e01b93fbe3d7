/*
 * Offers new goods in a store for a price and sends the request when the player agrees. Show takes
 * the store's row from the options and keeps it in `_data`; Refresh, IsTooDear and the button read
 * it without a test, so Show has to come first. The answer to the request redraws the store
 * screen, if there is one, and closes the pop-up.
 */
#include "screens/store/popups/UIPopupStoreRefresh.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "screens/store/UIStore.h"
#include "state/Shorthands.h"
#include "tables/items/Store_Option_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIPopupStoreRefresh::Show(const UIOptions& options) {
    UIPopup::Show(options);
    const Value store = options.Get(UIOption::Data);
    _data = store.IsAbsent() ? nullptr : store.Get<const Store_Option_TableData*>();
    // Without a row it closes before Refresh, which would dereference `_data`.
    if (!_data) return Close(true);
    Refresh();
}

void UIPopupStoreRefresh::Refresh() {
    using namespace ExtensionMethod;
    const std::string icon = GameInfoManager::GetCostData(_data->refresh_item, _data->refresh_cost_type);
    for (const auto& image : {_costImg, _currentImg}) SetSprite(*image, icon);
    _costTxt->SetText(ToText(Player().GetRefreshCost(*_data)));
    SetColor(*_costTxt, IsTooDear() ? "#FF6B5E" : "#F0F3FC");
    _currentTxt->SetText(ToText(Player().GetAmount(_data->refresh_item), "N0"));
    _refreshInfo->SetText(ToTableArgs("str_s_refresh_info_02",
                                      {Player().CheckRemainRefreshCount(_data->tid), _data->refresh_limit}));
}

bool UIPopupStoreRefresh::IsTooDear() const {
    // Holding exactly the cost is enough: with a cost of 50, 49 held is too dear and 50 is not.
    return Player().GetAmount(_data->refresh_item) < Player().GetRefreshCost(*_data);
}

void UIPopupStoreRefresh::OnClickRefreshButton() {
    if (IsTooDear()) return Toast("str_ui_shop_failed_enoughgoods");
    Session().RequestStoreRefreshStore(_data->tid, Guard(this, [this](JToken) {
                                           if (auto* store = UIManager::Instance()->GetUI<UIStore>())
                                               store->Redraw();
                                           Close(true);
                                       }));
}
