/*
 * Checks the tables for rewards, locks, equipment, places to find items, and stores. The rows are
 * written out in each test with just the columns that matter, so blank columns are part of what is
 * checked. Groups are often interleaved or unsorted on purpose, as the results must not depend on
 * neighbouring rows belonging together. The store test uses two tables whose keys match: the
 * options of one are the goods groups of the other.
 */
#include "tables/GivenTables.h"
#include "tables/items/Equipment_Awaken_Table.h"
#include "tables/items/Equipment_Reinforce_Table.h"
#include "tables/items/Navi_Table.h"
#include "tables/items/Reward_Table.h"
#include "tables/items/Store_Option_Table.h"
#include "tables/items/Store_Table.h"
#include "tables/screens/Lock_Table.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

TEST(ItemTablesTest, RewardGroupsKeepTheOrderOfTheirRows) {
    Reward_Table rewards;
    rewards.Load(
        {{.tid = "1", .group_id = "daily", .item_tid = "i_gold"},
         {.tid = "2", .group_id = "box", .item_tid = "i_gem"},
         {.tid = "3", .group_id = "daily", .item_type = Consts::ITEM_TYPE::subscribe, .item_tid = "i_pass"},
         {.tid = "4", .group_id = "last", .item_tid = "i_cake"}});
    // The groups come in the order asked for, each with its rows in table order. An unknown group
    // adds nothing, and one named twice gives its items twice.
    EXPECT_THAT(rewards.GetRewardItems({"daily", "none", "box", "box"}),
                ElementsAre("i_gold", "i_pass", "i_gem", "i_gem"));
    EXPECT_EQ(rewards.GetRewardDataByGroupId("daily")->tid, "1");
    EXPECT_EQ(rewards.GetRewardDataByGroupId("none"), nullptr);
    EXPECT_THAT(ColumnOf(rewards.GetSubscribeRewardList("daily"), &Reward_TableData::tid), ElementsAre("3"));
    // The group of the last row is never drawn. Were it one of three equal choices, 50 draws would
    // miss it with a chance of (2/3)^50, about 2 in a billion, so the test hardly passes by luck.
    for (int i = 0; i < 50; ++i) EXPECT_NE(rewards.GetRandomRewardGroupId(), "last");
}

TEST(ItemTablesTest, LocksListTheirConditions) {
    Lock_Table locks;
    // The lists of a lock belong together by position: its second condition has parameter 0, type
    // 2 and the value "stage".
    locks.Load({{.tid = "content_tool_3_unlock",
                 .use_parameter = {1, 0},
                 .str_error_guide = {"too low", "clear it"},
                 .content_open_condition_type = {1, 2},
                 .open_condition_value_01 = {"10", "stage"}},
                {.tid = "silent", .open_msg_check = 1, .unlock_msg = "open!"}});
    // A bare number is put into the full name, so "3" finds "content_tool_3_unlock".
    EXPECT_EQ(locks.GetLockTableData("3")->tid, "content_tool_3_unlock");
    const auto conditions = locks.GetOpenConditions("content_tool_3_unlock");
    ASSERT_EQ(conditions.size(), 2u);
    // The flag is the reverse of its column: `use_parameter` 1 gives false and 0 gives true.
    EXPECT_FALSE(conditions[0].UseParam);
    EXPECT_TRUE(conditions[1].UseParam);
    EXPECT_EQ(conditions[1].Value, "stage");
    // The row exists, but without `open_msg_check` it has no message to show. That is why the list
    // below has one entry for two rows.
    EXPECT_FALSE(locks.GetData("content_tool_3_unlock"));
    ASSERT_TRUE(locks.GetData("silent"));
    EXPECT_EQ(locks.GetData("silent")->Message, "open!");
    EXPECT_EQ(locks.GetDatas().size(), 1u);
}

TEST(ItemTablesTest, EquipmentGrowsByStepsOfItsGroup) {
    Equipment_Awaken_Table awakening;
    awakening.Load(
        {{.tid = "0", .group_id = "equip_01"},
         {.tid = "stray"},
         {.tid = "1", .group_id = "equip_01", .awaken_material_02 = "ore", .awaken_material_02_value = 3}});
    // Steps are counted within the group, so the stray row between them does not shift step 1. The
    // result is the highest step, not the number of steps, and a group without rows gives 0.
    EXPECT_EQ(awakening.GetMaxAwaken(Consts::ITEM_TYPE::equip_01), 1);
    EXPECT_EQ(awakening.GetMaxAwaken(Consts::ITEM_TYPE::equip_02), 0);
    EXPECT_EQ(awakening.GetAwakenData("equip_01", 2), nullptr);
    // The first material is blank but keeps its place, so the second one stays at index 1.
    EXPECT_EQ(awakening.GetAwakenMaterialData("equip_01", 1)[1].Amount, 3);
    // The stray row has a blank group, which still cannot be asked for.
    EXPECT_EQ(awakening.GetAwakenData("", 0), nullptr);

    Equipment_Reinforce_Table reinforcement;
    reinforcement.Load({{.tid = "a", .group_id = Consts::EQUIP_GRADE::t1, .reinforce_level = 20},
                        {.tid = "b", .group_id = Consts::EQUIP_GRADE::t1, .reinforce_level = 4}});
    // Levels are read from their column and not from the position: the highest, 20, stands in the
    // first row, and level 4 is found in the second.
    EXPECT_EQ(reinforcement.GetMaxReinforce(Consts::EQUIP_GRADE::t1), 20);
    EXPECT_EQ(reinforcement.GetData(Consts::EQUIP_GRADE::t1, 4)->tid, "b");
    EXPECT_EQ(reinforcement.GetData(Consts::EQUIP_GRADE::t2, 4), nullptr);
}

TEST(ItemTablesTest, NavigationReadsPlacesByNameOrNumber) {
    Navi_Table places;
    places.Load({{.tid = "ore",
                  .navi_solt_type_1 = "store",
                  .navi_solt_value_1 = "shop",
                  .navi_solt_type_2 = "nowhere",
                  .navi_solt_type_5 = "8",
                  .navi_solt_value_5 = "quest_1"},
                 {.tid = "dust"}});
    // Five columns are given two readable places. "nowhere" is no known type and falls out, the
    // blank columns add nothing, and the number "8" is read as `quest`.
    ASSERT_EQ(places.GetNaviDataList("ore").size(), 2u);
    EXPECT_EQ(places.GetNaviDataList("ore")[1].Type, Consts::ITEM_NAVI_SORT_TYPE::quest);
    // The row for "dust" names no place at all. It is the row that counts here, not what stands in
    // it.
    EXPECT_TRUE(places.ContainsNaviData("dust"));
    EXPECT_FALSE(places.ContainsNaviData("gold"));
}

TEST(StoreTablesTest, StoresKeepTheirOwnGoodsWhenRowsInterleave) {
    Store_Option_Table stores;
    stores.Load({{.tid = "a2", .main_option_group_tid = "a", .order = 2},
                 {.tid = "b1", .main_option_group_tid = "b", .order = 1},
                 {.tid = "a1", .main_option_group_tid = "a", .order = 1}});
    // Sorted by `order`, though "a2" comes first in the table and a row of the other store lies
    // between.
    EXPECT_THAT(stores.GetSortedOptions("a"), ElementsAre("a1", "a2"));
    EXPECT_THAT(stores.GetSortedOptions("b"), ElementsAre("b1"));

    Store_Table goods;
    goods.Load({{.tid = "plain",
                 .store_type = "store",
                 .group_id = "a1",
                 .product_show_rate = 1,
                 .mark_type = "none",
                 .purchase_type = "free"},
                {.tid = "other",
                 .store_type = "store",
                 .group_id = "b1",
                 .product_show_rate = 1,
                 .material_01 = "i_gem",
                 .material_01_value = 9},
                {.tid = "sale",
                 .store_type = "store",
                 .group_id = "a1",
                 .product_show_rate = 3,
                 .mark_type = "sale"},
                {.tid = "new",
                 .store_type = "store",
                 .group_id = "a1",
                 .product_show_rate = 1,
                 .mark_type = "new",
                 .material_01 = "i_gold",
                 .material_03 = "i_gem"},
                {.tid = "hidden", .store_type = "store", .group_id = "a1", .purchase_type = "ad"},
                {.tid = "soup", .store_type = "cook", .group_id = "a1", .product_show_rate = 1}});
    // The rows come as plain, sale, new, so the list is sorted. "hidden" has no show rate and
    // "soup" belongs to the cook, and both are left out.
    EXPECT_THAT(ColumnOf(goods.GetStoreItemList("a1"), &Store_TableData::tid),
                ElementsAre("new", "plain", "sale"));
    // The rates of the three listed goods: 1 + 3 + 1 = 5. The soup's 1 would make it 6.
    EXPECT_EQ(goods.GetItemShowRate("a1"), 5);
    // The hidden row still counts here: its `purchase_type` makes the whole group an "ad" store,
    // although the list above leaves it out.
    EXPECT_EQ(goods.GetStoreType("a1"), "ad");
    EXPECT_THAT(goods.GetFreeItems("a1"), ElementsAre("plain"));
    EXPECT_TRUE(goods.IsAdItem("a1"));
    EXPECT_FALSE(goods.IsFreeItem("b1"));
    // The first and third materials are set, and the gap between them is not counted.
    EXPECT_EQ(goods.GetItemMaterialsData("new").size(), 2u);
    EXPECT_EQ(goods.GetItemMaterialsData("other").size(), 1u);
}

TEST(StoreTablesTest, RefreshesGrowByAnAmountOrAFactor) {
    Store_Option_Table stores;
    stores.Load(
        {{.tid = "amount", .refresh_item_value = 100, .refresh_reuse_increase_count = 50, .refresh_limit = 3},
         {.tid = "factor", .refresh_item_value = 100, .refresh_reuse_multiple = 1.5f},
         {.tid = "both",
          .refresh_item_value = 100,
          .refresh_reuse_multiple = 2,
          .refresh_reuse_increase_count = 50}});
    // The amount grows with each use: 100 + 2 * 50 = 200.
    EXPECT_EQ(stores.CountRefreshReuse("amount", 2), 200);
    // The factor is multiplied by the count and not raised to it: 100 * 1.5 * 2 = 300, where a
    // power would give 225.
    EXPECT_EQ(stores.CountRefreshReuse("factor", 2), 300);
    // A store with both an amount and a factor gets 0, as neither rule is chosen over the other.
    EXPECT_EQ(stores.CountRefreshReuse("both", 2), 0);
    // With a limit of 3 a refresh is possible after 2 uses and no longer after 3. An unknown store
    // cannot be refreshed even at 0.
    EXPECT_TRUE(stores.IsPossibleToRefresh("amount", 2));
    EXPECT_FALSE(stores.IsPossibleToRefresh("amount", 3));
    EXPECT_FALSE(stores.IsPossibleToRefresh("none", 0));
}

}  // namespace
