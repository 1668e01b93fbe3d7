/*
 * Checks a list that comes to rest on whole pages, and a row of dots that marks one place among
 * several. MakePages builds pages as large as the view and hands over their count; a test then
 * turns them with drags through the event system or with Move and MoveTo. Rest lets time pass
 * before Seen looks for the page in the middle, since a turn takes a number of frames.
 */
#include "ui/lists/SwipeScroll.h"

#include "engine/object/Registration.h"
#include "ui/lists/ListFixture.h"
#include "ui/lists/UIPaging.h"

using testing::ElementsAre;

namespace {

struct PageCell final : SwipeScrollCell {
    void UpdateCellData(int dataIndex) override { shown = dataIndex; }
    int shown = -1;
};

class SwipeScrollTest : public ListTest {
protected:
    static void SetUpTestSuite() {
        ListTest::SetUpTestSuite();
        REGISTER_COMPONENT(PageCell, SwipeScrollCell);
    }
    // Pages of 600 by 300 that fill the view.
    void MakePages(int count, const std::string& fields = "") {
        list = Make(R"({ "components": { "RectTransform": { "sizeDelta": [600, 300] }, "Image": {},
            "ScrollView": { "content": "Content" }, "SwipeScroll": { "_cellObject": "Page" )" +
                    fields + R"( } },
            "children": [ { "name": "Content", "components": { "RectTransform": {} } },
                { "name": "Page", "active": false, "components": {
                    "RectTransform": { "sizeDelta": [600, 300] }, "PageCell": {} } } ] })")
                   .Get<SwipeScroll>();
        list->Initialize();
        list->ActivateCells(count);
        Frame();
    }
    // The page that fills the view; -1 if none does.
    int Seen() const {
        for (const auto& page : list->GetCellToList<PageCell>()) {
            // Measured from the middle of the list: a page counts when it is less than one unit
            // away, so while two pages share the view the answer is -1.
            const glm::vec3 middle = page->GetTransform().Position() - list->GetTransform().Position();
            if (page->ActiveInHierarchy() && glm::length(glm::vec2(middle)) < 1) return page->shown;
        }
        return -1;
    }
    int Rest() {
        // 100 frames of 0.02 are two seconds, which the tests count on to end a turn.
        Frame(100);
        return Seen();
    }

    SwipeScroll* list = nullptr;
};

TEST_F(SwipeScrollTest, TurnsPagesByFlicksAndDrags) {
    // All start from page 2, and a way to the left leads on. Four frames are 0.08 seconds: 150 is
    // a flick and 80 is too little. In 0.4 seconds 350, more than half of 600, turns the page, and
    // 250, less than half, falls back.
    const struct {
        const char* what;
        glm::vec2 way;
        int frames;  // of 0.02 seconds
        int page;
    } cases[] = {
        {"a flick", {-150, 0}, 4, 3},          {"a short one", {-80, 0}, 4, 2},
        {"a flick back", {150, 0}, 4, 1},      {"a long drag", {-350, 0}, 20, 3},
        {"a long drag back", {350, 0}, 20, 1}, {"one that stops halfway", {-250, 0}, 20, 2},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        MakePages(5);
        list->MoveTo(2);
        EXPECT_EQ(Rest(), 2);
        Drag(one.way, one.frames);
        EXPECT_EQ(Rest(), one.page);
        EXPECT_EQ(list->FocusedIndex(), one.page);
        // Otherwise this list would stay on the canvas in the same place as the next one.
        list->GetObject().DestroyNow();
    }
}

TEST_F(SwipeScrollTest, AFlickIsAsLongOnEveryScreen) {
    Screen::SetSize(2000, 1000);
    MakePages(5);
    // The canvas is doubled here, so 150 pixels are 75 units, below the 80 that turned no page in
    // the test above, while 250 are 125.
    Drag({-150, 0});
    EXPECT_EQ(Rest(), 0);
    Drag({-250, 0});
    EXPECT_EQ(Rest(), 1);
}

TEST_F(SwipeScrollTest, NoWayLeadsPastTheEnds) {
    MakePages(3);
    int moves = 0;
    list->OnMoved = [&] { ++moves; };
    Drag({150, 0});
    EXPECT_EQ(Rest(), 0);
    list->MoveTo(2);
    EXPECT_EQ(Rest(), 2);
    Drag({-150, 0});
    EXPECT_EQ(Rest(), 2);
    list->Move(1.0f, 5);
    EXPECT_EQ(Rest(), 2);
    list->MoveTo(-7);
    EXPECT_EQ(Rest(), 0);
    // Two calls changed the page: MoveTo(2), and MoveTo(-7), which is held at 0. What was refused
    // at the ends was not told.
    EXPECT_EQ(moves, 2);

    list->ActivateCells(0);
    EXPECT_FALSE(list->ScrollRect()->Enabled());
    list->Move(1.0f, 1);
    EXPECT_EQ(Rest(), -1);
}

TEST_F(SwipeScrollTest, ALoopGoesOnAtBothEnds) {
    for (const int count : {1, 2, 3}) {
        MakePages(count, R"(, "_isLoop": true, "_direction": "Vertical")");
        // With one page each turn leads back to it; with three the fourth turn shows page 1.
        for (int turn = 1; turn < 8; ++turn) {
            list->Move(1.0f, 1);
            EXPECT_EQ(Rest(), turn % count);
            EXPECT_EQ(list->FocusedIndex(), turn % count);
        }
        list->MoveTo(0);
        Rest();
        Drag({0, 150});
        EXPECT_EQ(Rest(), count - 1);
        list->GetObject().DestroyNow();
    }
}

TEST_F(SwipeScrollTest, TheFingerGoesBeforeTheClock) {
    MakePages(3);
    Point({500, 250}, true);
    Point({450, 250}, true);
    list->Move(1.0f, 1);
    EXPECT_EQ(list->FocusedIndex(), 0);
    // Move is refused while the finger holds the list. Switching off ends that hold without a
    // release, so the next Move works.
    list->SetActive(false);
    list->SetActive(true);
    list->Move(1.0f, 1);
    EXPECT_EQ(Rest(), 1);
}

TEST_F(SwipeScrollTest, DotsStandWhereTheyAreAligned) {
    // Three dots take 80. In the middle they start at (200 - 80) / 2 + 6 = 66 across and (100 -
    // 20) / 2 = 40 down; at the bottom right at 120 + 6 and 80. Going down, the middle starts at
    // (100 - 80) / 2 = 10.
    const struct {
        const char* axis;
        const char* alignment;
        glm::vec2 first;
        glm::vec2 last;
    } cases[] = {
        // Three dots of 20 with gaps of 10 in a strip of 200 by 100; the left edge has a padding of 6.
        {"Horizontal", "UpperLeft", {6, 0}, {66, 0}},
        {"Horizontal", "MiddleCenter", {66, -40}, {126, -40}},
        {"Horizontal", "BottomRight", {126, -80}, {186, -80}},
        {"Vertical", "UpperCenter", {96, 0}, {96, -60}},
        {"Vertical", "MiddleLeft", {6, -10}, {6, -70}},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.alignment);
        auto& dots = *Make(fmt::format(R"({{ "components": {{ "RectTransform": {{ "sizeDelta": [200, 100] }},
            "UIPaging": {{ "_cell": "Dot", "_spacing": 10, "_cellScale": 2, "_padding": {{ "Left": 6 }},
                "_axis": "{}", "_alignment": "{}" }} }},
            "children": [ {{ "name": "Dot", "components": {{ "RectTransform": {{ "sizeDelta": [10, 10] }},
                "PagingRectItem": {{}} }}, "children": [ {{ "name": "on" }}, {{ "name": "off" }} ] }} ] }})",
                                       one.axis, one.alignment))
                          .Get<UIPaging>();
        dots.ActivateCell(5);
        // Going from five to three must hide two dots and align the rest as three.
        dots.ActivateCell(3);
        std::vector<glm::vec2> places;
        std::vector<bool> lit;
        const auto look = [&] {
            places.clear();
            lit.clear();
            for (const auto* dot : dots.GetObject().GetAllInChildren<PagingRectItem>(false)) {
                places.push_back(RectTransform::Of(dot->GetObject()).AnchoredPosition());
                lit.push_back(dot->GetObject().Find("on")->ActiveSelf());
            }
        };
        look();
        EXPECT_THAT(lit, ElementsAre(false, false, false));
        EXPECT_EQ(places.front(), one.first);
        EXPECT_EQ(places.back(), one.last);
        dots.UpdateCell(0);
        dots.UpdateCell(2);
        look();
        EXPECT_THAT(lit, ElementsAre(false, false, true));
    }
}

}  // namespace
