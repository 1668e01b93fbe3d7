/*
 * Shows one open hot deal per page, with its rewards, price and countdown, and sells it. The list
 * of tids comes from OpenHotDeals, and _selectedIndex points into it. Each change of page goes
 * through ChangePopup, which clamps the index, fills the widgets and restarts the timer. An update
 * of the deals rebuilds the list while keeping the same deal in sight where it can.
 */
#include "screens/store/hotdeals/UIPopupHotdeal.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "screens/store/PaidPurchase.h"
#include "screens/store/StoreRules.h"
#include "screens/store/UIStore.h"
#include "screens/store/hotdeals/HotDeals.h"
#include "state/Shorthands.h"
#include "state/events/HotdealInfo.h"
#include "tables/items/Hot_Deal_Table.h"
#include "tables/items/Reward_Table.h"
#include "ui/cells/RewardCell.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/lists/UIPaging.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIPopupHotdeal::Init() {
    UIBase::Init();
    _recycleScroll->Init();
    // The reward cells read _cellDataList directly, so ChangePopup changes its contents and keeps
    // the list object.
    for (const auto& cell : _recycleScroll->GetCellToList<RewardCell>()) cell->SetData(_cellDataList);
    Player().HotdealInfo.OnHotdealUpdated.Add(this, &UIPopupHotdeal::RefreshHotdeal);
}

void UIPopupHotdeal::Show(const UIOptions& options) {
    UpdateData();
    if (_dataList.empty()) return Close(true);
    // Index wins over Tid when both are given. A Tid that isn't among the open deals leads to the
    // first page.
    const Value index = options.Get(UIOption::Index), tid = options.Get(UIOption::Tid);
    const auto wanted =
        tid.IsAbsent() ? _dataList.end() : std::ranges::find(_dataList, tid.Get<std::string>());
    if (!index.IsAbsent())
        ChangePopup(index.Get<int>());
    else
        ChangePopup(wanted == _dataList.end() ? 0 : static_cast<int>(wanted - _dataList.begin()));
}

void UIPopupHotdeal::UpdateData() {
    _dataList = OpenHotDeals();
    _uiPaging->ActivateCell(static_cast<int>(_dataList.size()));
}

void UIPopupHotdeal::RefreshHotdeal() {
    // A hidden pop-up skips the update, since Show builds the list anew anyway.
    if (!ActiveInHierarchy()) return;
    // The tid is read before UpdateData, because an index may mean another deal afterwards. With
    // A, B, C and C shown at 2, losing A moves C to 1. If C itself goes, the index stays 2 and
    // ChangePopup clamps it to 1.
    const std::string shown = Selected();
    UpdateData();
    const auto place = std::ranges::find(_dataList, shown);
    if (place != _dataList.end()) _selectedIndex = static_cast<int>(place - _dataList.begin());
    _dataList.empty() ? Close(true) : ChangePopup(_selectedIndex);
}

std::string UIPopupHotdeal::Selected() const { return ItemAt(_dataList, _selectedIndex); }

void UIPopupHotdeal::ChangePopup(int index) {
    if (_dataList.empty()) return;
    // The index must be set before Selected is called below. The table row exists because
    // OpenHotDeals leaves out deals without one.
    _selectedIndex = std::clamp(index, 0, static_cast<int>(_dataList.size()) - 1);
    const Hot_Deal_TableData& deal = *Tables().Hot_Deal_Table()[Selected()];
    _titleTmp->SetText(ExtensionMethod::ToTableText(deal.deal_str));
    ExtensionMethod::SetSprite(*_mainImage, deal.deal_img);
    _priceTmp->SetText(
        ExtensionMethod::ToTableArgs("str_s_button_bay_05", {StoreRules::Money(deal.use_cost)}));
    _cellDataList.clear();
    for (const Reward_TableData* reward : Tables().Reward_Table().GetDatas(deal.deal_reward))
        _cellDataList.push_back(std::make_shared<RewardCellData>(RewardCellData{
            .Tid = reward->item_tid, .ItemType = reward->item_type, .Amount = reward->item_min}));
    _recycleScroll->ActivateCells(static_cast<int>(_cellDataList.size()));
    _uiPaging->UpdateCell(_selectedIndex);
    _timerRoutine.Restart(*this, Timer());
}

// A deal that ends stays in sight and says so.
Routine UIPopupHotdeal::Timer() {
    while (true) {
        // Only the text is renewed here; the list is left alone, so the page stays when its time
        // is up.
        _timeTmp->SetText(HotDealTime("str_ui_deal_remain_time_01", Selected()));
        co_await RealSeconds(1);
    }
}

void UIPopupHotdeal::OnClickArrow(int direction) {
    const int target = _selectedIndex + direction;
    // Paging stops at both ends and doesn't wrap around.
    if (target < 0 || target >= std::ssize(_dataList)) return;
    ChangePopup(target);
    _recycleScroll->FocusLine(0);
}

void UIPopupHotdeal::OnClickPurchase() {
    // The tid is copied because the answer comes later, when another page may be in sight.
    const std::string tid = Selected();
    if (tid.empty() || !PaidProduct::CanPay()) return;
    Session().RequestGetNowTime([tid] {
        const HotdealData* deal = Player().HotdealInfo.InfoDic.Find(tid);
        // Checked against the time just fetched from the server, so a page left open past the
        // deal's end can't start a payment.
        if (!deal || deal->EndTick < Player().NowTime().Ticks()) return Toast("str_ui_deal_purchase_cant_01");
        // Neither callback holds this pop-up, so the purchase can finish after it has closed.
        PaidProduct{.tid = tid}.Buy([] {
            Session().RequestHotdealGetData();
            UIStore::CompletePurchase();
        });
    });
}
