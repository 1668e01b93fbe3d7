/*
 * Checks the lookup and grouping that `BaseTable` gives to its tables, on a small table of five
 * cards. Each test gets a freshly loaded one from the fixture, and loading also fills `decks`
 * through `UpdateData`.
 */
#include "tables/TableFile.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

struct Card_TableData {
    int id = 0;
    std::string tid;
    std::string deck;
    FIELDS(Card_TableData, id, tid, deck)
};

class Card_Table : public BaseTable<Card_TableData> {
public:
    OrderedMap<std::string, std::vector<std::string>> decks;

protected:
    void UpdateData() override { decks = GroupBy(DataArray(), &Card_TableData::deck, &Card_TableData::tid); }
};

class BaseTableTest : public testing::Test {
protected:
    BaseTableTest() {
        table.Load(
            {{0, "ace", "red"}, {1, "7", "black"}, {2, "", "red"}, {3, "ace", "blue"}, {4, "king", "red"}});
    }
    // Turns a missing row into -1, so that found and missing rows fit into one list of cases.
    int IdOf(const Card_TableData* row) { return row ? row->id : -1; }

    Card_Table table;
};

TEST_F(BaseTableTest, FindsARowByItsFirstTextColumnAndByPosition) {
    // A text match goes before a position: "7" is the tid of row 1. No tid is "2", so only the
    // fallback finds row 2. An empty key finds nothing, although row 2 has an empty tid.
    const std::vector<std::tuple<std::string, int, int>> cases = {
        // key, found with the fallback to positions, found without it
        {"ace", 0, 0},   {"7", 1, 1},       {"king", 4, 4},          {"2", 2, -1},
        {" +3 ", 3, -1}, {"5", -1, -1},     {"-1", -1, -1},          {"+-1", -1, -1},
        {"", -1, -1},    {"queen", -1, -1}, {"99999999999", -1, -1},
    };
    for (const auto& [key, any, exact] : cases) {
        EXPECT_EQ(IdOf(table[key]), any) << key;
        EXPECT_EQ(IdOf(table.TryGetData(key)), exact) << key;
    }
    EXPECT_EQ(IdOf(table[3]), 3);
    EXPECT_EQ(IdOf(table[5]), -1);
    EXPECT_EQ(IdOf(table[-1]), -1);
}

TEST_F(BaseTableTest, GroupsKeepTheOrderOfTheRows) {
    std::vector<std::string> order;
    for (const auto& [deck, cards] : table.decks) order.push_back(deck);
    EXPECT_THAT(order, ElementsAre("red", "black", "blue"));
    // The blank tid of row 2 stays in its group.
    EXPECT_THAT(table.decks.Get("red"), ElementsAre("ace", "", "king"));
}

}  // namespace
