/*
 * Checks how server rewards, pass progress, reward tables and equipment sections become cells and
 * pieces. A test parses a record or fills tables, calls a helper of Utils and mostly compares the
 * cells as short texts, so that order and grouping are checked together. The fixture's items cover
 * three cases: ore stacks, ticket is split and canna creates a hero.
 */
#include "state/helpers/RewardHelpers.h"
#include "state/items/AllEquipInfo.h"

#include "support/game/HelpersTest.h"
#include "tables/items/Equipment_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Pass_Reward_Table.h"
#include "tables/items/Pass_Table.h"
#include "tables/items/Reward_Table.h"
#include "ui/cells/ItemCellData.h"

#include <gmock/gmock.h>
#include <boost/json/parse.hpp>
#include <boost/json/value.hpp>

using testing::ElementsAre;

namespace {

class RewardHelpersTest : public HelpersTest {
protected:
    RewardHelpersTest() {
        tables.Give<Item_Table>(
            {{.tid = "ore", .item_overlap = Consts::ITEM_OVERLAP::Stack},
             {.tid = "ticket", .item_overlap = Consts::ITEM_OVERLAP::Split},
             {.tid = "canna", .item_use_effect = Consts::ITEM_USE_EFFECT::create_character}});
    }
    static std::vector<std::string> Texts(const SharedList<ItemCellData>& cells) {
        std::vector<std::string> texts;
        for (const auto& cell : cells)
            texts.push_back(
                fmt::format("{}{} {}", cell->IsFirst ? "first " : "", cell->Tid, cell->RewardAmount));
        return texts;
    }
};

TEST_F(RewardHelpersTest, RewardsAreGroupedAsTheyStack) {
    const auto reward = boost::json::parse(R"({
        "account": [["exp", 5]],
        "stage": [["ore", 100, 0, "stuff"], ["ticket", 1, "consumables"], ["ore", 50, "stuff"], ["sword", 1, "equip_01"],
                  ["noa", 3, "soul"], ["ticket", 2, "consumables"], ["noa", 4, "soul"]],
        "First": [["shield", 2, "equip_02"], ["ore", 7, "stuff"]]})");
    // Equipment gets a cell per piece, so two shields are two cells. Ore adds up to 100 + 50 = 150
    // but stays apart from the 7 of First, tickets stay as they came, and souls add up to 7. The
    // kind is the last element, even behind an extra 0, and the account section gives no cell.
    EXPECT_THAT(Texts(Utils::ToRewardCellDatas(&reward)),
                ElementsAre("first shield 1", "first shield 1", "first ore 7", "sword 1", "ore 150",
                            "ticket 1", "ticket 2", "noa 7"));
    EXPECT_TRUE(Utils::ToRewardCellDatas(nullptr).empty());

    const auto sweep = boost::json::parse(
        R"({"result": {"reward": {"0": [["ore", 1, "stuff"], ["ore", 2, "stuff"], ["sword", 1, "equip_01"]], "1": []}}})");
    // Runs are grouped on their own, and the empty one still has its place.
    const auto runs = Utils::ToSweepRewardCellDatas(&sweep);
    ASSERT_EQ(runs.size(), 2);
    EXPECT_THAT(Texts(runs[0]), ElementsAre("sword 1", "ore 3"));
}

TEST_F(RewardHelpersTest, AHeroStandsBeforeAllElse) {
    const auto reward = boost::json::parse(
        R"({"Item": [["ore", 1, "stuff"], ["canna", 1, "token"]], "First": [["ore", 7, "stuff"]]})");
    auto cells = Utils::ToRewardCellDatas(&reward);
    // Canna creates a character and so comes even before the cells of First.
    EXPECT_THAT(Texts(cells), ElementsAre("canna 1", "first ore 7", "ore 1"));
    // Adding to an existing list keeps that rule: canna is put in front of what was there.
    SharedList<ItemCellData> before{cells[1]};
    Utils::AddRewardCells(before, {cells[0]});
    EXPECT_THAT(Texts(before), ElementsAre("canna 1", "first ore 7"));
}

// Each bad entry follows a good one, which must not come through alone. Pieces get a cell each, so
// the huge number of swords would mean over two billion cells.
TEST_F(RewardHelpersTest, WhatCannotBeReadIsRefusedWhole) {
    for (const char* entry : {R"(["ore", 1, "unknown"])", R"(["ore", "x", "stuff"])", R"(["ore"])", "7",
                              R"(["sword", 2147483647, "equip_01"])"}) {
        const auto reward =
            boost::json::parse(fmt::format(R"({{"stage": [["ore", 1, "stuff"], {}]}})", entry));
        EXPECT_THROW(Utils::ToRewardCellDatas(&reward), ServerValueError) << entry;
    }
}

TEST_F(RewardHelpersTest, PassLevelsGiveTheirRewardGroups) {
    tables.Give<Pass_Table>({{.tid = "summer_1", .group_id = "summer", .pass_reward_group = "levels"}});
    tables.Give<Pass_Reward_Table>(
        {{.tid = "1", .group_id = "levels", .free_reward = "few", .paid_reward = "many"},
         {.tid = "2", .group_id = "levels", .free_reward = "many", .paid_reward = "few"}});
    tables.Give<Reward_Table>(
        {{.tid = "a", .group_id = "few", .item_tid = "ore", .item_min = 1, .item_max = 1},
         {.tid = "b", .group_id = "many", .item_tid = "ore", .item_min = 9, .item_max = 9}});
    const auto progress = boost::json::parse(R"({"M": {"winter": {"M": {}}, "summer":
        {"M": {"PP": {"M": {"P1": {"N": "1"}, "P2": {"N": "1"}}}, "NP": {"M": {"P2": {"N": "1"}}}}}}})");
    // PP reads the paid column and NP the free one: PP gives many for P1 and few for P2, NP gives
    // many for P2, so two nines and a one. Winter has no progress and needs no row.
    EXPECT_THAT(Texts(Utils::ToRewardCellDatasForPass(&progress)), ElementsAre("ore 9", "ore 9", "ore 1"));
    // The group levels ends at 2, so P3 has no row and the whole call throws.
    const auto beyond = boost::json::parse(R"({"M": {"summer": {"M": {"NP": {"M": {"P3": {"N": "1"}}}}}}})");
    EXPECT_THROW(Utils::ToRewardCellDatasForPass(&beyond), ServerValueError);
}

TEST_F(RewardHelpersTest, RewardGroupsShowWhatIsNotHidden) {
    tables.Give<Reward_Table>(
        {{.tid = "a", .group_id = "g", .item_tid = "ore", .item_min = 2, .item_max = 5},
         {.tid = "b", .group_id = "g", .reward_output = 1, .item_tid = "x", .item_min = 1, .item_max = 1},
         {.tid = "c", .group_id = "g", .item_tid = "y", .item_min = 0, .item_max = 1}});
    // The amount shown is item_min, 2 rather than 5. The row with reward_output 1 is hidden, and
    // the one whose item_min is 0 does not show either.
    EXPECT_THAT(Texts(Utils::ToItemCellDatas("g")), ElementsAre("ore 2"));
    EXPECT_TRUE(Utils::ToItemCellDatas("unknown").empty());
}

TEST_F(RewardHelpersTest, EquipmentComesInStacksAndPieces) {
    tables.Give<Equipment_Table>(
        {{.tid = "sword", .equip_grade = Consts::EQUIP_GRADE::t3, .item_type = Consts::ITEM_TYPE::equip_01}});
    const auto section =
        boost::json::parse(R"({"M": {"sword": {"N": "4"}, "other": {"N": "1"}, "uid-1": {"M": {
        "T": {"S": "sword"}, "A": {"N": "0"}, "R": {"N": "5"}, "E": {"N": "6"}, "CE": {"N": "7"}, "B": {"S": "noa"},
        "BO1": {"L": []}, "L": {"N": "1"}}}}})");
    // An entry with a number is a stack under its tid; an entry with members is one piece under
    // its uid, whose T names the row that gives its ItemType.
    const AllEquipInfo all = Utils::ToEquipInfos(&section);
    EXPECT_EQ(all.StackEquipInfos.Get("sword"), 4);
    ASSERT_EQ(all.EquipInfos.size(), 1);
    const auto piece = all.EquipInfos.Get("uid-1");
    EXPECT_EQ(
        std::tie(piece->Tid, piece->Reinforce, piece->ReinforceExp, piece->ReinforceCExp, piece->Belonging),
        std::tuple("sword", 5, 6, 7, "noa"));
    EXPECT_TRUE(piece->IsLock);
    EXPECT_EQ(piece->ItemType, Consts::ITEM_TYPE::equip_01);

    // A piece that has just T is refused, not filled up with defaults.
    const auto broken = boost::json::parse(R"({"M": {"uid-1": {"M": {"T": {"S": "sword"}}}}})");
    EXPECT_THROW(Utils::ToEquipInfos(&broken), ServerValueError);
}

}  // namespace
