/*
 * Sells a season pass, alone or with premium rewards, and holds two smaller parts that describe a
 * pass and add experience. The pop-up picks a product for each of its two cells from the player's
 * BuyType. A cell shows the product and, on a tap, fetches the server time, checks the sale again
 * and starts the payment. When the purchase has been completed, the cell calls the pop-up, which
 * redraws both cells and then tells the screen that opened it.
 */
#include "screens/store/pass/UIPopupBuySeasonPass.h"

#include "core/Call.h"
#include "core/TimeHelpers.h"
#include "core/text/TextHelpers.h"
#include "net/RestApiManager.h"
#include "screens/store/PaidPurchase.h"
#include "screens/store/StoreRules.h"
#include "screens/store/UIStore.h"
#include "state/Shorthands.h"
#include "state/events/EventInfo.h"
#include "state/helpers/RewardHelpers.h"
#include "tables/items/Pass_Reward_Table.h"
#include "tables/items/Pass_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCellData.h"
#include "ui/cells/RewardCell.h"
#include "ui/cells/RewardRow.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;
using ExtensionMethod::ToTableText;

namespace {

// A pass can't be bought in its last two hours.
constexpr TimeSpan LastSale = TimeSpan::FromHours(2);

// The premium pass covers every product of the group; otherwise the types must match. With BuyType
// "normal" the "normal" product is owned and "discount" is not.
bool IsOwned(const PassData& progress, const Pass_TableData& product) {
    return progress.BuyType == "premium" || progress.BuyType == product.pass_type;
}

DateTime EndOfSales(const Pass_TableData& pass) {
    // The first three values go to DateTime in order. A shorter list gives a default DateTime, and
    // GetPassExp compares that with the present time.
    const auto& end = pass.pass_sales_end;
    return end.size() >= 3 ? DateTime(end[0], end[1], end[2]) : DateTime();
}

}  // namespace

void SeasonPassBuyCell::Init() {
    _recycleScroll->Init();
    for (const auto& cell : _recycleScroll->GetCellToList<RewardCell>()) cell->SetData(_dataList);
}

void SeasonPassBuyCell::Show(const std::string& productTid) {
    // Stored before the checks below, so a later tap refers to this product even if nothing could
    // be drawn.
    _tid = productTid;
    const auto* product = Tables().Pass_Table().TryGetData(productTid);
    const PassData* progress = product ? Player().EventInfo.GetPassData(product->group_id) : nullptr;
    if (!progress) return;
    const auto& levels = Tables().Pass_Reward_Table();
    // The plain pass lists what its levels give; other products show the extra premium reward in
    // its place.
    const bool isPassAlone = product->pass_type == "normal", isOwned = IsOwned(*progress, *product);
    // Only the first row of the premium group counts. Without one the reward row is hidden.
    const auto* extra = ItemAt(levels.GetDatasByGroupId(product->pass_premium_reward_group), 0);
    _rewards->SetActive(!isPassAlone && extra);
    if (!isPassAlone && extra)
        isOwned ? _rewards->ShowGroup(extra->premium_reward) : _rewards->ShowComing(extra->premium_reward);

    _dataList.clear();
    for (const auto* level : levels.GetDatasByGroupId(product->pass_reward_group)) {
        auto rewards = Utils::ToItemCellDatas(level->paid_reward);
        // Rewards of paid levels already taken skip ReplaceOwned and stay as the table lists them;
        // only those still to come go through it.
        if (!progress->Premium.Contains(level->pass_lv)) Utils::ReplaceOwned(rewards);
        for (const auto& reward : rewards)
            _dataList.push_back(std::make_shared<RewardCellData>(RewardCellData{
                .Tid = reward->Tid, .ItemType = reward->ItemType, .Amount = reward->RewardAmount}));
    }
    _recycleScroll->SetActive(isPassAlone);
    if (isPassAlone) _recycleScroll->ActivateCells(static_cast<int>(_dataList.size()));
    _priceTmp->SetText(
        ExtensionMethod::ToTableArgs("str_s_button_bay_05", {StoreRules::Money(product->pass_price)}));
    _purchaseBefore->SetActive(!isOwned);
    _purchaseAfter->SetActive(isOwned);
}

void SeasonPassBuyCell::OnClickBuyPassButton() {
    // Buy compares with NowTime, so the server time is fetched first.
    if (!_tid.empty() && PaidProduct::CanPay()) Session().RequestGetNowTime(Guard(this, [this] { Buy(); }));
}

void SeasonPassBuyCell::Buy() {
    // Product and progress are looked up again, because they may have changed while the time was
    // fetched.
    const auto* product = Tables().Pass_Table().TryGetData(_tid);
    const PassData* progress = product ? Player().EventInfo.GetPassData(product->group_id) : nullptr;
    if (!progress) return;
    // For a pass that ends at 12:00, a purchase at exactly 10:00 still goes through, and one after
    // that is refused.
    if (Player().NowTime() > DateTime(progress->End) - LastSale) return Toast("str_ui_pass_paid_error_01");
    if (IsOwned(*progress, *product)) return Toast("str_ui_pass_paid_error_02");
    PaidProduct{.tid = _tid}.Buy(
        [bought = OnPurchase] { UIStore::CompletePurchase().WhenEnded([bought](bool) { Call(bought); }); });
}

void UIPopupBuySeasonPass::Init() {
    UIBase::Init();
    for (const auto& cell : {_normalPassCell, _premiumPassCell}) {
        cell->Init();
        cell->OnPurchase = Guard(this, [this] { OnPassPurchase(); });
    }
}

void UIPopupBuySeasonPass::Show(const UIOptions& options) {
    const Value pass = options.Get(UIOption::GroupId), bought = options.Get(UIOption::Action);
    // Replaced on each opening, so the callback of an earlier caller isn't kept.
    _onPassPurchased = bought.IsAbsent() ? nullptr : bought.Get<std::function<void()>>();
    _groupId = pass.IsAbsent() ? "" : pass.Get<std::string>();
    UpdateUI();
}

// Who owns the pass is offered the premium rewards alone, for less.
void UIPopupBuySeasonPass::UpdateUI() {
    const PassData* progress = Player().EventInfo.GetPassData(_groupId);
    if (!progress) return;
    // With products "normal", "premium" and "discount", a player on "free" sees the first two.
    // Once BuyType is "normal", the second cell changes to "discount". On "premium" it stays at
    // "premium" and both cells show as owned.
    const std::string_view premium = progress->BuyType == "normal" ? "discount" : "premium";
    for (const std::string& tid : Tables().Pass_Table().GetTidListByGroupId(_groupId)) {
        const std::string& type = Tables().Pass_Table()[tid]->pass_type;
        if (type == "normal") _normalPassCell->Show(tid);
        if (type == premium) _premiumPassCell->Show(tid);
    }
}

void UIPopupBuySeasonPass::OnPassPurchase() {
    // The cells are redrawn from the new progress before the opener hears of the purchase.
    UpdateUI();
    Call(_onPassPurchased);
}

void SarnPassDescPopup::Show(const UIOptions& options) {
    UIPopup::Show(options);
    const Value tid = options.Get(UIOption::Tid);
    const std::string pass = tid.IsAbsent() ? "" : tid.Get<std::string>();
    _name->SetText(ToTableText("str_ui_pass_notice_popup_01"));
    // The kind is read from the tid itself, with "hopae" tried first. A tid with neither word
    // leaves the description as it was.
    if (pass.find("hopae") != std::string::npos)
        _description->SetText(ToTableText("str_ui_pass_notice_02"));
    else if (pass.find("character") != std::string::npos)
        _description->SetText(ToTableText("str_ui_pass_notice_01"));
}

void SarnPassExp::GetPassExp(int exp) {
    const DateTime now = ExtensionMethod::ServerNow();
    for (const auto* pass : Tables().Pass_Table().GetPassDataList()) {
        const PassData* progress = Player().EventInfo.GetPassData(pass->group_id);
        // The levels are looked up under "reward_" plus the group, and their number serves as the
        // highest level.
        const auto& levels = Tables().Pass_Reward_Table().GetDatasByGroupId("reward_" + pass->group_id);
        // With 30 levels, a pass at Level 29 still gets experience and one at 30 doesn't. Each
        // pass that qualifies gets the full amount in its own request.
        if (progress && EndOfSales(*pass) > now && progress->Level != std::ssize(levels))
            Session().AddPassExp(pass->group_id, exp);
    }
}
