/*
 * Builds small interface trees and cameras, lets frames pass and checks the sizes and angles that
 * the layout components arrive at. Most components do their work during a frame, so a change is
 * followed by Frame() before it is measured.
 */
#include "engine/object/Registration.h"
#include "engine/render/Camera.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "ui/layout/CameraScreenFovChanger.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/layout/UISizeLimiter.h"
#include "ui/lists/ListFixture.h"

namespace {

using LayoutHelpersTest = ListTest;

TEST_F(LayoutHelpersTest, ABoxStaysBetweenItsLimits) {
    const struct {
        glm::vec2 size;
        // The two directions are limited separately: 400 by 20 is too wide and too low at once,
        // and becomes 300 by 50.
        glm::vec2 limited;
    } cases[] = {{{400, 20}, {300, 50}}, {{200, 100}, {200, 100}}, {{20, 900}, {100, 200}}};
    for (const auto& one : cases) {
        Object& box = Make(fmt::format(R"({{ "components": {{ "RectTransform": {{ "sizeDelta": [{}, {}] }},
            "UISizeLimiter": {{ "_minSize": [100, 50], "_maxSize": [300, 200], "_onlyEnable": false }} }} }})",
                                       one.size.x, one.size.y));
        RectTransform& rect = RectTransform::Of(box);
        EXPECT_EQ(rect.Size(), one.limited);
        // The limits also hold for later changes, here with _onlyEnable false: after a frame 1000
        // is cut to 300, while 60 lies within 50 and 200 and stays.
        rect.SetSize({1000, 60});
        Frame();
        EXPECT_EQ(rect.Size(), glm::vec2(300, 60));
    }
}

TEST_F(LayoutHelpersTest, CamerasSeeTheSameWidthOnEveryScreen) {
    const struct {
        int width;
        int height;
        // The angle is 60 at 16:9 and grows as the screen gets narrower, as 60 * (16 / 9) / (width
        // / height). For 1200 by 900 that is 80, for 2000 by 1000 it is 53.333. For 300 by 900 it
        // would be 320, which is capped at 179.
        float fov;
    } cases[] = {{1600, 900, 60}, {1200, 900, 80}, {2000, 1000, 53.333f}, {300, 900, 179}};
    for (const auto& one : cases) {
        Screen::SetSize(one.width, one.height);
        Object& object = Object::Create("Camera");
        const auto& camera = object.Add<Camera>();
        object.Add<CameraScreenFovChanger>();
        Frame();
        EXPECT_NEAR(camera.fieldOfView, one.fov, 0.01f);
    }
}

TEST_F(LayoutHelpersTest, AChatBubbleIsAsWideAsItsMessageNeeds) {
    // The message is set on "Measure", passed on to "Shown", and the size of "Shown" then decides
    // those of "Box" and "Bubble".
    Object& bubble = Make(R"({ "components": { "RectTransform": { "sizeDelta": [10, 10] } }, "children": [
        { "name": "Measure", "components": { "RectTransform": {}, "Text": { "size": 20 }, "TMPContentSizeMatch": {
              "RealTarget": "Shown", "RealFitter": "Shown" },
            "ContentSizeFitter": { "horizontalFit": "PreferredSize", "verticalFit": "PreferredSize" } } },
        { "name": "Box", "components": { "RectTransform": {},
              "ContextBox": { "CharContext": "Shown", "parentRect": "Bubble" } }, "children": [
            { "name": "Shown", "components": { "RectTransform": {}, "Text": { "size": 20 },
                "ContentSizeFitterExtentionTextMatch": { "verticalFit": "PreferredSize" } } } ] },
        { "name": "Bubble", "components": { "RectTransform": {} } } ] })");
    auto& measure = *bubble.Find("Measure")->Get<Text>();
    const auto& shown = *bubble.Find("Box/Shown")->Get<Text>();
    const std::string sentence = "A message that has more words than fit one line of a bubble";
    const struct {
        const char* what;
        std::string message;
        float width;  // 0: of the widest line
    } cases[] = {{"short", "Hello", 0},
                 {"long", sentence, 400},
                 {"lines", "Hello,\nmy friend,\nbye", 0},
                 {"again", sentence, 400}};
    // The cases share one bubble, so it also has to shrink after a long message and grow again in
    // the last case.
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        measure.SetText(one.message);
        // The sizes depend on each other along this chain, so the layout gets six frames to
        // settle.
        Frame(6);
        EXPECT_EQ(shown.GetText(), one.message);
        const float width = one.width > 0 ? one.width : shown.PreferredWidth();
        // Makes sure that the short messages stay well below the limit of 400. For the long ones
        // it compares 0 and passes.
        EXPECT_LT(one.width > 0 ? 0 : width, 200);
        EXPECT_NEAR(shown.Box().Width(), width, 0.5f);
        const glm::vec2 box = RectTransform::Find(*bubble.Find("Box"))->Size();
        // The box adds 20 to the text in both directions, and the bubble is another 45 higher than
        // the box.
        EXPECT_EQ(box, shown.Box().Size() + 20.0f);
        EXPECT_EQ(RectTransform::Find(*bubble.Find("Bubble"))->Size(), box + glm::vec2(0, 45));
    }
}

}  // namespace
