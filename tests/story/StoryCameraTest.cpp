/*
 * Checks where the story camera and the story panel end up, on objects built from short JSON
 * texts. Each test sets the screen size before it builds, lets time pass and then reads the
 * resulting transforms. RegisterGame runs once, before the first world of the suite is made.
 */
#include "app/Registration.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Screen.h"
#include "story/player/StoryCamera.h"
#include "support/Built.h"
#include "support/Play.h"

#include <gtest/gtest.h>

namespace {

using Consts::CHARACTER_POSITION;
using Consts::CUSTOM_EVENT;

class StoryCameraTest : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterGame(); }

    World world;
};

TEST_F(StoryCameraTest, PansWithinWhatTheCameraSees) {
    Screen::SetSize(1600, 800);
    Object& object = Built(
        R"({ "components": { "Camera": { "orthographic": true }, "StoryCameraSet": { "_camera": "." } } })");
    auto& camera = *object.Get<StoryCameraSet>();
    const auto place = [&] { return object.GetTransform().LocalPosition(); };

    camera.SetPositionX(0);
    // Position 50 is the middle and 0 lies on the positive side, so x falls as the position rises.
    EXPECT_NEAR(place().x, 8.889f, 0.001f);
    camera.SetPositionX(50);
    EXPECT_FLOAT_EQ(place().x, 0);
    EXPECT_EQ(camera.TransformToPositionX(-20), -62);

    int done = 0;
    camera.MoveHorizontal(100, [&] { done += 10; });
    Frames(1);
    // This move replaces the one begun a frame ago: done ends at 1, not 11, so the first callback
    // hasn't run.
    camera.CharacterMove(CUSTOM_EVENT::st_enable_left, CHARACTER_POSITION::Left_stand, [&] { ++done; });
    EXPECT_FLOAT_EQ(camera.PositionX(), -62);
    Pass(1);
    EXPECT_FLOAT_EQ(camera.PositionX(), 24.75f);
    EXPECT_EQ(done, 1);
    camera.MoveVerticalAToB(0, 100);
    Pass(1);
    EXPECT_FLOAT_EQ(place().y, -5);
}

TEST_F(StoryCameraTest, APanelIsNoWiderThanAnOrdinaryScreen) {
    // At a height of 1080 the width counts up to 1920: 2400 gives 1920 - 100 - 40 = 1780, and 1440
    // gives 1300. The uneven margins shift the middle by (100 - 40) / 2 = 30.
    for (const auto& [width, expected] : {std::pair(2400, 1780.0f), {1440, 1300.0f}}) {
        Screen::SetSize(width, 1080);
        const Object& canvas =
            Built(R"({ "components": { "Canvas": { "referenceSize": [0, 0] } }, "children": [
            { "name": "Panel", "components": { "StorySizeFilter": { "_leftSpace": 100, "_rightSpace": 40 } } }] })");
        Frames(1);
        const RectTransform& panel = RectTransform::Of(*canvas.FindDescendant("Panel"));
        EXPECT_FLOAT_EQ(panel.Width(), expected);
        EXPECT_FLOAT_EQ(panel.AnchoredPosition().x, 30);
    }
}

}  // namespace
