/*
 * Chooses which hot deals are on offer and brings them to the player through a button and a
 * pop-up. OpenHotDeals is the one filter behind both. The button follows the open deal that ends
 * first and moves on when that one closes, while the checker opens the pop-up once for deals not
 * yet seen and then marks them.
 */
#include "screens/store/hotdeals/HotDeals.h"

#include "core/TimeHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Sort.h"
#include "engine/device/Purchases.h"
#include "screens/store/hotdeals/UIPopupHotdeal.h"
#include "state/Shorthands.h"
#include "state/events/HotdealInfo.h"
#include "tables/items/Hot_Deal_Table.h"
#include "ui/UIManager.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

// A deal counts as open while it is unbought, not yet ended by server time, and has a table row.
// Callers rely on this: they look up the returned tids in InfoDic and the table without a null
// check.
std::vector<std::string> OpenHotDeals() {
    const auto& deals = Player().HotdealInfo.InfoDic;
    const std::int64_t now = ExtensionMethod::ServerNow().Ticks();
    std::vector<std::string> open;
    if (!Purchases::Current().IsAvailable()) return open;
    for (const auto& [tid, deal] : deals)
        if (!deal.IsPurchased() && deal.EndTick > now && Tables().Hot_Deal_Table().TryGetData(tid))
            open.push_back(tid);
    // Later starts come first. The sort is stable, so deals with equal starts keep the order in
    // which InfoDic lists them.
    StableSort(open, [&](const std::string& a, const std::string& b) {
        return deals.Find(a)->StartTick > deals.Find(b)->StartTick;
    });
    return open;
}

std::string HotDealTime(const std::string& textTid, const std::string& dealTid) {
    const HotdealData* deal = Player().HotdealInfo.InfoDic.Find(dealTid);
    // A deal that is gone gets a zero span and so the same text as one that has ended.
    const TimeSpan left = deal ? ExtensionMethod::GetRemainTime(DateTime(deal->EndTick)) : TimeSpan();
    if (left.Ticks() <= 0) return ExtensionMethod::ToTableText("str_account_gameovertitle");
    // Hours come from the total seconds, so days aren't lost: 90061 seconds give 25 hours, 1
    // minute and 1 second.
    return ExtensionMethod::ToTableArgs(
        textTid, {static_cast<int>(left.TotalSeconds()) / 3600, left.Minutes(), left.Seconds()});
}

void HotdealButton::Show() {
    const auto open = OpenHotDeals();
    const auto first = std::ranges::min_element(
        open, {}, [](const std::string& tid) { return Player().HotdealInfo.InfoDic.Find(tid)->EndTick; });
    _tid = first == open.end() ? "" : *first;
    SetActive(!_tid.empty());
    if (!_tid.empty()) _timerRoutine.Restart(*this, Timer());
}

Routine HotdealButton::Timer() {
    // OpenHotDeals is asked anew each second, so a purchase stops the countdown just as the end
    // time does. Show then picks the next deal or hides the button.
    while (std::ranges::count(OpenHotDeals(), _tid)) {
        _timeTmp->SetText(HotDealTime("str_ui_deal_name_01", _tid));
        co_await RealSeconds(1);
    }
    Show();
}

void HotdealButton::OnClickButton() {
    if (!_tid.empty()) UIManager::Instance()->Show<UIPopupHotdeal>({{UIOption::Tid, _tid}});
}

// Of deals that began together the one for a hero comes first.
Routine HotdealPopupChecker::Check() {
    co_await NextFrame();
    HotdealInfo& deals = Player().HotdealInfo;
    auto unseen = OpenHotDeals();
    // Deals seen before are dropped first. Outside the lobby the check ends before UpdateCheck, so
    // the deals stay unseen for a later check.
    std::erase_if(unseen, [&](const std::string& tid) { return deals.IsChecked(tid); });
    if (unseen.empty() || !UIManager::Instance()->IsInSight("UILobby")) co_return;
    const auto newest = std::ranges::min_element(unseen, {}, [&](const std::string& tid) {
        // The smallest pair wins, and the negated start puts the newest first: starts 100 and 200
        // give -100 and -200, so 200 is taken. Equal starts are decided by the lower deal_trigger.
        return std::pair(-deals.InfoDic.Find(tid)->StartTick, Tables().Hot_Deal_Table()[tid]->deal_trigger);
    });
    const std::string tid = *newest;
    UIManager::Instance()->Show<UIPopupHotdeal>({{UIOption::Tid, tid}});
    deals.UpdateCheck();
}
