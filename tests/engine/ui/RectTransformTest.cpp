/*
 * Checks where rectangles end up on the fixture's screen of 1000 by 500, whose middle is (500,
 * 250), so the expected places can be worked out by hand. A rectangle gets its place from its
 * parent's rectangle, its anchors, pivot and size delta; most tests change one of these and read
 * the result at once, with no frame between. Later ones bring in new parents, copies, other screen
 * sizes and a canvas seen through a camera.
 */
#include "engine/render/Camera.h"
#include "engine/ui/UiFixture.h"

namespace {

using RectTransformTest = UiTest;

void ExpectNear(glm::vec2 found, glm::vec2 wanted) {
    EXPECT_NEAR(found.x, wanted.x, 0.01f);
    EXPECT_NEAR(found.y, wanted.y, 0.01f);
}

TEST_F(RectTransformTest, FollowsItsParentAtOnceAlsoWhileHidden) {
    RectTransform& panel = Add("panel", {100, 0}, {400, 200});
    panel.GetObject().SetActive(false);
    RectTransform& line = Add("line", {0, 0}, {0, 0}, &panel.GetObject());
    line.SetAnchors({0, 1}, {1, 1});
    line.SetPivot({0.5f, 1});
    // The anchors span the parent's width, so x is a difference: 400 - 20 = 380. In y they
    // coincide, so 50 is the height itself.
    line.SetSizeDelta({-20, 50});
    EXPECT_EQ(line.Size(), glm::vec2(380, 50));
    ExpectNear(line.GetTransform().Position(), {600, 350});
    panel.SetSizeDelta({300, 100});
    EXPECT_EQ(line.Width(), 280);
    ExpectNear(line.GetTransform().Position(), {600, 300});
    line.SetWidth(100);
    EXPECT_EQ(line.SizeDelta().x, -200);
    line.Stretch(10);
    EXPECT_EQ(line.Size(), glm::vec2(280, 80));
    // The panel now covers 450 to 750 by 200 to 300, and corner 2 is the upper right one, 10
    // inside.
    ExpectNear(line.WorldCorners()[2], {740, 290});
}

// Things are often measured while a screen is still being put together.
TEST_F(RectTransformTest, IsRightAlthoughItsPoseWasReadBefore) {
    Object& late = Object::Create("late", &canvas->GetObject());
    late.GetTransform().Position();
    EXPECT_EQ(late.Add<RectTransform>().Size(), glm::vec2(100));

    Object& root = Object::Create("root");
    const RectTransform& fill = RectTransform::Of(Object::Create("fill", &root));
    RectTransform::Of(root).Size();
    root.Add<Canvas>();
    // No reference size is set here: 1000 pixels show 1920 units, so 500 pixels show 960.
    ExpectNear(RectTransform::Of(root).Size(), {1920, 960});
    ExpectNear(fill.GetTransform().Position(), {500, 250});
}

TEST_F(RectTransformTest, SharesOnePoseWithTheTransform) {
    RectTransform& panel = Add("panel", {-200, 0}, {100, 100});
    RectTransform& icon = Add("icon", {0, 0}, {20, 20}, &panel.GetObject());
    icon.SetAnchors({0, 0}, {0, 0});
    icon.GetTransform().SetPosition({310, 260, 0});
    // The anchor is the panel's lower left corner at (250, 200), which leaves (60, 60).
    ExpectNear(icon.AnchoredPosition(), {60, 60});

    RectTransform& other = Add("other", {200, 100}, {100, 100});
    icon.GetObject().SetParent(&other.GetObject());
    ExpectNear(icon.GetTransform().Position(), {310, 260});
    icon.GetObject().SetParent(&panel.GetObject(), false);
    ExpectNear(icon.GetTransform().Position(), glm::vec2(250, 200) + icon.AnchoredPosition());

    icon.GetTransform().SetLocalEulerAngles({0, 0, 90});
    // After a quarter turn the icon's own x axis points up, so 7 pixels above it is (7, 0).
    const auto point = icon.ScreenToLocal(glm::vec2(icon.GetTransform().Position()) + glm::vec2(0, 7));
    ASSERT_TRUE(point);
    ExpectNear(*point, {7, 0});
}

TEST_F(RectTransformTest, CopiesKeepTheirPlaceInTheNewParent) {
    RectTransform& cell = Add("cell", {0, 0}, {80, 40});
    cell.SetAnchors({0, 1}, {0, 1});
    cell.SetPivot({0, 1});
    RectTransform& list = Add("list", {0, 0}, {200, 200});
    RectTransform& copy = *RectTransform::Find(cell.GetObject().Clone(&list.GetObject()));
    EXPECT_EQ(copy.Size(), glm::vec2(80, 40));
    ExpectNear(copy.GetTransform().Position(), {400, 350});
}

TEST_F(RectTransformTest, CanvasesFitTheScreen) {
    struct Case {
        glm::ivec2 screen;
        float match;
        glm::vec2 size;
        float scale;
    };
    RectTransform& all = Add("all", {0, 0}, {0, 0});
    all.Stretch();
    canvas->SetReferenceSize({1920, 1080});
    for (const Case& one :
         {Case{{1920, 1080}, 0, {1920, 1080}, 1}, Case{{960, 720}, 0, {1920, 1440}, 0.5f},
          Case{{2400, 1080}, 1, {2400, 1080}, 1}, Case{{960, 1080}, 0.5f, {1357.6f, 1527.4f}, 0.7071f}}) {
        Screen::SetSize(one.screen.x, one.screen.y);
        canvas->SetMatch(one.match);
        Frame();
        EXPECT_NEAR(all.Width(), one.size.x, 0.1f);
        EXPECT_NEAR(all.Height(), one.size.y, 0.1f);
        EXPECT_NEAR(canvas->ScaleFactor(), one.scale, 0.001f);
        ExpectNear(all.GetTransform().Position(), glm::vec2(one.screen) / 2.0f);
    }
}

TEST_F(RectTransformTest, CanvasesInTheWorldArePointedAtThroughTheCamera) {
    Camera& camera = Object::Create("Camera").Add<Camera>();
    camera.GetObject().SetTag("MainCamera");
    camera.orthographic = true;
    camera.orthographicSize = 5;
    camera.GetTransform().SetPosition({0, 0, -10});
    Canvas& sign = Object::Create("Sign").Add<Canvas>();
    sign.SetMode(CanvasMode::World);
    RectTransform& rect = RectTransform::Of(sign.GetObject());
    rect.SetSizeDelta({200, 100});
    rect.GetTransform().SetPosition({2, 1, 0});
    rect.GetTransform().SetLocalScale(glm::vec3(0.01f));
    // Ten units fill 500 pixels, so (650, 300) is (3, 1) in the world: one unit right of the sign,
    // which is 100 of its own at a scale of 0.01.
    const auto point = rect.ScreenToLocal({650, 300});
    ASSERT_TRUE(point);
    ExpectNear(*point, {100, 0});
    rect.GetTransform().SetEulerAngles({0, 90, 0});
    // Seen edge on, the sign's plane is never met by the ray.
    EXPECT_FALSE(rect.ScreenToLocal({650, 300}));
}

}  // namespace
