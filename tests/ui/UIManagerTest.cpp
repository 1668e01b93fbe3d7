/*
 * Opens, closes and goes back through small screens and checks which of them can be seen, in what
 * order, and what the top menu shows meanwhile. The screens are found by their registered names,
 * so the suite registers them before a test shows one. Each test starts in the lobby with
 * HomeScreen shown, so going back far enough ends there. The screens count or note the calls made
 * on them, while Seen() reads the object tree itself, so a test compares the manager's answers
 * with what is really active.
 */
#include "engine/object/Registration.h"
#include "engine/ui/RectTransform.h"
#include "support/TestLog.h"
#include "ui/ScreenFixture.h"
#include "ui/UIPopup.h"
#include "ui/screens/UITopMenu.h"
#include "ui/widgets/UIInteractive.h"

using testing::ElementsAre;

namespace {

// Screens of each kind that only note what happens to them.
template <UIType kind>
class TestScreen : public UIBase {
public:
    // The kind is set during construction, so it is known before Init or Show run. Derived screens
    // change their flags in their constructors for the same reason.
    TestScreen() { _uiType = kind; }
    void Init() override {
        UIBase::Init();
        ++inits;
    }
    // The number falls back to 0 when the option is missing. As shown starts at -1, a test can
    // tell a Show without options from no Show at all.
    void Show(const UIOptions& options) override { shown = options.Get(UIOption::Int).Get(0); }
    void Refresh() override { ++refreshes; }

    int inits = 0;
    int shown = -1;
    int refreshes = 0;
};
class HomeScreen : public TestScreen<UIType::Default> {};
class FullScreen : public TestScreen<UIType::Full> {};
class OtherFullScreen : public TestScreen<UIType::Full> {};
class PanelScreen : public TestScreen<UIType::Common> {};
class FleetingScreen : public TestScreen<UIType::Full> {
public:
    // The manager does not hold on to such a screen after it closes, so pointers to it must not be
    // used past that.
    FleetingScreen() { _needCached = false; }
};
class EmptyScreen : public TestScreen<UIType::Full> {
public:
    // Closes while the manager is still inside its own Show, so whatever the manager does after
    // this call must cope with a screen that has already ended.
    void Show(const UIOptions&) override { Close(true); }
};
class GameScreen : public TestScreen<UIType::Full> {
public:
    GameScreen() { _useTopMenu = false; }
};
class FirstPopup : public UIPopup {};
class SecondPopup : public UIPopup {};

class UIManagerTest : public ScreenTest {
protected:
    // This hides the base's function of the same name and the test framework calls just this one,
    // so the base has to be called by hand.
    static void SetUpTestSuite() {
        ScreenTest::SetUpTestSuite();
        REGISTER_COMPONENT(HomeScreen, UIBase);
        REGISTER_COMPONENT(FullScreen, UIBase);
        REGISTER_COMPONENT(OtherFullScreen, UIBase);
        REGISTER_COMPONENT(PanelScreen, UIBase);
        REGISTER_COMPONENT(FleetingScreen, UIBase);
        REGISTER_COMPONENT(EmptyScreen, UIBase);
        REGISTER_COMPONENT(GameScreen, UIBase);
        REGISTER_COMPONENT(FirstPopup, UIPopup);
        REGISTER_COMPONENT(SecondPopup, UIPopup);
    }
    void SetUp() override {
        ScreenTest::SetUp();
        // The scene is set before the first screen is shown, so HomeScreen already opens in the
        // lobby.
        scenes->sceneState = SceneState::LobbyScene;
        screens->Show<HomeScreen>();
    }

    // The test's own screens that can be seen, those behind first.
    std::vector<std::string> Seen() const {
        std::vector<std::string> names;
        // The order is that of the object tree, which is also the drawing order. UITopMenu is left
        // out because it comes and goes with the full screens and would blur the lists that the
        // tests compare.
        for (const UIBase* screen : screens->GetObject().GetAllInChildren<UIBase>(false))
            if (!screen->UIName().empty() && screen->UIName() != "UITopMenu")
                names.push_back(screen->UIName());
        return names;
    }
};

TEST_F(UIManagerTest, AScreenIsKeptAndShownAgain) {
    auto* first = screens->Show<PanelScreen>({{UIOption::Int, 3}});
    ASSERT_TRUE(first);
    EXPECT_EQ(first->shown, 3);
    // GetUI answers for open screens, HasUI also for closed ones that are kept. That is why the
    // two differ after the Close below.
    EXPECT_EQ(screens->GetUI<PanelScreen>(), first);
    screens->Close<PanelScreen>();
    EXPECT_FALSE(screens->GetUI<PanelScreen>());
    EXPECT_TRUE(screens->HasUI<PanelScreen>());
    EXPECT_EQ(screens->Show("PanelScreen"), first);
    // Shown by name without options, the screen notes 0 instead of the earlier 3, while inits
    // stays at 1: the same object is shown again and not set up a second time.
    EXPECT_EQ(first->shown, 0);
    EXPECT_EQ(first->inits, 1);
    first->Close(false);
    // Destruction may wait for the end of a frame, so one has to pass before HasUI can prove that
    // the screen survived.
    world.Frame(0.02f);
    EXPECT_TRUE(screens->HasUI<PanelScreen>()) << "it was kept before";
}

// Names can come from tables.
TEST_F(UIManagerTest, WhatIsNoScreenOpensNothing) {
    for (const char* name : {"", "NoSuchScreen", "Cameras", "TimerManager"}) {
        EXPECT_FALSE(screens->Show(name)) << name;
        EXPECT_THAT(Seen(), ElementsAre("HomeScreen")) << name;
    }
    // The failed lookups above are expected to leave an error with this text in the log.
    TestLog::ExpectError("there is no");
}

TEST_F(UIManagerTest, FullScreensHideWhatIsBelowAndBringItBack) {
    screens->Show<FullScreen>();
    screens->Show<FirstPopup>();
    screens->Show<SecondPopup>();
    EXPECT_THAT(Seen(), ElementsAre("FullScreen", "FirstPopup", "SecondPopup"));
    // The second full screen hides the first together with both popups over it. Going back returns
    // the three in their old order, and after that each step back takes off just the topmost.
    screens->Show<OtherFullScreen>();
    EXPECT_THAT(Seen(), ElementsAre("OtherFullScreen"));
    screens->GoBack();
    EXPECT_THAT(Seen(), ElementsAre("FullScreen", "FirstPopup", "SecondPopup"));
    screens->GoBack();
    EXPECT_THAT(Seen(), ElementsAre("FullScreen", "FirstPopup"));
    screens->GoBack();
    EXPECT_THAT(Seen(), ElementsAre("FullScreen"));
    screens->GoBack();
    EXPECT_THAT(Seen(), ElementsAre("HomeScreen"));
    EXPECT_TRUE(screens->IsDefault());
}

TEST_F(UIManagerTest, AFullScreenOpensOnlyOnce) {
    screens->Show<FullScreen>();
    screens->Show<OtherFullScreen>();
    // Showing an open full screen again moves it to the front instead of adding a second entry.
    // After the step back comes OtherFullScreen, and closing that leads to HomeScreen, not to an
    // older FullScreen.
    screens->Show<FullScreen>();
    EXPECT_THAT(Seen(), ElementsAre("FullScreen"));
    screens->GoBack();
    EXPECT_THAT(Seen(), ElementsAre("OtherFullScreen"));
    screens->GetUI<OtherFullScreen>()->Close(true);
    EXPECT_THAT(Seen(), ElementsAre("HomeScreen"));
}

TEST_F(UIManagerTest, AScreenBelowTheTopCanCloseByItself) {
    screens->Show<FullScreen>();
    screens->Show<OtherFullScreen>();
    // The screen leaves from the middle of the order while it is hidden. If its entry stayed
    // behind, the next step back would land on it instead of HomeScreen.
    screens->Close<FullScreen>();
    EXPECT_THAT(Seen(), ElementsAre("OtherFullScreen"));
    screens->GoBack();
    EXPECT_THAT(Seen(), ElementsAre("HomeScreen"));
}

// Such a screen is made anew for every showing.
TEST_F(UIManagerTest, AScreenThatIsNotKeptClosesForGood) {
    screens->Show<FleetingScreen>();
    screens->GoBack();
    EXPECT_THAT(Seen(), ElementsAre("HomeScreen"));
    EXPECT_TRUE(screens->IsDefault());
    // The Ref turns null once the screen is destroyed, which a plain pointer could not tell. The
    // frame below gives the destruction time to happen.
    const Ref<FleetingScreen> second = screens->Show<FleetingScreen>();
    screens->CloseAllUI();
    world.Frame(0.02f);
    EXPECT_FALSE(second);
    EXPECT_TRUE(screens->IsDefault());
}

TEST_F(UIManagerTest, TheBackKeyClosesPlainObjectsAfterThePopupsOverThem) {
    screens->Show<FullScreen>();
    Object& list = Object::Create("List", &screens->GetCanvas("UI")->GetObject());
    const auto entry = std::make_shared<UIStack>(list);
    screens->PushUiStack(entry);
    screens->Show<FirstPopup>();
    screens->GetUI<FirstPopup>()->Close(true);
    screens->Show<FirstPopup>();
    // The same entry pushed again counts as the newest, above the reopened popup. So the step back
    // deactivates the list and leaves the popup open.
    screens->PushUiStack(entry);
    screens->GoBack();
    EXPECT_FALSE(list.ActiveSelf());
    EXPECT_TRUE(screens->GetUI<FirstPopup>());
    list.SetActive(true);
    screens->PushUiStack(entry);
    screens->GoHome();
    EXPECT_FALSE(list.ActiveSelf());
    EXPECT_THAT(Seen(), ElementsAre("HomeScreen"));
    // The earlier GoBack only closed the list over FullScreen, so the single refresh comes from
    // GoHome.
    EXPECT_EQ(screens->GetUI<HomeScreen>()->refreshes, 1);
}

TEST_F(UIManagerTest, ALookElsewhereKeepsTheOrderInWhichTheBackKeyCloses) {
    auto* full = screens->Show<FullScreen>();
    Object& panel = Object::Create("Panel", &full->GetObject());
    // Adding the component is enough for the back key to close this object; the test pushes no
    // entry itself.
    panel.Add<UIInteractive>();
    auto* popup = screens->Show<FirstPopup>();
    Object& list = Object::Create("List", &popup->GetObject());
    list.Add<UIInteractive>();
    screens->Show<SecondPopup>();
    // Each round hides and reactivates everything over FullScreen, which must not count as opening
    // it anew. The second round starts from the order that the first one left.
    for (int look = 0; look < 2; ++look) {
        screens->Show<OtherFullScreen>();
        screens->GoBack();
    }
    // The four are listed in the order in which they were opened, so correct steps back turn them
    // false from right to left.
    const auto open = [&] {
        return std::tuple(panel.ActiveSelf(), screens->GetUI<FirstPopup>() != nullptr, list.ActiveSelf(),
                          screens->GetUI<SecondPopup>() != nullptr);
    };
    EXPECT_EQ(open(), std::tuple(true, true, true, true));
    screens->GoBack();
    EXPECT_EQ(open(), std::tuple(true, true, true, false));
    screens->GoBack();
    EXPECT_EQ(open(), std::tuple(true, true, false, false));
    screens->GoBack();
    EXPECT_EQ(open(), std::tuple(true, false, false, false));
    screens->GoBack();
    EXPECT_EQ(open(), std::tuple(false, false, false, false));
    EXPECT_THAT(Seen(), ElementsAre("FullScreen"));
}

TEST_F(UIManagerTest, ClosingAllSparesTheNamedOnes) {
    screens->Show<FullScreen>();
    screens->Show<FirstPopup>();
    screens->Show<PanelScreen>();
    screens->CloseAllPopup();
    EXPECT_THAT(Seen(), ElementsAre("FullScreen", "PanelScreen"));
    const std::string keep[] = {"PanelScreen"};
    // HomeScreen is not named either, so it is gone from view along with FullScreen.
    screens->CloseAllUI(keep);
    EXPECT_THAT(Seen(), ElementsAre("PanelScreen"));
}

TEST_F(UIManagerTest, TheTopMenuBelongsToTheFullScreenInFront) {
    screens->Show<PanelScreen>();
    EXPECT_FALSE(screens->GetUI<UITopMenu>());
    auto* full = screens->Show<FullScreen>();
    auto* menu = screens->GetUI<UITopMenu>();
    ASSERT_TRUE(menu);
    EXPECT_EQ(menu->GetInParent<Canvas>(), screens->GetCanvas(Consts::UICanvasType::UITop));
    // Counts the visible amounts. After two items and then one, the count has to fall to 1, so a
    // leftover from the earlier call would be noticed.
    const auto amounts = [&] {
        return std::ranges::count_if(menu->GetObject().GetAllInChildren<Text>(false),
                                     [](const Text* text) { return text->Name() == "Value"; });
    };
    full->UpdateTopMenu(Consts::HELP_LOCATION_TYPE::char_info, {"i_gold", "i_cash"});
    EXPECT_EQ(amounts(), 2);
    EXPECT_TRUE(menu->GetObject().FindDescendant("OnClickHelperMenu")->ActiveSelf());
    full->UpdateTopMenu(Consts::HELP_LOCATION_TYPE::none, {"i_gold"});
    EXPECT_EQ(amounts(), 1);
    EXPECT_FALSE(menu->GetObject().FindDescendant("OnClickHelperMenu")->ActiveSelf());
    Press(menu->GetObject(), "OnClickBack");
    // PanelScreen was opened before FullScreen but does not come back with HomeScreen, unlike
    // popups opened over a full screen.
    EXPECT_THAT(Seen(), ElementsAre("HomeScreen"));
    EXPECT_FALSE(screens->GetUI<UITopMenu>());
}

// Not only the back key ends a screen: many close themselves when their work is done.
TEST_F(UIManagerTest, TheTopMenuFollowsAScreenThatClosesItself) {
    screens->Show<FullScreen>()->UpdateTopMenu(Consts::HELP_LOCATION_TYPE::char_info, {"i_gold"});
    screens->Show<OtherFullScreen>()->Close();
    // OtherFullScreen set nothing on the menu, yet the help button is there again, so the menu has
    // to take up FullScreen's own settings when that returns to the front.
    EXPECT_TRUE(screens->GetUI<UITopMenu>()->GetObject().FindDescendant("OnClickHelperMenu")->ActiveSelf());
    screens->GetUI<FullScreen>()->Close();
    EXPECT_FALSE(screens->GetUI<UITopMenu>());
    EXPECT_THAT(Seen(), ElementsAre("HomeScreen"));
    screens->Show<EmptyScreen>();
    EXPECT_FALSE(screens->GetUI<UITopMenu>()) << "it had nothing to show";
}

TEST_F(UIManagerTest, AScreenWithoutTheTopMenuPutsItAwayAndGivesItBack) {
    screens->Show<FullScreen>();
    screens->Show<GameScreen>();
    EXPECT_FALSE(screens->GetUI<UITopMenu>());
    screens->GoBack();
    EXPECT_TRUE(screens->GetUI<UITopMenu>());
    screens->GoBack();
    screens->Show<GameScreen>();
    screens->GoBack();
    EXPECT_FALSE(screens->GetUI<UITopMenu>());
    EXPECT_THAT(Seen(), ElementsAre("HomeScreen"));
    // HomeScreen came to the front twice, from FullScreen and then from GameScreen. The step from
    // GameScreen back to FullScreen does not count.
    EXPECT_EQ(screens->GetUI<HomeScreen>()->refreshes, 2) << "as after any other screen";
}

TEST_F(UIManagerTest, CanvasesKeepTheDesignOnWideAndNarrowScreens) {
    // The expected factor is the smaller of width / 1920 and height / 1080. For 2400 by 1080 these
    // are 1.25 and 1, for 1600 by 1200 about 0.83 and 1.11, so the design fits in both directions.
    for (const auto& [width, height, scale] : {std::tuple{2400, 1080, 1.0f}, {1600, 1200, 1600 / 1920.0f}}) {
        Screen::SetSize(width, height);
        Pass(0.1f);
        EXPECT_FLOAT_EQ(screens->GetCanvas("UIPopup")->ScaleFactor(), scale) << width;
    }
    EXPECT_LT(screens->GetCanvas("UI")->sortingOrder, screens->GetCanvas("UIPopup")->sortingOrder);
    EXPECT_EQ(screens->GetCanvas("UIIllust")->sortingOrder, -10);
}

}  // namespace
