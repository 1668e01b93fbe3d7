/*
 * Checks which equipment sets are active, which icon a trophy shows, how many things of each worth
 * to spend for a need, and which currency a server code means. ItemHelpersTest fills the tables
 * before it calls a helper, since the results hang on their rows.
 */
#include "state/helpers/ItemHelpers.h"

#include "state/helpers/LeastWaste.h"
#include "state/items/EquipInfo.h"
#include "support/game/HelpersTest.h"
#include "tables/PlainTables.h"
#include "tables/content/Profile_Trophy_Table.h"
#include "tables/items/EquipmentRows.h"
#include "tables/items/Item_Table.h"
#include "tables/screens/Define_Table.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

class ItemHelpersTest : public HelpersTest {
protected:
    // The sets that are active for pieces with these set numbers.
    std::vector<std::string> ActiveSets(int needed, const std::vector<int>& numbers) {
        tables.Give<Define_Table>({{.tid = "qn_equip_set_condition_count", .opt_01_int = needed}});
        tables.Give<Equipment_Set_Table>({{.tid = "aries"}, {.tid = "taurus"}});
        std::vector<Equipment_TableData> rows;
        // The rows are complete before their addresses are taken, since a growing vector could
        // move them; they must also outlive the use of the pieces below.
        for (const int number : numbers) rows.push_back({.equip_attribute = number});
        SharedList<EquipInfo> pieces;
        for (const auto& row : rows) {
            pieces.push_back(std::make_shared<EquipInfo>());
            pieces.back()->EquipmentData = &row;
        }
        std::vector<std::string> active;
        for (const auto* set : ExtensionMethod::GetActiveEquipSetEffect(pieces)) active.push_back(set->tid);
        return active;
    }
};

// Set numbers begin at 1, so aries is 1 and taurus 2. A set is listed once per full group: with
// three needed, five pieces give it once and six give it twice.
TEST_F(ItemHelpersTest, SetsCountTheirPieces) {
    EXPECT_THAT(ActiveSets(3, {1, 1, 1, 1, 1}), ElementsAre("aries"));
    EXPECT_THAT(ActiveSets(3, {1, 2, 1, 2, 1, 2}), ElementsAre("aries", "taurus"));
    EXPECT_THAT(ActiveSets(3, {1, 1, 1, 1, 1, 1}), ElementsAre("aries", "aries"));
    EXPECT_THAT(ActiveSets(2, {2, 2, 2, 2}), ElementsAre("taurus", "taurus"));
    EXPECT_THAT(ActiveSets(2, {0, 0, 0, 9, 9}), ElementsAre()) << "pieces of no set";
}

TEST_F(ItemHelpersTest, TrophiesShowTheMedalOfTheirTier) {
    const auto trophy = [](const char* tid, const char* tier) {
        return Item_TableData{.tid = tid,
                              .icon_id = "own",
                              .item_etc_subgroup = Consts::ITEM_ETC_SUBGROUP::trophy,
                              .item_acquire_effect = Consts::ITEM_ACQUIRE_EFFECT::tier_pvp,
                              .item_acquire_effect_value = tier};
    };
    tables.Give<Item_Table>(
        {trophy("gold", "tier_2"), trophy("lost", "tier_9"), {.tid = "medal", .icon_id = "medal icon"}});
    tables.Give<PvP_Tier_Table>({{.tid = "tier_1"}, {.tid = "tier_2"}});
    EXPECT_EQ(Utils::GetTrophyName("gold"), "own");
    tables.Give<Profile_Trophy_Table>(
        {{.tid = "pvp", .leaderboardid = Consts::LEADERBOARDID::PvP, .medal_item_all_info = {"", "medal"}}});
    // tier_2 is the second row, so it takes the second medal; before, without a trophy row, the
    // item's own icon stood in.
    EXPECT_EQ(Utils::GetTrophyName("gold"), "medal icon");
    EXPECT_EQ(Utils::GetTrophyName("lost"), "own") << "its tier does not exist";
}

// A thing is its worth and how many there are; choice says how many of each to take.
struct WasteCase {
    std::vector<ThingsOfOneWorth> things;
    int need = 0;
    std::vector<int> choice;
};

TEST(LeastWasteTest, ReachesTheNeedOrTakesAll) {
    // One 100 beats two 60s, which waste 20. With equal waste fewer things win: for 180 two 90s,
    // not six 30s, and for 100 a 90 and a 30, not a 60 and two 30s. If everything together falls
    // short, all is taken. A need of 0 still takes one of the least worth.
    const WasteCase cases[] = {{{{60, 3}, {100, 1}}, 100, {0, 1}},
                               {{{30, 2}}, 100, {2}},
                               {{{90, 2}, {30, 9}}, 180, {2, 0}},
                               {{{90, 1}, {60, 1}, {30, 5}}, 100, {1, 0, 1}},
                               {{{225, 9999}, {60, 9999}, {20, 9999}}, 900, {4, 0, 0}},
                               {{{150, 2}, {20, 2}}, 0, {0, 1}},
                               {{}, 10, {}}};
    for (const auto& [things, need, choice] : cases)
        EXPECT_EQ(ChooseWithLeastWaste(things, need), choice) << need;
}

TEST(CurrencyTest, ServerCodes) {
    EXPECT_EQ(Utils::ServerKeyToCurrency("BC"), "i_free_cash");
    EXPECT_EQ(Utils::ServerKeyToCurrency("CTSSR"), "i_character_token_ssr");
    // An unknown code comes back as it is.
    EXPECT_EQ(Utils::ServerKeyToCurrency("g"), "g");
}

}  // namespace
