/*
 * Keeps one account's document and lets goods in and out of it. ShelfOf finds the record and key
 * where the amount of a tid stands, and reading, paying and storing work through that; single
 * pieces get records of their own instead. Grant sits on top of Store: it swaps what the player
 * can't have twice and lists what was given for the reply. Mails hold their goods apart from these
 * shelves and are counted anew whenever one is added.
 */
#include "server/Player.h"

#include "engine/base/Numbers.h"
#include "server/Calendar.h"
#include "server/Request.h"
#include "tables/PlainTables.h"
#include "tables/heroes/Collection_Monster_Table.h"
#include "tables/items/CurrencyCodes.h"
#include "tables/items/Equipment_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Replacement.h"
#include "tables/items/Reward_Table.h"

#include <fmt/format.h>

#include <algorithm>

namespace server {
namespace {

using Consts::ITEM_OVERLAP;
using Consts::ITEM_TYPE;

constexpr int MostOfAnItem = 99'999'999;
// Each piece becomes a record of its own, so this bounds how many one call can add to the
// document.
constexpr int MostPiecesAtOnce = 1000;

std::string_view CategoryOf(const Item_TableData& item) {
    if (item.item_type == ITEM_TYPE::character_coin) return "coin";
    if (item.item_overlap == ITEM_OVERLAP::Stack) return "stack";
    return item.item_overlap == ITEM_OVERLAP::Split ? "split" : "onlyone";
}

}  // namespace

std::string CodeOfCurrency(std::string_view tid) {
    const auto* found = std::ranges::find(CurrencyCodes, tid, &CurrencyCode::tid);
    return std::string(found == std::end(CurrencyCodes) ? tid : found->code);
}

// Behind a pointer the document keeps its address when a player is moved, and const methods can
// still hand out records that write to it. The setting is copied, but its tables and dice are
// references and must outlive the player.
Player::Player(Json document, const Setting& setting)
    : _document(std::make_unique<Json>(std::move(document))), _setting(setting) {}

Record Player::Hero(std::string_view tid) const {
    Require(Owns(tid), "You don't have this hero.");
    return Section("characterinfo")[tid];
}

ITEM_TYPE Player::TypeOf(std::string_view tid) const {
    const ServerTables& tables = _setting.tables;
    if (const auto* equipment = tables.Equipment_Table().TryGetData(tid)) return equipment->item_type;
    if (tables.InfinityPack_Table().TryGetData(tid)) return ITEM_TYPE::infinity_pack;
    if (tables.Collection_Monster_Table().TryGetData(tid)) return ITEM_TYPE::soul;
    return RowOf(tables.Item_Table(), tid).item_type;
}

// Where the amount of something stands in the document.
Player::Shelf Player::ShelfOf(std::string_view tid) const {
    const std::string key(tid);
    const ITEM_TYPE type = TypeOf(tid);
    if (type == ITEM_TYPE::currency) return {Data("currency"), CodeOfCurrency(tid)};
    if (type == ITEM_TYPE::soul) return {Section("monsterinfo")["S"], key};
    if (type == ITEM_TYPE::infinity_pack) return {Section("infinitypackinfo"), key};
    // A stack stands under its tid, in the section where AddPiece puts single pieces under their
    // uuids; Amount therefore doesn't see the pieces.
    if (_setting.tables.Equipment_Table().TryGetData(tid)) return {Section("equipmentinfo"), key};
    return {Section("inventoryinfo")[CategoryOf(RowOf(_setting.tables.Item_Table(), tid))], key};
}

int Player::Amount(std::string_view tid) const {
    const auto held = [&](std::string_view one) {
        const Shelf shelf = ShelfOf(one);
        return shelf.record.Int(shelf.key);
    };
    return IsCash(tid) ? held("i_cash") + held("i_free_cash") : held(tid);
}

void Player::Pay(const std::string& tid, std::int64_t amount) {
    if (amount == 0) return;
    // Points that have come due must be in before the check, or the player would be refused what
    // he already has.
    if (tid == "i_action_point") RefillActionPoints();
    Require(amount > 0 && amount <= Amount(tid), "You don't have enough for this.");
    std::int64_t owed = amount;
    // The check was on the sum of both purses, so one alone may fall short: 70 owed from 30 free
    // and 50 paid takes 30, then 40.
    for (const std::string& purse : IsCash(tid) ? Texts{"i_free_cash", "i_cash"} : Texts{tid}) {
        Shelf shelf = ShelfOf(purse);
        const std::int64_t taken = std::min(owed, shelf.record.Long(shelf.key));
        shelf.record.Add(shelf.key, -taken);
        owed -= taken;
    }

    using enum Consts::QUEST_CONDITION_TYPE;
    CountQuests(TypeOf(tid) == ITEM_TYPE::currency ? ConsumCurrency : ConsumItem, tid, amount);
    if (tid == "i_gold") CountQuests(ConsumGold, "none", amount);
}

void Player::Store(const std::string& tid, int amount) {
    const ServerTables& tables = _setting.tables;
    const auto* item = tables.Item_Table().TryGetData(tid);
    if (item && item->IsHero()) return AddHero(item->item_use_effect_value);
    const auto* equipment = tables.Equipment_Table().TryGetData(tid);
    const auto* pack = tables.InfinityPack_Table().TryGetData(tid);
    const bool isPiece = (equipment && equipment->item_overlap != ITEM_OVERLAP::Stack) ||
                         (pack && pack->item_overlap != ITEM_OVERLAP::Stack);
    if (isPiece) {
        Require(amount <= MostPiecesAtOnce, "This is too much at once.");
        for (int i = 0; i < amount; ++i) AddPiece(tid);
        return;
    }

    std::int64_t most = item && item->item_overlap == ITEM_OVERLAP::Onlyone ? 1 : MostOfAnItem;
    if (tid == "i_action_point") {
        // Due points go in first, as they get no room once the level's maximum is reached: at 90
        // of 100 with 10 due, storing 20 gives 120 if the cap admits it, and the other way round
        // 110.
        RefillActionPoints();
        most = tables.Define("qn_play_energy_max").opt_01_int;
    }
    Shelf shelf = ShelfOf(tid);
    shelf.record.Set(shelf.key, std::min(shelf.record.Long(shelf.key) + amount, most));
}

bool Player::HasForGood(const Item_TableData& item) const {
    // A hero's token isn't kept as an item, since Store makes the hero of it, so the hero is
    // looked for.
    return item.IsHero() ? Owns(item.item_use_effect_value) : Amount(item.tid) > 0;
}

void Player::Grant(const std::string& tid, std::int64_t amount, std::string_view source) {
    if (amount <= 0) return;
    const auto* item = _setting.tables.Item_Table().TryGetData(tid);
    const bool isHadOnce = item && item->item_overlap == ITEM_OVERLAP::Onlyone;
    // Three tokens of a new hero, each worth 50 pieces once he is owned, end as one hero and 100
    // pieces: the first pass stores 1 and calls itself with 2, which then come here.
    if (isHadOnce && HasForGood(*item)) {
        const auto instead = Replacement::Of(*item, _setting.tables);
        return Grant(instead.tid, amount * instead.amount, source);
    }
    const int given = isHadOnce ? 1 : SaturatingCast<int>(amount);
    Store(tid, given);
    Json& list = _granted[source];
    if (!list.is_array()) list.emplace_array();
    list.get_array().push_back(JsonArray{tid, given, NameOf(TypeOf(tid))});
    if (isHadOnce) Grant(tid, amount - given, source);
}

void Player::Grant(const Goods& goods, std::string_view source) {
    for (const auto& [tid, amount] : goods) Grant(tid, amount, source);
}

void Player::GrantGroup(std::string_view rewardGroup, std::string_view source, int times) {
    Grant(Roll(rewardGroup, times), source);
}

Goods Player::Roll(std::string_view rewardGroup, int times) const {
    Goods goods;
    for (int i = 0; i < times; ++i)
        for (const auto* row : _setting.tables.Reward_Table().GetDatas(rewardGroup))
            if (row->item_type != ITEM_TYPE::noreward && _setting.dice.Chance(row->weight_value)) {
                // Rows and rounds with the same tid add up in one entry: 100 and 50 gold become
                // 150.
                int& amount = goods[row->item_tid];
                amount = SaturatingCast<int>(std::int64_t{amount} +
                                             _setting.dice.Between(row->item_min, row->item_max));
            }
    return goods;
}

// Counts under the tid that was really given, so a hero who came as pieces is found under the
// pieces.
int Player::GrantedAmount(std::string_view tid, std::string_view source) const {
    std::int64_t amount = 0;
    for (const auto& list : _granted)
        for (const Json& entry : list.value().get_array())
            if (entry.at(0).get_string() == tid && (source.empty() || list.key() == source))
                amount += entry.at(1).get_int64();
    return SaturatingCast<int>(amount);
}

void Player::Claim(std::string_view family, const std::string& key) {
    // Enlist notes the key and tells in the same step whether it was new.
    Require(Section("rewardinfo").Enlist(family, key), "You have this reward already.");
}

void Player::Mail(const std::string& postTid, const std::string& rewardGroup) {
    // The dice fall when the mail is made, so its content is settled before it is opened.
    Mail(postTid, Roll(rewardGroup));
}

void Player::Mail(const std::string& postTid, const Goods& goods) {
    const int days = RowOf(_setting.tables.Post_Table(), postTid).post_period;
    // A running number and not the count of mails, so a key isn't used again when a mail goes.
    Private("counters").Add("mail", 1);
    Record mail = Section("postinfo")["PL"][postTid][fmt::format("mail{}", Private("counters").Long("mail"))];
    mail.Set("A", 0);
    mail.Set("IL", JsonObject());
    for (const auto& [tid, amount] : goods) mail["IL"].Set(tid, amount);
    mail.Set("CT", _setting.now.Ticks());
    // Without a period this is 0, as zero days from now would be this very moment.
    mail.Set("ET", days > 0 ? _setting.now.AddDays(days).Ticks() : 0);
    CountMail();
}

void Player::CountMail() {
    Record box = Section("postinfo");
    int waiting = 0, received = 0;
    // Counts from scratch, so a call too many does no harm and an empty box gives two zeros.
    for (const std::string& tid : box["PL"].Keys())
        for (const std::string& key : box["PL"][tid].Keys())
            ++(box["PL"][tid][key].Int("A") ? received : waiting);
    box.Set("AC", waiting);
    box.Set("RC", received);
}

std::string Player::AddPiece(const std::string& tid) {
    const auto* equipment = _setting.tables.Equipment_Table().TryGetData(tid);
    const auto grade =
        equipment ? equipment->equip_grade : RowOf(_setting.tables.InfinityPack_Table(), tid).equip_grade;
    // Raised before it is read: the first piece of key "abc" becomes "abc-1". With the public key
    // in it, the uuid differs between accounts too.
    Private("counters").Add("piece", 1);
    const std::string uuid = fmt::format("{}-{}", PublicKey(), Private("counters").Long("piece"));
    Record piece = Section(equipment ? "equipmentinfo" : "infinitypackinfo")[uuid];
    piece.Set("U", uuid);
    piece.Set("T", tid);
    piece.Set("A", ToInt(grade));
    for (const char* key : {"R", "E", "CE", "L"}) piece.Set(key, 0);
    if (equipment) {
        piece.Set("B", "");
        piece.Set("BO1", Texts());
    }
    return uuid;
}

}  // namespace server
