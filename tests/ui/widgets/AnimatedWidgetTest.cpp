/*
 * Steps timed widgets forward frame by frame and checks what they show at chosen moments. Most
 * tests register a small JSON layout with Ship and then build it under the same name with
 * MakeWhole, so the layout has to come first. The checks build on the time already passed within a
 * test, so changing one wait shifts the later ones. The download test adds scripted HTTP answers,
 * which it hands out one at a time to move the bar.
 */
#include "engine/animation/ParticleEffect.h"
#include "engine/content/ContentServer.h"
#include "engine/net/FakeHttp.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Slider.h"
#include "support/TestLog.h"
#include "ui/panels/PotentialStatText.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/SpriteAnimation.h"
#include "ui/widgets/UIBlinkAnimation.h"
#include "ui/widgets/UIDataLoadBg.h"
#include "ui/widgets/UIDownloadProgressBar.h"
#include "ui/widgets/UIRollOverScale.h"
#include "ui/widgets/UITextRolling.h"
#include "ui/widgets/WidgetFixture.h"

using testing::ElementsAre;

namespace {

class AnimatedWidgetTest : public WidgetTest {
protected:
};

// The first playback starts by itself during the two opening frames, and Play then starts the
// second. That gives two starts, but only one end, because the interrupted playback never reports
// its own.
TEST_F(AnimatedWidgetTest, SpritesPlayOnceAtATime) {
    Ship("Sprites", R"({ "components": { "RectTransform": {}, "UIAnimation": {
                         "_spriteList": ["Box", "Circle", "Ring"], "_intervalDelayTime": { "1": 0.2 } } } })");
    auto& animation = MakeWhole<UIAnimation>("Sprites");
    const ExImage& image = *animation.GetInChildren<ExImage>();
    std::vector<std::string> seen;
    int starts = 0, ends = 0;
    animation.Started.Add(&animation, [&] { ++starts; });
    animation.Ended.Add(&animation, [&] { ++ends; });
    Frames(2);
    animation.Play();
    for (int frame = 0; frame < 16; ++frame) {
        world.Frame(0.05f);
        // A hidden image or a missing sprite counts as an empty name, so a gap between two
        // pictures would add an entry to the list and fail the exact match below.
        const std::string name = image.Enabled() && image.sprite ? image.sprite->name : "";
        if (seen.empty() || seen.back() != name) seen.push_back(name);
        // Frame 6 is the seventh step, 7 * 0.05 = 0.35 s after Play. Circle has index 1, and the
        // layout gives that index 0.2 s.
        if (frame == 6) EXPECT_EQ(name, "Circle") << "it shows longer";
    }
    EXPECT_THAT(seen, ElementsAre("Box", "Circle", "Ring"));
    EXPECT_EQ(starts, 2);
    EXPECT_EQ(ends, 1) << "the second playback took the place of the first";
    TestLog::ExpectError("no asset");
}

TEST_F(AnimatedWidgetTest, TheEndOfAnAnimationMakesTheLayoutsCalls) {
    Ship("Banner", R"({ "components": { "RectTransform": {}, "EndClearEvent": { "_endClearCallback": [
                            { "target": "Sparks", "operation": "Play" }] } },
                        "children": [{ "name": "Sparks", "components": { "ParticleEffect": {} } }] })");
    auto& end = MakeWhole<EndClearEvent>("Banner");
    auto& sparks = *end.GetInChildren<ParticleEffect>();
    // The effect has to be stopped first, or one that was already running would let the test pass
    // without the callback from the layout.
    sparks.Clear();
    ASSERT_FALSE(sparks.IsPlaying());
    end.OnEnd();
    EXPECT_TRUE(sparks.IsPlaying());
}

// The checks fall 10, 30, 50 and 65 frames after the start: half faded in, fully opaque with the
// light half lit, half faded out, and finally switched off by the widget itself.
TEST_F(AnimatedWidgetTest, ABlinkFadesInShinesAndGoes) {
    auto& blink = MakeWhole<UIBlinkAnimation>("UIBlinkAnimation");
    const auto& group = *blink.GetInChildren<CanvasGroup>();
    const auto& light = *blink.GetObject().FindDescendant("light")->Get<Image>();
    Frames(10);
    EXPECT_NEAR(group.alpha, 0.5f, 0.06f);
    EXPECT_EQ(light.colour.a, 0);
    Frames(20);
    EXPECT_EQ(group.alpha, 1);
    EXPECT_NEAR(light.colour.a, 0.5f, 0.11f);
    Frames(20);
    EXPECT_NEAR(group.alpha, 0.5f, 0.16f);
    Frames(15);
    EXPECT_FALSE(blink.ActiveSelf());
}

TEST_F(AnimatedWidgetTest, AWidgetShrinksFromTheSizeItHas) {
    Ship("Grows",
         R"({ "components": { "RectTransform": {}, "UIRollOverScale": { "_maxScale": [2, 2, 1] } } })");
    auto& widget = MakeWhole<UIRollOverScale>("Grows");
    PointerEvent pointer;
    const auto scale = [&] { return widget.GetTransform().LocalScale().x; };
    widget.OnPointerEnter(pointer);
    Frames(10);
    const float reached = scale();
    EXPECT_NEAR(reached, 1.5f, 0.06f);
    // Ten frames brought the scale from 1 to about 1.5, or 0.05 a frame. Two frames of shrinking
    // should leave about 1.4. A shrink that began at the maximum of 2 would still be above the
    // reached size here.
    widget.OnPointerExit(pointer);
    Frames(2);
    EXPECT_LT(scale(), reached);
    EXPECT_GT(scale(), reached - 0.2f);
    Frames(30);
    EXPECT_EQ(scale(), 1);
}

TEST_F(AnimatedWidgetTest, OnlyALongTitleRolls) {
    Ship("Window", R"({ "components": { "RectTransform": {}, "UITextRolling": {} },
                        "children": [{ "name": "titleText", "components": { "ExTMPUI": {} } }] })");
    auto& window = MakeWhole<UITextRolling>("Window");
    auto& title = *window.GetInChildren<ExTMPUI>();
    title.wrap = false;
    const auto x = [&] { return title.Box().AnchoredPosition().x; };
    // The text is set before the width is taken, because the window is sized as a share of the new
    // title's own width. A share above 1 leaves room to spare, and one below 1 makes the title too
    // long. Hiding and showing the window lets the widget measure again.
    const auto show = [&](const char* text, float share) {
        title.SetText(text);
        window.SetActive(false);
        RectTransform::Of(window.GetObject()).SetWidth(title.PreferredWidth() * share);
        window.SetActive(true);
    };
    show("a title", 1.2f);
    const float start = x();
    Frames(10);
    EXPECT_EQ(x(), start);
    show("a title", 0.5f);
    Frames(20);
    EXPECT_NEAR(x(), start - 50, 3);
    // This is the distance from the start to minus the title's width. At 2.5 units a frame, 50 are
    // already covered, so a way of 200 would need (200 - 50) / 2.5 = 60 more frames. The 10 on top
    // land inside the pause at the right edge.
    const float way = start + title.PreferredWidth();
    Frames(static_cast<int>((way - 50) / 2.5f) + 10);
    EXPECT_FLOAT_EQ(x(), start + title.PreferredWidth() / 2) << "it waits at the right edge";
    Frames(20);
    EXPECT_LT(x(), start + title.PreferredWidth() / 2);
    window.SetActive(false);
    EXPECT_EQ(x(), start);
}

TEST_F(AnimatedWidgetTest, AStepByHandDelaysTheNextPicture) {
    Ship(
        "Pictures",
        R"({ "components": { "RectTransform": {}, "UIDataLoadBg": { "_spriteList": ["Box", "Circle", "Ring"] } } })");
    auto& pictures = MakeWhole<UIDataLoadBg>("Pictures");
    const auto shown = [&] {
        return pictures.GetObject().FindDescendant("bgImage")->Get<ExImage>()->sprite->name;
    };
    Frames(58);
    EXPECT_EQ(shown(), "Box");
    // A step back from the first picture wraps round to the last. It also restarts the wait: the
    // change that was due within the next few frames now comes between 58 and 62 frames after the
    // click.
    pictures.OnClickBackgroundChange(-1);
    EXPECT_EQ(shown(), "Ring");
    Frames(58);
    EXPECT_EQ(shown(), "Ring");
    Frames(4);
    EXPECT_EQ(shown(), "Box");
}

// Two files of the same size come, one after the other.
TEST_F(AnimatedWidgetTest, TheBarFollowsTheDownload) {
    FakeHttp http;
    const auto server = std::make_shared<ContentServer>(
        "http://cdn/catalog.json",
        Catalogue::Files{{"one", {10, "84d89877f0d4041efb6bf91a16f0248f2fd573e6af05c19f96bedb9f882f7882"}},
                         {"two", {10, "72399361da6a7754fec986dca5b7cbaf1c810a28ded4abaf56b2106d06cb78b0"}}},
        "");
    // Old requests are dropped first, so calls[0] belongs to the download that is just starting.
    const auto start = [&] {
        http.calls.clear();
        return std::shared_ptr<const ContentDownload>(server->Download({"one", "two"}));
    };
    // The maximum is cut to one decimal and not rounded, so 123.46 reads 123.4.
    auto& bar = *screens->Show<UIDownloadProgressBar>({{UIOption::Max, 123.46f}, {UIOption::Data, start()}});
    const auto text = [&](const char* name) { return TextOf(bar.GetObject(), name); };
    EXPECT_EQ(text("maxCapacityText"), "<material=outline>123.4");
    Frames(100);
    EXPECT_EQ(text("percentText"), "<material=outline>0") << "nothing has come yet";
    http.calls[0].answer({200, "abcdefghij"});  // the last one is asked for first
    // One file of 10 bytes out of 20 has arrived, which makes 50 percent.
    Frames(100);
    EXPECT_EQ(text("percentText"), "<material=outline>50");
    http.calls[1].answer({500, ""});
    Frames(100);
    EXPECT_EQ(text("percentText"), "<material=outline>50") << "it failed";

    // Show hands back the same bar, so the reference from the first run stays in use. One answer
    // is enough this time, since the file that came in the first run isn't waited for again.
    screens->Show<UIDownloadProgressBar>({{UIOption::Max, 61.7f}, {UIOption::Data, start()}});
    http.calls[0].answer({200, "0123456789"});
    std::string last;
    // The text is read before each step, so it ends up holding what the bar showed just before it
    // closed. The limit of 200 keeps a bar that never closes from hanging the test.
    for (int i = 0; i < 200 && bar.ActiveSelf(); ++i) {
        last = text("curCapacityText");
        Frames(1);
    }
    EXPECT_EQ(last, "<material=outline>61.7");
    EXPECT_FALSE(bar.ActiveSelf());
    TestLog::ExpectError("can't be downloaded");
}

}  // namespace
