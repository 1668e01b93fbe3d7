/*
 * Checks that a list which reuses a few cells for many records shows the right record at each
 * place. MakeList builds the list and runs Init, which makes the cells; ActivateCells then says
 * how many records there are, and Scroll or FocusLine moves the content. Seen works back from the
 * positions of the active cells to the records that belong there and compares them with what the
 * cells were given. Many expected numbers build on a step of 50 down or 100 across, a cell with
 * its gap.
 */
#include "ui/lists/RecycleScroll.h"

#include "engine/object/Registration.h"
#include "engine/ui/Scrollbar.h"
#include "ui/UIBase.h"
#include "ui/lists/ListFixture.h"

namespace {

// Shows the number of its record.
struct NumberCell final : ScrollCell {
    void UpdateCellData(int dataIndex) override {
        shown = dataIndex;
        ++bindings;
    }
    int shown = -1;
    // Shared by all cells of all tests, so a test sets it to 0 just before the action that it
    // measures.
    static inline int bindings = 0;
};

struct PlainScreen final : UIBase {
    void Show(const UIOptions&) override {}
};

class RecycleScrollTest : public ListTest {
protected:
    static void SetUpTestSuite() {
        ListTest::SetUpTestSuite();
        REGISTER_COMPONENT(NumberCell, ScrollCell);
        REGISTER_COMPONENT(PlainScreen, UIBase);
    }

    // A list of 300 by 200 with cells of 90 by 40.
    void MakeList(const std::string& fields = "") {
        // The extra fields are pasted behind _spacing inside the RecycleScroll object, so a string
        // that is not empty has to begin with a comma.
        Object& object = Make(R"({ "name": "List", "components": {
            "RectTransform": { "sizeDelta": [300, 200] }, "Image": {}, "ScrollView": { "content": "Content" },
            "RecycleScroll": { "_cellObj": "Cell", "_scrollObj": "Back", "_spacing": [10, 10] )" +
                              fields + R"( } },
            "children": [ { "name": "Content", "components": { "RectTransform": {} } },
                { "name": "Back", "components": { "RectTransform": {} }, "children": [
                    { "name": "Bar", "components": { "RectTransform": {}, "Scrollbar": {} } } ] },
                { "name": "Cell", "active": false, "components": {
                    "RectTransform": { "sizeDelta": [90, 40] }, "NumberCell": {} } } ] })");
        list = object.Get<RecycleScroll>();
        list->Init();
        cells = list->GetCellToList<NumberCell>();
    }
    // How far the list is scrolled, along its way.
    float Scrolled() const {
        const glm::vec2 position = list->ContentRect()->AnchoredPosition();
        return list->ScrollRect()->vertical ? position.y : -position.x;
    }
    void Scroll(float to) {
        list->ContentRect()->SetAnchoredPosition(list->ScrollRect()->vertical ? glm::vec2(0, to)
                                                                              : glm::vec2(-to, 0));
        Frame();
    }
    // The records that can be seen, by where they stand: each line takes 50 down or 100 to the right.
    std::vector<int> Seen(int inLine = 1) const {
        const bool down = list->ScrollRect()->vertical;
        const glm::vec2 step(100, 50);
        // A map serves as a sorted set: emplace reports false for a record met twice, and the keys
        // come out in ascending order whatever order the cells are in.
        std::map<int, int> seen;
        for (const auto& cell : cells) {
            if (!cell->ActiveInHierarchy()) continue;
            const glm::vec2 place = cell->Rect().AnchoredPosition() * glm::vec2(1, -1) / step;
            // Start of the cell within the view. Scrolled by 60, record 0 starts at -60 and ends
            // at -20, out of sight, while record 1 starts at -10 and still shows.
            const float start = (down ? place.y : place.x) * step[down ? 1 : 0] - Scrolled();
            if (start + (down ? 40 : 90) <= 0 || start >= (down ? 200 : 300)) continue;
            const glm::ivec2 at = glm::round(place);
            // With three in a line, column 1 of row 2 is record 2 * 3 + 1 = 7 in a vertical list.
            const int expected = down ? at.y * inLine + at.x : at.x * inLine + at.y;
            EXPECT_EQ(cell->shown, expected);
            EXPECT_EQ(cell->DataIndex(), expected);
            EXPECT_TRUE(seen.emplace(expected, 0).second) << "record " << expected << " is shown twice";
        }
        std::vector<int> records;
        for (const auto& record : seen) records.push_back(record.first);
        return records;
    }
    // Both ends are included; a last below first gives an empty list, as From(0, -1) does for no
    // records.
    static std::vector<int> From(int first, int last) {
        std::vector<int> records;
        for (int i = first; i <= last; ++i) records.push_back(i);
        return records;
    }

    RecycleScroll* list = nullptr;
    std::vector<Ref<NumberCell>> cells;
};

TEST_F(RecycleScrollTest, SizesFollowFromTheLayout) {
    MakeList(R"(, "_lineCount": 3, "_padding": { "Top": 20, "Bottom": 5, "Left": 7 })");
    // Four steps of 50 fit in 200, which times three a line is 12; four spare lines of three make
    // 24 cells.
    EXPECT_EQ(list->ShowMaxCount(), 12);
    EXPECT_EQ(cells.size(), 12 + 4 * 3u);
    list->ActivateCells(13);
    EXPECT_EQ(list->ContentRect()->Height(), 5 * 40 + 4 * 10 + 25);
    EXPECT_EQ(cells[4]->Rect().AnchoredPosition(), glm::vec2(107, -15 - 50));
    EXPECT_EQ(cells[4]->Name(), "Cell_4");
    // The number is the new total and not an addition: 16 records make six lines, whereas 13 and
    // 16 more would make ten.
    list->AddCellData(16);
    EXPECT_EQ(list->ContentRect()->Height(), 6 * 40 + 5 * 10 + 20);

    MakeList(R"(, "_direction": "Horizontal", "_cellScale": 2, "_padding": { "Left": 10, "Right": 30 })");
    EXPECT_EQ(list->ShowMaxCount(), 1);
    EXPECT_EQ(cells.size(), 5u);
    list->ActivateCells(10);
    EXPECT_EQ(list->GetContentObjWidth(), 10 * 180 + 9 * 10 + 40 - 300);
    EXPECT_EQ(list->GetCustomAddValue(0.5f), 45);
    EXPECT_EQ(list->SetScrollLineToItem(3), 4);
}

// Whatever way the view takes, the records that belong there are seen, and no others are asked for.
TEST_F(RecycleScrollTest, EveryPlaceShowsItsRecords) {
    const struct {
        const char* fields;
        int inLine;
        float line;
        float view;
    } layouts[] = {{"", 1, 50, 200},
                   {R"(, "_lineCount": 3)", 3, 50, 200},
                   {R"(, "_direction": "Horizontal")", 1, 100, 300},
                   {R"(, "_direction": "Horizontal", "_lineCount": 2, "_scrollCount": 1)", 2, 100, 300}};
    for (const auto& layout : layouts) {
        SCOPED_TRACE(layout.fields);
        MakeList(layout.fields);
        const int count = 100;
        list->ActivateCells(count);
        const float lines = std::ceil(static_cast<float>(count) / static_cast<float>(layout.inLine));
        // The last line has no gap behind it, hence the 10. The first layout ends at 100 * 50 - 10
        // - 200 = 4790; three in a line need 34 lines and end at 1490.
        const float end = lines * layout.line - 10 - layout.view;
        std::vector<float> ways{0, 30, 60, 0, end, end - 70, 0, end / 2, 0};
        // Steps of 37 and 61 do not divide 50 or 100, so the stops fall at many different offsets
        // within a line, going both ways.
        for (float way = 0; way < end; way += 37) ways.push_back(way);
        for (float way = end; way > 0; way -= 61) ways.push_back(way);
        for (const float way : ways) {
            Scroll(way);
            ASSERT_NEAR(Scrolled(), way, 0.01f);
            // A line is gone once just its gap is left, which is why 10 is added: at 40 the first
            // line seen is 1, at 30 still 0. At 30, 230 / 50 rounds up to 5, so records 0 to 4 are
            // seen.
            const int first = static_cast<int>((way + 10) / layout.line) * layout.inLine;
            const int after = static_cast<int>(std::ceil((way + layout.view) / layout.line)) * layout.inLine;
            const auto seen = From(first, std::min(after, count) - 1);
            ASSERT_EQ(Seen(layout.inLine), seen) << "at " << way;
            list->ActivateCells(count);
            ASSERT_EQ(Seen(layout.inLine), seen) << "again at " << way;
        }
    }
}

// The window can take another shape while the list lives, and the screen keeps the cells that it has set up.
TEST_F(RecycleScrollTest, ColumnsAndRowsFollowTheWindow) {
    // Matching by height keeps the canvas 500 high, so at a height of 500 a pixel is one unit and
    // the width decides the columns: (665 + 10) / 100 gives 6.
    canvas->SetMatch(1);
    Object& object = Make(R"({ "name": "List", "components": {
        "RectTransform": { "anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0] }, "Image": {},
        "ScrollView": { "content": "Content" },
        "RecycleScroll": { "_cellObj": "Cell", "_spacing": [10, 10], "_lineCount": 0 } },
        "children": [ { "name": "Content", "components": { "RectTransform": {} } },
            { "name": "Cell", "active": false, "components": {
                "RectTransform": { "sizeDelta": [90, 90] }, "NumberCell": {} } } ] })");
    list = object.Get<RecycleScroll>();
    list->Init();
    // Fetched once and read after each change of the window, so a cell replaced by a new one would
    // go missing from the counts.
    cells = list->GetCellToList<NumberCell>();
    const auto seen = [&] {
        const glm::vec2 view = RectTransform::Of(list->GetObject()).Size();
        std::set<int> records;
        for (const auto& cell : cells) {
            if (!cell->ActiveInHierarchy()) continue;
            const glm::vec2 place =
                cell->Rect().AnchoredPosition() * glm::vec2(1, -1) - glm::vec2(0, Scrolled());
            EXPECT_LE(place.x + 90, view.x + 0.1f) << "record " << cell->shown << " is out of reach";
            if (place.y + 90 > 0 && place.y < view.y) EXPECT_TRUE(records.insert(cell->shown).second);
        }
        return records;
    };
    // Pixels, and how many columns and rows of cells that gives.
    const struct {
        int width;
        int height;
        int columns;
        int rows;
    } windows[] = {{1000, 500, 10, 5}, {665, 500, 6, 5}, {1160, 500, 11, 5}, {1000, 500, 10, 5}};
    list->ActivateCells(200);
    for (const auto& window : windows) {
        SCOPED_TRACE(window.width);
        Screen::SetSize(window.width, window.height);
        Frame();
        list->FocusLine(0);
        Frame();
        EXPECT_EQ(std::ssize(seen()), window.columns * window.rows);
        list->FocusLine(1000, 0, true);
        Frame();
        EXPECT_THAT(seen(), testing::Contains(199));
    }
    list->FocusLine(10);
    Screen::SetSize(665, 500);
    Frame();
    EXPECT_THAT(seen(), testing::Contains(100)) << "the player has lost his place";
    object.SetActive(false);
    Screen::SetSize(1000, 500);
    Frame();
    object.SetActive(true);
    Frame();
    EXPECT_EQ(std::ssize(seen()), 50) << "in a window that has changed while the list was hidden";
    // A height of 4 for 500 units makes the canvas 160000 wide, room for 1600 cells in a line
    // against 200 records.
    Screen::SetSize(1280, 4);
    Frame();
    list->ActivateCells(200);
    list->FocusLine(1000, 0, true);
    EXPECT_FALSE(seen().empty()) << "a line has room for more cells than there are";
}

// Lines that take the whole breadth keep doing so.
TEST_F(RecycleScrollTest, BroadCellsStayAsBroadAsTheList) {
    MakeList(R"(, "_padding": { "Left": 100, "Right": 110 })");
    for (const float width : {400.0f, 250.0f}) {
        RectTransform::Of(list->GetObject()).SetWidth(width);
        list->ActivateCells(10);
        EXPECT_EQ(cells[2]->Rect().Width(), width - 210);
    }
}

TEST_F(RecycleScrollTest, ALongJumpShowsOnlyWhatIsSeen) {
    MakeList();
    list->ActivateCells(5000);
    NumberCell::bindings = 0;
    list->FocusLine(4000);
    EXPECT_EQ(Seen(), From(4000, 4003));
    // As many updates as there are cells, so the lines in between were skipped and not bound on
    // the way.
    EXPECT_EQ(NumberCell::bindings, std::ssize(cells));
}

TEST_F(RecycleScrollTest, ShortListsHideTheOtherCells) {
    MakeList(R"(, "_useScrollBar": true)");
    for (const int count : {0, 3, 4, 5}) {
        SCOPED_TRACE(count);
        list->ActivateCells(count);
        Frame();
        EXPECT_EQ(Seen(), From(0, std::min(count, 4) - 1));
        EXPECT_EQ(list->ScrollRect()->movement,
                  count < 4 ? ScrollMovement::Clamped : ScrollMovement::Elastic);
        EXPECT_EQ(list->CheckIsEnableFocus(), count == 5);
        EXPECT_EQ(list->ContentRect()->Height(), count == 5 ? 240 : 0);
        list->FocusLine(2);
        EXPECT_EQ(Scrolled(), count == 5 ? 40 : 0);
    }
}

TEST_F(RecycleScrollTest, FocusesALine) {
    MakeList(R"(, "_padding": { "Top": 15, "Bottom": 15 })");
    list->FocusLine(3);
    list->ActivateCells(30);
    const struct {
        int index;
        float padding;
        bool isCustom;
        float scrolled;
    } cases[] = {
        {7, 0, false, 15 + 350}, {7, -20, false, 15 + 330}, {0, 30, false, 0},
        {0, 30, true, 45},       {29, 0, false, 1320},      {27, 0, true, 1320},
    };
    for (const auto& one : cases) {
        list->FocusLine(one.index, one.padding, one.isCustom);
        EXPECT_NEAR(Scrolled(), one.scrolled, 0.01f) << one.index;
    }
    list->FocusLine(29);
    EXPECT_EQ(Seen(), From(26, 29));
}

TEST_F(RecycleScrollTest, ANewFocusTakesThePlaceOfASmoothOne) {
    MakeList();
    list->ActivateCells(100);
    // The target is 4000, and after 0.1 seconds the list is still on its way. A later call has to
    // end this movement, or it would pull the list away again.
    list->FocusLine(80, 0, false, true);
    Frame(5);
    EXPECT_GT(Scrolled(), 500);
    EXPECT_LT(Scrolled(), 3000);
    list->FocusLine(10, 0, false, true);
    Frame(25);
    EXPECT_NEAR(Scrolled(), 500, 0.01f);
    list->FocusLine(80, 0, false, true);
    Frame(5);
    list->FocusLine(0);
    Frame(25);
    EXPECT_EQ(Scrolled(), 0);
}

TEST_F(RecycleScrollTest, TheWheelMovesItAsFarAsItsEndAndAsksForMoreThere) {
    MakeList();
    list->ActivateCells(50);
    int pages = 0;
    list->SetOverEndScrollEvent([&] {
        ++pages;
        list->IsWaitMovement = true;
    });
    const auto turnWheel = [&](float notches) {
        events->Scroll({500, 250}, notches);
        Frame(2);
    };
    turnWheel(-5);
    EXPECT_GT(Scrolled(), 100);
    EXPECT_EQ(pages, 0);
    turnWheel(-500);
    EXPECT_EQ(Seen(), From(46, 49)) << "while the next page is on its way";
    turnWheel(-1);
    EXPECT_EQ(pages, 1);
}

TEST_F(RecycleScrollTest, AnEndlessListRestsUntilMoreRecordsCome) {
    MakeList();
    list->ActivateCells(6);
    int asked = 0;
    list->SetOverEndScrollEvent([&] {
        if (list->IsWaitMovement) return;
        list->IsWaitMovement = true;
        ++asked;
    });
    // Six records end at 290 - 200 = 90. Reaching that is not enough to ask for more; it takes a
    // pull beyond it.
    Scroll(90);
    EXPECT_EQ(asked, 0);
    Drag({0, 150});
    EXPECT_EQ(asked, 1);
    const float pulled = Scrolled();
    EXPECT_GT(pulled, 100);
    Frame(5);
    // While the flag is set, the list neither springs back nor follows a drag.
    Drag({0, -100});
    EXPECT_EQ(Scrolled(), pulled);

    // 20 records in all move the end to 790, so the pulled position is now an ordinary one and
    // stays, with record 6 in the space.
    list->AddCellData(20);
    list->SetOverEndScrollEvent({});
    list->IsWaitMovement = false;
    Frame(3);
    EXPECT_EQ(Scrolled(), pulled);
    EXPECT_THAT(Seen(), testing::Contains(6));
    Drag({0, -60});
    EXPECT_LT(Scrolled(), pulled);
}

TEST_F(RecycleScrollTest, ItStaysWhereThePlayerLeftItUntilItsScreenOrPanelOpensAgain) {
    auto& screen = canvas->GetObject().Add<PlainScreen>();
    MakeList();
    // From 1000, the list moves as little as a new end requires: 24 records end at 990 and 10 at
    // 290, a place that then holds for 50. Two records fit in the view and send it to the top,
    // where it remains.
    const struct {
        int records;
        std::vector<int> seen;
    } changes[] = {{50, From(20, 23)},
                   {49, From(20, 23)},
                   {24, From(20, 23)},
                   {10, From(6, 9)},
                   {50, From(6, 9)},
                   {2, From(0, 1)},
                   {0, {}},
                   {50, From(0, 3)}};
    list->ActivateCells(50);
    Scroll(1000);
    for (const auto& change : changes) {
        list->ActivateCells(change.records);
        EXPECT_EQ(Seen(), change.seen) << change.records;
        Frame();
        EXPECT_EQ(Seen(), change.seen) << change.records;
    }

    Scroll(1000);
    screen.Hide();
    screen.Display();
    Frame();
    EXPECT_EQ(Seen(), From(20, 23));
    screen.Open({}, "PlainScreen");
    Frame();
    EXPECT_EQ(Seen(), From(0, 3));

    Scroll(1000);
    list->IsWaitMovement = true;
    list->SetOverEndScrollEvent([] {});
    // Leaves the list past its end of 2290 and waiting. Switching it off from there must bind no
    // cells, and switching it on has to bring back the top and an enabled view.
    Scroll(5000);
    NumberCell::bindings = 0;
    list->SetActive(false);
    EXPECT_EQ(NumberCell::bindings, 0) << "the managers may be gone";
    list->SetActive(true);
    Frame();
    EXPECT_EQ(Seen(), From(0, 3));
    EXPECT_TRUE(list->ScrollRect()->Enabled());
}

TEST_F(RecycleScrollTest, ARecordIsBroughtIntoSightByTheShortestWay) {
    MakeList(R"(, "_lineCount": 2)");
    list->ActivateCells(100);
    const std::pair<int, float> steps[] = {{7, 0}, {8, 40}, {11, 90}, {4, 90}, {3, 50}, {-1, 50}, {1, 0}};
    for (const auto& [record, scrolled] : steps) {
        list->BringIntoSight(record);
        EXPECT_EQ(Scrolled(), scrolled) << record;
    }
}

TEST_F(RecycleScrollTest, RecordsAreDrawnAgainWhereTheyAreSeen) {
    MakeList();
    list->ActivateCells(6);
    const auto bindings = [&](auto&& act) {
        NumberCell::bindings = 0;
        act();
        return NumberCell::bindings;
    };
    // All six records have a cell although four fit in the view, so record 5 is updated unseen;
    // record 6 does not exist.
    EXPECT_EQ(bindings([&] { list->UpdateAllActivedCellData(); }), 6);
    EXPECT_EQ(bindings([&] { list->UpdateData(5); }), 1);
    EXPECT_EQ(bindings([&] { list->UpdateData(6); }), 0);

    const std::size_t count = cells.size();
    list->Init();
    EXPECT_EQ(list->GetCellToList<NumberCell>().size(), count) << "the cells are used again";
    list->ActivateCells(6);
    // The 30 of extra height moves the cells after it: cell 3 goes from -150 to -180, while cell 1
    // keeps its place.
    list->UpdateCellSize(1, {90, 70});
    EXPECT_EQ(cells[1]->Rect().AnchoredPosition().y, -50);
    EXPECT_EQ(cells[3]->Rect().AnchoredPosition().y, -180);
}

TEST_F(RecycleScrollTest, ItsScrollbarMovesWithIt) {
    for (const char* direction : {"Vertical", "Horizontal"}) {
        MakeList(fmt::format(R"(, "_useScrollBar": true, "_direction": "{}")", direction));
        auto& bar = *list->GetInChildren<Scrollbar>();
        list->ActivateCells(2);
        EXPECT_FALSE(bar.ActiveInHierarchy());
        list->ActivateCells(50);
        EXPECT_TRUE(bar.ActiveInHierarchy());
        const float end = list->ContentRect()->Size()[list->ScrollRect()->vertical ? 1 : 0] -
                          (list->ScrollRect()->vertical ? 200.0f : 300.0f);
        Scroll(end / 4);
        EXPECT_NEAR(bar.Value(), 0.25f, 0.001f);
        bar.SetValue(1);
        EXPECT_NEAR(Scrolled(), end, 0.01f);
        EXPECT_THAT(Seen(), testing::Contains(49));
    }
}

}  // namespace
