/*
 * Checks what the interface really draws, by reading pixels back from a small test window. Widgets
 * are placed in units of one pixel around the middle of the canvas; reading a colour first runs a
 * frame, so whatever was changed before it has taken effect. Colours are rounded to tenths, which
 * lets them be compared exactly with the constants. The last test draws nothing to compare but
 * checks the places of generated widgets on several screens.
 */
#include "engine/input/Input.h"
#include "engine/object/ComponentClass.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/GraphicEffects.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UiFixture.h"
#include "engine/ui/WidgetMaker.h"
#include "engine/window/Window.h"
#include "support/TestWindow.h"

namespace {

constexpr glm::vec4 Red(1, 0, 0, 1);
constexpr glm::vec4 Green(0, 1, 0, 1);
// This is also what a pixel shows where nothing has been drawn.
constexpr glm::vec4 Black(0, 0, 0, 1);

// A picture of 200 by 100 pixels.
class UiPictureTest : public UiTest {
protected:
    void SetUp() override {
        UiTest::SetUp();
        window = TestWindow(200, 100);
        // Without a window the set-up fails here and the test body isn't run.
        ASSERT_TRUE(window);
        // As large as the window, so one unit of the canvas is one pixel.
        canvas->SetReferenceSize({200, 100});
    }
    Image& AddImage(glm::vec2 position, glm::vec2 size, glm::vec4 colour, Object* parent = nullptr) {
        Image& image = Add<Image>("image", position, size, parent);
        image.colour = colour;
        return image;
    }
    // Draws a frame and reads the colour at a point seen from the middle, in tenths.
    glm::vec4 At(glm::vec2 point) {
        Frame();
        const auto picture = window->Read();
        const int x = static_cast<int>(100 + point.x);
        // Rows are counted from the top, while y grows upwards, so it is turned round. (30, 0)
        // becomes column 130 of row 50.
        const int y = static_cast<int>(50 - point.y);
        const std::uint8_t* pixel = &picture->Pixels()[4 * (x + 200 * y)];
        // Dividing by 25.5 turns 255 into 10 tenths; 127 and 128 both become 5, so half
        // transparent colours compare equal too.
        return glm::round(glm::vec4(pixel[0], pixel[1], pixel[2], pixel[3]) / 25.5f) / 10.0f;
    }

    Window* window = nullptr;
};

TEST_F(UiPictureTest, ChangesShowInTheNextFrame) {
    Image& back = AddImage({0, 0}, {100, 60}, Red);
    Image& front = AddImage({30, 0}, {40, 20}, Green);
    EXPECT_EQ(At({0, 0}), Red);
    EXPECT_EQ(At({30, 0}), Green);
    EXPECT_EQ(At({80, 0}), Black);
    // The first sibling is drawn first, so the back now covers it.
    front.GetObject().SetAsFirstSibling();
    EXPECT_EQ(At({30, 0}), Red);
    back.Box().SetAnchoredPosition({-50, 0});
    EXPECT_EQ(At({30, 0}), Green);
    back.colour = Green;
    EXPECT_EQ(At({-50, 0}), Green);
    auto& group = canvas->GetObject().Add<CanvasGroup>();
    group.alpha = 0.5f;
    // Half of the green is laid over black; the alpha of the picture itself stays 1.
    EXPECT_EQ(At({-50, 0}), glm::vec4(0, 0.5f, 0, 1));
    group.alpha = 1;
    front.GetObject().Destroy();
    Frame();
    EXPECT_EQ(At({30, 0}), Black);
    canvas->GetObject().SetActive(false);
    EXPECT_EQ(At({-50, 0}), Black);
}

TEST_F(UiPictureTest, MasksCutOffAndOrdersDecide) {
    RectTransform& view = Add("view", {0, 0}, {40, 40});
    view.GetObject().Add<Mask>();
    AddImage({0, 0}, {100, 20}, Red, &view.GetObject()).GetTransform().SetLocalEulerAngles({0, 0, 45});
    EXPECT_EQ(At({15, 15}), Red);
    // The bar reaches 50 along the diagonal and (24, 24) is about 34 along it, so it is the mask,
    // ending at 20, that cuts it off here.
    EXPECT_EQ(At({24, 24}), Black);

    Canvas& inner = Add<Canvas>("inner", {0, 0}, {200, 100}, &view.GetObject());
    AddImage({0, 0}, {20, 20}, Green, &inner.GetObject());
    // Added to the outer canvas after the view, so it covers the view with all that is in it until
    // the inner canvas sorts itself.
    AddImage({0, 0}, {200, 100}, Red);
    EXPECT_EQ(At({0, 0}), Red);
    inner.overridesSorting = true;
    inner.sortingOrder = 5;
    EXPECT_EQ(At({0, 0}), Green);
}

TEST_F(UiPictureTest, GaugesShowTheirShare) {
    struct Case {
        FillMethod method;
        int origin;
        bool clockwise;
        float amount;
        // Lower left, upper left, upper right and lower right quarter.
        const char* quarters;
    };
    Image& gauge = AddImage({0, 0}, {80, 40}, Red);
    gauge.kind = ImageKind::Filled;
    for (const Case& one :
         {Case{FillMethod::Horizontal, 0, true, 0.5f, "11__"},
          Case{FillMethod::Horizontal, 1, true, 0.5f, "__11"},
          Case{FillMethod::Vertical, 1, true, 0.5f, "_11_"},
          Case{FillMethod::Radial360, 2, true, 0.25f, "__1_"},
          Case{FillMethod::Radial360, 2, false, 0.5f, "11__"},
          Case{FillMethod::Radial360, 0, true, 0.75f, "111_"},
          Case{FillMethod::Radial180, 0, true, 0.5f, "11__"}, Case{FillMethod::Radial90, 0, true, 1, "1111"},
          Case{FillMethod::Radial360, 0, true, 0, "____"}}) {
        gauge.fillMethod = one.method;
        gauge.fillOrigin = one.origin;
        gauge.fillClockwise = one.clockwise;
        gauge.fillAmount = one.amount;
        std::string quarters;
        for (const glm::vec2 point :
             {glm::vec2(-20, -10), glm::vec2(-20, 10), glm::vec2(20, 10), glm::vec2(20, -10)})
            quarters += At(point) == Red ? '1' : '_';
        EXPECT_EQ(quarters, one.quarters)
            << NameOf(one.method) << " from " << one.origin << " by " << one.amount;
    }
}

// A resolution may be chosen that the desktop then refuses.
TEST_F(UiPictureTest, WhatLiesOnTopStaysThereAfterAnotherSizeForOneFrame) {
    AddImage({50, 20}, {60, 40}, Red);
    const auto picture = std::make_shared<Picture>(1, 1);
    picture->Pixels() = {0, 0, 255, 255};
    // A blue pixel stretched between two red images: were the order lost, blue or red would show
    // instead of the top one's green.
    AddImage({50, 20}, {40, 30}, glm::vec4(1)).sprite = WholePicture(picture);
    Image& top = AddImage({50, 20}, {20, 20}, Red);
    top.GetObject().Add<EventTrigger>().Add(PointerEventKind::Down).callback.Add([&](PointerEvent&) {
        // The size changes in the middle of a frame, while the press is being handled, and is set
        // back before the next one.
        Screen::SetSize(20, 10);
        top.colour = Green;
    });
    EXPECT_EQ(At({50, 20}), Red);
    events->GetObject().Add<PointerModule>();
    // The mouse counts from the lower left corner, so this is (50, 20) seen from the middle.
    InputEvents::Mouse({150, 70});
    InputEvents::Key(KeyCode::Mouse0, true);
    Frame();
    Screen::SetSize(200, 100);
    // Green shows that the press arrived and that the image is still on top.
    EXPECT_EQ(At({50, 20}), Green);
}

TEST_F(UiPictureTest, SlicedBordersKeepTheirSize) {
    const auto picture = std::make_shared<Picture>(3, 3);
    for (std::size_t i = 0; i < 9; ++i) {
        // Of nine pixels the fifth is the middle one: green inside a red border one pixel wide.
        const bool middle = i == 4;
        picture->Pixels()[4 * i] = middle ? 0 : 255;
        picture->Pixels()[4 * i + 1] = middle ? 255 : 0;
        picture->Pixels()[4 * i + 3] = 255;
    }
    // A copy, so that it can be given a border.
    auto sprite = std::make_shared<Sprite>(*WholePicture(picture));
    sprite->border = glm::vec4(1);
    Image& frame = AddImage({0, 0}, {100, 50}, glm::vec4(1));
    frame.sprite = sprite;
    frame.kind = ImageKind::Sliced;
    EXPECT_EQ(At({0, 0}), Green);
    // The outermost column of the image. Its border stays one pixel wide however large the image
    // is.
    EXPECT_EQ(At({-50, 0}), Red);
    frame.SetNativeSize();
    EXPECT_EQ(frame.Box().Size(), glm::vec2(3, 3));
    frame.kind = ImageKind::Simple;
    frame.Box().SetSize({60, 60});
    // Stretched as a whole, each of the three pixels is 20 wide, so the red one on the left covers
    // -30 to -10.
    EXPECT_EQ(At({-25, 0}), Red);
}

// Red at both sides, green between them.
TEST_F(UiPictureTest, AFlatSlicedPictureHasNarrowCapsAndASharpMiddle) {
    constexpr int size = 64, border = 25;
    const auto picture = std::make_shared<Picture>(size, size);
    for (std::size_t i = 0; i < size * size; ++i) {
        // Columns 25 to 38 are green, the 25 on either side red.
        const bool middle = i % size >= border && i % size < size - border;
        picture->Pixels()[4 * i + (middle ? 1 : 0)] = picture->Pixels()[4 * i + 3] = 255;
    }
    // Smaller levels of the picture would mix the red columns into the green ones.
    picture->mipmaps = false;
    auto sprite = std::make_shared<Sprite>(*WholePicture(picture));
    sprite->border = glm::vec4(border);
    Image& gauge = AddImage({0, 0}, {100, border}, glm::vec4(1));
    gauge.sprite = sprite;
    gauge.kind = ImageKind::Sliced;
    EXPECT_EQ(At({-40, 0}), Red);
    // The upper and lower borders need 50 but the image is 25 high, so the borders shrink by half.
    // The left cap is 12.5 wide and ends at -37.5; at its full 25 it would still be red here.
    EXPECT_EQ(At({-30, 0}), Green);
}

TEST_F(UiPictureTest, EffectsColourTheGraphic) {
    Image& image = AddImage({0, 0}, {40, 40}, glm::vec4(1));
    auto& gradient = image.GetObject().Add<GradientEffect>();
    gradient.keys = {{0, Red}, {1, Green}};
    // The keys run from the bottom at 0 to the top at 1. y = 15 is 35 / 40 = 0.875 of the way up.
    EXPECT_GT(At({0, 15}).g, 0.7f);
    EXPECT_GT(At({0, -15}).r, 0.7f);
    gradient.keys = {{0, Green}, {1, Green}};
    EXPECT_EQ(At({0, -15}), Green);
    auto& shadow = image.GetObject().Add<ShadowEffect>();
    shadow.colour = Red;
    shadow.offset = {10, 0};
    // The shadow covers -10 to 30, and the image, which ends at 20, lies above it.
    EXPECT_EQ(At({25, 0}), Red);
    EXPECT_EQ(At({15, 0}), Green);
}

TEST_F(UiPictureTest, TextsAreWritten) {
    Text& text = Add<Text>("text", {0, 0}, {200, 100});
    text.alignment = TextAlignment::MiddleCenter;
    text.size = 80;
    text.SetText("<color=red>■</color>");
    // The colour in the tag goes before that of the text.
    EXPECT_EQ(At({0, 0}), Red);
    EXPECT_EQ(At({60, 0}), Black);
    text.SetText("■");
    text.colour = Green;
    EXPECT_EQ(At({0, 0}), Green);
    text.visibleCharacters = 0;
    EXPECT_EQ(At({0, 0}), Black);
}

TEST_F(UiPictureTest, TextsThatDontFitMayBeCut) {
    Text& text = Add<Text>("text", {0, 0}, {200, 50});
    text.alignment = TextAlignment::MiddleCenter;
    text.size = 40;
    text.colour = Red;
    text.SetText("■\n■\n■");
    // The box ends at 25, so this is the first of three lines standing out at the top.
    EXPECT_EQ(At({0, 40}), Red);
    text.overflow = TextOverflow::Truncate;
    EXPECT_EQ(At({0, 40}), Black);
    EXPECT_EQ(At({0, 0}), Red) << "the first line is in the middle now";
    text.SetText("■■■■■■■■");
    text.wrap = false;
    text.Box().SetWidth(80);
    EXPECT_EQ(At({-20, 0}), Red);
    // The box of 80 holds two letters of 40, and this is in the second. y = 10 is chosen so that
    // the dots, which sit low, don't reach the point below.
    EXPECT_EQ(At({20, 10}), Red);
    EXPECT_EQ(At({60, 0}), Black);
    text.overflow = TextOverflow::Ellipsis;
    EXPECT_EQ(At({-20, 0}), Red);
    EXPECT_EQ(At({20, 10}), Black) << "dots take the place of the second letter";
}

TEST_F(UiPictureTest, MadeWidgetsFitAnyScreenWithoutOverlapping) {
    for (const glm::ivec2 size : {glm::ivec2(1920, 1080), glm::ivec2(1080, 1920), glm::ivec2(800, 480)}) {
        Screen::SetSize(size.x, size.y);
        canvas->SetReferenceSize({1920, 1080});
        Object& screen = Object::Create("screen", &canvas->GetObject());
        WidgetMaker maker;
        // Forty widgets per screen, eight of each kind, to force the maker to find room for many.
        std::vector<Object*> made;
        for (int i = 0; i < 8; ++i)
            for (const std::type_info* type :
                 {&typeid(Text), &typeid(Button), &typeid(Toggle), &typeid(Slider), &typeid(InputField)}) {
                made.push_back(&maker.Make(ComponentClass::Find(*type), screen, "_someWidget"));
                if (auto* text = made.back()->Get<Text>())
                    text->SetText("Some words that tell the player something");
            }
        Frame(2);
        std::vector<Rect> places;
        for (const Object* object : made) {
            const auto corners = RectTransform::Find(*object)->WorldCorners();
            // Corners 0 and 2 are the lower left and upper right in pixels of the screen. A tenth
            // is taken off, so that neighbours that merely touch don't count as overlapping
            // through rounding.
            const Rect place{corners[0], glm::vec2(corners[2] - corners[0]) - 0.1f};
            EXPECT_GT(place.size.x, 0);
            EXPECT_TRUE(place.min.x >= 0 && place.min.y >= 0 && place.Max().x <= size.x &&
                        place.Max().y <= size.y);
            // Comparing with the earlier places is enough to check each pair once.
            for (const Rect& other : places) EXPECT_FALSE(place.Overlaps(other));
            places.push_back(place);
        }
        // Removed at once, so that the next size starts with an empty canvas.
        screen.DestroyNow();
    }
}

}  // namespace
