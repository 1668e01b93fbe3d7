/*
 * Checks how lit red dots are counted up a small tree of kinds. Lighting a node raises the counts
 * of the nodes above it, and putting it out lowers them again. Nodes can also be registered or
 * renewed while the tree is in use, and the tests pin down what that does to the counts.
 */
#include "state/RecordTest.h"

namespace {

class RedDotManagerTest : public RecordTest {
protected:
    RedDotManagerTest() {
        // Two ways lead from x up to root, over p and over q. The kinds with -1, tab and cell, get
        // their nodes later, when a test registers them.
        GiveRedDots({{"root"},
                     {"p", 1, 1, {"root"}},
                     {"q", 1, 2, {"root"}},
                     {"x", 2, 3, {"p", "q"}},
                     {"tab", 2, -1, {"p"}},
                     {"cell", 3, -1, {"tab"}}});
    }
    int CountOf(const std::string& kind) const { return dots.RedDotDic.Get(kind).begin()->second->Value; }
};

TEST_F(RedDotManagerTest, ALitNodeCountsOnceOnEveryWayUp) {
    ASSERT_TRUE(dots.Find("p", 101) && dots.Find("x", 1013));
    for (int time = 0; time < 2; ++time) dots.SetActiveRedDot("x", true);
    // Root gets one over p and one over q, hence 2. Lighting x twice must not make it 4.
    EXPECT_EQ(std::tuple(CountOf("x"), CountOf("p"), CountOf("root")), std::tuple(1, 1, 2));
    for (int time = 0; time < 2; ++time) dots.SetActiveRedDot("x", false);
    EXPECT_EQ(std::tuple(CountOf("x"), CountOf("p"), CountOf("root")), std::tuple(0, 0, 0));
}

// A new minigame lights its button, and so do the rewards that wait in it.
TEST_F(RedDotManagerTest, ANodesOwnLightAndThoseBelowItGoOutApart) {
    dots.SetActiveRedDot("x", true);
    dots.SetActiveRedDot("p", false);
    // Putting out p's own light leaves the 1 that comes from x.
    EXPECT_EQ(CountOf("p"), 1);
    dots.SetActiveRedDot("p", true);
    dots.SetActiveRedDot("x", false);
    EXPECT_EQ(CountOf("p"), 1);
    dots.SetActiveRedDot("p", false);
    EXPECT_EQ(std::pair(CountOf("p"), CountOf("root")), std::pair(0, 0));
}

TEST_F(RedDotManagerTest, RegisteredNodesHangBelowTheEntryOfTheirParentIndex) {
    // The tab comes first because a cell needs its entry to hang below: parent index 0 exists, 1
    // does not.
    dots.UpdateRedDotDictionary("tab", 0);
    dots.UpdateRedDotDictionary("cell", 4, 0);
    dots.UpdateRedDotDictionary("cell", 4, 1);  // there is no second tab
    dots.SetActiveRedDot("cell", 4, 1, true);
    EXPECT_FALSE(IsLit("root"));
    dots.SetActiveRedDot("cell", 4, 0, true);
    EXPECT_EQ(CountOf("root"), 1);

    dots.UpdateRedDotDictionary("cell", 7);  // a container has no node to hang below
    dots.SetActiveRedDot("cell", 7, true);
    EXPECT_EQ(CountOf("root"), 1);
}

TEST_F(RedDotManagerTest, OnlyRenewingTakesALitNodeOutOfTheCountsAbove) {
    dots.Renew("tab", 0);
    dots.SetActiveRedDot("tab", 0, true);
    dots.Renew("tab", 0);
    EXPECT_EQ(CountOf("root"), 0);

    dots.SetActiveRedDot("tab", 0, true);
    // Registering again puts an unlit node in place, but root keeps its 1. Renew above took the
    // light out of root as well.
    dots.UpdateRedDotDictionary("tab", 0);
    EXPECT_EQ(std::pair(CountOf("tab"), CountOf("root")), std::pair(0, 1));
}

// The widgets that show it would wait for the old one in vain.
TEST_F(RedDotManagerTest, ARenewedNodeWithoutParentsStaysTheSame) {
    const RedDotInfo* root = dots.RedDotDic.Get("root").begin()->second.get();
    dots.Renew("root", 0, 0);
    // Compares addresses, so a new node with equal values would fail.
    EXPECT_EQ(dots.RedDotDic.Get("root").begin()->second.get(), root);
}

}  // namespace
