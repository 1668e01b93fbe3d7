/*
 * Scrolls a chat list whose messages differ in height and checks that the visible ones follow each
 * other without gaps and do not jump. The cells take their heights from one shared list, which
 * stands for the chat's data: a test changes it first and then tells the scroll about it. Seen()
 * turns cell positions into distances from the view's top and checks them for gaps on the way, so
 * many steps call it just for that.
 */
#include "ui/lists/ChatRecycleScroll.h"

#include "engine/object/Registration.h"
#include "ui/lists/ListFixture.h"

using testing::Contains;

namespace {

// A message that is as high as the test says.
struct MessageCell final : ChatScrollCell {
    // The index is used without a check, so heights must already cover the count that the scroll
    // is told.
    void UpdateCellData(int dataIndex) override { SetCellSize({200, heights[dataIndex]}); }
    static inline std::vector<float> heights;
};

// A view of 300 by 200 on messages of 40 to 100 with gaps of 10, the first 20 below the top.
class ChatRecycleScrollTest : public ListTest {
protected:
    static void SetUpTestSuite() {
        ListTest::SetUpTestSuite();
        REGISTER_COMPONENT(MessageCell, ChatScrollCell);
    }
    void SetUp() override {
        ListTest::SetUp();
        list = Make(R"({ "components": {
            "RectTransform": { "sizeDelta": [300, 200] }, "Image": {},
            "ScrollView": { "content": "Content", "horizontal": false },
            "ChatRecycleScroll": { "_cellObject": "Cell", "_spacing": [0, 10], "_minimumCellSize": [100, 40],
                "_padding": { "Top": 20, "Bottom": 30 } } },
            "children": [ { "name": "Content", "components": { "RectTransform": {} } },
                { "name": "Cell", "active": false, "components": {
                    "RectTransform": { "sizeDelta": [200, 40] }, "MessageCell": {} } } ] })")
                   .Get<ChatRecycleScroll>();
        list->Initialize();
        // This fills only the heights. The list learns the count when a test calls ActivateCells.
        SetCount(40);
    }
    static void SetCount(int count) {
        while (std::ssize(MessageCell::heights) < count)
            MessageCell::heights.push_back(40 + static_cast<float>(MessageCell::heights.size() * 17 % 61));
        MessageCell::heights.resize(static_cast<std::size_t>(count));
    }
    // The heights are static and outlive the fixture, so one that a test has changed would
    // otherwise reach the next test.
    void TearDown() override { MessageCell::heights.clear(); }

    RectTransform& Content() const { return *list->ScrollRect()->content; }
    float Scrolled() const { return Content().AnchoredPosition().y; }
    void Scroll(float to) {
        Content().SetAnchoredPosition({0, to});
        Frame();
    }
    static float Length(int count) {
        // The paddings are 20 and 30, and 10 is taken off because the loop adds a gap after the
        // last message too. Two messages make 40 + 50 + 67 = 157.
        float length = 20 + 30 - 10;
        for (int i = 0; i < count; ++i) length += MessageCell::heights[i] + 10;
        return length;
    }
    // The messages that can be seen and how far below the view's top they begin. No gap may be among them.
    std::map<int, float> Seen() const {
        std::map<int, float> seen;
        for (const auto& cell : list->GetCellToList<MessageCell>()) {
            // Positions inside the content go negative downwards, and scrolling moves the content
            // up, so both are turned into a distance below the view's top.
            const float top = -cell->Rect().AnchoredPosition().y - Scrolled();
            if (cell->ActiveInHierarchy() && top < 200 && top + cell->Rect().Height() > 0)
                seen[cell->DataIndex()] = top;
        }
        float end = 0;
        for (const auto& [index, top] : seen) {
            if (index != seen.begin()->first) EXPECT_NEAR(top, end + 10, 0.01f) << "message " << index;
            end = top + MessageCell::heights[index];
        }
        const int count = static_cast<int>(MessageCell::heights.size());
        // The view must also be filled at its edges: the first message may start at most one gap
        // below the top, or at the padding if it is message 0. The last must reach to within a gap
        // of the bottom, unless it is the newest.
        EXPECT_LE(seen.begin()->second, seen.begin()->first == 0 ? 20.01f - Scrolled() : 10);
        if (seen.rbegin()->first != count - 1) EXPECT_GE(end, 190);
        return seen;
    }

    ChatRecycleScroll* list = nullptr;
};

TEST_F(ChatRecycleScrollTest, OpensAtTheNewestMessage) {
    list->ActivateCells(40);
    EXPECT_EQ(Seen().begin()->first, 0);
    list->FocusLast();
    EXPECT_NEAR(Content().Height(), Length(40), 0.01f);
    EXPECT_NEAR(Scrolled(), Length(40) - 200, 0.01f);
    EXPECT_NEAR(Seen()[39], 200 - 30 - MessageCell::heights[39], 0.01f);

    // A few messages that leave room have no other end.
    list->ActivateCells(2);
    list->FocusLast();
    EXPECT_EQ(Scrolled(), 0);
}

TEST_F(ChatRecycleScrollTest, EveryPlaceShowsItsMessages) {
    list->ActivateCells(40);
    list->FocusLast();
    const float end = Scrolled();
    // Message tops lie at least 50 apart, so a step of 45 passes one at most. The jumps further
    // down skip whole views instead and need new data in the cells.
    for (float place = end; place > 0; place -= 45) {
        Scroll(place);
        Seen();
    }
    for (const float place : {0.0f, 500.0f, end, end / 2, 0.0f}) {
        Scroll(place);
        Seen();
    }
    list->Focus(20);
    // The focused message begins 20 below the top, the same distance that the first one has.
    EXPECT_NEAR(Seen()[20], 20, 0.01f);
    list->FocusFirst();
    EXPECT_EQ(Scrolled(), 0);
    EXPECT_NEAR(Seen()[0], 20, 0.01f);
}

TEST_F(ChatRecycleScrollTest, NewMessagesLeaveTheViewWhereItIs) {
    list->ActivateCells(40);
    list->FocusLast();
    Scroll(700);
    const auto before = Seen();
    // The heights come first, since the cell for message 40 reads its height as soon as it is
    // filled.
    SetCount(41);
    list->UpdateCellCount(41);
    Frame();
    EXPECT_EQ(Seen(), before);
    list->FocusLast();
    EXPECT_THAT(Seen(), Contains(testing::Key(40)));
    EXPECT_NEAR(Content().Height(), Length(41), 0.01f);
}

// As when a message is written while the player looks at it, or at others.
TEST_F(ChatRecycleScrollTest, AMessageThatGrowsMovesOnlyWhatFollows) {
    list->ActivateCells(40);
    list->FocusLast();
    Scroll(700);
    const auto before = Seen();
    // The second visible message grows, so the test sees that one above it, and its own top, stay
    // in place.
    const int grown = std::next(before.begin())->first;
    MessageCell::heights[grown] += 25;
    list->UpdateAllActivatedCell();
    auto after = Seen();
    EXPECT_EQ(after[grown], before.at(grown));
    EXPECT_NEAR(after[grown + 1], before.at(grown + 1) + 25, 0.01f);
    EXPECT_NEAR(Content().Height(), Length(40), 0.01f);

    // One above the view turns out larger when the player comes to it: nothing jumps under his finger, nor
    // when he lets go.
    MessageCell::heights[before.begin()->first - 2] += 80;
    // Without this the content could run on after the finger stops, and the distances would not be
    // exact.
    list->ScrollRect()->inertia = false;
    Point({500, 200}, true);
    Point({500, 190}, true);
    // Moving the finger by 10 has to move the messages seen before and after by exactly 10, even
    // in the step in which the larger one comes in.
    for (float finger = 190; finger > 20; finger -= 10) {
        const auto seen = Seen();
        Point({500, finger - 10}, true);
        for (const auto& [index, top] : Seen())
            if (seen.contains(index)) EXPECT_NEAR(top, seen.at(index) + 10, 0.01f) << "message " << index;
    }
    const auto held = Seen();
    Point({500, 20}, false);
    for (const auto& [index, top] : Seen()) EXPECT_NEAR(top, held.at(index), 0.01f);
    Scroll(0);
    // Back at the top the padding is right again, so making room for the larger message has left
    // no shift behind.
    EXPECT_NEAR(Seen()[0], 20, 0.01f);
}

TEST_F(ChatRecycleScrollTest, TellsWhenItIsPulledPastAnEnd) {
    int starts = 0, ends = 0;
    list->OnStartLine = [&] { ++starts; };
    list->OnEndLine = [&] { ++ends; };
    // One message makes a length of 90 in a view of 200, so a pull tells nothing.
    list->ActivateCells(1);
    Scroll(-10);
    EXPECT_EQ(starts + ends, 0) << "there is nothing to scroll";
    list->ActivateCells(40);
    Frame();
    Scroll(-30);
    EXPECT_GT(starts, 0);
    EXPECT_EQ(ends, 0);
    list->FocusLast();
    Scroll(Scrolled() + 30);
    EXPECT_GT(ends, 0);
}

TEST_F(ChatRecycleScrollTest, ALargerViewGetsMoreCells) {
    list->ActivateCells(40);
    list->FocusLast();
    int told = 0;
    list->OnCellCountChanged = [&] { ++told; };
    const std::size_t before = list->CellList().size();
    RectTransform::Of(list->GetObject()).SetHeight(400);
    Frame();
    EXPECT_EQ(told, 1);
    EXPECT_GT(list->CellList().size(), before);
    // The view was at its end and stays there: twice the height means 200 less to scroll.
    EXPECT_NEAR(Scrolled(), Length(40) - 400, 0.01f);
    // Measured inside the content, not from the view: the newest message has to end just above the
    // bottom padding of 30.
    float end = 0;
    for (const auto& cell : list->GetCellToList<MessageCell>())
        if (cell->DataIndex() == 39) end = -cell->Rect().AnchoredPosition().y + cell->Rect().Height();
    EXPECT_NEAR(end, Length(40) - 30, 0.01f);
}

TEST_F(ChatRecycleScrollTest, TheNewestMessageStaysInAViewThatGetsSmaller) {
    const auto resize = [this](float height) {
        RectTransform::Of(list->GetObject()).SetHeight(height);
        Frame();
    };
    // Four messages are 342 long. They fit at 400, where nothing is left to scroll, but at 200 the
    // end lies at 142, and the view must find its way back there.
    for (const int count : {40, 4}) {  // four have room in the larger view
        SetCount(count);
        list->ActivateCells(count);
        list->FocusLast();
        resize(400);
        resize(200);
        EXPECT_NEAR(Scrolled(), Length(count) - 200, 0.01f);
        EXPECT_THAT(Seen(), Contains(testing::Key(count - 1)));
        // Whoever reads above the end stays there.
        list->FocusFirst();
        resize(400);
        resize(200);
        EXPECT_EQ(Scrolled(), 0);
    }
}

}  // namespace
