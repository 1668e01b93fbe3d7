/*
 * Plays the user against the engine's widgets: fingers, keys, typed text and the wheel go in as
 * events, frames are run, and then values, labels and selection are compared. One fixture makes
 * single widgets without a template; the other sets up a scrolling list of known size, so its
 * expected offsets can be worked out by hand. Where listeners append to a vector, a change that is
 * told twice or not at all shows up as a wrong sequence.
 */
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/object/ComponentClass.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Scrollbar.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UiFixture.h"
#include "engine/ui/WidgetMaker.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

class WidgetTest : public UiTest {
protected:
    // A plain widget, as it is made where a template leaves it out.
    template <class T>
    T& Make(const std::string& name = "widget") {
        // The class is looked up by the C++ type, and a frame runs before the widget is handed
        // out, so that a test doesn't touch it in the frame of its making.
        Object& made = WidgetMaker().Make(ComponentClass::Find(typeid(T)), canvas->GetObject(), name);
        Frame();
        return *made.Get<T>();
    }
    void Type(std::string_view typed) {
        InputEvents::Text(typed);
        Frame();
    }
    // Down and up fall into separate frames, so the key is held for one whole frame.
    void Press(KeyCode key) {
        InputEvents::Key(key, true);
        Frame();
        InputEvents::Key(key, false);
        Frame();
    }
};

TEST_F(WidgetTest, ButtonsWorkWhileTheyAndAllGroupsAboveAllowIt) {
    auto& button = Make<Button>();
    int clicks = 0;
    button.OnClick.Add([&] { ++clicks; });
    events->Tap(button.GetObject());
    EXPECT_EQ(clicks, 1);
    button.interactable = false;
    events->Tap(button.GetObject());
    // Set back to true, so that from here on only the group above can be what refuses the tap.
    button.interactable = true;
    auto& group = canvas->GetObject().Add<CanvasGroup>();
    group.interactable = false;
    events->Tap(button.GetObject());
    // Click() called from code has to respect the group as well, not only a tap.
    button.Click();
    EXPECT_EQ(clicks, 1);
    // The button's own group cuts it off from the canvas group, which is still not interactable,
    // and so the count goes from 1 to 2.
    button.GetObject().Add<CanvasGroup>().ignoresParentGroups = true;
    events->Tap(button.GetObject());
    EXPECT_EQ(clicks, 2);
}

TEST_F(WidgetTest, OneToggleOfAGroupIsOn) {
    auto& group = canvas->GetObject().Add<ToggleGroup>();
    std::vector<std::string> told;
    std::vector<Toggle*> toggles;
    for (const char* name : {"a", "b"}) {
        auto& toggle = Make<Toggle>(name);
        toggle.SetGroup(&group);
        toggle.OnValueChanged.Add(
            [&told, name](bool on) { told.push_back(name + std::string(on ? "+" : "-")); });
        toggles.push_back(&toggle);
    }
    toggles[0]->SetOn(true);
    // Setting the value that it already has tells nobody, hence a single "a+".
    toggles[0]->SetOn(true);
    // Switching b on switches a off first: "a-" is told before "b+". The second tap would switch b
    // off, but a group without allowSwitchOff keeps its last toggle on and stays silent.
    events->Tap(toggles[1]->GetObject());
    events->Tap(toggles[1]->GetObject());
    EXPECT_THAT(told, ElementsAre("a+", "a-", "b+"));
    EXPECT_EQ(group.ActiveToggle(), toggles[1]);
    group.allowSwitchOff = true;
    toggles[1]->SetOn(false);
    EXPECT_FALSE(group.ActiveToggle());
    EXPECT_THAT(told, ElementsAre("a+", "a-", "b+", "b-"));
}

TEST_F(WidgetTest, SlidersKeepTheirValueBetweenTheEnds) {
    auto& slider = Make<Slider>();
    std::vector<float> told;
    slider.OnValueChanged.Add([&](float value) { told.push_back(value); });
    slider.SetMax(10);
    // With the end at 10, 25 becomes 10 and is told. 12 becomes 10 again, which is no change and
    // isn't told.
    slider.SetValue(25);
    slider.SetValue(12);
    slider.wholeNumbers = true;
    // A half goes to 2 here and not to 3. Lowering the end to 1 then pulls the value down with it,
    // and that is told too.
    slider.SetValue(2.5f);
    slider.SetMax(1);
    EXPECT_THAT(told, ElementsAre(10, 2, 1));

    slider.SetMax(10);
    told.clear();
    const RectTransform& track = *RectTransform::Find(*slider.handle->GetObject().Parent());
    // Turns a share of the track's width into a point at half its height: 0 is the left end, 1 the
    // right one. The slider runs from 0 to 10 in whole numbers, so a drag that ends at 0.7 gives
    // 7.
    const auto at = [&](float share) {
        return glm::vec2(track.GetTransform().TransformPoint(
            {track.Area().min + track.Area().size * glm::vec2(share, 0.5f), 0}));
    };
    Drag(at(0.1f), at(0.7f));
    EXPECT_EQ(slider.Value(), 7);
    // Drag leaves the finger down; this lets go, so that the next drag begins afresh on a slider
    // that no longer reacts.
    Point(at(0.7f));
    slider.interactable = false;
    Drag(at(0.7f), at(0.2f));
    EXPECT_EQ(slider.Value(), 7);
}

TEST_F(WidgetTest, InputFieldsTakeWhatIsTypedWhileSelected) {
    events->GetObject().Add<PointerModule>();
    auto& field = Make<InputField>("_nameInput");
    field.characterLimit = 5;
    std::vector<std::string> told;
    field.OnValueChanged.Add([&](const std::string& text) {
        told.push_back(text);
        // As a name check does it: the text is cleaned inside its own change.
        std::string clean = text;
        std::erase(clean, '!');
        // This calls the listener again from within itself. It ends there, because the cleaned
        // text stays the same when it is cleaned once more and an unchanged text isn't told.
        field.SetText(clean);
    });
    // No field is selected yet, so these letters must not turn up anywhere later.
    Type("lost");
    events->Tap(field.GetObject());
    // Five characters just fit the limit. The listener strikes the "!", which makes room for one
    // more: the next letter is taken as the fifth, and the one after it is refused.
    Type("a<b>!");
    Type("\xED\x95\x9C\xF0\x9F\x98\x80");  // the last one counts twice and is too much
    EXPECT_THAT(told, ElementsAre("a<b>!", "a<b>", "a<b>\xED\x95\x9C"));
    // Only the beginning is compared, as the label of a selected field also shows the caret.
    EXPECT_THAT(field.label->GetText(), testing::StartsWith("a<b>"));
    // With rich text on, the typed "<b>" would be read as a tag and vanish from the label.
    EXPECT_FALSE(field.label->richText);
    // Takes away the whole last letter, though it is three bytes long in UTF-8.
    Press(KeyCode::Backspace);
    EXPECT_EQ(field.GetText(), "a<b>");
    std::string ended;
    field.OnEndEdit.Add([&](const std::string& text) { ended = text; });
    // Return ends the edit and the selection with it, so the "x" typed afterwards goes nowhere.
    Press(KeyCode::Return);
    EXPECT_EQ(ended, "a<b>");
    Type("x");
    EXPECT_EQ(field.GetText(), "a<b>");
    field.SetText("");
    EXPECT_TRUE(field.placeholder->Enabled());

    // Nothing but its name sets this field apart from the one above, yet its label shows a dot for
    // each letter.
    auto& secret = Make<InputField>("_password");
    secret.SetText("abc");
    EXPECT_EQ(secret.label->GetText(), "•••");
}

TEST_F(WidgetTest, WhatAnInputMethodComposesBelongsToTheText) {
    events->GetObject().Add<PointerModule>();
    auto &name = Make<InputField>("_name"), &notice = Make<InputField>("_notice");
    // Hands over what is being composed but not yet final; an empty text means that nothing is
    // being composed any more.
    const auto compose = [](std::string_view text) {
        InputEvents::Composed(text);
        Frame();
    };
    Frame();
    EXPECT_FALSE(InputEvents::AskedText()) << "the keys are free for a battle";
    events->Tap(name.GetObject());
    EXPECT_TRUE(InputEvents::AskedText()) << "the first letter may follow at once";
    compose("한");
    EXPECT_EQ(name.label->GetText(), "한|");
    compose("");
    EXPECT_EQ(name.GetText(), "") << "given up";
    // The final "한" takes the place of the composed one instead of following it. The "나" is still
    // being composed, but GetText already counts it.
    compose("한");
    InputEvents::Text("한");
    compose("나");
    EXPECT_EQ(name.GetText(), "한나");

    // The tap comes while "나" is unfinished. The first field keeps it as its own, and the input
    // method then sends the same letter as typed text, when the second field is already selected.
    // That one letter has to be swallowed; the next "나" is really typed and counts.
    events->Tap(notice.GetObject());
    InputEvents::Composed("");
    Type("나");
    EXPECT_EQ(name.GetText(), "한나");
    EXPECT_EQ(notice.GetText(), "") << "input methods hand out what they were composing";
    Type("나");
    EXPECT_EQ(notice.GetText(), "나");
}

TEST_F(WidgetTest, OnlyKoreanInputMethodsLeaveReturnToTheField) {
    events->GetObject().Add<PointerModule>();
    auto& field = Make<InputField>();
    // Backspace changes the text in neither case, as it belongs to the input method while
    // something is composed. Return differs: with "漢字" it leaves the field selected, with "한" it
    // ends the edit.
    for (const auto& [composed, isSelected] : {std::pair("漢字", true), std::pair("한", false)}) {
        field.SetText("");
        events->Tap(field.GetObject());
        InputEvents::Composed(composed);
        Press(KeyCode::Backspace);
        Press(KeyCode::Return);
        EXPECT_EQ(field.GetText(), composed);
        EXPECT_EQ(field.Selected(), isSelected) << composed;
    }
}

TEST_F(WidgetTest, AFieldThatWasHiddenIsChosenAnew) {
    events->GetObject().Add<PointerModule>();
    auto& field = Make<InputField>();
    events->Tap(field.GetObject());
    // No frame runs between the two calls, so the selection has to be dropped by the hiding
    // itself; a look once a frame would miss it.
    field.GetObject().SetActive(false);
    field.GetObject().SetActive(true);
    Type("x");
    EXPECT_FALSE(InputEvents::AskedText());
    events->Tap(field.GetObject());
    Type("y");
    EXPECT_EQ(field.GetText(), "y");
}

TEST_F(WidgetTest, TabAndReturnLeadThroughAForm) {
    events->GetObject().Add<PointerModule>();
    auto &address = Make<InputField>("_address"), &password = Make<InputField>("_password");
    auto& button = Make<Button>("_logIn");
    int presses = 0;
    button.OnClick.Add([&] { ++presses; });
    // Only the last field has a button to submit to. Return in the first one leads on to the next
    // field, so the presses stay at 1.
    password.submit = &button.GetObject();

    events->Tap(address.GetObject());
    Type("a@b");
    Press(KeyCode::Tab);
    Type("secret");
    EXPECT_EQ(address.GetText(), "a@b");
    EXPECT_EQ(password.GetText(), "secret");
    Press(KeyCode::Return);
    EXPECT_EQ(presses, 1);

    events->Tap(address.GetObject());
    Press(KeyCode::Return);
    EXPECT_TRUE(password.Selected());
    EXPECT_EQ(presses, 1);
}

TEST_F(WidgetTest, KeysOfOneSlowFrameCountInTheirOrder) {
    events->GetObject().Add<PointerModule>();
    auto &address = Make<InputField>("_address"), &password = Make<InputField>("_password");
    events->Tap(address.GetObject());
    Frame();
    // Everything up to the next Frame() arrives together. Taken in order, "a@bx" loses its x,
    // gains a c, and after Tab the second c goes to the other field. Handling all the text before
    // the keys, or the other way round, would mix them up.
    InputEvents::Text("a@bx");
    for (const KeyCode key : {KeyCode::Backspace, KeyCode::Tab}) {
        for (const bool down : {true, false}) InputEvents::Key(key, down);
        InputEvents::Text("c");
    }
    Frame();
    EXPECT_EQ(address.GetText(), "a@bc");
    EXPECT_EQ(password.GetText(), "c");
}

TEST_F(WidgetTest, WhatIsPastedOrTypedAnewTakesThePlaceOfAllThatIsChosen) {
    events->GetObject().Add<PointerModule>();
    auto &code = Make<InputField>("_code"), &password = Make<InputField>("_password");
    // Holds one key while another is struck. The typed text comes between down and up, as a
    // keyboard that also sends a letter for a shortcut would do it.
    const auto press = [](KeyCode with, KeyCode key, std::string_view typed = "") {
        for (const KeyCode one : {with, key}) InputEvents::Key(one, true);
        InputEvents::Text(typed);
        for (const KeyCode one : {with, key}) InputEvents::Key(one, false);
        Frame();
    };
    events->Tap(code.GetObject());
    Type("12");
    Device::SetClipboard(" 3456\u3000\r\n");
    // Everything is chosen, so the first paste replaces the "12". The second one is added behind
    // it, and the letter that came with the shortcut is dropped.
    press(KeyCode::LeftControl, KeyCode::A);
    press(KeyCode::LeftControl, KeyCode::V, "м");  // a Russian keyboard
    press(KeyCode::RightShift, KeyCode::Insert);
    // Leaving the field trims both ends, the wide space included. The spaces between the two
    // pastes stay, but the line break of the clipboard is gone.
    events->Select(nullptr);
    EXPECT_EQ(code.GetText(), "3456\u3000 3456");
    for (const char* typed : {"wrong ", "right "}) {
        // Coming back to a password chooses all of it: the first letter replaces the old one and
        // the others follow, so "right " doesn't end up behind "wrong ". The space at its end is
        // kept.
        events->Tap(password.GetObject());
        for (const char letter : std::string_view(typed)) Type({&letter, 1});
        events->Select(nullptr);
        EXPECT_EQ(password.GetText(), typed) << "it can't be seen, so it is never mended";
    }
}

TEST_F(WidgetTest, DropdownsOpenAListToChooseFrom) {
    auto& dropdown = Make<Dropdown>();
    dropdown.SetOptions({"one", "two", "three"});
    std::vector<int> told;
    dropdown.OnValueChanged.Add([&](int value) { told.push_back(value); });
    const auto choose = [&](int option) {
        events->Tap(dropdown.GetObject());
        Frame(2);
        EXPECT_TRUE(dropdown.IsShown());
        // Looked up at every opening, from the canvas, since the list closes after each choice.
        const auto lines = canvas->GetObject().Find("DropdownList/Panel")->Children();
        EXPECT_TRUE(events->Tap(*lines[option]));
        Frame();
        EXPECT_FALSE(dropdown.IsShown());
    };
    choose(2);
    // Choosing the same line again closes the list, but there is no change to tell.
    choose(2);
    EXPECT_THAT(told, ElementsAre(2));
    EXPECT_EQ(dropdown.caption->GetText(), "three");
    events->Tap(dropdown.GetObject());
    Frames(10);  // the list has to be seen before a touch beside it counts
    Point({5, 5}, true);
    Point({5, 5});
    EXPECT_FALSE(dropdown.IsShown());
}

// A list of 100 by 100 with a content that is 300 high and hangs at its top.
class ScrollViewTest : public UiTest {
protected:
    void SetUp() override {
        UiTest::SetUp();
        view = &Add<ScrollView>("view", {0, 0}, {100, 100});
        view->GetObject().Add<Image>();
        content = &Add("content", {0, 0}, {0, 300}, &view->GetObject());
        // Stretched over the width of the view and hung by its upper edge, the content has an
        // anchored y that is just the way scrolled: 0 at the top, 300 - 100 = 200 at the end.
        content->SetAnchors({0, 1}, {1, 1});
        content->SetPivot({0, 1});
        content->SetAnchoredPosition({0, 0});
        view->content = content;
        view->horizontal = false;
        view->OnValueChanged.Add([this](glm::vec2 position) { told.push_back(position.y); });
        Frame();
        // Forgets what the first frame may have told, so that the tests see only their own
        // changes.
        told.clear();
    }
    float Offset() const { return content->AnchoredPosition().y; }

    ScrollView* view = nullptr;
    RectTransform* content = nullptr;
    std::vector<float> told;
};

TEST_F(ScrollViewTest, TellsOfEveryChangeOnce) {
    EXPECT_EQ(view->NormalisedPosition().y, 1);
    // Positions run from 1 at the top to 0 at the end: 1 - 50 / 200 = 0.75. It is told once,
    // although three frames pass.
    content->SetAnchoredPosition({0, 50});
    Frame(3);
    EXPECT_THAT(told, ElementsAre(0.75f));
    view->SetVerticalPosition(0);
    EXPECT_FLOAT_EQ(Offset(), 200);
    Frame(3);
    // The offset stays at 200 while the way grows to 500 - 100 = 400, so the position becomes 0.5
    // without any scrolling and has to be told.
    content->SetSizeDelta({0, 500});
    Frame(3);
    EXPECT_THAT(told, ElementsAre(0.75f, 0, 0.5f));
}

TEST_F(ScrollViewTest, ComesBackWhenItIsPulledPastItsEnd) {
    // The finger goes 80, the content only 60: the first 20 pass before it counts as a drag.
    Drag({500, 210}, {500, 290});
    EXPECT_NEAR(Offset(), 60, 0.01f) << "it follows the finger from where the drag began";
    Drag({500, 290}, {500, 60});
    EXPECT_LT(Offset(), -20) << "it gives way";
    EXPECT_GT(Offset(), -60) << "but less than the finger goes";
    // Above the top the position exceeds 1; an offset of -20 gives 1 + 20 / 200 = 1.1.
    EXPECT_GT(told.back(), 1);
    // Coming back must not depend on the game's time, or a list would hang where it was let go
    // during a pause.
    Clock::SetTimeScale(0);
    Point({500, 60});
    Frame(100);
    EXPECT_NEAR(Offset(), 0, 0.001f);
    const std::size_t count = told.size();
    Frame(10);
    EXPECT_EQ(told.size(), count) << "it rests";

    view->movement = ScrollMovement::Clamped;
    Drag({500, 290}, {500, 210});
    EXPECT_NEAR(Offset(), 0, 0.001f);
}

TEST_F(ScrollViewTest, RollsOnAfterAFlickUntilItIsStopped) {
    const auto flick = [&] {
        // Two steps make the finger fast, and letting go at once leaves the content its speed.
        Drag({500, 210}, {500, 250}, 2);
        Point({500, 250});
        return Offset();
    };
    const float let = flick();
    Frame(3);
    EXPECT_GT(Offset(), let + 10);
    view->StopMovement();
    const float stopped = Offset();
    Frame(5);
    EXPECT_EQ(Offset(), stopped);
    view->inertia = false;
    const float still = flick();
    Frame(5);
    EXPECT_EQ(Offset(), still);
    view->SetEnabled(false);
    flick();
    EXPECT_EQ(Offset(), still);
}

TEST_F(ScrollViewTest, TheWheelEndsAGlideAndLeavesADragAlone) {
    view->SetVelocity({0, 1000});
    // One notch is worth 120. It also ends the glide, or the next five frames would carry the
    // content further.
    events->Scroll({500, 250}, -1);
    EXPECT_FLOAT_EQ(Offset(), 120);
    Frame(5);
    EXPECT_FLOAT_EQ(Offset(), 120);
    Drag({500, 210}, {500, 250});
    const float dragged = Offset();
    events->Scroll({500, 250}, 1);
    EXPECT_EQ(Offset(), dragged) << "the next move would undo it";
}

TEST_F(ScrollViewTest, AFingerThatStopsItClicksNothing) {
    int clicks = 0;
    auto& inner = Add<ScrollView>("inner", {0, 0}, {100, 100}, &content->GetObject());
    inner.content = &Add("row", {0, 0}, {300, 300}, &inner.GetObject());
    inner.content->GetObject().Add<Button>().OnClick.Add([&] { ++clicks; });
    const auto clicksOfTwoTaps = [&] {
        clicks = 0;
        std::vector<int> counts;
        for (int tap = 0; tap < 2; ++tap) {
            // Gives a glide time to run on, or to reach its end, before the finger comes down. The
            // clicks add up over both taps: (0, 1) means that only the second one clicked.
            Frame(20);
            Point({500, 250}, true);
            Point({500, 250});
            counts.push_back(clicks);
        }
        return counts;
    };
    view->SetVelocity({0, 1000});
    EXPECT_THAT(clicksOfTwoTaps(), ElementsAre(0, 1)) << "also in a list within the list";
    view->SetVelocity({0, 20});
    EXPECT_THAT(clicksOfTwoTaps(), ElementsAre(1, 2)) << "it hardly moves";
    view->movement = ScrollMovement::Clamped;
    view->SetVelocity({0, -1000});
    EXPECT_THAT(clicksOfTwoTaps(), ElementsAre(1, 2)) << "it has long been at its end";
}

TEST_F(ScrollViewTest, ASmallContentRestsOnItsSide) {
    // With no height of its own there is nothing to scroll, so after the pull it has to return to
    // the top.
    content->SetSizeDelta({0, 0});
    Drag({500, 250}, {500, 290});
    Point({500, 290});
    Frame(100);
    EXPECT_NEAR(Offset(), 0, 0.001f);
}

TEST_F(ScrollViewTest, MovesWithItsScrollbar) {
    auto& bar = Add<Scrollbar>("bar", {200, 0}, {10, 100});
    bar.handle = &Add("handle", {0, 0}, {0, 0}, &bar.GetObject());
    view->SetEnabled(false);
    // Given while the view is off, so that the bar is in place when the view is switched on again.
    view->verticalScrollbar = &bar;
    view->SetEnabled(true);
    content->SetAnchoredPosition({0, 100});
    Frame();
    // 100 of 200 is half the way, and the handle shows 100 of 300, the part in view. It works both
    // ways: setting the bar to 0 moves the content to its end.
    EXPECT_FLOAT_EQ(bar.Value(), 0.5f);
    EXPECT_FLOAT_EQ(bar.HandleSize(), 1.0f / 3);
    bar.SetValue(0);
    EXPECT_FLOAT_EQ(Offset(), 200);
}

}  // namespace
