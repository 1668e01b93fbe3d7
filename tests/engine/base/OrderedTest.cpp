/*
 * Checks the containers that keep the order in which their entries were first added. Changing a
 * value leaves its entry in place, while removing and adding it again moves it to the end.
 * Pointers to entries stay good when others are removed and when the whole map is moved.
 */
#include "engine/base/Ordered.h"

#include <gtest/gtest.h>

#include <vector>

namespace {

template <class Map>
std::vector<std::string> Keys(const Map& map) {
    std::vector<std::string> keys;
    for (const auto& [key, value] : map) keys.push_back(key);
    return keys;
}
using Texts = std::vector<std::string>;

TEST(OrderedMapTest, KeepsTheOrderOfTheFirstAdding) {
    OrderedMap<std::string, int> map = {{"gold", 1}, {"cash", 2}, {"coin", 3}};
    const int* coin = map.Find("coin");

    map.Set("gold", 10);
    // Add leaves an existing entry alone, whereas Set above overwrites it.
    EXPECT_FALSE(map.Add("cash", 20));
    EXPECT_TRUE(map.Remove("cash"));
    EXPECT_FALSE(map.Remove("cash"));
    // The entry was removed, so this makes a new one at the end that starts at 0 and becomes 5.
    map["cash"] += 5;

    EXPECT_EQ(Keys(map), (Texts{"gold", "coin", "cash"}));
    EXPECT_EQ(map.Get("gold"), 10);
    EXPECT_EQ(map.Get("cash"), 5);
    EXPECT_EQ(map.Get("ticket", -1), -1);
    EXPECT_EQ(map.Find("coin"), coin) << "entries don't move";
    EXPECT_EQ(std::prev(map.end())->first, "cash");
}

TEST(OrderedMapTest, ErasesWhileItIsWalked) {
    OrderedMap<int, int> map = {{1, 1}, {2, 4}, {3, 9}, {4, 16}};
    // The walk goes on from what erase returns, since the iterator to the erased entry can't be
    // advanced any more.
    for (auto entry = map.begin(); entry != map.end();)
        entry = entry->first % 2 == 0 ? map.erase(entry) : std::next(entry);
    EXPECT_EQ(map, (OrderedMap<int, int>{{1, 1}, {3, 9}}));
    EXPECT_NE(map, (OrderedMap<int, int>{{3, 9}, {1, 1}}));
}

TEST(OrderedMapTest, IsCopiedAndMovedWhole) {
    OrderedMap<std::string, Texts> map = {{"a", {"1"}}, {"b", {"2", "3"}}};
    const Texts* b = map.Find("b");
    auto copy = map;
    copy["a"].clear();
    EXPECT_EQ(map.Get("a"), Texts{"1"});

    copy = std::move(map);
    // The entries themselves were handed over, so the pointer taken from the old map still fits.
    EXPECT_EQ(copy.Find("b"), b);
    EXPECT_EQ(Keys(copy), (Texts{"a", "b"}));
    // A map that was moved from can be filled again after it is given a new value.
    map = {};
    map.Add("c", {});
    EXPECT_EQ(Keys(map), Texts{"c"});

    OrderedMap<std::string, Texts> empty;
    const auto moved = std::move(empty);
    EXPECT_EQ(moved.begin(), moved.end());
}

TEST(OrderedSetTest, KeepsEachMemberOnce) {
    // The second b is ignored, which leaves b, a; removing b and adding it again gives a, b.
    OrderedSet<std::string> set = {"b", "a", "b"};
    EXPECT_FALSE(set.Add("a"));
    EXPECT_TRUE(set.Remove("b"));
    EXPECT_TRUE(set.Add("b"));
    EXPECT_EQ(Texts(set.begin(), set.end()), (Texts{"a", "b"}));
    EXPECT_EQ(set.size(), 2u);
}

}  // namespace
