/*
 * Presents goods that cost nothing or money, and starts their purchase. StoreOffer takes the row
 * of the goods from the options, closes the pop-up if there is none, and otherwise calls the
 * UpdateUI of the derived pop-up. The purchase is shared as well: a row of type "cash" goes
 * through PaidProduct, and other types go through a request to the server. UpdateUI and
 * OnClickPurchase both read the row unchecked, so they rely on Show having found it.
 */
#include "screens/store/popups/StoreOffers.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "screens/heroes/costumes/UISkinPage.h"
#include "screens/store/PaidPurchase.h"
#include "screens/store/StoreCells.h"
#include "screens/store/StoreRules.h"
#include "screens/store/UIStore.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/heroes/Costume_Table.h"
#include "tables/items/Attendance_Reward_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Store_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/RewardRow.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;
using namespace ExtensionMethod;

void StoreOffer::Show(const UIOptions& options) {
    UIPopup::Show(options);
    const Value goods = options.Get(UIOption::Data);
    _data = goods.IsAbsent() ? nullptr : goods.Get<const Store_TableData*>();
    _data ? UpdateUI() : Close(true);
}

void StoreOffer::OnClickPurchase() {
    // Only the type "none" is weighed against the player's stock here. A price of 0 passes with
    // any stock, since 0 is not less than 0.
    if (_data->purchase_type == "none" && Player().GetAmount(_data->material_01) < _data->material_01_value)
        return Toast("str_ui_shop_failed_enoughgoods");
    if (!StoreRules::HasRoomFor(*_data)) return;
    // The callbacks below hold this function rather than the pop-up, because they run after this
    // method has returned.
    const std::function<void()> close = Guard(this, [this] { Close(true); });
    if (_data->purchase_type == "cash")
        return PaidProduct{_data->tid, _data->expired_time, true}.Buy(
            [close] {
                // The first callback closes the pop-up before the store finishes the purchase; the
                // second one only closes it.
                close();
                UIStore::CompletePurchase();
            },
            close);
    Session().RequestStoreUseStore(_data->tid, 1, _data->store_type, [close](JToken) {
        // The store may not be open by the time the reply comes, so it is looked up then and may
        // be null.
        if (auto* store = UIManager::Instance()->GetUI<UIStore>()) store->Redraw();
        close();
    });
}

void StoreOffer::ShowPicture(Image& image) const {
    const auto* item = StoreRules::FirstItemOf(*_data);
    const std::string& picture = _data->product_popup_image;
    // The item's icon stands in only when the goods name no picture and have a first item.
    SetSprite(image, picture.empty() && item ? item->icon_id : picture);
}

void UIPopupStoreBuyInfo::UpdateUI() {
    _productName->SetText(ToTableText(_data->product_str));
    _itemExplain->SetText(ToTableText(_data->product_str_desc));
    ShowPicture(*_productImg);
    _productCount->SetText(StoreRules::LimitOf(*_data));
    _uiStoreCost->InitData(*_data);
    _rewards->ShowGroup(_data->product);
    // Only the first daily row counts. Goods without one hide the whole area, and its reward row
    // is left unfilled.
    const auto* day = ItemAt(Tables().Attendance_Reward_Table().GetDatas(_data->tid), 0);
    _dailyRewardArea->SetActive(day != nullptr);
    if (day) _dailyRewards->ShowGroup(day->attendance_reward);
}

void UIPopupStoreSubscribe::UpdateUI() {
    UIPopupStoreBuyInfo::UpdateUI();
    // The base has filled the rest; this mark appears for the one product that the design table
    // names.
    _deleteADObj->SetActive(_data->tid == Define("qn_store_month_product").opt_01_str);
}

void UISkinInfoPopup::Show(const UIOptions& options) {
    const Value costume = options.Get(UIOption::Data), goods = options.Get(UIOption::Data2);
    _costume = costume.IsAbsent() ? nullptr : costume.Get<const Costume_TableData*>();
    // The base reads its goods from Data, which holds the costume here, so they are passed on
    // under that key. With either one missing it gets empty options and closes. The costume must
    // be set first, because the base calls UpdateUI, which dereferences it.
    StoreOffer::Show(_costume && !goods.IsAbsent() ? UIOptions{{UIOption::Data, goods}} : UIOptions());
}

void UISkinInfoPopup::UpdateUI() {
    ShowPicture(*_mainImg);
    _nameTMP->SetText(ToTableText(_data->product_str));
    _infoTMP->SetText(_data->product_str_desc.empty() ? "" : ToTableText(_data->product_str_desc));
    _uiStoreCost->InitData(*_data);
    const std::string& hero = _costume->costume_character;
    // A hero without a row leaves the portrait and the name as they were.
    if (const auto* row = Tables().Character_PC_Table().TryGetData(hero)) {
        SetSprite(*_characterImg, row->char_icon_square_02);
        _characterNameTMP->SetText(ToTableText(row->str));
    }
    // This tells whether the player has the hero who wears the costume, not the costume itself.
    _ownedTMP->SetText(ToTableText(Player().CharacterInfo.HasSarn(hero) ? "str_ui_costume_button_02"
                                                                        : "str_ui_costume_button_03"));
}

void UISkinInfoPopup::OnClickInfo() { UISkinPage::ShowPreview(*_costume); }
