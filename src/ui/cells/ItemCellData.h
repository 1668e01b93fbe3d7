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

// A material for reinforcing that the player may not have.
struct EquipReinforceCellData {
    std::string Tid;
    Consts::ITEM_TYPE ItemType{};
    Consts::ItemCustomValueType ItemCustomValueType{};
    bool IsHaveItem = false;
    std::function<void(const std::string& tid, int dataIndex)> OnClickCallback;
};

// What a tile of an item list shows: an item, a piece of equipment, a currency or a hero's piece.
struct ItemCellData {
    using Click = std::function<void(const std::string& itemId)>;

    ItemCellData() = default;
    ItemCellData(const RewardCellData& reward, Consts::ItemCustomValueType customValueType,
                 bool isFirst = false, Click onClickCell = {});
    explicit ItemCellData(const EquipReinforceCellData& material);
    // Something that the player holds, by its own id or that of its row. With `isShowAllAmount` all stacks of
    // an item count together.
    ItemCellData(const std::string& uid, Consts::ItemCustomValueType customValueType,
                 bool isShowAllAmount = false, Click onClickCell = {});
    ItemCellData(std::shared_ptr<EquipInfo> piece, Consts::ItemCustomValueType customValueType,
                 Click onClickCell = {});

    std::string Uid;  // the player's own item, or a row that stands for it
    std::string Tid;
    Consts::ITEM_TYPE ItemType{};
    int Reinforce = 0;
    int RewardAmount = 1;
    int CustomValue = 0;
    Consts::ItemCustomValueType CustomValueType = Consts::ItemCustomValueType::Awake;
    Consts::INVENTORY_FILTER_SORT_OPTION SortType{};  // equipment shows the stat that it is sorted by
    int SellingValue = 0;                             // how many are about to be sold
    bool IsFirst = false;                             // a reward for the first time that a stage is cleared
    bool Dimmed = false;
    bool Selected = false;
    std::shared_ptr<EquipInfo> NoUUIDEquip;  // a piece that the server has no id for

    // A click calls each that is there, in this order.
    Click OnClickCell;
    std::function<void(const std::string& itemId, int dataIndex)> OnClickCellWithIndex;
    std::function<void(const std::string& itemId, std::shared_ptr<EquipInfo>)> OnClickCellWithEquipInfo;

    // For the screens.
    int SortOrder = std::numeric_limits<int>::max();
    int HaveCount = 0;
    int SelectCount = 0;
    bool IsNewItem = false;
    bool Equipped = true;
    bool IsOrign = false;
    bool Completed = false;  // the player has had this reward

    // Takes the id if it is that of an item or a piece of equipment.
    void SetupTid(const std::string& tid);
    void SetHaveCount(int count) { HaveCount = RewardAmount = count; }
    void AddRewardAmount(int amount) {
        RewardAmount = SaturatingCast<int>(std::int64_t{RewardAmount} + amount);
    }

private:
    void Init(bool isShowAllAmount);
};
