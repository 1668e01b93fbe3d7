/*
 * Keeps the goods of each store and the number of purchases, and derives from them what the store
 * screen shows: order, limits, refresh costs, tabs and icons. Server sections fill the two maps,
 * and the tables supply goods and rules. StoreRefresh drives the renewal: it gathers the stores
 * whose season has reopened, asks for the server's time, and only then requests the new stores and
 * arms the next daily timer. Expiry and season checks use the server's clock, not the device's.
 */
#include "state/GameInfoManager.h"
#include "core/TimeHelpers.h"
#include "core/TimerManager.h"
#include "engine/base/Numbers.h"
#include "engine/base/Sort.h"
#include "net/RestApiManager.h"
#include "screens/store/UIStore.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "state/items/StoreInfo.h"
#include "state/ranking/Leaderboards.h"
#include "tables/content/Content_Season_Table.h"
#include "tables/heroes/Character_Breakthrough_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/heroes/Collection_Monster_Table.h"
#include "tables/items/Equipment_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Reward_Table.h"
#include "tables/items/Store_MainOption_Table.h"
#include "tables/items/Store_Option_Table.h"
#include "tables/items/Store_Table.h"

using namespace shorthands;

namespace {

// A time that can't be parsed means that the goods don't expire. The comparison is strict, so they
// are still on sale at the exact end.
bool HasGoodsExpired(const Store_TableData* goods) {
    const auto end = DateTime::ParseExact(goods->expired_time, "MM/dd/yyyy HH:mm");
    return end && *end < ExtensionMethod::ServerNow();
}

template <class Table, class Row>
std::string IconOfRow(const Table& table, const std::string& tid, std::string Row::* column) {
    const auto* row = table.TryGetData(tid);
    return row ? row->*column : "";
}

}  // namespace

const OrderedMap<std::string, StoreInfo>& GameInfoManager::StoreInfoDict() const { return _storeInfoDic; }

// Merges by row pointer to keep the order on the screen steady. If A, B, C are held and C, D, A
// arrive, B goes and D is appended: A, C, D. The refresh count is simply replaced.
void GameInfoManager::SettingStoreInfo(StoreInfo info) {
    StoreInfo& held = _storeInfoDic[info.NowStore];
    // The held list is moved out and stays unusable until the assignment at the end puts the
    // merged one back.
    Goods goods = std::move(held.StoreItemList);
    std::erase_if(goods, [&](const auto* one) { return !std::ranges::count(info.StoreItemList, one); });
    for (const auto* one : info.StoreItemList)
        if (!std::ranges::count(goods, one)) goods.push_back(one);
    held = {info.NowStore, std::move(goods), info.RefreshCount};
}

void GameInfoManager::SetAllStoreTypeItemList() {
    for (const auto& store : Tables().Store_Option_Table().DataArray()) {
        const Goods& goods = Tables().Store_Table().GetStoreItemList(store.tid);
        if (!goods.empty()) _storeInfoDic.Add(store.tid, {store.tid, goods});
    }
}

// Unlike SettingStoreInfo this replaces the whole entry, so the goods take the order of the
// server's section.
void GameInfoManager::UpdateStoreInfo(const std::string& storeTid, JToken token) {
    ReadSection("storeinfo." + storeTid, token,
                [&] { _storeInfoDic.Set(storeTid, StoreInfo::From(storeTid, token)); });
}

// The counts are totals that overwrite the old ones. Goods that are not named here keep theirs;
// ReUpdatePurchaseItems is what drops them.
void GameInfoManager::UpdatePurchaseItemCount(JToken purchases) {
    ReadSection("storeinfo.S", purchases, [&] {
        for (const auto [tid, entry] : ServerMap::Of(purchases))
            UpdatePurchaseItemCount(tid, ExtensionMethod::N_Int(ServerMap::Of(entry).Need("C")));
    });
}

void GameInfoManager::UpdatePurchaseItemCount(const std::string& goodsTid, int count) {
    _itemPurchaseInfo.Set(goodsTid, count);
}

// Loops over the keys from KeysOf rather than over the map itself, because entries are removed on
// the way.
void GameInfoManager::ReUpdatePurchaseItems(JToken purchases) {
    const JToken listed = ExtensionMethod::Member(purchases, "M");
    for (const std::string& tid : KeysOf(_itemPurchaseInfo))
        if (!ExtensionMethod::Member(listed, tid)) _itemPurchaseInfo.Remove(tid);
}

void GameInfoManager::StoreRefresh(bool isActive) {
    SetContentStoreRefresh();
    OnStoreRefreshEvent.Clear();
    IsAddEvent = false;
    const auto refresh = [this, isActive] {
        Session().CheckIsWeeklyRefresh();  // the stores' new state brings the new week's end
        // The exchange empties the list as it hands it over, so the next refresh starts collecting
        // from nothing and doesn't ask for the same stores again.
        Session().ResponseStoreAllRefreshStore(std::exchange(_contentStoreList, {}), true,
                                               Guard(this, [this, isActive](JToken) {
                                                   if (isActive) RefreshStoreAction();
                                               }));
        SetRefreshDailyTimer();
    };
    Session().RequestBaseGetTime(Guard(this, refresh)).WhenEnded(Guard(this, [this, isActive](bool answered) {
        // Without an answer the whole refresh is tried again after a minute, unless the player has
        // logged out. Stores that were not handed over yet are still in the list then.
        if (answered || !Session().isLogin) return;
        constexpr int secondsToNextTry = 60;
        TimerManager::Instance()->StartStopwatchEvent(
            TimerKey::RefreshDayTimer, secondsToNextTry,
            Guard(this, [this, isActive] { StoreRefresh(isActive); }));
    }));
}

// A store takes part only if its refresh timer names a season whose leaderboard has a setting. The
// search of the list keeps a repeated call from adding a store twice.
void GameInfoManager::SetContentStoreRefresh() {
    for (const auto& store : Tables().Store_Option_Table().DataArray()) {
        const auto* season = Tables().Content_Season_Table().TryGetData(store.store_refresh_timer);
        const auto* setting = season ? Leaderboards.GetSetting(season->leaderboard_id) : nullptr;
        if (setting && setting->NextOpenTime <= ExtensionMethod::ServerNow() &&
            !std::ranges::count(_contentStoreList, store.tid))
            _contentStoreList.push_back(store.tid);
    }
}

void GameInfoManager::RefreshStoreAction() {
    if (auto* screen = dynamic_cast<UIStore*>(ScreenInSight("UIStore"))) screen->RefreshSelectedStore();
}

// False sorts before true, so sold-out goods move to the end. The stable sort keeps the ascending
// order within both parts: with A sold out, A, B, C become B, C, A.
GameInfoManager::Goods GameInfoManager::GetSotreItemsList(const std::string& storeTid) const {
    Goods goods = GroupOf(_storeInfoDic, storeTid).AscendingItemList();
    StableSort(goods, [this](const auto* a, const auto* b) {
        return GetSoldOutItem(a->tid) < GetSoldOutItem(b->tid);
    });
    return goods;
}

GameInfoManager::Goods GameInfoManager::CheckExpiredTime(const std::string& storeTid) const {
    Goods goods = GetSotreItemsList(storeTid);
    std::erase_if(goods, HasGoodsExpired);
    return goods;
}

// Goods without a recorded purchase are not sold out, nor are those whose product has no reward
// row.
bool GameInfoManager::GetSoldOutItem(const std::string& goodsTid) const {
    const int* bought = _itemPurchaseInfo.Find(goodsTid);
    const auto* goods = bought ? Tables().Store_Table().GetItemDataByTid(goodsTid) : nullptr;
    return goods && Tables().Reward_Table().GetRewardDataByGroupId(goods->product) &&
           *bought == ItemBuyLimitCount(*goods);
}

// The first limit that isn't 0 counts, in the order month, total, week, day: with 3 a week and 1 a
// day the result is 3. Goods paid with ads take their number from the account instead.
int GameInfoManager::ItemBuyLimitCount(const Store_TableData& goods) const {
    if (goods.purchase_type == "ad") return AccountInfo.AdsRewardCount.Get(goods.ad_goods_tid);
    for (const int limit : {goods.use_month, goods.use_limit, goods.use_weekliy})
        if (limit != 0) return limit;
    return goods.use_daily;
}

// Apart from ad goods, these are exactly the ones for which ItemBuyLimitCount returns 0, so that 0
// means no limit.
bool GameInfoManager::IsUnlimitedItem(const Store_TableData& goods) {
    return goods.use_daily == 0 && goods.use_weekliy == 0 && goods.use_month == 0 && goods.use_limit == 0;
}

// A limit of 5 with 2 bought leaves 3; goods that this store doesn't hold give 0. The 64-bit
// subtraction can't overflow before the cast narrows it.
int GameInfoManager::GetAbleBuyItemCount(const std::string& storeTid, const std::string& goodsTid) const {
    for (const auto* goods : GroupOf(_storeInfoDic, storeTid).StoreItemList)
        if (goods->tid == goodsTid)
            return SaturatingCast(std::int64_t{ItemBuyLimitCount(*goods)} - _itemPurchaseInfo.Get(goodsTid));
    return 0;
}

// The price is that of the coming refresh, so after 2 refreshes the table is asked for the third.
int GameInfoManager::GetRefreshCost(const Store_Option_TableData& store) const {
    const int next = SaturatingCast(std::int64_t{GroupOf(_storeInfoDic, store.tid).RefreshCount} + 1);
    return SaturatingCast(Tables().Store_Option_Table().CountRefreshReuse(store.tid, next));
}

int GameInfoManager::CheckRemainRefreshCount(const std::string& storeTid) const {
    const auto* store = Tables().Store_Option_Table().TryGetData(storeTid);
    if (!store) return 0;
    return SaturatingCast(std::int64_t{store->refresh_limit} - GroupOf(_storeInfoDic, storeTid).RefreshCount);
}

// A count of 0 in the table sets no number of its own, and the goods that are held are counted
// instead.
int GameInfoManager::GetShowListCount(const std::string& storeTid) const {
    const auto* store = Tables().Store_Option_Table().TryGetData(storeTid);
    if (store && store->product_show_count != 0) return store->product_show_count;
    return static_cast<int>(GroupOf(_storeInfoDic, storeTid).StoreItemList.size());
}

std::string GameInfoManager::GetCharacterId(const std::string& rewardId) {
    constexpr std::string_view piece = "i_piece_";
    return rewardId.starts_with(piece) ? rewardId.substr(piece.size()) : rewardId;
}

// Adds up the costs of the breakthroughs still ahead, from level 1 for a hero not owned, less the
// pieces held, and rounds up to whole lots. With costs of 10 and 20 left, 5 held and lots of 10,
// 25 are missing: (25 + 9) / 10 gives 3. A surplus ends at 0.
int GameInfoManager::GetEnableCharacterCoin(const std::string& rewardId, int rewardCount) const {
    if (rewardCount == 0) return 0;
    const auto& steps = Tables().Character_Breakthrough_Table();
    const auto hero = CharacterInfo.GetSarn(GetCharacterId(rewardId));
    int missing = -GetAmount(rewardId);
    for (int level = (hero ? hero->Breakthrough() : 0) + 1; level <= steps.GetMaxLimitAble(); ++level)
        missing += steps.GetData(level)->piece_cost;
    return std::max((missing + rewardCount - 1) / rewardCount, 0);
}

// Returns the stores that remain, not the disabled ones. all_of is true for an empty list, so a
// store without goods is dropped as well.
std::vector<std::string> GameInfoManager::CheckIsSubTabDisable(const std::string& mainTab) const {
    auto stores = Tables().Store_Option_Table().GetSortedOptions(mainTab);
    std::erase_if(stores, [this](const std::string& store) {
        return std::ranges::all_of(GroupOf(_storeInfoDic, store).StoreItemList, HasGoodsExpired);
    });
    return stores;
}

int GameInfoManager::CheckMainTabIsDisable(const std::string& mainTab) const {
    return static_cast<int>(CheckIsSubTabDisable(mainTab).size());
}

// An unknown tab gives 0, the same as the first one, so the result can't show that it was missing.
int GameInfoManager::GetMainTabIndex(const std::string& classification, const std::string& mainTab) {
    const auto tabs = Tables().Store_MainOption_Table().SortedStoreMainOptions(classification);
    const auto found = std::ranges::find(tabs, mainTab, &Store_MainOption_TableData::tid);
    return found == tabs.end() ? 0 : static_cast<int>(found - tabs.begin());
}

std::string GameInfoManager::GetCostData(const std::string& tid, Consts::ITEM_TYPE type) {
    using enum Consts::ITEM_TYPE;
    if (type == character_coin)
        return IconOfRow(Tables().Character_PC_Table(), tid, &Character_PC_TableData::char_icon_circle_01);
    if (type == soul)
        return IconOfRow(Tables().Collection_Monster_Table(), tid, &Collection_Monster_TableData::item_icon);
    // The range test relies on equip_01 to equip_06 having consecutive values.
    if (type == equipment || (type >= equip_01 && type <= equip_06))
        return IconOfRow(Tables().Equipment_Table(), tid, &Equipment_TableData::equip_icon);
    constexpr Consts::ITEM_TYPE items[] = {currency, consumables, stuff, quest, etc, box};
    return std::ranges::count(items, type) ? IconOfRow(Tables().Item_Table(), tid, &Item_TableData::icon_id)
                                           : "";
}
