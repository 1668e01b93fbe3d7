/*
 * Keeps the player's items and currencies, counts the effects that come with having them, and
 * answers how much of something there is. Entries live in two maps at once, _itemInfoDict by uid
 * and _itemsByTid by tid, and CreateItem and RemoveItem change both together with the effect
 * counts. Server replies are first read into one amount per tid, then either replace the held
 * items through SetUpItemInfo or adjust them through UpdateItemInfo. Currency rows branch off to
 * CurrencyInfo. Item changes ask for a refresh of the inventory screen, which waits for the end of
 * the frame.
 */
#include "state/GameInfoManager.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "scenes/lobby/UILobby.h"
#include "screens/items/UIInventory.h"
#include "screens/stage/info/UICombatButton.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "state/items/CollectionInfo.h"
#include "state/items/CurrencyInfo.h"
#include "state/items/ItemInfo.h"
#include "tables/items/CurrencyCodes.h"
#include "tables/items/Item_Table.h"
#include "ui/UIManager.h"
#include "ui/screens/UITopMenu.h"

#include <random>

using namespace shorthands;

namespace {

// Each piece is an entry, so a wrong number in a reply must not fill the memory.
constexpr int MostEntriesAtOnce = 1'000'000;

const Item_TableData* ItemRow(std::string_view tid) { return Tables().Item_Table().TryGetData(tid); }
bool IsStacked(const Item_TableData& item) { return item.item_overlap == Consts::ITEM_OVERLAP::Stack; }
// Items that don't stack take one entry per piece.
int MostPerEntry(const Item_TableData& item) { return IsStacked(item) ? ItemInfo::StackLimit : 1; }

// A log-in makes thousands of these, too many to ask the system for each.
std::string NewItemUid() {
    static std::mt19937_64 chance(std::random_device{}());
    const std::uint64_t high = chance(), low = chance();
    return fmt::format("{:016x}{:016x}", high, low);
}

// The amounts of all categories by row id; none when the section can't be read to its end.
std::optional<OrderedMap<std::string, int>> ReadInventory(JToken section) {
    OrderedMap<std::string, int> amounts;
    bool isThere = false;
    const bool isWhole = ReadSection("inventoryinfo", section, [&] {
        const auto categories = ServerMap::Of(section);
        // Tells a missing section from an empty one. Taken for an empty map, a missing one would
        // make SetUpItemInfo clear the held items.
        isThere = static_cast<bool>(categories);
        for (const auto [category, items] : categories)
            for (const auto [tid, value] : ServerMap(ServerMap(items).Need("M"))) {
                const int amount = ExtensionMethod::N_Int(value);
                // Add succeeds the first time a tid turns up and stores its amount as it is. A
                // repeat is added to it, up to what one entry holds, unless it comes from
                // "onlyone" or has no row.
                if (amounts.Add(tid, amount) || category == "onlyone" || !ItemRow(tid)) continue;
                int& sum = amounts[tid];
                sum = std::min(SaturatingCast(std::int64_t{sum} + amount), MostPerEntry(*ItemRow(tid)));
            }
    });
    if (!isThere || !isWhole) return std::nullopt;
    return amounts;
}

void ShowCountOnTopMenu(const std::string& tid, int amount) {
    if (auto* menu = dynamic_cast<UITopMenu*>(ScreenInSight("UITopMenu"))) menu->UpdateCount(tid, amount);
}

// A stage in sight may be payable now, or no longer.
void ShowStagePrices() {
    UIManager* screens = UIManager::Instance();
    if (!screens) return;
    for (auto* button : screens->GetObject().GetAllInChildren<UICombatButton>(false)) button->UpdateUI();
}

void ShowGoodsInLobby() {
    if (auto* lobby = dynamic_cast<UILobby*>(ScreenInSight("UILobby"))) lobby->UpdataGoods();
}

}  // namespace

// Clearing comes after a successful reading, so a reply that can't be read leaves the held items
// alone.
void GameInfoManager::SetUpItemInfo(JToken items) {
    if (const auto amounts = ReadInventory(items)) SetUpItemInfo(*amounts);
}

void GameInfoManager::SetUpItemInfo(const OrderedMap<std::string, int>& amounts) {
    _itemInfoDict.clear();
    _itemsByTid.clear();
    // The effect counts go too, because AddItem counts them anew for the entries it makes; kept,
    // they would be doubled.
    _itemAcqureEffects.clear();
    for (const auto& [tid, amount] : amounts) AddItem(tid, amount);
    CharacterInfo.UpdateCharacterRedDot();
}

void GameInfoManager::UpdateItemInfo(JToken items) {
    if (const auto amounts = ReadInventory(items)) UpdateItemInfo(*amounts);
}

// Tids that the amounts don't name keep their entries, unlike in SetUpItemInfo.
void GameInfoManager::UpdateItemInfo(const OrderedMap<std::string, int>& amounts) {
    for (const auto& [tid, amount] : amounts) SetAmountItem(ItemRow(tid), amount);
}

void GameInfoManager::AddItem(const std::string& tid, int amount) { AddAmountItem(ItemRow(tid), amount); }

// What amount means depends on the row. For a stacked item it is the new total: 5 held and 3 given
// leaves 3. For pieces it is a change: 5 held and 3 given makes 8, and -2 leaves 3. A currency
// gets it added.
void GameInfoManager::AddAmountItem(const Item_TableData* data, int amount) {
    if (!data) return;
    if (data->item_type == Consts::ITEM_TYPE::currency) {
        CountAcquireEffect(*data, amount);
        return AddCurrency(data->tid, amount);
    }
    if (IsStacked(*data)) {
        ShowCountOnTopMenu(data->tid, amount);
        // No tid can have more entries than the whole dictionary, so this count removes them all.
        RemoveEntries(data->tid, _itemInfoDict.size());
    } else if (amount < 0) {
        // Widened before the sign is turned, since the lowest int has no positive counterpart.
        RemoveEntries(data->tid, static_cast<std::size_t>(-std::int64_t{amount}));
    }
    // Makes nothing for zero or less, so after a removal of pieces this has no effect.
    CreateItem(*data, amount);
    RefreshInventory();
}

void GameInfoManager::SetAmountItem(const Item_TableData* data, int amount) {
    if (!data) return;
    if (data->item_type == Consts::ITEM_TYPE::currency) return AddAmountItem(data, amount);
    // Fills the entries there are, in order, and neither makes nor removes one. With a MaxAmount
    // of 100, an amount of 130 over three entries becomes 100, 30 and 0.
    if (IsStacked(*data))
        for (const auto& entry : _itemsByTid.Get(data->tid)) {
            const int share = std::min(entry->MaxAmount, amount);
            amount -= share;
            entry->SetAmount(share);
        }
    RefreshInventory();
}

void GameInfoManager::CreateItem(const Item_TableData& data, int amount) {
    const int most = MostPerEntry(data);
    // Checked before the first entry is made, so a refused amount leaves nothing half done. It
    // limits entries, not the amount: a stacked item may come in far larger numbers.
    if (amount / most > MostEntriesAtOnce)
        return Log::Error("{} of {} are too many to hold.", amount, data.tid);
    // The last entry takes what is left: with 100 per entry, 250 becomes 100, 100 and 50.
    for (; amount > 0; amount -= most) {
        auto entry = std::make_shared<ItemInfo>(data.tid, NewItemUid(), std::min(amount, most));
        _itemInfoDict.Add(entry->Uid, entry);
        _itemsByTid[data.tid].push_back(std::move(entry));
        // Counted once per entry, whatever its amount, to match the -1 in RemoveItem.
        CountAcquireEffect(data, 1);
    }
}

void GameInfoManager::RemoveItem(const std::string& uid) {
    // This pointer must be a copy. RemoveEntries passes the entry's own Uid by reference, and
    // without it that string would be gone once the entry has left both maps.
    const auto entry = _itemInfoDict.Get(uid);
    if (!entry) return;
    // Pieces go from the end, so that is where the search begins.
    auto& alike = _itemsByTid[entry->Tid];
    // The base of a reverse iterator lies one past what was found, hence the -1. It relies on the
    // entry being in both maps; a failed search would step before the beginning.
    alike.erase(std::find(alike.rbegin(), alike.rend(), entry).base() - 1);
    _itemInfoDict.Remove(entry->Uid);
    if (entry->ItemData) CountAcquireEffect(*entry->ItemData, -1);
}

void GameInfoManager::RemoveEntries(const std::string& tid, std::size_t count) {
    // The pointer holds through the loop because RemoveItem empties the list but leaves its key in
    // the map.
    const auto* alike = _itemsByTid.Find(tid);
    for (; alike && !alike->empty() && count > 0; --count) RemoveItem(alike->back()->Uid);
}

void GameInfoManager::RefreshInventory() {
    // While a refresh is waiting, further requests are dropped, so a thousand added items redraw
    // the tab once.
    if (!_waitRefresh.Running()) _waitRefresh.Restart(*this, WaitRefresh());
}

Routine GameInfoManager::WaitRefresh() {
    co_await EndOfFrame();
    // Looked up after the wait, as the screen may have been closed or opened since the request.
    const UIManager* screens = UIManager::Instance();
    if (auto* inventory = screens ? screens->GetUI<UIInventory>() : nullptr) inventory->RefreshTab();
}

// An entry of that tid comes first. Failing that, the same string is tried as a uid, but just when
// isUid is false.
std::shared_ptr<ItemInfo> GameInfoManager::GetItemInfo(const std::string& tid, bool isUid) const {
    if (auto first = ItemAt(GroupOf(_itemsByTid, tid), 0)) return first;
    return isUid ? nullptr : _itemInfoDict.Get(tid);
}

GameInfoManager::Items GameInfoManager::GetItemInfos(std::span<const Consts::ITEM_TYPE> types) const {
    Items found;
    for (const auto& [uid, entry] : _itemInfoDict)
        if (entry->ItemData && std::ranges::count(types, entry->ItemData->item_type)) found.Add(uid, entry);
    return found;
}

int GameInfoManager::GetAmount(const std::string& tid) const {
    const auto* item = ItemRow(tid);
    if (!item) return 0;
    if (item->item_type == Consts::ITEM_TYPE::currency) {
        if (!IsCash(tid)) return GetCurrency(tid);
        // Cash is kept under two ids and counted as one: 30 of i_cash and 20 of i_free_cash give
        // 50.
        return SaturatingCast(std::int64_t{GetCurrency("i_cash")} + GetCurrency("i_free_cash"));
    }
    const auto& entries = GroupOf(_itemsByTid, tid);
    if (!IsStacked(*item)) return SaturatingCast(entries.size());
    std::int64_t sum = 0;
    for (const auto& entry : entries) sum += entry->Amount;
    return SaturatingCast(sum);
}

// The type chooses the store: equipment, the coins in the collection, or the items and currencies.
// A type in none of these groups gives 0. The range test needs equip_01 to equip_06 to stay
// together in the enum.
int GameInfoManager::GetAmount(const std::string& tid, Consts::ITEM_TYPE type) const {
    using enum Consts::ITEM_TYPE;
    if (type == equipment || (type >= equip_01 && type <= equip_06)) return CountEquipmentByTid(tid);
    if (type == soul) return _collectionDict.Get(tid).Coin;
    constexpr Consts::ITEM_TYPE held[] = {currency, consumables, stuff, character_coin, etc, box};
    return std::ranges::count(held, type) ? GetAmount(tid) : 0;
}

// A text that is neither a name nor a number becomes none and so gives 0.
int GameInfoManager::GetAmount(const std::string& tid, std::string_view typeName) const {
    return GetAmount(tid, ParseNameOrNumber<Consts::ITEM_TYPE>(typeName).value_or(Consts::ITEM_TYPE::none));
}

bool GameInfoManager::IsEnoughItem(const std::string& tid, int amount) const {
    // Without the test for a row, an unknown tid would pass for an amount of 0.
    return ItemRow(tid) && GetAmount(tid) >= amount;
}

// Tids and amounts are paired by position. Lists of different lengths give false, two empty ones
// true.
bool GameInfoManager::IsExist(const std::vector<std::string>& tids, const std::vector<int>& amounts) const {
    return std::ranges::equal(tids, amounts,
                              [this](const auto& tid, int amount) { return IsEnoughItem(tid, amount); });
}

bool GameInfoManager::IsExist(const std::vector<NeedItem>& needs) const {
    return std::ranges::all_of(needs,
                               [this](const auto& need) { return IsEnoughItem(need.tid, need.count); });
}

int GameInfoManager::GetCurrency(const std::string& ticketType) const {
    return CurrencyInfo.GetCurrency(ticketType).value_or(0);
}

void GameInfoManager::AddCurrency(const std::string& ticketType, int value) {
    CurrencyInfo.AddCurrency(ticketType, value);
    ShowGoodsInLobby();
}

// The value is the new total, as the top menu shows it unchanged. CurrencyInfo must take it first,
// because the cash count below is read back from there.
void GameInfoManager::UpdateCurrency(const std::string& ticketType, int value) {
    CurrencyInfo.UpdateCurrency(ticketType, value);
    ShowGoodsInLobby();
    ShowStagePrices();
    if (IsCash(ticketType))
        ShowCountOnTopMenu("i_cash", GetAmount("i_cash"));
    else
        ShowCountOnTopMenu(ticketType, value);
}

bool GameInfoManager::IsActiveItemUseEffect(Consts::ITEM_USE_EFFECT effect, const std::string& value) const {
    return GroupOf(_itemEffectDict, effect).Contains(value);
}

void GameInfoManager::AddItemUseEffect(Consts::ITEM_USE_EFFECT effect, const std::string& value) {
    _itemEffectDict[effect].Add(value);
}

void GameInfoManager::RemoveItemUseEffect(Consts::ITEM_USE_EFFECT effect, const std::string& value) {
    _itemEffectDict[effect].Remove(value);
}

bool GameInfoManager::IsActiveItemAcquireEffect(Consts::ITEM_ACQUIRE_EFFECT effect,
                                                const std::string& value) const {
    return GroupOf(_itemAcqureEffects, effect).Contains(value);
}

void GameInfoManager::AddItemAcquireEffect(Consts::ITEM_ACQUIRE_EFFECT effect, const std::string& value) {
    if (effect != Consts::ITEM_ACQUIRE_EFFECT::coin || !value.empty()) ++_itemAcqureEffects[effect][value];
}

void GameInfoManager::RemoveItemAcquireEffect(Consts::ITEM_ACQUIRE_EFFECT effect, const std::string& value) {
    auto& counts = _itemAcqureEffects[effect];
    int* count = value.empty() ? nullptr : counts.Find(value);
    // An effect is active as long as its value is in the map, so a count that reaches 0 has to
    // leave it. With two entries giving the same value, the first removal leaves 1 and the effect
    // stays.
    if (count && --*count == 0) counts.Remove(value);
}

// Just the sign of change matters: 500 of a currency count once, like a single entry.
void GameInfoManager::CountAcquireEffect(const Item_TableData& data, int change) {
    if (data.item_acquire_effect == Consts::ITEM_ACQUIRE_EFFECT::none) return;
    if (change > 0) AddItemAcquireEffect(data.item_acquire_effect, data.item_acquire_effect_value);
    if (change < 0) RemoveItemAcquireEffect(data.item_acquire_effect, data.item_acquire_effect_value);
}

const OrderedMap<std::string, CollectionInfo>& GameInfoManager::GetCollectionInfoDic() const {
    return _collectionDict;
}

void GameInfoManager::SetCollectionInfoDic(const std::string& tid, CollectionInfo info) {
    _collectionDict.Set(tid, std::move(info));
}

// Builds the info with the new coins and the level held so far but stores nothing; that takes
// SetCollectionInfoDic.
CollectionInfo GameInfoManager::SetCollectionMonsterInfo(const std::string& tid, int coin) const {
    return {.Tid = tid, .Coin = coin, .Level = _collectionDict.Get(tid).Level};
}
