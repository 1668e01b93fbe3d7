/*
 * Fills the record of an item tile from a reward, a reinforcing material, a held id or a piece of
 * equipment. The constructors that take an id or a piece go through Init, which copies type, level
 * and amount out of the player's holdings, so later changes there don't reach the record. An id
 * that is found nowhere leaves the defaults in place. RewardCellData::Of does the matching lookup
 * in the tables, and SetupTid uses it to test an id.
 */
#include "ui/cells/ItemCellData.h"

#include "state/Shorthands.h"
#include "state/items/EquipInfo.h"
#include "state/items/ItemInfo.h"
#include "tables/PlainTables.h"
#include "tables/items/Equipment_Table.h"
#include "tables/items/Item_Table.h"

using namespace shorthands;

RewardCellData RewardCellData::Of(const std::string& tid, int amount) {
    const TableManager& tables = Tables();
    RewardCellData reward{.Tid = tid, .Amount = amount};
    // The first table that has the id decides the type, so the order matters only for an id that
    // is in more than one.
    if (const auto* item = tables.Item_Table().TryGetData(tid))
        reward.ItemType = item->item_type;
    else if (const auto* piece = tables.Equipment_Table().TryGetData(tid))
        reward.ItemType = piece->item_type;
    else if (const auto* pack = tables.InfinityPack_Table().TryGetData(tid))
        reward.ItemType = pack->item_type;
    return reward;
}

ItemCellData::ItemCellData(const RewardCellData& reward, Consts::ItemCustomValueType customValueType,
                           bool isFirst, Click onClickCell)
    : Tid(reward.Tid),
      ItemType(reward.ItemType),
      RewardAmount(reward.Amount),
      CustomValue(reward.CustomValue),
      CustomValueType(customValueType),
      IsFirst(isFirst),
      OnClickCell(std::move(onClickCell)) {}

// Init isn't run, because the player may not have the material: the row's id serves as Uid too,
// and Reinforce and the amounts keep their defaults.
ItemCellData::ItemCellData(const EquipReinforceCellData& material)
    : Uid(material.Tid),
      Tid(material.Tid),
      ItemType(material.ItemType),
      CustomValueType(material.ItemCustomValueType),
      Dimmed(!material.IsHaveItem),
      OnClickCellWithIndex(material.OnClickCallback) {}

ItemCellData::ItemCellData(const std::string& uid, Consts::ItemCustomValueType customValueType,
                           bool isShowAllAmount, Click onClickCell)
    : Uid(uid), CustomValueType(customValueType), OnClickCell(std::move(onClickCell)) {
    Init(isShowAllAmount);
}

// The piece must not be null, since its Uid is read before the body runs.
ItemCellData::ItemCellData(std::shared_ptr<EquipInfo> piece, Consts::ItemCustomValueType customValueType,
                           Click onClickCell)
    : ItemCellData(piece->Uid, customValueType, false, std::move(onClickCell)) {
    // Set from the piece itself, because Init leaves the type alone when the player's records
    // don't have this Uid.
    ItemType = piece->ItemType;
    NoUUIDEquip = std::move(piece);
}

void ItemCellData::Init(bool isShowAllAmount) {
    const GameInfoManager& player = Player();
    if (const auto item = player.GetItemInfo(Uid); item && item->ItemData) {
        Tid = item->Tid;
        ItemType = item->ItemData->item_type;
        // With two stacks of 30 and 20, the id of the first gives 30, or 50 with isShowAllAmount.
        // The amount then goes only into the field that the value type names; for other types
        // RewardAmount stays 1 and CustomValue 0.
        const int amount = isShowAllAmount ? player.GetAmount(Tid) : item->Amount;
        if (CustomValueType == Consts::ItemCustomValueType::Amount) CustomValue = amount;
        if (CustomValueType == Consts::ItemCustomValueType::RewardAmount) RewardAmount = amount;
        return;
    }
    auto piece = player.GetEquipInfo(Uid);
    if (!piece) piece = player.GetInfinityPackInfo(Uid);
    if (!piece) return;
    Tid = piece->Tid;
    ItemType = piece->ItemType;
    Reinforce = piece->Reinforce;
}

// Only the type of the lookup counts, so the amount of 0 has no effect. An id that is refused
// leaves the former Tid.
void ItemCellData::SetupTid(const std::string& tid) {
    if (RewardCellData::Of(tid, 0).ItemType != Consts::ITEM_TYPE::none) Tid = tid;
}
