/*
 * Checks which quick taps a button ignores because its user can't have seen it yet. Touches are
 * posted to the input and take effect in the next frame, where the pointer module and the guard
 * decide whether they become clicks. Buttons note their names when clicked, so a test compares one
 * string with the clicks it expects. Time passes only through the frames that a test runs, so the
 * lengths of the frames are what is tested.
 */
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/UiFixture.h"

namespace {

class TapGuardTest : public UiTest {
protected:
    void SetUp() override {
        UiTest::SetUp();
        events->GetObject().Add<PointerModule>();
    }
    // Notes its name when it is clicked.
    Button& AddButton(std::string name, glm::vec2 position, glm::vec2 size) {
        // A button added later lies above the earlier ones at the same place, as "pay" does over
        // "buy".
        auto& button = Add<Button>(std::move(name), position, size);
        button.OnClick.Add([this, &button] { _clicks += button.Name() + " "; });
        return button;
    }
    // Press and release get a frame of 0.02 seconds each, so presses in a row are secondsBefore +
    // 0.04 apart.
    static void Tap(glm::vec2 place, float secondsBefore) {
        Frames(1, secondsBefore);
        InputEvents::TouchDown(1, place);
        Frame();
        InputEvents::TouchUp(1);
        Frame();
    }
    // Reading empties the notes, so each check sees just the clicks since the last one.
    std::string Clicks() { return std::exchange(_clicks, ""); }

private:
    std::string _clicks;
};

// Buying opens a window whose button to pay lies under the finger; a tap on "back" lays a list bare.
TEST_F(TapGuardTest, ASecondTapClicksNothingElseThanTheFirst) {
    auto& buy = AddButton("buy", {0, 0}, {100, 100});
    auto& pay = AddButton("pay", {0, 0}, {100, 100});
    auto& other = AddButton("other", {100, 0}, {100, 100});
    buy.OnClick.Add([&] { pay.SetActive(true); });
    const glm::vec2 middle{500, 250};
    const auto tapsAfterBuying = [&](std::initializer_list<std::pair<glm::vec2, float>> taps) {
        pay.SetActive(false);
        // The second of rest keeps the taps of the round before from counting in this one.
        Tap(middle, 1);
        for (const auto& [place, secondsBefore] : taps) Tap(place, secondsBefore);
        return Clicks();
    };
    EXPECT_EQ(tapsAfterBuying({{middle, 0.1f}}), "buy ");
    EXPECT_EQ(tapsAfterBuying({{middle, 0.2f}, {middle, 0.2f}, {middle, 0.2f}}), "buy ")
        << "the time begins anew with each tap";
    const std::pair<glm::vec2, float> quickly{middle, 0.2f};
    // The fifth of these taps comes 5 * 0.24 = 1.2 seconds after the one that bought, past the
    // longest wait; the third, at 0.72, is still held back.
    EXPECT_EQ(tapsAfterBuying({quickly, quickly, quickly, quickly, quickly}), "buy pay ")
        << "but he doesn't stand before it for ever";
    EXPECT_EQ(tapsAfterBuying({{middle, 0.4f}, {middle, 0.1f}}), "buy pay pay ") << "he has seen it by then";
    // x = 560 lies outside "pay", which ends at 550, and on "other", which begins there.
    EXPECT_EQ(tapsAfterBuying({{{560, 250}, 0.1f}}), "buy other ") << "this takes an aim";
    events->Tap(pay.GetObject());
    events->Tap(other.GetObject());
    EXPECT_EQ(Clicks(), "pay other ") << "without a finger, there is none that lands by accident";
    for (int tap = 0; tap < 3; ++tap) Tap({600, 250}, 0.1f);
    EXPECT_EQ(Clicks(), "other other other ");
}

// The second tap of a double tap waits until the window that the first one has opened is drawn.
TEST_F(TapGuardTest, WhatASlowFrameHasOpenedIsSeenFirst) {
    auto& buy = AddButton("buy", {0, 0}, {100, 100});
    auto& pay = AddButton("pay", {0, 0}, {100, 100});
    pay.SetActive(false);
    buy.OnClick.Add([&] { pay.SetActive(true); });
    // Press and release fall into the same frame, and the seconds are the length of that frame.
    const auto tapAfterFrame = [](float seconds) {
        InputEvents::TouchDown(1, {500, 250});
        InputEvents::TouchUp(1);
        Frames(1, seconds);
    };
    Frames(1, 1);
    tapAfterFrame(0.02f);
    // Much time passes in this frame, but the tap was posted before "pay" had been drawn once.
    tapAfterFrame(0.8f);
    EXPECT_EQ(Clicks(), "buy ") << "it fell while the window was being made";
    Frames(1, 0.4f);
    tapAfterFrame(0.02f);
    EXPECT_EQ(Clicks(), "pay ");

    pay.SetActive(false);
    Frames(1, 1);
    tapAfterFrame(0.2f);
    Frames(1, 0.2f);
    tapAfterFrame(0.2f);
    EXPECT_EQ(Clicks(), "buy pay ") << "at five pictures a second nobody has to wait longer";
}

// A result or a reply comes while somebody hammers on the screen.
TEST_F(TapGuardTest, WhatComesUnderAFingerThatTapsOnIsSeenFirst) {
    auto& next = AddButton("next", {0, 0}, {60, 60});
    next.SetActive(false);
    const glm::vec2 middle{500, 250}, beside{500, 285};
    for (int tap = 0; tap < 10; ++tap) Tap(middle, 0.2f);
    next.SetActive(true);
    int taps = 0;
    for (std::string clicks; clicks.empty() && taps < 10; ++taps) {
        Tap(middle, 0.2f);
        clicks = Clicks();
    }
    // The fifth press comes 0.2 + 4 * 0.24 = 1.16 seconds after the button appeared, the fourth at
    // 0.92.
    EXPECT_EQ(taps, 5) << "within about a second";
    events->Taps().WaitForPause(0.7, 2);
    for (taps = 0; Clicks().empty() && taps < 20; ++taps) Tap(middle, 0.2f);
    // The pauses stay below 0.7, so the limit of 2 seconds decides: the eighth press comes at
    // 1.88, the ninth at 2.12.
    EXPECT_EQ(taps, 9) << "what costs something waits longer, but not for ever";

    next.SetActive(false);
    Frames(1, 1);
    InputEvents::TouchDown(1, middle);
    Frame();
    next.SetActive(true);
    events->Taps().WaitForPause(0.7, 2);
    InputEvents::TouchUp(1);
    Frame();
    Tap(middle, 0.5f);
    EXPECT_EQ(Clicks(), "") << "a finger that was down then doesn't cut that short";
    next.SetActive(false);
    Tap(middle, 1);
    next.SetActive(true);
    Tap(middle, 0.5f);
    EXPECT_EQ(Clicks(), "next ") << "once he has paused, that is over";
    Frames(1, 1);
    // This is 5 above the button's upper edge at 280, so it hits nothing.
    Tap(beside, 0.2f);
    Tap(middle, 0.2f);
    EXPECT_EQ(Clicks(), "next ") << "it was there already when he missed it";

    // A touch anywhere closes a notice, so that takes no aim.
    auto& notice = AddButton("notice", {0, 0}, {1000, 500});
    Tap({200, 250}, 0.2f);
    EXPECT_EQ(Clicks(), "");
    Tap({800, 250}, 0.5f);
    EXPECT_EQ(Clicks(), "notice ");

    // What it leaves under the finger that it has held up is as new as it was.
    auto& question = AddButton("question", {0, 0}, {1000, 500});
    Tap(middle, 0.2f);
    question.SetActive(false);
    notice.SetActive(false);
    // With both covers gone, "next" lies under the finger again and has to wait although it was
    // clicked before.
    Tap(middle, 0.2f);
    EXPECT_EQ(Clicks(), "");
}

}  // namespace
