#pragma once

#include "core/consts/Item.h"
#include "engine/base/Numbers.h"
#include "ui/cells/RewardCellData.h"

#include <cstdint>
#include <functional>
#include <limits>
#include <memory>
#include <string>

class EquipInfo;

// What a tile of an item list shows: an item, a piece of equipment, a currency or a hero's piece.
struct ItemCellData {
    ItemCellData() = default;
    ItemCellData(const RewardCellData& reward, Consts::ItemCustomValueType customValueType,
                 bool isFirst = false, std::function<void(const std::string&)> onClickCell = {})
        : Tid(reward.Tid),
          ItemType(reward.ItemType),
          RewardAmount(reward.Amount),
          CustomValue(reward.CustomValue),
          CustomValueType(customValueType),
          IsFirst(isFirst),
          OnClickCell(std::move(onClickCell)) {}

    std::string Uid;  // the player's own item, or a row that stands for it
    std::string Tid;
    Consts::ITEM_TYPE ItemType{};
    int Reinforce = 0;
    int RewardAmount = 1;
    int CustomValue = 0;
    Consts::ItemCustomValueType CustomValueType = Consts::ItemCustomValueType::Awake;
    int SortOrder = std::numeric_limits<int>::max();
    bool IsFirst = false;                    // a reward for the first time that a stage is cleared
    std::shared_ptr<EquipInfo> NoUUIDEquip;  // a piece that the server has no id for
    std::function<void(const std::string&)> OnClickCell;

    void AddRewardAmount(int amount) {
        RewardAmount = SaturatingCast<int>(std::int64_t{RewardAmount} + amount);
    }
};
