/*
 * Server replies pass through ReadEntry, which checks one entry, and then split: equipment becomes
 * one tile per piece through AddPieces, while other things gather in StackedCells and are appended
 * at the end. Table rows take the shorter way through CellsOf, and season passes join the two,
 * since the reply names levels and the tables say what those bring. ReplaceOwned works on finished
 * lists and asks the player's state what is already owned. ReadPieces turns the server's records
 * of equipment and infinity packs into AllEquipInfo.
 */
#include "state/helpers/RewardHelpers.h"

#include "engine/base/Format.h"
#include "engine/base/Sort.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/items/AllEquipInfo.h"
#include "tables/PlainTables.h"
#include "tables/TableManager.h"
#include "tables/items/Equipment_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Pass_Reward_Table.h"
#include "tables/items/Pass_Table.h"
#include "tables/items/Replacement.h"
#include "tables/items/Reward_Table.h"
#include "ui/cells/ItemCellData.h"
#include "ui/cells/RewardCellData.h"

#include <boost/json/parse.hpp>
#include <boost/json/value.hpp>

#include <algorithm>

using namespace shorthands;

namespace {

using Consts::ITEM_TYPE;
using ExtensionMethod::JToken;
using ExtensionMethod::Member;

std::shared_ptr<ItemCellData> MakeCell(const std::string& tid, ITEM_TYPE type, int amount,
                                       bool isFirst = false) {
    const RewardCellData reward{.Tid = tid, .ItemType = type, .Amount = amount};
    return std::make_shared<ItemCellData>(reward, Consts::ItemCustomValueType::RewardAmount, isFirst);
}

// A hero is looked up by the item's item_use_effect_value, not by its tid; anything else counts as
// owned from an amount of 1.
bool IsOwned(const Item_TableData& item) {
    return item.IsHero() ? Player().CharacterInfo.HasSarn(item.item_use_effect_value)
                         : Player().GetAmount(item.tid) > 0;
}

// One thing that the server gave: [id, amount, …, name of the item type].
struct Entry {
    std::string tid;
    int amount;
    ITEM_TYPE type;
};

// The reference points into the parsed reply, so it must not outlive the JSON value it came from.
const boost::json::array& ArrayOf(const boost::json::value& value) {
    if (const auto* array = value.if_array()) return *array;
    throw ServerValueError("unexpected server value: a reward is no list");
}

// The type is read from the back, so parts between amount and type are skipped. An unknown type
// name throws instead of giving a cell with a wrong kind.
Entry ReadEntry(const boost::json::value& value) {
    const boost::json::array& parts = ArrayOf(value);
    if (parts.size() < 2) throw ServerValueError("unexpected server value: a reward has no amount");
    const std::string typeName = ExtensionMethod::PlainText(&parts.back());
    const auto type = Parse<ITEM_TYPE>(typeName);
    if (!type) throw ServerValueError("unexpected server value: no type of item is called " + typeName);
    return {ExtensionMethod::PlainText(&parts[0]), ExtensionMethod::PlainInt(&parts[1]), *type};
}

// The sources of a reward with their entries. What the account itself gets is no item.
template <class Visit>
void ForEachSource(JToken reward, Visit visit) {
    // An absent token or one that is no object visits nothing, but a source that is no list
    // throws. The account's source is passed over before that check, so its form doesn't matter
    // here.
    const auto* sources = reward ? reward->if_object() : nullptr;
    if (!sources) return;
    for (const auto& source : *sources)
        if (source.key() != "account") visit(std::string_view(source.key()), ArrayOf(source.value()));
}

// Each piece has a cell of its own, so an amount that no reward reaches would take all memory.
void AddPieces(SharedList<ItemCellData>& cells, const Entry& entry, bool isFirst) {
    // Checked before the first cell is made, so a refused entry adds nothing. An amount of 0 or
    // less adds no cells either.
    constexpr int Most = 10'000;
    if (entry.amount > Most)
        throw ServerValueError(
            fmt::format("unexpected server value: {} pieces of {}", entry.amount, entry.tid));
    for (int i = 0; i < entry.amount; ++i) cells.push_back(MakeCell(entry.tid, entry.type, 1, isFirst));
}

// Things that are no equipment, in the order in which each kind came first. What can be stacked is one cell.
class StackedCells {
public:
    // A tid without a row in the item table stacks as well. Two entries of 5 and 3 become one cell
    // of 8 if they stack; otherwise they are two cells, which still stand together because they
    // share the tid's list.
    void Add(const Entry& entry, bool stacksAlways) {
        SharedList<ItemCellData>& cells = _cells[entry.tid];
        const auto* item = TableManager::Instance()->Item_Table().TryGetData(entry.tid);
        const bool stacks = stacksAlways || !item || item->item_overlap == Consts::ITEM_OVERLAP::Stack;
        if (!cells.empty() && stacks)
            cells.front()->AddRewardAmount(entry.amount);
        else
            cells.push_back(MakeCell(entry.tid, entry.type, entry.amount));
    }
    // Moves the pointers out and leaves empty ones behind, so it has to be the last call: a later
    // Add of the same tid would reach for a cell that is gone.
    void MoveTo(SharedList<ItemCellData>& list) {
        for (auto& [tid, cells] : _cells) std::ranges::move(cells, std::back_inserter(list));
    }

private:
    OrderedMap<std::string, SharedList<ItemCellData>> _cells;
};

// The amount shown is the lower bound, item_min, even where item_max is higher.
SharedList<ItemCellData> CellsOf(const RowList<Reward_TableData>& rows) {
    SharedList<ItemCellData> cells;
    for (const auto* row : rows) cells.push_back(MakeCell(row->item_tid, row->item_type, row->item_min));
    return cells;
}

// The entries of a wrapped map; an absent one has none.
const boost::json::object& EntriesOf(JToken token) {
    // Static, because the function returns a reference that has to stay valid after the call.
    static const boost::json::object none;
    const JToken map = token ? ExtensionMethod::M_JToken(token) : nullptr;
    const auto* entries = map ? map->if_object() : nullptr;
    return entries ? *entries : none;
}

// The levels of one track of a pass, named "P1", "P2" and so on.
void AddTrack(SharedList<ItemCellData>& cells, JToken track, const std::string& passRewardGroup,
              std::string Pass_Reward_TableData::* reward) {
    const TableManager& tables = *TableManager::Instance();
    for (const auto& entry : EntriesOf(track)) {
        const std::string_view name = entry.key();
        // "P12" gives level 12. Without a P, rfind returns npos, and npos + 1 wraps to 0, so the
        // whole name is read as the number.
        const auto level = Parse<int>(name.substr(name.rfind('P') + 1));
        const auto* row =
            level ? tables.Pass_Reward_Table().GetDataByLevel(passRewardGroup, *level) : nullptr;
        if (!row) throw ServerValueError("unexpected server value: a pass has no level " + std::string(name));
        // The member pointer picks the column with the reward group, so the free and the paid
        // track share this code.
        std::ranges::move(CellsOf(tables.Reward_Table().GetDatas(row->*reward)), std::back_inserter(cells));
    }
}

float ReadRoll(JToken token) {
    const auto roll = Parse<float>(ExtensionMethod::PlainText(Member(token, "N")));
    if (!roll) throw ServerValueError("unexpected server value: the value of an option is no number");
    return *roll;
}

// What a hero's piece can do beyond its own stats; most pieces have nothing.
std::vector<EquipOptionData> ReadOptions(JToken list) {
    // Gives one option at most, made of the first two elements; further elements are ignored. A
    // list with a single element throws, as there is no roll to go with it.
    const auto* parts = ExtensionMethod::L_JArray(list);
    if (!parts || parts->empty()) return {};
    if (parts->size() < 2) throw ServerValueError("unexpected server value: an option has no value");
    return {{ExtensionMethod::S_String(&(*parts)[0]), ReadRoll(&(*parts)[1])}};
}

template <class Table>
AllEquipInfo ReadPieces(JToken section, const Table& table, bool canBelong) {
    using ExtensionMethod::N_Int;
    // The keys of the section are of two sorts. One that is a row of the table stands for a stack,
    // and its value is the count; any other is a single piece with a map of attributes.
    AllEquipInfo all;
    for (const auto& entry : EntriesOf(section)) {
        const std::string name = entry.key();
        if (table.TryGetData(name)) {
            all.StackEquipInfos.Set(name, N_Int(&entry.value()));
            continue;
        }
        const JToken piece = Member(&entry.value(), "M");
        const auto attribute = [&](const char* key) { return Member(piece, key); };
        // Without a T the entry is left out and doesn't stop the rest from being read.
        if (!attribute("T")) continue;
        auto info = std::make_shared<EquipInfo>();
        // B and BO1 are read only if canBelong is set; infinity packs get an empty text and no
        // options in their place.
        info->Init(name, ExtensionMethod::S_String(attribute("T")), N_Int(attribute("R")),
                   N_Int(attribute("E")), N_Int(attribute("CE")),
                   canBelong ? ExtensionMethod::S_String(attribute("B")) : "",
                   canBelong ? ReadOptions(attribute("BO1")) : std::vector<EquipOptionData>(),
                   N_Int(attribute("L")));
        all.EquipInfos.Set(name, std::move(info));
    }
    return all;
}

}  // namespace

// Rewards of the source "First" go straight into the result, the other pieces and stacks wait
// until all sources are read. With 5 gold and 2 swords from one source and 3 gold from "First",
// the list is 3 gold, sword, sword, 5 gold: the two amounts of gold stay apart, because the first
// one is marked.
SharedList<ItemCellData> Utils::ToRewardCellDatas(JToken reward) {
    SharedList<ItemCellData> cells, pieces;
    StackedCells stacked;
    ForEachSource(reward, [&](std::string_view source, const boost::json::array& entries) {
        const bool isFirst = source == "First";
        for (const auto& value : entries) {
            const Entry entry = ReadEntry(value);
            if (ExtensionMethod::IsEquip(entry.type))
                AddPieces(isFirst ? cells : pieces, entry, isFirst);
            else if (isFirst)
                cells.push_back(MakeCell(entry.tid, entry.type, entry.amount, true));
            else
                stacked.Add(entry, entry.type == ITEM_TYPE::character_coin || entry.type == ITEM_TYPE::soul);
        }
    });
    std::ranges::move(pieces, std::back_inserter(cells));
    stacked.MoveTo(cells);
    // Has to come last, when the list is complete; the stable sort keeps the order built above
    // among heroes and among the rest.
    PutHeroesFirst(cells);
    return cells;
}

// The cells are shared, not copied: one that is taken over from `more` is the same object in both
// lists, so an amount added to it later shows in both. Cells match by tid alone, so a reward for
// the first time merges with an ordinary one here.
void Utils::AddRewardCells(SharedList<ItemCellData>& list, const SharedList<ItemCellData>& more) {
    for (const auto& cell : more) {
        const auto same = std::ranges::find(list, cell->Tid, &ItemCellData::Tid);
        if (same == list.end() || ExtensionMethod::IsEquip(cell->ItemType))
            list.push_back(cell);
        else
            (*same)->AddRewardAmount(cell->RewardAmount);
    }
    PutHeroesFirst(list);
}

void Utils::PutHeroesFirst(SharedList<ItemCellData>& rewards) {
    // Two heroes, or two other things, compare as equal, which leaves their order to the stable
    // sort.
    StableSort(rewards, [](const auto& a, const auto& b) {
        return ExtensionMethod::IsHero(a->Tid) && !ExtensionMethod::IsHero(b->Tid);
    });
}

// Every source except the account's is one run, whatever its key, and an empty one still gives an
// empty list. Unlike in ToRewardCellDatas, character_coin stacks only if the item table lets it,
// and heroes are not moved to the front.
std::vector<SharedList<ItemCellData>> Utils::ToSweepRewardCellDatas(JToken response) {
    std::vector<SharedList<ItemCellData>> runs;
    ForEachSource(Member(Member(response, "result"), "reward"),
                  [&](std::string_view, const boost::json::array& entries) {
                      SharedList<ItemCellData>& cells = runs.emplace_back();
                      StackedCells stacked;
                      for (const auto& value : entries) {
                          const Entry entry = ReadEntry(value);
                          if (ExtensionMethod::IsEquip(entry.type))
                              AddPieces(cells, entry, false);
                          else
                              stacked.Add(entry, entry.type == ITEM_TYPE::soul);
                      }
                      stacked.MoveTo(cells);
                  });
    return runs;
}

// Nothing is stacked: an item that two levels bring has two cells. Within a pass, the levels of NP
// come before those of PP.
SharedList<ItemCellData> Utils::ToRewardCellDatasForPass(JToken token) {
    SharedList<ItemCellData> cells;
    for (const auto& entry : EntriesOf(token)) {
        const auto* pass = TableManager::Instance()->Pass_Table().GetPassData(entry.key());
        const JToken tracks = Member(&entry.value(), "M");
        // Passes that the tables don't know are skipped, and so are those whose group has no
        // levels. In a pass that is known, a missing level throws in AddTrack.
        if (!pass || !tracks) continue;
        const std::string& group = pass->pass_reward_group;
        if (TableManager::Instance()->Pass_Reward_Table().GetDatasByGroupId(group).empty()) continue;
        AddTrack(cells, Member(tracks, "NP"), group, &Pass_Reward_TableData::free_reward);
        AddTrack(cells, Member(tracks, "PP"), group, &Pass_Reward_TableData::paid_reward);
    }
    return cells;
}

std::vector<RewardCellData> Utils::GetRewardCellDatas(JToken token) {
    std::vector<RewardCellData> rewards;
    if (!token) return rewards;
    for (const auto& value : ArrayOf(*token)) {
        const RewardCellData reward{.Tid = ExtensionMethod::PlainText(Member(&value, "id")),
                                    .Amount = ExtensionMethod::PlainInt(Member(&value, "amount")),
                                    .Type = ExtensionMethod::PlainInt(Member(&value, "type"))};
        const auto known = std::ranges::find(rewards, reward.Tid, &RewardCellData::Tid);
        if (known == rewards.end())
            rewards.push_back(reward);
        else
            known->AddAmount(reward.Amount);
    }
    return rewards;
}

std::vector<std::string> Utils::GetSubscribeTid(JToken reward) {
    std::vector<std::string> tids;
    const auto* sources = reward ? reward->if_object() : nullptr;
    if (!sources) return tids;
    // The account's own gains count, too; among them is what names no kind of item.
    for (const auto& source : *sources) {
        // More lenient than ForEachSource: a source that is no list is passed over without an
        // exception.
        if (!source.value().is_array()) continue;
        // The last element is compared before ReadEntry is called, since ReadEntry throws on a
        // type name it doesn't know and the account's entries may have such names.
        for (const auto& value : source.value().get_array())
            if (const auto* entry = value.if_array();
                entry && !entry->empty() && entry->back() == "subscribe")
                tids.push_back(ReadEntry(value).tid);
    }
    return tids;
}

SharedList<ItemCellData> Utils::ToItemCellDatas(std::string_view rewardGroupId) {
    RowList<Reward_TableData> rows = TableManager::Instance()->Reward_Table().GetDatas(rewardGroupId);
    // Rows with a bound of 0 are not shown, nor are those with a reward_output other than 0. The
    // overload with isTotalWeight does not look at reward_output.
    std::erase_if(rows, [](const auto* row) {
        return row->item_min == 0 || row->item_max == 0 || row->reward_output != 0;
    });
    return CellsOf(rows);
}

SharedList<ItemCellData> Utils::ToItemCellDatas(std::string_view rewardGroupId, int isTotalWeight) {
    RowList<Reward_TableData> rows =
        TableManager::Instance()->Reward_Table().GetDatas(rewardGroupId, isTotalWeight);
    std::erase_if(rows, [](const auto* row) { return row->item_min == 0 || row->item_max == 0; });
    return CellsOf(rows);
}

// Builds a new list and swaps it in at the end, so an exception on the way leaves `rewards` as it
// was.
void Utils::ReplaceOwned(SharedList<ItemCellData>& rewards) {
    SharedList<ItemCellData> coming;
    for (const auto& reward : rewards) {
        const auto* item = Tables().Item_Table().TryGetData(reward->Tid);
        // Items without a row, and those of which the player can have several, pass through
        // unchanged with the same cell.
        if (!item || item->item_overlap != Consts::ITEM_OVERLAP::Onlyone) {
            coming.push_back(reward);
            continue;
        }
        // Looking into `coming` as well makes the second of two equal rewards in one list count as
        // owned.
        const bool isNew = !IsOwned(*item) && !std::ranges::count(coming, reward->Tid, &ItemCellData::Tid);
        if (isNew) coming.push_back(MakeCell(reward->Tid, reward->ItemType, 1));
        // For a new item with amount 3, one stays as itself and 2 are replaced; at 10 of the
        // replacement for each, that makes a cell of 20. With amount 1 nothing is left to replace.
        const int again = reward->RewardAmount - (isNew ? 1 : 0);
        if (again < 1) continue;
        const auto instead = Replacement::Of(*item, Tables());
        coming.push_back(
            std::make_shared<ItemCellData>(RewardCellData::Of(instead.tid, again * instead.amount),
                                           Consts::ItemCustomValueType::RewardAmount));
    }
    rewards = std::move(coming);
}

AllEquipInfo Utils::ToEquipInfos(JToken userEquipmentInfo) {
    return ReadPieces(userEquipmentInfo, TableManager::Instance()->Equipment_Table(), true);
}

AllEquipInfo Utils::ToInfinityPackInfos(JToken userInfinityPackInfo) {
    return ReadPieces(userInfinityPackInfo, TableManager::Instance()->InfinityPack_Table(), false);
}

OrderedMap<std::string, std::string> Utils::GetLikeAbilityUseItemDic(const std::string& tid, int count) {
    // A count below 1 gives an empty map too, so a caller can test for emptiness before sending.
    if (tid.empty() || count < 1) return {};
    return {{"key", tid}, {"count", ToText(count)}};
}

boost::json::object Utils::GetRemoteConfig(std::string_view key, std::string_view json) {
    // The text is parsed, so it goes into the object as nested JSON and not as a quoted string.
    // Malformed text makes parse throw.
    return {{"key", key}, {"type", "json"}, {"value", boost::json::parse(json)}};
}
