/*
 * Checks how a player's inventory takes in whole sections and single changes, and what it then
 * answers about amounts, costumes, equipment and room. The fixture fills the item table and loads
 * one section, so the expected numbers start from 5 herbs, 3 keys and a robe. Later calls change
 * that same player, so the steps within a test build on each other.
 */
#include "state/RecordTest.h"
#include "state/items/AllEquipInfo.h"
#include "state/items/ItemInfo.h"

namespace {

using Consts::ITEM_ACQUIRE_EFFECT;
using Consts::ITEM_OVERLAP;
using Consts::ITEM_TYPE;

class InventoryTest : public RecordTest {
protected:
    InventoryTest() {
        tables.Give<Item_Table>(
            {{.tid = "i_cash", .item_type = ITEM_TYPE::currency},
             {.tid = "i_free_cash", .item_type = ITEM_TYPE::currency},
             {.tid = "herb", .item_type = ITEM_TYPE::stuff},
             {.tid = "key", .item_type = ITEM_TYPE::consumables, .item_overlap = ITEM_OVERLAP::Split},
             {.tid = "robe",
              .item_type = ITEM_TYPE::etc,
              .item_overlap = ITEM_OVERLAP::Onlyone,
              .item_acquire_effect = ITEM_ACQUIRE_EFFECT::costume,
              .item_acquire_effect_value = "red"}});
        player.SetUpItemInfo(Section());
    }
    // The item x has no row in the table, so the section also covers an unknown item, whose amount
    // reads 0 even after AddItem.
    JToken Section() {
        return Wrapped(R"({"stack": {"herb": 5, "x": 1}, "split": {"key": 3}, "onlyone": {"robe": 1}})");
    }
    bool HasCostume() const { return player.IsActiveItemAcquireEffect(ITEM_ACQUIRE_EFFECT::costume, "red"); }
};

TEST_F(InventoryTest, AStackTakesTheTotalAndPiecesComeAndGo) {
    EXPECT_EQ(player.GetAllItemList().size(), 5);
    // For the stacked herb the amount passed is the new total, so 2 twice leaves 2. For the split
    // key it is a change: 3 + 2 = 5, then 5 - 4 = 1, and 1 - 9 stops at 0.
    const struct {
        const char* tid;
        int amount, held;
    } steps[] = {{"herb", 2, 2}, {"herb", 2, 2}, {"herb", -1, 0}, {"herb", INT_MAX, INT_MAX},
                 {"key", 2, 5},  {"key", -4, 1}, {"key", -9, 0},  {"x", 1, 0}};
    for (const auto& [tid, amount, held] : steps) {
        player.AddItem(tid, amount);
        EXPECT_EQ(player.GetAmount(tid), held) << tid << " " << amount;
    }
    player.AddItem("key", INT_MAX);
    TestLog::ExpectError("too many");
}

TEST_F(InventoryTest, ABrokenSectionLeavesWhatIsHeld) {
    // The stack part alone would set the herbs to 9, but split lacks its inner M. The herbs stay
    // at 5, so one bad part keeps the rest from being applied.
    player.SetUpItemInfo(Plain(R"({"M": {"stack": {"M": {"herb": {"N": "9"}}}, "split": {}}})"));
    TestLog::ExpectError("inventoryinfo.M.split");
    EXPECT_TRUE(player.IsExist({{"herb", 5}, {"key", 3}}));
    EXPECT_FALSE(player.IsEnoughItem("herb", 6));
}

TEST_F(InventoryTest, WhatAnItemGrantsEndsWithIt) {
    // Loading the same section again must not count the costume twice, or an amount of 0 would
    // leave it active.
    player.SetUpItemInfo(Section());
    EXPECT_TRUE(HasCostume());
    player.GetItemInfo("robe")->SetAmount(0);
    EXPECT_FALSE(HasCostume());
    player.AddItem("robe", 1);
    player.SetUpItemInfo(Wrapped("{}"));
    EXPECT_FALSE(HasCostume());
}

TEST_F(InventoryTest, BothKindsOfCashCountTogether) {
    player.UpdateCurrency("i_cash", INT_MAX - 5);
    player.UpdateCurrency("i_free_cash", 3);
    EXPECT_EQ(player.GetAmount("i_free_cash"), INT_MAX - 2);
    // The sum would now pass INT_MAX, so it is capped there instead of wrapping around.
    player.AddItem("i_free_cash", 10);
    EXPECT_EQ(player.GetAmount("i_cash"), INT_MAX);
}

TEST_F(InventoryTest, OnlyFreeEquipmentNeedsRoom) {
    tables.Give<Equipment_Table>({{.tid = "sword", .item_type = ITEM_TYPE::equip_01}});
    tables.Give<Reward_Table>({{.tid = "1", .group_id = "herbs", .item_type = ITEM_TYPE::stuff},
                               {.tid = "2", .group_id = "swords", .item_type = ITEM_TYPE::equip_01}});
    AllEquipInfo sent;
    for (const char* uid : {"a", "b"})
        sent.EquipInfos.Set(uid, std::make_shared<EquipInfo>())->Init(uid, "sword", 0, 0, 0, "", {}, 0);
    player.AddEquipments(sent);
    player.SlotMaxCount = 2;
    using Groups = std::vector<std::string>;
    EXPECT_TRUE(player.CheckIsInventoryFull(Groups{"herbs", "swords"}));
    EXPECT_FALSE(player.CheckIsInventoryFull(Groups{"herbs"}));

    // A worn sword takes no slot: one free piece is left for two slots. Its wearer can still
    // choose it, so ari has two swords to pick from and bo only one.
    player.GetEquipInfo("a")->EquipCharacter = "ari";
    EXPECT_FALSE(player.CheckIsInventoryFull(Groups{"swords"}));
    EXPECT_EQ(player.GetCanEquipInfoList(ITEM_TYPE::equip_01, "ari").size(), 2);
    EXPECT_EQ(player.GetCanEquipInfoList(ITEM_TYPE::equip_01, "bo").size(), 1);
    // Stacked pieces add to the single ones, 4 + 2 = 6, although the type asked for is not the
    // sword's own.
    player.AllEquipInfos.StackEquipInfos.Set("sword", 4);
    EXPECT_EQ(player.GetAmount("sword", "equip_03"), 6);
}

}  // namespace
