/*
 * Checks where layout groups put their children and how sizes travel between parents and children.
 * The tests build a box with a group, let RebuildLayout or a plain frame arrange it, and compare
 * each child's place in whole units. RebuildLayout gives the result at once, while Frame shows
 * that a change is noticed without being asked for.
 */
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiFixture.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

class LayoutTest : public UiTest {
protected:
    // Where a rectangle lies in its parent: left, top, width and height.
    static std::array<int, 4> Place(const RectTransform& rect) {
        const Rect& around = RectTransform::Find(*rect.GetObject().Parent())->Area();
        const Rect& own = rect.Area();
        // Areas are relative to their own object and y points up, so the corner is first moved
        // into the parent and the top is then measured down from the parent's upper edge.
        const glm::vec2 corner = glm::vec2(rect.GetTransform().LocalPosition()) + own.min;
        return {RoundToInt(corner.x - around.min.x), RoundToInt(around.Max().y - corner.y - own.size.y),
                RoundToInt(own.size.x), RoundToInt(own.size.y)};
    }
    // In the checks below, a flexible size of -1 keeps a side at its preferred size, while a
    // positive one is a share of the spare room.
    RectTransform& AddWish(RectTransform& parent, glm::vec2 min, glm::vec2 preferred, glm::vec2 flexible) {
        auto& element = Add<LayoutElement>("part", {0, 0}, {10, 10}, &parent.GetObject());
        element.minSize = min;
        element.preferredSize = preferred;
        element.flexibleSize = flexible;
        return RectTransform::Of(element.GetObject());
    }
};

TEST_F(LayoutTest, LinesShareTheRoom) {
    RectTransform& box = Add("box", {0, 0}, {500, 100});
    auto& line = box.GetObject().Add<HorizontalLayoutGroup>();
    line.padding = {10, 10, 5, 5};
    line.spacing = 10;
    line.controlsWidth = line.controlsHeight = true;
    RectTransform& fixed = AddWish(box, {20, 20}, {100, 40}, {-1, -1});
    RectTransform& once = AddWish(box, {20, 20}, {60, 40}, {1, 1});
    RectTransform& twice = AddWish(box, {20, 20}, {60, 40}, {2, -1});
    // 500 less the padding of 20 and two gaps of 10 leaves 460. The preferred widths take 220, and
    // the other 240 are shared 1 to 2: 60 + 80 = 140 and 60 + 160 = 220.
    RebuildLayout(box);
    EXPECT_THAT(Place(fixed), ElementsAre(10, 5, 100, 40));
    EXPECT_THAT(Place(once), ElementsAre(120, 5, 140, 90));
    EXPECT_THAT(Place(twice), ElementsAre(270, 5, 220, 40));

    // Too little room: everyone gives up the same share of what is above the minimum.
    box.SetWidth(180);
    // Now 140 are left for minimums of 60 and wishes of 160 above them. The spare 80 are half of
    // that, so the parts get 20 + 40 = 60 and twice 20 + 20 = 40.
    RebuildLayout(box);
    EXPECT_THAT(Place(fixed), ElementsAre(10, 5, 60, 40));
    EXPECT_THAT(Place(once), ElementsAre(80, 5, 40, 90));

    // Hidden parts and those that want none of it take no room.
    once.GetObject().SetActive(false);
    twice.GetObject().Get<LayoutElement>()->ignoresLayout = true;
    line.childAlignment = TextAlignment::LowerRight;
    box.SetWidth(500);
    Frame();
    // Only one part still counts, and it sits in the lower right: 500 - 10 - 100 = 390 and 100 - 5
    // - 40 = 55.
    EXPECT_THAT(Place(fixed), ElementsAre(390, 55, 100, 40));
}

TEST_F(LayoutTest, GroupsMayLeaveSizesAlone) {
    RectTransform& box = Add("box", {0, 0}, {200, 300});
    auto& column = box.GetObject().Add<VerticalLayoutGroup>();
    column.childAlignment = TextAlignment::MiddleCenter;
    column.spacing = 20;
    RectTransform& first = Add("first", {0, 0}, {100, 40}, &box.GetObject());
    RectTransform& second = Add("second", {0, 0}, {50, 60}, &box.GetObject());
    Frame();
    // The children and the gap are 40 + 20 + 60 = 120 high, so the column starts at (300 - 120) /
    // 2 = 90.
    EXPECT_THAT(Place(first), ElementsAre(50, 90, 100, 40));
    EXPECT_THAT(Place(second), ElementsAre(75, 150, 50, 60));
    column.reversed = true;
    Frame();
    // second now comes first, which puts this one at 90 + 60 + 20 = 170.
    EXPECT_THAT(Place(first), ElementsAre(50, 170, 100, 40));
}

TEST_F(LayoutTest, GridsFillRowsOrColumns) {
    RectTransform& box = Add("box", {0, 0}, {250, 200});
    auto& grid = box.GetObject().Add<GridLayoutGroup>();
    grid.cellSize = {60, 40};
    grid.spacing = {10, 5};
    std::vector<RectTransform*> cells;
    for (int i = 0; i < 5; ++i) cells.push_back(&Add("cell", {0, 0}, {1, 1}, &box.GetObject()));
    Frame();
    // Three cells need 3 * 60 + 2 * 10 = 200 of the 250, and a fourth would need 270, so cell 3
    // starts the next row.
    EXPECT_THAT(Place(*cells[2]), ElementsAre(140, 0, 60, 40));
    EXPECT_THAT(Place(*cells[3]), ElementsAre(0, 45, 60, 40));
    grid.constraint = GridConstraint::FixedRows;
    grid.columnsFirst = true;
    Frame();
    EXPECT_THAT(Place(*cells[1]), ElementsAre(0, 45, 60, 40));
    // Filled column by column with two rows, the fifth cell opens the third column, at 2 * (60 +
    // 10) = 140.
    EXPECT_THAT(Place(*cells[4]), ElementsAre(140, 0, 60, 40));
}

TEST_F(LayoutTest, NestedPanelsGrowWithTheirTexts) {
    RectTransform& panel = Add("panel", {0, 0}, {10, 10});
    auto& column = panel.GetObject().Add<VerticalLayoutGroup>();
    column.padding = {20, 20, 20, 20};
    column.controlsWidth = column.controlsHeight = true;
    panel.GetObject().Add<ContentSizeFitter>().horizontalFit = FitMode::PreferredSize;
    panel.GetObject().Get<ContentSizeFitter>()->verticalFit = FitMode::PreferredSize;
    RectTransform& inner = Add("inner", {0, 0}, {10, 10}, &panel.GetObject());
    auto& row = inner.GetObject().Add<HorizontalLayoutGroup>();
    row.controlsWidth = row.controlsHeight = true;
    Text& text = Add<Text>("text", {0, 0}, {10, 10}, &inner.GetObject());
    text.SetText("one line");
    // The sizes come from the inside out: the text sets the row, the row sets the column, and the
    // fitter sets the panel. The 40 are the padding of both sides.
    RebuildLayout(panel);
    EXPECT_FLOAT_EQ(panel.Width(), text.PreferredWidth() + 40);
    EXPECT_FLOAT_EQ(panel.Height(), text.PreferredSize().y + 40);
    const float before = panel.Width();
    text.SetText("one line that is longer");
    Frame();
    EXPECT_GT(panel.Width(), before + 50);
}

TEST_F(LayoutTest, ChangedSizesAreToldOnceAndMayBeAnswered) {
    RectTransform& box = Add("box", {0, 0}, {400, 20});
    int told = 0;
    // The handler changes the size it is being told about. 400 by 20 is clamped to 300 by 50, and
    // this must settle without calling it forever.
    box.SizeChanged.Add(&box, [&] {
        ++told;
        box.SetSize(glm::clamp(box.Size(), glm::vec2(100, 50), glm::vec2(300, 200)));
    });
    Frame();
    EXPECT_EQ(box.Size(), glm::vec2(300, 50));
    told = 0;
    Frame(3);
    EXPECT_EQ(told, 0);
    // Already within the limits, so the handler sets the same size again, and that doesn't count
    // as another change.
    box.SetSize({200, 100});
    Frame();
    EXPECT_EQ(told, 1);
    EXPECT_EQ(box.Size(), glm::vec2(200, 100));
}

}  // namespace
