/*
 * Looks up the player's equipment, filters and sorts it, puts pieces on heroes and tells whether
 * there is room for more. It all rests on AllEquipInfos, which keeps pieces with a uid of their
 * own in EquipInfos and mere counts by tid in StackEquipInfos. The list queries filter a copy of
 * its full list through PiecesWhere, and the check for a full equipment slot counts such a list in
 * turn. Rewards are judged by the first equipment row among them.
 */
#include "state/GameInfoManager.h"
#include "engine/base/Numbers.h"
#include "engine/base/Sort.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/items/AllEquipInfo.h"
#include "state/items/ItemInfo.h"
#include "tables/PlainTables.h"
#include "tables/battle/StageRows.h"
#include "tables/items/Equipment_Table.h"
#include "tables/items/Reward_Table.h"

using namespace shorthands;

namespace {

bool IsPack(const EquipInfo& piece) { return piece.ItemType == Consts::ITEM_TYPE::infinity_pack; }

// Without wornToo, pieces that have an EquipCharacter go as well as those that fail the condition.
// The erasing works on a list of its own, so AllEquipInfos loses nothing.
template <class Condition>
SharedList<EquipInfo> PiecesWhere(const AllEquipInfo& held, bool wornToo, Condition condition) {
    auto pieces = held.GetAllEquipList();
    std::erase_if(pieces, [&](const auto& piece) {
        return (!wornToo && !piece->EquipCharacter.empty()) || !condition(*piece);
    });
    return pieces;
}

const Reward_TableData* FirstEquipment(const RowList<Reward_TableData>& rewards) {
    const auto found = std::ranges::find_if(rewards, ExtensionMethod::IsEquip, &Reward_TableData::item_type);
    return found == rewards.end() ? nullptr : *found;
}

}  // namespace

// The uid may also be the id of an Equipment_Table row; then OutOfStack supplies the piece, and
// the stack count is not checked here. A held piece without EquipmentData does not end the search:
// the table is still asked, and null comes back if it has no such row.
std::shared_ptr<EquipInfo> GameInfoManager::GetEquipInfo(const std::string& uid) const {
    auto held = GetAniUUIDInfo(uid);
    if (held && held->EquipmentData) return held;
    return Tables().Equipment_Table().TryGetData(uid) ? EquipInfo::OutOfStack(uid) : nullptr;
}

// Unlike in GetEquipInfo, a held piece of another kind ends the search with null at once. The
// table is asked just for a uid that is not held.
std::shared_ptr<EquipInfo> GameInfoManager::GetInfinityPackInfo(const std::string& uid) const {
    if (auto held = GetAniUUIDInfo(uid)) return IsPack(*held) ? held : nullptr;
    return Tables().InfinityPack_Table().TryGetData(uid) ? EquipInfo::OutOfStack(uid) : nullptr;
}

std::shared_ptr<EquipInfo> GameInfoManager::GetAniUUIDInfo(const std::string& uid) const {
    return AllEquipInfos.GetEquip(uid);
}

int GameInfoManager::CountEquipmentByTid(const std::string& tid) const {
    const auto own = std::ranges::count_if(AllEquipInfos.EquipInfos,
                                           [&](const auto& entry) { return entry.second->Tid == tid; });
    // Added in 64 bits, so the sum can't overflow before it is cast down to int.
    return SaturatingCast(std::int64_t{own} + AllEquipInfos.GetStackEquip(tid));
}

SharedList<EquipInfo> GameInfoManager::GetAllMyEquip() const { return AllEquipInfos.GetAllEquipList(); }

SharedList<EquipInfo> GameInfoManager::GetEquipmentInfoList(bool isIncludeMounted, bool forceAll) const {
    return PiecesWhere(AllEquipInfos, isIncludeMounted,
                       [&](const EquipInfo& piece) { return forceAll || !IsPack(piece); });
}

SharedList<EquipInfo> GameInfoManager::GetInfinityPackInfoList(bool isIncludeMounted) const {
    return PiecesWhere(AllEquipInfos, isIncludeMounted, IsPack);
}

// The type alone is not enough: a pack must have its InfinityPackData and other pieces their
// EquipmentData, so callers can use that data unchecked.
SharedList<EquipInfo> GameInfoManager::GetEquipInfoList(Consts::ITEM_TYPE subType,
                                                        bool isIncludeEquipped) const {
    return PiecesWhere(AllEquipInfos, isIncludeEquipped, [&](const EquipInfo& piece) {
        const bool isPack = subType == Consts::ITEM_TYPE::infinity_pack;
        return piece.ItemType == subType && (isPack ? !!piece.InfinityPackData : !!piece.EquipmentData);
    });
}

SharedList<EquipInfo> GameInfoManager::GetEquipInfoList(bool isIncludeEquipped) const {
    return GetEquipmentInfoList(isIncludeEquipped, true);
}

// What heroTid wears stays in the list beside the free pieces; what other heroes wear is left out.
SharedList<EquipInfo> GameInfoManager::GetCanEquipInfoList(Consts::ITEM_TYPE subType,
                                                           const std::string& heroTid) const {
    return PiecesWhere(AllEquipInfos, true, [&](const EquipInfo& piece) {
        return piece.EquipmentData && piece.ItemType == subType &&
               (piece.EquipCharacter.empty() || piece.EquipCharacter == heroTid);
    });
}

SharedList<EquipInfo> GameInfoManager::GetEquipInfos(const std::string& tid) const {
    return PiecesWhere(AllEquipInfos, true, [&](const EquipInfo& piece) { return piece.Tid == tid; });
}

std::shared_ptr<EquipInfo> GameInfoManager::GetStrongestItem() const {
    const auto free = GetEquipInfoList(false);
    // The test for an empty list must come first, as max_element would give the end, which can't
    // be read. Of equally strong pieces the first one wins.
    return free.empty() ? nullptr : *std::ranges::max_element(free, {}, &EquipInfo::GetCombatPower);
}

SharedList<EquipInfo> GameInfoManager::Sort() const {
    // Pairs compare by their first part, so Reinforce just breaks ties: grade 3 with Reinforce 0
    // comes before grade 2 with Reinforce 10. The -1 puts pieces without EquipmentData behind
    // those of grade 0 and up.
    const auto worth = [](const EquipInfo& piece) {
        return std::pair(piece.EquipmentData ? ToInt(piece.EquipmentData->equip_grade) : -1, piece.Reinforce);
    };
    auto pieces = GetAllMyEquip();
    StableSort(pieces, [&](const auto& a, const auto& b) { return worth(*a) > worth(*b); });
    return pieces;
}

std::shared_ptr<EquipInfo> GameInfoManager::GetFirstOrderInfo() const { return ItemAt(Sort(), 0); }

// An unknown hero or uid changes nothing and raises no event. Listeners of OnEquip are told after
// the hero has the piece, and they get its tid, not its uid.
void GameInfoManager::Equip(int preset, Consts::ITEM_TYPE slot, const std::string& sarnTid,
                            const std::string& uid) {
    const auto hero = CharacterInfo.GetSarn(sarnTid);
    const auto piece = GetEquipInfo(uid);
    if (!hero || !piece) return;
    hero->Equip(preset, slot, piece);
    OnEquip.Raise(piece->Tid);
}

void GameInfoManager::AddEquipments(const AllEquipInfo& infos) {
    // Counts come as new totals, not as gains: with 5 held and 3 in infos, 3 remain.
    for (const auto& [tid, count] : infos.StackEquipInfos) AllEquipInfos.StackEquipInfos.Set(tid, count);
    for (const auto& [uid, piece] : infos.EquipInfos) AllEquipInfos.EquipInfos.Add(uid, piece);
}

void GameInfoManager::RemoveEquipment(const std::string& uid) { AllEquipInfos.EquipInfos.Remove(uid); }

// Consumables and stuff are measured in entries that are at their maximum, so two full entries and
// a half-filled one count as 2. Equipment is measured in pieces nobody wears, without packs. Other
// types count as 0.
bool GameInfoManager::IsFullSlot(Consts::ITEM_TYPE itemType) const {
    using enum Consts::ITEM_TYPE;
    const auto fullEntries = [this](std::initializer_list<Consts::ITEM_TYPE> types) {
        return std::ranges::count_if(_itemInfoDict, [&](const auto& entry) {
            const ItemInfo& item = *entry.second;
            return item.IsMax() && item.ItemData && std::ranges::count(types, item.ItemData->item_type);
        });
    };
    if (itemType == consumables) return fullEntries({consumables}) >= SlotMaxCount;
    if (itemType == stuff) return fullEntries({stuff, character_coin}) >= SlotMaxCount;
    const bool isEquipment = ExtensionMethod::IsEquip(itemType) && itemType != infinity_pack;
    return (isEquipment ? std::ssize(GetEquipmentInfoList(false)) : 0) >= SlotMaxCount;
}

bool GameInfoManager::CheckIsInventoryFull(const RowList<Reward_TableData>& rewards) const {
    const auto* equipment = FirstEquipment(rewards);
    return equipment && IsFullSlot(equipment->item_type);
}

// The first group that has equipment or no rows at all settles the answer, and later groups are
// not looked at. Groups with nothing but other rewards are passed over.
bool GameInfoManager::CheckIsInventoryFull(const std::vector<std::string>& rewardGroups) const {
    for (const std::string& group : rewardGroups) {
        const auto& rewards = Tables().Reward_Table().GetDatas(group);
        if (rewards.empty() || FirstEquipment(rewards)) return CheckIsInventoryFull(rewards);
    }
    return false;
}

bool GameInfoManager::InventoryIsFullInStage(const Stage_TableData& stage) const {
    return CheckIsInventoryFull(stage.first_reward_clear) || CheckIsInventoryFull(stage.reward_01_info);
}
