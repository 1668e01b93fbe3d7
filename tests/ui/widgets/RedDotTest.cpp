/*
 * Checks how a badge finds its node in the red dot tree and lights up when that node has a value.
 * Each test puts nodes into the manager's dictionary by hand, points the badge at a kind and an
 * index, and then changes values on the nodes. The badge turns kind and index into a key, so a
 * node is found only if it was stored under the matching number.
 */
#include "state/RedDotManager.h"
#include "tables/screens/RedDot_Table.h"
#include "ui/widgets/UIContentLcok.h"
#include "ui/widgets/UIRedDot.h"
#include "ui/widgets/WidgetFixture.h"

namespace {

// A kind "tab" at level 2 whose first parent has index 4.
class RedDotTest : public WidgetTest {
protected:
    // The tree and the table are in place before the badge is made. With parent index 4, the keys
    // used here follow 1000 + 4 * 10 + index, so index 5 gives 1045.
    void SetUp() override {
        WidgetTest::SetUp();
        tree = &Add<RedDotManager>(screens->GetObject());
        tables.Give<RedDot_Table>({{.tid = "menu", .rd_level = 1, .rd_index = 4},
                                   {.tid = "tab", .rd_level = 2, .rd_index = 5, .parent_tids = {"menu"}}});
        badge = &MakeWhole<UIRedDot>("UIRedDot");
    }
    // The dictionary keeps the node alive, so the returned reference stays good while the entry is
    // there. The key is stored as given and isn't checked against the index.
    RedDotInfo& Node(int index, int key) {
        auto node = std::make_shared<RedDotInfo>();
        node->Tid = "tab";
        node->Index = index;
        node->Key = key;
        return *tree->RedDotDic["tab"].Set(key, node);
    }
    bool Shown() const { return badge->GetObject().FindDescendant("reddot")->ActiveSelf(); }

    RedDotManager* tree = nullptr;
    UIRedDot* badge = nullptr;
};

TEST_F(RedDotTest, ABadgeFollowsItsNode) {
    RedDotInfo& node = Node(5, 1045);
    // Without an index the badge takes rd_index from the table, which is 5. The second call names
    // the same node and must not enter the badge twice.
    badge->UpdateRedDot("tab");
    badge->UpdateRedDot("tab", 5);
    EXPECT_EQ(badge->RdKey(), 1045);
    EXPECT_EQ(node.UIRedDots.size(), 1u);
    EXPECT_FALSE(Shown());
    node.AddValue();
    EXPECT_TRUE(Shown());
    // An index of -1 detaches the badge from its node but leaves the light as it was.
    badge->UpdateRedDot("tab", -1);
    EXPECT_TRUE(Shown()) << "nothing new was asked for";
    EXPECT_TRUE(node.UIRedDots.empty());
    badge->UpdateRedDot("unknown", 0);
    EXPECT_FALSE(Shown());
}

// Lists show other items with the same badge.
TEST_F(RedDotTest, ABadgeThatMovesOnForgetsItsOldNode) {
    RedDotInfo& first = Node(0, 1040);
    RedDotInfo& second = Node(1, 1041);
    badge->UpdateRedDot("tab", 0);
    badge->UpdateRedDot("tab", 1);
    first.AddValue();
    EXPECT_FALSE(Shown());
    second.AddValue();
    EXPECT_TRUE(Shown());
    badge->UpdateRedDot("tab", 2);
    EXPECT_FALSE(Shown()) << "this item has no node yet";
    Node(2, 1042).AddValue();
    // The badge asked for index 2 before its node existed, so it has to look again to find it.
    badge->UpdateRedDotUI();
    EXPECT_TRUE(Shown());
}

TEST_F(RedDotTest, AClosedLockHidesTheBadge) {
    RedDotInfo& node = Node(5, 1045);
    badge->UpdateRedDot("tab");
    auto& lock = MakeWhole<UIContentLcok>("UIContentLcok");
    Object& cover = *lock.GetObject().FindDescendant("lockBtn");
    cover.SetActive(true);
    node.AddValue();
    EXPECT_FALSE(Shown());
    cover.SetActive(false);
    // The badge is hidden and shown again so that it takes another look at the lock, now open.
    badge->SetActive(false);
    badge->SetActive(true);
    EXPECT_TRUE(Shown());

    // A button may also carry its lock itself.
    cover.SetActive(true);
    lock.GetObject().SetParent(nullptr);
    badge->GetObject().SetParent(&lock.GetObject());
    badge->UpdateRedDotUI();
    EXPECT_FALSE(Shown());
}

// A badge can be found below its parent, and what is lit below counts above.
TEST_F(RedDotTest, CountsGoUpEveryWay) {
    RedDotInfo& root = Node(0, 1);
    RedDotInfo& left = Node(1, 2);
    RedDotInfo& right = Node(2, 3);
    RedDotInfo& leaf = Node(3, 4);
    left.Parents = right.Parents = {&root};
    leaf.Parents = {&left, &right};
    right.Childs = {&leaf};
    badge->UpdateRedDot("tab", 9);
    // The 3 is both the key of right and the index of leaf. Only right lists leaf as a child, so
    // the badge gets to it that way.
    badge->UpdateInfo(3, "tab", 3);
    leaf.AddValue();
    EXPECT_TRUE(Shown());
    // One value on the leaf arrives at the root twice, once through left and once through right.
    // Taking it away has to undo both.
    EXPECT_EQ(root.Value, 2);
    leaf.MinusValue();
    EXPECT_EQ(root.Value, 0);
    EXPECT_FALSE(Shown());
}

TEST_F(RedDotTest, TwoNodesWithOneKeyAreReported) {
    // Index 10 leads to 1000 + 40 + 10 = 1050, where a node with index 0 is already stored. The
    // mismatch is logged as a single line.
    Node(0, 1050);
    badge->UpdateRedDot("tab", 10);
    EXPECT_EQ(std::ranges::count(TestLog::TakeText(), '\n'), 1);
}

}  // namespace
