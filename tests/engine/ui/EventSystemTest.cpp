/*
 * Checks which widget gets each pointer event, from hit testing through presses, clicks and drags
 * to real mouse and touch input. Small components write their object's name and the event into one
 * shared log, and Log hands it over and empties it, so each check sees only what came since the
 * last one. Most tests move a pointer directly; those with a PointerModule queue input and let
 * frames turn it into events. The numbers rely on a canvas of 1000 by 500, where a widget at {0,
 * 0} has its middle at {500, 250}.
 */
#include "engine/input/Input.h"
#include "engine/object/Registration.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/Image.h"
#include "engine/ui/Mask.h"
#include "engine/ui/RectSensor.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiAtlas.h"
#include "engine/ui/UiFixture.h"

namespace {

std::string log;

// Writes down what happens to it.
class Press : public Component,
              public PointerDownHandler,
              public PointerUpHandler,
              public PointerClickHandler {
public:
    void OnPointerDown(PointerEvent&) override { log += Name() + ":down "; }
    void OnPointerUp(PointerEvent&) override { log += Name() + ":up "; }
    void OnPointerClick(PointerEvent&) override { log += Name() + ":click "; }
};
// Press, Pull and Hover are separate so that a test can put them on different levels of a
// hierarchy and see how far up each event travels.
class Pull : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    void OnBeginDrag(PointerEvent&) override { log += Name() + ":begin "; }
    void OnDrag(PointerEvent&) override { log += Name() + ":drag "; }
    void OnEndDrag(PointerEvent&) override { log += Name() + ":end "; }
};
class Hover : public Component, public PointerEnterHandler, public PointerExitHandler {
public:
    void OnPointerEnter(PointerEvent&) override { log += Name() + ":enter "; }
    void OnPointerExit(PointerEvent&) override { log += Name() + ":exit "; }
};

class EventSystemTest : public UiTest {
protected:
    static void SetUpTestSuite() {
        // The static function here hides the one of the base class, so that has to be called by
        // name.
        UiTest::SetUpTestSuite();
        REGISTER_COMPONENT(Press, Component);
        REGISTER_COMPONENT(Pull, Component);
        REGISTER_COMPONENT(Hover, Component);
    }
    void SetUp() override {
        UiTest::SetUp();
        // The log is global and outlives each test, so leftovers of the last one must go.
        log.clear();
    }
    Image& AddImage(std::string name, glm::vec2 position, glm::vec2 size, Object* parent = nullptr) {
        return Add<Image>(std::move(name), position, size, parent);
    }
    static std::string Log() { return std::exchange(log, ""); }
};

TEST_F(EventSystemTest, TheNearestHandlerOfEachEventGetsIt) {
    Object& list = AddImage("list", {0, 0}, {400, 400}).GetObject();
    list.Add<Pull>();
    Object& cell = AddImage("cell", {0, 0}, {200, 100}, &list).GetObject();
    cell.Add<Press>();
    Object& icon = AddImage("icon", {0, 0}, {50, 50}, &cell).GetObject();
    icon.Add<Hover>();

    Point({500, 250});
    Point({500, 250}, true);
    // A held pointer that moves by 3 isn't dragging yet, so the release still counts as a click.
    Point({503, 250}, true);
    Point({503, 250});
    EXPECT_EQ(Log(), "icon:enter cell:down cell:up cell:click ");
    // The icon and the cell don't take drags, so the list gets them. x = 600 is outside the icon,
    // which ends at 525, so it is left on the way.
    Drag({500, 250}, {600, 250}, 2);
    Point({600, 250});
    EXPECT_EQ(Log(), "cell:down icon:exit list:begin list:drag list:drag cell:up list:end ")
        << "a drag cancels the click and sends no early pointer-up";
    list.Get<Pull>()->SetEnabled(false);
    Point({500, 250}, true);
    // y = 480 is outside the list, which ends at 450. The cell was pressed and still gets its
    // pointer-up, but no click.
    Point({500, 480});
    EXPECT_EQ(Log(), "icon:enter cell:down icon:exit cell:up ") << "let go elsewhere";
}

TEST_F(EventSystemTest, WhatLiesOnTopIsHit) {
    Object& lower = AddImage("lower", {0, 0}, {100, 100}).GetObject();
    Object& upper = AddImage("upper", {20, 0}, {100, 100}).GetObject();
    const auto hit = [](glm::vec2 point) {
        return EventSystem::TopHit(point) ? EventSystem::TopHit(point)->Name() : "-";
    };
    EXPECT_EQ(hit({500, 250}), "upper");
    // lower covers x from 450 to 550 and upper from 470 to 570, so only lower is here.
    EXPECT_EQ(hit({455, 250}), "lower");
    EXPECT_EQ(hit({100, 100}), "-");
    upper.SetAsFirstSibling();
    EXPECT_EQ(hit({500, 250}), "lower");

    Canvas& top = Object::Create("Top").Add<Canvas>();
    top.SetReferenceSize({1000, 500});
    AddImage("alert", {0, 0}, {50, 50}, &top.GetObject());
    // The order of the canvases decides before the order of siblings: with 10 this one covers the
    // alert, until the other gets 20.
    canvas->sortingOrder = 10;
    EXPECT_EQ(hit({500, 250}), "lower");
    top.sortingOrder = 20;
    EXPECT_EQ(hit({500, 250}), "alert");
    EXPECT_EQ(EventSystem::FindHits({500, 250}).size(), 3u);
    EXPECT_EQ(EventSystem::FindHits({500, 250}, *canvas).size(), 2u);

    top.GetObject().Add<CanvasGroup>().blocksPointers = false;
    EXPECT_EQ(hit({500, 250}), "lower");
    // IsPointerOverUi tells of the pointer's last update, so the pointer is sent again after each
    // change.
    Point({500, 250});
    EXPECT_TRUE(events->IsPointerOverUi());
    lower.Get<Image>()->takesPointers = upper.Get<Image>()->takesPointers = false;
    Point({500, 250});
    EXPECT_FALSE(events->IsPointerOverUi());
}

TEST_F(EventSystemTest, MasksAndClearPixelsLetPointersThrough) {
    RectTransform& view = Add("view", {0, 0}, {100, 100});
    view.GetObject().Add<Mask>();
    // The image runs from 350 to 650, but the mask shows only 450 to 550, so 560 misses.
    Image& wide = AddImage("wide", {0, 0}, {300, 50}, &view.GetObject());
    EXPECT_TRUE(EventSystem::TopHit({540, 250}));
    EXPECT_FALSE(EventSystem::TopHit({560, 250}));

    const auto picture = std::make_shared<Picture>(2, 1);
    // Two pixels of four bytes each; the right one has an alpha of 10 / 255 = 0.04. That is below
    // the minimum of 0.1 set further down, and x = 540 falls on it, while 460 falls on the solid
    // left one.
    picture->Pixels() = {255, 255, 255, 255, 255, 255, 255, 10};
    wide.sprite = WholePicture(picture);
    EXPECT_TRUE(EventSystem::TopHit({540, 250}));
    wide.alphaHitMinimum = 0.1f;
    EXPECT_FALSE(EventSystem::TopHit({540, 250}));
    EXPECT_TRUE(EventSystem::TopHit({460, 250}));
}

TEST_F(EventSystemTest, TriggersShareEntriesAndOnlyTakeWhatTheyHave) {
    Object& list = AddImage("list", {0, 0}, {400, 400}).GetObject();
    list.Add<Pull>();
    Object& plus = AddImage("plus", {0, 0}, {50, 50}, &list).GetObject();
    auto& trigger = plus.Add<EventTrigger>();
    trigger.Add(PointerEventKind::Down).callback.Add([](PointerEvent& event) {
        log += "down at " + std::to_string(int(event.position.x)) + " ";
    });
    // The trigger only has an entry for Down, so the drag goes past it to the list.
    Drag({500, 250}, {560, 250}, 1);
    Point({560, 250});
    EXPECT_EQ(Log(), "down at 500 list:begin list:drag list:end ");

    auto& copied = *plus.Clone(&canvas->GetObject()).Get<EventTrigger>();
    RectTransform::Of(copied.GetObject()).SetAnchoredPosition({300, 0});
    Point({800, 250}, true);
    Point({800, 250});
    EXPECT_EQ(Log(), "") << "a copy has none of the original's handlers";
    // Now both triggers hold the same entries, and the handler that was added to the original runs
    // for the copy.
    copied.entries = trigger.entries;
    Point({800, 250}, true);
    EXPECT_EQ(Log(), "down at 800 ");
}

TEST_F(EventSystemTest, APressSelects) {
    auto& button = Add<Button>("button", {0, 0}, {50, 50});
    Object* atPress = nullptr;
    button.GetObject().Add<EventTrigger>().Add(PointerEventKind::Down).callback.Add([&](PointerEvent&) {
        // Notes the selection during the press, which shows that the button is selected before its
        // handlers run.
        atPress = events->Selected();
    });
    EXPECT_TRUE(events->Tap(button.GetObject()));
    EXPECT_EQ(atPress, &button.GetObject());
    Point({10, 10}, true);
    EXPECT_EQ(events->Selected(), nullptr);
}

TEST_F(EventSystemTest, HandlersMayDestroyTheirOwnWidget) {
    auto& button = Add<Button>("button", {0, 0}, {50, 50});
    // The click is still being delivered while its button goes away. After DestroyNow the handler
    // may touch only the log, not the button.
    button.OnClick.Add([&] {
        events->SetEnabled(false);
        button.GetObject().DestroyNow();
        log += "clicked ";
    });
    events->Tap(button.GetObject());
    Frame();
    events->SetEnabled(true);
    Point({500, 250}, true);
    Point({500, 250});
    EXPECT_EQ(Log(), "clicked ");
}

TEST_F(EventSystemTest, MouseAndFingersComeFromTheInput) {
    events->GetObject().Add<PointerModule>();
    AddImage("cell", {0, 0}, {100, 100}).GetObject().Add<Press>();
    AddImage("other", {200, 0}, {100, 100}).GetObject().Add<Press>();
    InputEvents::Mouse({500, 250});
    InputEvents::Key(KeyCode::Mouse0, true);
    Frame();
    EXPECT_EQ(Log(), "cell:down ") << "in the same frame";
    InputEvents::Key(KeyCode::Mouse0, false);
    Frame();
    EXPECT_EQ(Log(), "cell:up cell:click ");
    InputEvents::TouchDown(1, {500, 250});
    InputEvents::TouchDown(2, {700, 250});
    // Both fingers go down in one frame, and each keeps its own press: lifting the second clicks
    // other while cell stays held.
    Frame();
    InputEvents::TouchUp(2);
    Frame();
    InputEvents::TouchUp(1);
    Frame(3);
    EXPECT_EQ(Log(), "cell:down other:down other:up other:click cell:up cell:click ");

    // A quick tap is over before the frame that notices it.
    InputEvents::TouchDown(3, {500, 250});
    InputEvents::TouchUp(3);
    Frame(2);
    EXPECT_EQ(Log(), "cell:down cell:up cell:click ");
    InputEvents::Mouse({700, 250});
    InputEvents::Key(KeyCode::Mouse0, true);
    InputEvents::Key(KeyCode::Mouse0, false);
    Frame(2);
    EXPECT_EQ(Log(), "other:down other:up other:click ");

    // So is a swipe, and a button that is pressed again.
    InputEvents::TouchDown(4, {500, 250});
    InputEvents::TouchMoved(4, {700, 250});
    // The finger is lifted over other, so cell gets the pointer-up without a click, and other gets
    // nothing.
    InputEvents::TouchUp(4);
    Frame(2);
    EXPECT_EQ(Log(), "cell:down cell:up ");
    Frames(1, 1);
    for (const bool down : {true, false, true, false}) {
        InputEvents::Key(KeyCode::Mouse0, down);
        // Frames run only after presses, so the first release and the second press arrive
        // together. Both clicks must still come out.
        if (down) Frame();
    }
    Frame();
    EXPECT_EQ(Log(), "other:down other:up other:click other:down other:up other:click ");

    // The mouse has already moved on.
    Frames(1, 1);
    InputEvents::Key(KeyCode::Mouse0, true);
    InputEvents::Key(KeyCode::Mouse0, false);
    // The click belongs to where the button was pressed, x = 700, and not to where the mouse is
    // when the frame runs.
    InputEvents::Mouse({500, 250});
    Frame();
    EXPECT_EQ(Log(), "other:down other:up other:click ");
}

TEST_F(EventSystemTest, WhatIsHeldWhenAnotherWindowComesIsLetGoWithoutAClick) {
    events->GetObject().Add<PointerModule>();
    AddImage("cell", {0, 0}, {100, 100}).GetObject().Add<Press>();
    const auto button = [](bool down) {
        InputEvents::Key(KeyCode::Mouse0, down);
        Frames(1, 1);
    };
    InputEvents::Mouse({500, 250});
    button(true);
    // Losing the focus lets go of the cell at once. The real release that follows must not add a
    // second pointer-up or a click.
    InputEvents::Focus(false);
    Frame();
    button(false);
    EXPECT_EQ(Log(), "cell:down cell:up ");
    // No event has told that the focus is back, yet the press has to count.
    button(true);
    button(false);
    EXPECT_EQ(Log(), "cell:down cell:up cell:click ") << "some desktops only tell of the focus afterwards";
}

TEST_F(EventSystemTest, SensorsTellWhatTheyTouch) {
    auto& tile = Add<RectSensor>("tile", {-300, 0}, {50, 50});
    std::vector<RectSensor*> slots;
    for (const float x : {0.0f, 60.0f}) {
        // The slots span -25 to 25 and 35 to 85, so they don't touch each other and the log stays
        // empty at first.
        auto& slot = Add<RectSensor>("slot" + std::to_string(slots.size()), {x, 0}, {50, 50});
        slot.Left.Add([](RectSensor&) { log += "slot empty "; });
        slots.push_back(&slot);
    }
    tile.Entered.Add([](RectSensor& slot) { log += "in " + slot.Name() + " "; });
    tile.Left.Add([](RectSensor& slot) { log += "out of " + slot.Name() + " "; });
    Frame(2);
    EXPECT_EQ(Log(), "");
    const auto move = [&](float x) {
        RectTransform::Of(tile.GetObject()).SetAnchoredPosition({x, 0});
        Frame(2);
        return Log();
    };
    EXPECT_EQ(move(-10), "in slot0 ");
    // At 70 the tile spans 45 to 95, which is clear of slot0 and inside the reach of slot1.
    EXPECT_EQ(move(70), "out of slot0 slot empty in slot1 ") << "leaving comes first";
    tile.SetActive(false);
    // No frame has run since the tile was hidden: both sides are told right away.
    EXPECT_EQ(Log(), "out of slot1 slot empty ");
    EXPECT_TRUE(slots[1]->Touching().empty());
}

}  // namespace
