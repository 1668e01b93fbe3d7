/*
 * Loads, refills and uses the stores, and keeps the game's clock in step with the server's. Store
 * replies end in SettingStoreItemsInfo, which writes the reset times, purchase counts and offers
 * into the player's state. CheckNowResetStore compares those reset times with the current ones to
 * find out whether a new day has begun, and starts the refills that depend on it. A weekly refresh
 * for the clan hangs on the same check.
 */
#include "net/RestApiManager.h"
#include "core/Call.h"
#include "core/TimerManager.h"
#include "net/Replies.h"
#include "state/clan/ClanInfo.h"
#include "state/items/StoreInfo.h"
#include "tables/TableManager.h"
#include "tables/items/Store_Table.h"
#include "ui/UIBase.h"
#include "ui/UIManager.h"

namespace {

// The store's state has its times as texts of ticks.
void ReadResetTime(const ServerMap& stores, std::string_view key, DateTime& time) {
    // A missing time leaves the old value as it is, so a partial reply does not erase a known
    // reset.
    if (const JToken ticks = ExtensionMethod::Member(stores[key], "S")) time = TimeIn(ticks);
}

StoreInfo OfferOf(const std::string& storeTid, JToken token) {
    const auto offer = ServerMap::Of(token);
    StoreInfo store{storeTid};
    offer.Read("R", store.RefreshCount);
    for (const auto& tid : ItemsOf(At(offer["IS"], {"SS"}))) {
        // Goods that the table does not know are skipped, and so are repeats: a, b, a gives a, b
        // in the server's order. Rows are compared by address, which works as they all come from
        // the same table.
        const auto* goods =
            TableManager::Instance()->Store_Table().GetItemDataByTid(ExtensionMethod::PlainText(&tid));
        if (goods && std::ranges::count(store.StoreItemList, goods) == 0)
            store.StoreItemList.push_back(goods);
    }
    return store;
}

ReplyAction SetClock() {
    // The capture runs when the action is built, before the request goes out. The server's time is
    // thus paired with the moment of asking; reading the clock inside the body would pair it with
    // the reply's arrival. Each request needs an action of its own for this.
    return [askedAt = Clock::UnscaledTime()](JToken reply) {
        const DateTime now = TimeIn(At(reply, {"result", "now"}));
        PlayerState().SetNowTime(now);
        TimerManager::Instance()->SetServerNow(now, askedAt);
    };
}

}  // namespace

RestRequest RestApiManager::RequestStoreGetData(std::function<void(bool isEmpty, JToken state)> done) {
    return Ask(Needs::Login, "store/getdata", [done](JToken reply) {
        // Nothing is stored here. The stores count as empty when they have no daily reset time,
        // and done gets them either way.
        const JToken stores = At(reply, {"result", "M"});
        Call(done, ExtensionMethod::IsNullOrEmpty(At(stores, {"D", "S"})), stores);
    });
}

RestRequest RestApiManager::ResponseStoreAllRefreshStore(const Tids& storeTids, bool isDaily, OnReply done) {
    return Post(Needs::Login, "store/allrefreshstore", {{"options", ToJsonText(storeTids)}},
                [this, isDaily, done](JToken reply) {
                    // Only the first entry of the reply is read. The state is updated before done
                    // is called with the same stores.
                    const JToken stores = At(NthOf(EntryListOf(reply), 0), {"Item", "storeinfo", "M"});
                    SettingStoreItemsInfo(stores, isDaily);
                    Call(done, stores);
                });
}

RestRequest RestApiManager::RequestStoreRefreshStore(Text storeTid, OnReply done) {
    return Post(Needs::Login, "store/refreshstore", {{"option", storeTid}}, Entries().Then(done));
}

RestRequest RestApiManager::RequestStoreUseStore(Text entryTid, int count, Text storeType, OnReply done) {
    using enum Consts::QUEST_CONDITION_TYPE;
    Fields body{{"store", entryTid}, {"count", ToText(count)}};
    // At most one of these matches, since all test the same text. "cook" reports both the cooking
    // and the gold spent, "craft" only the crafting, and any other type sends no quest data.
    if (storeType == "store") body.Set("questdata", QuestField({{ConsumCurrency, "i_gold"}}));
    if (storeType == "cook") body.Set("questdata", QuestField({{Cook, "none"}, {ConsumCurrency, "i_gold"}}));
    if (storeType == "craft") body.Set("questdata", QuestField({{Craft, "none"}}));
    return Post(Needs::Login, "store/usestore", body,
                Rewards(Popup::Shown).Then([this] { CloseStoreUsePopup(); }).Then(done));
}

RestRequest RestApiManager::RequestStoreLimitCheck(Text entryTid, OnReply done) {
    return Post(Needs::Login, "store/storelimitcheck", {{"store", entryTid}}, done);
}

RestRequest RestApiManager::RequestGetNowTime(Done done) {
    return Ask(Needs::Login, "base/getnowtime", SetClock().Then(done));
}

RestRequest RestApiManager::RequestGetNowTimeNoLogin(Done done) {
    return Ask(Needs::Nothing, "base/getnowtimenonecheck", SetClock().Then(done));
}

RestRequest RestApiManager::RequestUserRefreshTicket() {
    return Ask(Needs::Login, "userdata/refreshticket", [this](JToken reply) {
        // One reply feeds the user data and both leaderboards; the red dots are set after that, so
        // they show the new state.
        UpdateUserData(At(reply, {"result", "datainfo"}));
        ResponseTotalGetData(reply, Consts::LEADERBOARDID::Challenge);
        ResponseTotalGetData(reply, Consts::LEADERBOARDID::Trial);
        PlayerState().SetActiveContentReddot();  // their rewards can be had again
    });
}

void RestApiManager::SettingStoreItemsInfo(JToken state, bool isDaily) {
    GameInfoManager& player = PlayerState();
    const ServerMap stores(state);
    // The order matters: times and purchase counts first, then the offers, and the combined item
    // list and red dot last, because they draw on all stores.
    ReadResetTime(stores, "D", player.LastResetDayTime);
    ReadResetTime(stores, "W", player.LastResetWeekTime);
    ReadResetTime(stores, "M", player.LastResetMonthTime);
    player.UpdatePurchaseItemCount(stores["S"]);
    if (isDaily) player.ReUpdatePurchaseItems(stores["S"]);
    for (const auto [tid, offer] : stores.Map("SO")) player.SettingStoreInfo(OfferOf(tid, offer));
    player.SetAllStoreTypeItemList();
    player.UpdateStoreReddot();
}

RestRequest RestApiManager::CheckNowResetStore() {
    GameInfoManager& player = PlayerState();
    // With the last reset on day 4 and the current one on day 5 the refill starts; with both on
    // day 5 an empty request is returned. The refill's reply brings the new LastResetDayTime,
    // which makes later calls stop here.
    if (player.DailyResetTime <= player.LastResetDayTime) return {};
    RestRequest refill = ResponseStoreAllRefreshStore(player.ContentStoreList(), true);
    // These requests go out beside the refill, and the caller can follow only the refill.
    RequestUserRefreshTicket();
    RequestPvpGetReward();
    player.SetHelperCountRefresh();
    // Checked now and not on the refill's reply, because that reply may overwrite the
    // LastResetWeekTime compared here.
    CheckIsWeeklyRefresh();
    return refill;
}

void RestApiManager::CheckIsWeeklyRefresh() {
    GameInfoManager& player = PlayerState();
    const std::string clanId = player.ClanInfo.GetUserClanId();
    // A player without a clan has an empty id, and nothing is sent.
    if (player.WeeklyResetTime > player.LastResetWeekTime && !clanId.empty())
        RequestClanRefreshWeekPoint(clanId);
}

void RestApiManager::CloseStoreUsePopup() {
    // The reply may come when the interface or the popup is already gone, so the manager, the
    // popup and its being shown are each tested.
    UIBase* popup =
        UIManager::IsInstance() ? UIManager::Instance()->GetUIByName("UIPopupStoreItemBuy") : nullptr;
    if (popup && popup->ActiveInHierarchy()) popup->Close(true);
}
