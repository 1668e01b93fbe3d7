/*
 * Plays the lobby's screens against a test server: the daily greeting boards, the menu, keys,
 * quests, banners, events and help. Greeting tests enter with GoToLobby(true) and watch the boards
 * come up, while the LobbyTest cases begin in a lobby that is ready for use. Input goes through
 * taps, touches, keys or the screens' own handlers, and UIManager tells which screen is in sight
 * afterwards. Pass and WaitFor let the game run on, whereas Skip moves the clock. A test that
 * edits the server's player enters the lobby again before it looks at the result.
 */
#include "core/QNPlayerPrefs.h"
#include "core/audio/AudioManager.h"
#include "core/text/TextHelpers.h"
#include "engine/device/Device.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Slider.h"
#include "engine/window/Screen.h"
#include "net/ServerCanvas.h"
#include "scenes/lobby/UILobby.h"
#include "scenes/lobby/UILobbyBanner.h"
#include "scenes/lobby/UIMenu.h"
#include "scenes/lobby/boards/UIAttendance.h"
#include "scenes/lobby/help/UIHelper.h"
#include "screens/contents/events/UIEventMain.h"
#include "state/account/AccountInfo.h"
#include "state/events/EventInfo.h"
#include "story/tutorial/TutorialManager.h"
#include "support/Play.h"
#include "support/game/LobbyTest.h"
#include "tables/TableManager.h"
#include "tables/screens/RedDot_Table.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/helpers/TimeLeft.h"
#include "ui/lists/UIPaging.h"
#include "ui/panels/UIAccountInfo.h"
#include "ui/panels/UINaviQuest.h"
#include "ui/screens/AlertInfo.h"
#include "ui/widgets/UIRedDot.h"
#include "ui/widgets/UITicketCounter.h"

namespace {

UIManager& LobbyScreens() { return *UIManager::Instance(); }

bool Appears(const std::string& screen) {
    // This waits for the screen, so expecting it to be false costs the whole waiting time of
    // WaitFor. Use IsInSight where the answer is needed at once.
    return WaitFor([&] { return LobbyScreens().IsInSight(screen); });
}

// "x" for a day that was received, "!" for the next one, "." for the others.
std::string DaysOf(const std::string& board) {
    // The received flag is asked first, so a day with both flags set counts as received. A week
    // whose first day is stamped reads "x!.....".
    std::string days;
    for (const auto* cell :
         LobbyScreens().GetUIByName(board)->GetObject().GetAllInChildren<AttendanceRewardCell>())
        days += cell->Record()->IsReceived ? 'x' : cell->Record()->IsReceivable ? '!' : '.';
    return days;
}

using GreetingTest = SignedInTest;

}  // namespace

TEST_F(GreetingTest, BoardsComeOneAfterTheOtherAndStampTheDay) {
    ASSERT_TRUE(GoToLobby(true) && Appears("UIAttendance"));
    // The board is read twice: before the stamp it reads "!......", and once the rewards are
    // listed it reads "x!.....". The board of 28 days must hold back until the player has closed
    // both screens.
    EXPECT_EQ(DaysOf("UIAttendance"), "!......");
    ASSERT_TRUE(Appears("UIRewardList"));
    EXPECT_EQ(DaysOf("UIAttendance"), "x!.....");
    EXPECT_FALSE(LobbyScreens().IsInSight("UIAttendance28"));

    // The list of rewards came up last, so it is closed before the board below it.
    for (const char* screen : {"UIRewardList", "UIAttendance"}) LobbyScreens().GetUIByName(screen)->Close();
    EXPECT_TRUE(Appears("UIAttendance28"));
    ASSERT_TRUE(SkipGreetings());

    // Showing the lobby again is what could start the greetings a second time. Two seconds give a
    // board time to appear before its absence is checked.
    LobbyScreens().Show<UILobby>();
    Pass(2);
    EXPECT_TRUE(LobbyScreens().IsDefault()) << "once for each log-in";
}

// The last day brings Summer Zudur.
TEST_F(GreetingTest, ABoardShowsPiecesOfAHeroWhomThePlayerHas) {
    const auto lastDay = [] {
        const auto days =
            LobbyScreens().GetUIByName("UIAttendance")->GetObject().GetAllInChildren<AttendanceRewardCell>();
        // Index 6 is the seventh and last day. The cells are fetched anew at each call, because
        // the board is shown again after the player has been changed.
        return days.at(6)->Record()->RewardItemTid;
    };
    ASSERT_TRUE(GoToLobby(true) && Appears("UIAttendance"));
    EXPECT_EQ(lastDay(), "i_hero_CH_zudur_02");
    // The hero is added on the server alone; entering the lobby again brings the change to the
    // board, where the whole hero gives way to pieces of the same one.
    Edit([](server::Player& player) { player.AddHero("CH_zudur_02"); });
    ASSERT_TRUE(GoToLobby(true) && Appears("UIAttendance"));
    EXPECT_EQ(lastDay(), "i_piece_CH_zudur_02");
}

TEST_F(GreetingTest, ADayIsCelebratedOnceHoweverOftenThePlayerSignsIn) {
    ASSERT_TRUE(GoToLobby(true) && Appears("UIRewardList"));
    // A log-out forgets the account, too, but this player comes back to it.
    const std::string account = QNPlayerPrefs::GetString("loginkey");
    // With the local preferences gone, the stamp can't be known from this device. The board must
    // still read "x!.....", and no second list of rewards may follow within three seconds.
    QNPlayerPrefs::DeleteAll();
    QNPlayerPrefs::SetString("loginkey", account);
    SignInAgain();
    ASSERT_TRUE(GoToLobby(true) && Appears("UIAttendance"));
    EXPECT_EQ(DaysOf("UIAttendance"), "x!.....");
    Pass(3);
    EXPECT_FALSE(LobbyScreens().IsInSight("UIRewardList"));
}

TEST_F(GreetingTest, ANewDayIsCelebratedAlsoWhenThePlayerHasStayedInTheLobby) {
    ASSERT_TRUE(GoToLobby(true) && SkipGreetings());
    // The log-in has stamped the first day, and each round adds one more. After one day the row
    // reads "xx!....", after two "xxx!...".
    for (const char* days : {"xx!....", "xxx!..."}) {
        Skip(TimeSpan::FromDays(1));
        // Skip only moves the clock. This call stands for the notice of the new day, which the
        // player has to confirm before the boards return.
        State().InvokeResetTimeEvent(true);
        ASSERT_TRUE(WaitFor([] { return Tap("OnClickOk"); }, 2));
        ASSERT_TRUE(Appears("UIAttendance") && Appears("UIRewardList"));
        EXPECT_EQ(DaysOf("UIAttendance"), days);
        ASSERT_TRUE(SkipGreetings());
    }
}

TEST_F(GreetingTest, GoesOnAfterTheLobbyWasCovered) {
    ASSERT_TRUE(GoToLobby(true) && Appears("UIAttendance"));
    UILobby& lobby = *LobbyScreens().GetUI<UILobby>();
    // The board is closed while the lobby is hidden, so the series has to stand still:
    // IsAttendanceChecked stays false. Display must take it up with the next board and not repeat
    // the first.
    lobby.Hide();
    LobbyScreens().Close<UIAttendance>();
    Pass(1);
    EXPECT_FALSE(State().EventInfo.IsAttendanceChecked);
    lobby.Display();
    EXPECT_TRUE(Appears("UIAttendance28"));
    EXPECT_FALSE(LobbyScreens().IsInSight("UIAttendance"));
}

// The game hears of the new day only some seconds after it has begun.
TEST_F(GreetingTest, WhoIsStillGreetedAtMidnightIsGreetedAgainOnTheNewDay) {
    ASSERT_TRUE(GoToLobby(true) && Appears("UIAttendance"));
    // The clock jumps while the first day's board is still open. Greetings that end after this
    // jump must not count as those of the new day, or the notice below would bring no board.
    Skip(TimeSpan::FromDays(1));
    ASSERT_TRUE(GoToLobby(true) && SkipGreetings());
    State().InvokeResetTimeEvent(true);
    ASSERT_TRUE(WaitFor([] { return Tap("OnClickOk"); }, 2));
    ASSERT_TRUE(Appears("UIAttendance") && Appears("UIRewardList"));
    EXPECT_EQ(DaysOf("UIAttendance"), "xx!....");
}

TEST_F(GreetingTest, DoesNotWaitForeverForTheTime) {
    // Requests for the time are dropped without an answer, and all others go straight to the
    // server. The greetings must come although one reply stays away.
    peer->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
        if (!request.path.ends_with("getnowtime")) answer(peer->Ask(request));
    };
    ASSERT_TRUE(GoToLobby(true));
    EXPECT_TRUE(Appears("UIAttendance"));
}

TEST_F(LobbyTest, NoButtonLiesUnderThePhonesCamera) {
    constexpr float camera = 130;
    Screen::SetSize(2400, 1080);
    // The rectangle is given as x, y, width and height. With 130 pixels kept free at both ends,
    // the usable width runs from 130 to 2270.
    Device::SetSafeArea({camera, 0, 2400 - 2 * camera, 1080});
    for (const std::string screen : {"UILobby", "UIMenu", "UICharacter", "UIStore", "UIMainStage"}) {
        LobbyScreens().Show(screen);
        Pass(1);
        // The search covers the whole world, so it also finds buttons of screens that lie below
        // the current one. The hit test further down sorts those out.
        for (const auto* button : world.FindComponents<Selectable>()) {
            const glm::vec2 middle = MiddleOf(button->GetObject());
            // Corner 2 lies on the right edge, so its distance from the middle is half the
            // button's width.
            const float half = RectTransform::Of(button->GetObject()).WorldCorners()[2].x - middle.x;
            const Object* hit = EventSystem::TopHit(middle);
            // Skipped are buttons that are covered or out of reach at their middle, and those
            // wider than 1000 pixels, which act as areas rather than buttons and may run below the
            // camera. The limits after this allow one pixel for rounding.
            if (!hit || !hit->IsBelow(button->GetObject()) || half > 500) continue;
            EXPECT_GE(middle.x - half, camera - 1) << button->Name() << " of " << screen;
            EXPECT_LE(middle.x + half, 2400 - camera + 1) << button->Name() << " of " << screen;
        }
    }
}

TEST_F(LobbyTest, EveryButtonAndMenuEntryLeavesTheWayHomeOpen) {
    const auto comesHome = [&](const std::string& button) {
        Settle();
        Pass(1);
        EXPECT_EQ(ServerMessage(), std::nullopt) << button;
        LobbyScreens().GoHome();
        // One of the lobby's buttons hides the others, and going home doesn't count on bringing
        // them back. Without this call the rest of the loop would work on a hidden lobby.
        LobbyScreens().GetUI<UILobby>()->OnClickLobbyUIShow();
        Pass(1);
        EXPECT_TRUE(LobbyScreens().IsDefault() && LobbyScreens().IsInSight("UILobby")) << button;
    };
    // The buttons are collected once and then clicked in turn, so the lobby's objects must outlive
    // each trip to another screen and back.
    for (Button* button : LobbyScreens().GetUI<UILobby>()->GetObject().GetAllInChildren<Button>(false)) {
        button->Click();
        comesHome(button->Name());
    }
    for (UIMenuButton* entry : LobbyScreens().Show<UIMenu>()->GetObject().GetAllInChildren<UIMenuButton>()) {
        // The way home has closed the menu, so it is opened again for each entry. The entries were
        // collected from the first showing, which requires the menu to keep its objects.
        LobbyScreens().Show<UIMenu>();
        entry->OnClickMenu();
        // An entry's click closes the menu, except for Forum, which leaves it in sight.
        EXPECT_EQ(LobbyScreens().IsInSight("UIMenu"), entry->Name() == "Forum") << entry->Name();
        comesHome(entry->Name());
    }
}

TEST_F(LobbyTest, TheMenuIsLitOnlyForWhatItHas) {
    std::vector<std::string> entries;
    for (const auto* dot : LobbyScreens().Show<UIMenu>()->GetObject().GetAllInChildren<UIRedDot>())
        entries.push_back(dot->RdTid());
    // Each row of the table that names reddot_menu as a parent needs a dot in the menu, or the
    // menu would be lit with nothing inside to explain it. Dots without such a row are not looked
    // at.
    for (const auto& row : TableManager::Instance()->RedDot_Table().DataArray())
        if (std::ranges::count(row.parent_tids, "reddot_menu"))
            EXPECT_THAT(entries, testing::Contains(row.tid));
}

TEST_F(LobbyTest, WhatTheMenuOpensIsNotCoveredByIt) {
    for (const auto& [button, inside] :
         {std::pair{"ShowSetting", "SoundTab"}, {"OnClickQuit", "CloseButton"}}) {
        // The last name of each chain lies on the screen that the menu opened. A tap reaches it
        // only if the menu does not lie above it.
        for (const char* name : {"OnClickMenu", button, inside})
            ASSERT_TRUE(WaitFor([&] { return Tap(name); }, 2)) << name;
        LobbyScreens().GoHome();
    }
}

// The player's profile lies below the button, and the next tap opens it.
TEST_F(LobbyTest, BackOnceTooOftenEndsInTheLobby) {
    for (const char* screen : {"UIContent", "UIInventory", "UICraft"}) LobbyScreens().Show(screen);
    Pass(1);
    const glm::vec2 back = MiddleOf(*World::Current().Find("OnClickBack"));
    // Three taps close the three screens, and two more fall on the same spot in the lobby, where
    // they must do nothing. After a pause of one second a sixth touch counts again and opens what
    // lies there.
    for (int tap = 0; tap < 5; ++tap) TouchFor(back);
    Pass(1);
    EXPECT_TRUE(LobbyScreens().IsDefault() && LobbyScreens().IsInSight("UILobby"));
    TouchFor(back);
    Pass(1);
    EXPECT_FALSE(LobbyScreens().IsDefault());
}

TEST_F(LobbyTest, TheNoticeOfANewDayLiesOverTheMenuAndOverHelp) {
    for (const char* screen : {"UIMenu", "UIHelper"}) {
        LobbyScreens().Show(screen, {{UIOption::EnumType, Consts::HELP_LOCATION_TYPE::char_info}});
        Pass(1);
        State().SetupResetTimeEvent();
        State().InvokeResetTimeEvent(true);
        EXPECT_TRUE(WaitFor([] { return Tap("OnClickOk"); }, 2)) << screen;
        // Confirming the notice also closes the screen that was open. The greetings that follow
        // are skipped so that they don't cover the screen of the next round.
        EXPECT_FALSE(LobbyScreens().IsInSight(screen));
        ASSERT_TRUE(SkipGreetings());
    }
}

TEST_F(LobbyTest, TheBackKeyClosesADropDownOfTheOptionsFirst) {
    const Object& options = LobbyScreens().Show("UISetting")->GetObject();
    Pass(0.5f);
    // Resolution comes twice to show that a list closed by Escape can be opened again. Each Escape
    // may take away just the list; the options close with the one after the loop, when no list is
    // open.
    for (const char* line : {"ScreenMode", "Resolution", "Resolution"}) {
        const Object& option = *options.FindDescendant(line);
        Press(option, "DropDownButton");
        ASSERT_TRUE(option.FindDescendant("dropdownList")->ActiveSelf()) << line;
        PressKey(KeyCode::Escape);
        EXPECT_FALSE(option.FindDescendant("dropdownList")->ActiveSelf()) << line;
        ASSERT_TRUE(options.ActiveSelf()) << line;
    }
    PressKey(KeyCode::Escape);
    EXPECT_FALSE(options.ActiveSelf());
}

TEST_F(LobbyTest, TheKeyOfTheBagWaitsForAnAnswer) {
    // The key toggles the bag, so the result tells what one press led to: true if the bag is in
    // sight afterwards, false if it was kept shut or has been closed.
    const auto bagAfterKey = [] {
        PressKey(KeyCode::I);
        Pass(0.5f);
        return LobbyScreens().IsInSight("UIInventory");
    };
    LobbyScreens().ShowAlert({.message = "Really?"});
    EXPECT_FALSE(bagAfterKey());
    ASSERT_TRUE(Tap("OnClickOk"));
    TutorialManager::Instance()->isTutorialing = true;
    EXPECT_FALSE(bagAfterKey());
    // The flag belongs to a shared manager and would block the checks that follow if it stayed
    // set.
    TutorialManager::Instance()->isTutorialing = false;
    Object& panel = *LobbyScreens().Show("UISetting")->GetObject().FindDescendant("accountLeavePopup");
    panel.SetActive(true);
    EXPECT_FALSE(bagAfterKey()) << "a panel asks, too";
    panel.SetActive(false);
    LobbyScreens().Show<UIMenu>();
    EXPECT_TRUE(bagAfterKey());
    LobbyScreens().Show("UIStore");
    // The bag is already open below the store, so this press must bring it to the top and not
    // close it. The next press finds it on top and closes it.
    EXPECT_TRUE(bagAfterKey()) << "it lay below the store";
    EXPECT_FALSE(bagAfterKey());
}

TEST_F(LobbyTest, WhatLiesBelowTheBagNoticesWhatWasDoneThere) {
    PressKey(KeyCode::I);
    // The amount changes while the bag covers the lobby. Once the second press has closed the bag,
    // a counter must show 4321 in its grouped form, "4,321".
    State().UpdateCurrency("i_gold", 4321);
    PressKey(KeyCode::I);
    std::vector<std::string> amounts;
    for (const auto* counter :
         LobbyScreens().GetUI<UILobby>()->GetObject().GetAllInChildren<UITicketCounter>())
        amounts.push_back(TextOf(counter->GetObject(), "Value"));
    EXPECT_THAT(amounts, testing::Contains("4,321"));

    LobbyScreens().Show("UICraft");
    // The first press opens the bag, and the room of the craft screen goes out of sight. The
    // second closes the bag, and the room has to be back.
    for (const bool hasRoom : {false, true}) {
        PressKey(KeyCode::I);
        Pass(0.5f);
        EXPECT_EQ(LobbyScreens().IsInSight("UICraftCookBg"), hasRoom);
    }
}

TEST_F(LobbyTest, KeysWaitForTheServerAndTheBackKeyReadsItsNotices) {
    std::function<void()> reply;
    peer->GoBetween = [&](const server::Request& request, TestServer::Answer answer) {
        // The request is kept here and not passed on. The lambda copies both the request and the
        // answer, because it runs long after this call has returned.
        reply = [=, this] { answer(peer->Ask(request)); };
    };
    LobbyScreens().Show("UIStore");
    Session().RequestTalkGetData();
    Frames(1);
    // Either key would change the picture if it got through: the bag would cover the store, or
    // Escape would close it. The store in sight afterwards means that neither did.
    const auto staysInTheStore = [] {
        PressKey(KeyCode::I);
        PressKey(KeyCode::Escape);
        return LobbyScreens().IsInSight("UIStore");
    };
    ASSERT_TRUE(reply);
    EXPECT_TRUE(staysInTheStore());
    // The go-between is removed first, so that requests made after the held reply are answered in
    // the usual way.
    peer->GoBetween = {};
    reply();
    Settle();
    ServerCanvas::Current()->ShowServerAlert({.message = "The night will be short."});
    // With the notice up, the key of the bag does nothing and Escape dismisses the notice. That is
    // why it takes one more Escape to close the store.
    EXPECT_TRUE(staysInTheStore());
    EXPECT_FALSE(ServerMessage());
    PressKey(KeyCode::Escape);
    EXPECT_FALSE(LobbyScreens().IsInSight("UIStore"));
}

TEST_F(LobbyTest, TheLobbysMusicStaysBehindWhenThePlayerLogsOutOverAnEvent) {
    LobbyScreens().Show<UIEventMain>({{UIOption::Tid, "event_moon_story"}});
    // The scene changes while the event's screen still covers the lobby, so the music can't rely
    // on the lobby being in front when it is stopped.
    SceneManager::Instance()->ChangeSceneState(SceneState::IntroScene);
    ASSERT_TRUE(WaitFor([&] { return world.ActiveScene().Name() == "IntroScene"; }));
    for (const auto* source : AudioManager::Instance()->GetObject().GetAllInChildren<AudioSource>())
        EXPECT_FALSE(source->IsPlaying()) << source->clip.Key();
}

TEST_F(LobbyTest, TheMenuOpensNothingThatIsStillLocked) {
    const Object& menu = LobbyScreens().Show<UIMenu>()->GetObject();
    Pass(1);
    for (const char* entry : {"Dungeon", "PVP"}) {
        // The tap itself must land, since a locked entry still takes touches. That the menu stays
        // in sight shows that nothing was opened.
        EXPECT_TRUE(EventSystem::Current()->Tap(*menu.Find("Panel/Entries")->FindDescendant(entry))) << entry;
        Pass(1);
        EXPECT_TRUE(LobbyScreens().IsInSight("UIMenu")) << entry;
    }
}

TEST_F(LobbyTest, TheGuideShowsHowFarTheQuestHasCome) {
    Edit([](server::Player& player) {
        // The step and its progress are written on the server: three likes for a quest that asks
        // for five, which the guide must show as "3/5".
        player.Data("naviquest").Set("T", "navi_quest_05");
        player.Data("quest")["feat"]["feat_like"].Set("V", 3);
    });
    ASSERT_TRUE(GoToLobby());
    EXPECT_THAT(TextOf(*world.Find("uiNaviQuest"), "questNameTMP"), testing::HasSubstr("3/5"));
}

TEST_F(LobbyTest, TheCrossClosesWhatATapBesideItClosesToo) {
    for (const char* screen : {"UIMenu", "UIMainStage"}) {
        LobbyScreens().Show(screen);
        ASSERT_TRUE(WaitFor([] { return Tap("OnClickClose"); }, 2)) << screen;
        EXPECT_TRUE(WaitFor([&] { return !LobbyScreens().IsInSight(screen); }, 2)) << screen;
    }
}

TEST_F(LobbyTest, HiddenButtonsComeBackByTouchOrBackKey) {
    ASSERT_TRUE(WaitFor([] { return Tap("OnClickLobbyUIHide"); }));
    EXPECT_FALSE(world.Find("OnClickStage"));
    // After about four seconds the button that brings the others back disappears as well. A touch
    // anywhere has to show it first; only then can it be tapped.
    Pass(4.2f);
    EXPECT_FALSE(world.Find("OnClickLobbyUIShow"));
    PressKey(KeyCode::Mouse0);
    ASSERT_TRUE(Tap("OnClickLobbyUIShow"));
    EXPECT_TRUE(world.Find("OnClickStage"));

    Device::SetPlatform(DevicePlatform::Android);
    ASSERT_TRUE(Tap("OnClickLobbyUIHide"));
    // On Android the back key does in one press what takes a touch and a tap above. It must do no
    // more than that, so the lobby remains the default screen.
    PressKey(KeyCode::Escape);
    EXPECT_TRUE(world.Find("OnClickStage"));
    EXPECT_TRUE(LobbyScreens().IsDefault());
}

// Also what was done before the step came up.
TEST_F(LobbyTest, TheNextStepCountsWithItsQuest) {
    Win({"stage_main_01_01"});
    // The pellets are used while navi_quest_01 is still the current step. Claiming its reward then
    // brings up the next step, which has to read "1/1" at once.
    Give({{"i_exp_pellet_01", 30}});
    ASSERT_TRUE(Await(Session().AddExpPellet("CH_noa_01", 1, {CountedItem("i_exp_pellet_01", 30)})));
    ASSERT_TRUE(Await(Session().RequestUserGetNaviQuestReward("navi_quest_01")));
    ASSERT_TRUE(GoToLobby());
    const Object& step = *world.Find("uiNaviQuest");
    EXPECT_THAT(TextOf(step, "questNameTMP"), testing::HasSubstr("1/1"));
    EXPECT_TRUE(step.FindDescendant("OnClickReward")->ActiveSelf());
    // The way to the quest's screen stays open even though the reward is ready.
    step.Get<UINaviQuest>()->OnClickMoveBtn();
    EXPECT_TRUE(Appears("UICharacterListViewer"));
}

TEST_F(LobbyTest, AFloorOfThePathCanBeTheNextStep) {
    Edit([](server::Player& player) { player.Data("naviquest").Set("T", "navi_quest_10"); });
    // The lobby is entered anew at each call, so the step is read after the latest win and not
    // from an older display.
    const auto isDone = [&] {
        EXPECT_TRUE(GoToLobby());
        return world.Find("uiNaviQuest")->FindDescendant("OnClickReward")->ActiveSelf();
    };
    EXPECT_FALSE(isDone());
    Win({"con_cave_003"});
    EXPECT_TRUE(isDone());
    // The button alone is the client's view. The request succeeds only if the server counts the
    // step as done, too.
    ASSERT_TRUE(Await(Session().RequestUserGetNaviQuestReward("navi_quest_10")));
}

TEST_F(LobbyTest, BannersTurnInACircleAndOpenOnlyWebAddresses) {
    const UIPaging& dots = *world.Find("uiLobbyBanner")->GetInChildren<UIPaging>();
    // Page 1 is followed by page 0 and not by an end stop, then by page 1 again. Each turn has 5.5
    // seconds to happen.
    for (const int page : {1, 0, 1}) EXPECT_TRUE(WaitFor([&] { return dots.Index() == page; }, 5.5f));

    std::vector<std::string> opened;
    Device::AddressOpened().Add([&](const std::string& address) { opened.push_back(address); });
    // The address of a file must not be handed to the device, although the kind is "web". An
    // unknown notice is passed over, and "news" opens inside the game, so the list of opened
    // addresses stays empty.
    LobbyBannerCell::GoTo("web", "file:///etc/passwd");
    LobbyBannerCell::GoTo("notice", "unknown");
    LobbyBannerCell::GoTo("notice", "news");
    EXPECT_TRUE(opened.empty());
    EXPECT_TRUE(LobbyScreens().IsInSight("UINoticePopup"));
}

TEST_F(LobbyTest, OnlyARunningEventHasABanner) {
    const auto banners = [&] { return world.Find("uiLobbyBanner")->GetInChildren<UIPaging>()->Count(); };
    const int before = banners();
    // The difference to a fixed date is skipped, so the clock stands at 2 January 2100 whatever
    // time the test starts from. One banner's event is no longer running then, and the others
    // remain.
    Skip(DateTime(2100, 1, 2) - Clock::UtcNow());
    SignInAgain();
    ASSERT_TRUE(GoToLobby());
    EXPECT_EQ(banners(), before - 1);
}

TEST_F(LobbyTest, AnEventLeavesTheListWhenItsRewardsEnd) {
    const auto bannersShown = [&] {
        return LobbyScreens()
            .GetUIByName("UIEventPopup")
            ->GetObject()
            .GetAllInChildren<ScrollCell>(false)
            .size();
    };
    EventData& story = State().EventInfo.Event["event_moon_story"];
    // The event ended an hour ago, but its rewards last one more minute. In between it still
    // belongs in the list, so four banners are expected first.
    story.End = (State().NowTime() - TimeSpan::FromHours(1)).Ticks();
    story.RewardEnd = (State().NowTime() + TimeSpan::FromMinutes(1)).Ticks();
    LobbyScreens().Show("UIEventPopup");
    ASSERT_TRUE(Appears("UIEventPopup"));
    EXPECT_EQ(bannersShown(), 4u);
    // Two seconds beyond the minute, with the list open all the while: the banner has to go
    // without the screen being shown again.
    Pass(62);
    EXPECT_EQ(bannersShown(), 3u);

    // Opening the board from the list only displays it. The row keeps its one stamp, "x!.....",
    // and no greeting is set off.
    ASSERT_TRUE(Tap("OnClickShortCutButton") && Appears("UIAttendance"));
    EXPECT_EQ(DaysOf("UIAttendance"), "x!.....") << "without a stamp";
}

TEST_F(LobbyTest, AStoryThatIsStillLockedCantBeEnteredThroughItsBoard) {
    LobbyScreens().Show("UIEventPopup");
    ASSERT_TRUE(Appears("UIEventPopup"));
    const auto enter = [] {
        const Object& board = LobbyScreens().GetUIByName("UIEventPopup")->GetObject();
        // The story's board is the third cell. The refused attempt must leave the list open,
        // because the second one presses the same button there.
        Press(board.GetAllInChildren<ScrollCell>(false).at(2)->GetObject(), "OnClickShortCutButton");
        return Appears("UIEventMain");
    };
    EXPECT_FALSE(enter());
    EXPECT_TRUE(LobbyScreens().IsInSight("UIEventPopup"));
    // Only the level held by the client is raised, which is enough for the lock on this button.
    State().AccountInfo.Level = 3;
    EXPECT_TRUE(enter());
}

TEST_F(LobbyTest, TheIndexOfHelpAlwaysOpensOnItsFirstSubject) {
    const Object& index = LobbyScreens().Show("UIHelperCollection")->GetObject();
    const std::string first = TextOf(index, "helpTextTmp");
    index.GetAllInChildren<ScrollCell>(false)[2]->Get<Button>()->Click();
    const std::string third = TextOf(index, "helpTextTmp");
    EXPECT_NE(third, first);
    // The arrows turn pages within a subject and do not change its title. The second Left asks for
    // a page before the one on which the subject opened; arrows0 is then hidden and arrows1 is
    // not.
    for (const char* direction : {"Right", "Left", "Left"})
        index.GetInChildren<UIHelper>()->OnClickArrowButton(direction);
    EXPECT_EQ(TextOf(index, "helpTextTmp"), third);
    EXPECT_FALSE(index.FindDescendant("arrows0")->ActiveSelf());
    EXPECT_TRUE(index.FindDescendant("arrows1")->ActiveSelf());

    PressKey(KeyCode::Escape);
    LobbyScreens().Show("UIHelperCollection");
    // The same index object is shown again, so the third subject would still be there if showing
    // it did not reset the choice.
    EXPECT_EQ(TextOf(index, "helpTextTmp"), first);
}

TEST_F(LobbyTest, HelpKeepsTheMarkOnItsSubjectWhileThePlayerLooksElsewhere) {
    LobbyScreens().Show("UIStore");
    Settle();
    const Object& index = LobbyScreens().Show("UIHelperCollection")->GetObject();
    // Returns the data index of each cell whose mark is on. Comparing the whole list also catches
    // a second mark or a missing one.
    const auto marked = [&] {
        std::vector<int> subjects;
        for (const auto* cell : index.GetAllInChildren<ScrollCell>(false))
            if (cell->GetObject().Find("On")->ActiveSelf()) subjects.push_back(cell->DataIndex());
        return subjects;
    };
    index.GetAllInChildren<ScrollCell>(false)[2]->Get<Button>()->Click();
    Frames(1);
    EXPECT_THAT(marked(), testing::ElementsAre(2));
    // The bag covers the index and is closed again. The list comes back into sight through this,
    // and the mark must still be on subject 2, not back on the first.
    LobbyScreens().Show("UIInventory");
    Frames(1);
    PressKey(KeyCode::Escape);
    EXPECT_THAT(marked(), testing::ElementsAre(2));
}

TEST_F(LobbyTest, StagesAndClansHaveTheirHelp) {
    for (const auto& [screen, subject] :
         {std::pair("UIStageInfo", "str_help_system_stage"), {"UIClan", "str_help_system_clan"}}) {
        LobbyScreens().Show(screen, {{UIOption::Tid, std::string("stage_main_01_01")}});
        Settle();
        Pass(0.5f);
        ASSERT_TRUE(Tap("OnClickHelperMenu") && Appears("UIHelper")) << screen;
        EXPECT_EQ(TextOf(LobbyScreens().GetUIByName("UIHelper")->GetObject(), "Title"),
                  ExtensionMethod::ToTableText(subject));
        // Both screens use the same name for their help button, so the first must be gone before
        // the second round looks for it.
        LobbyScreens().CloseAllUI();
    }
}

TEST_F(LobbyTest, AnActionPointComesWhenItsCountdownEnds) {
    // All points are spent so that the countdown to the next one runs.
    Edit([](server::Player& player) { player.Pay("i_action_point", player.Amount("i_action_point")); });
    // Stops about half a minute before the next point. If 300 seconds were left, 270 would be
    // skipped and 30 would remain, less the time that signing in takes.
    Skip(TimeSpan::FromSeconds(static_cast<std::int64_t>(SecondsToActionPoint()) - 30));
    SignInAgain();
    ASSERT_TRUE(GoToLobby());
    const int points = State().GetAmount("i_action_point");
    const float left = SecondsToActionPoint();
    ASSERT_LT(left, 30);
    // Three seconds more than the countdown shows leave time for the point to arrive. Exactly one
    // may be added.
    Pass(left + 3);
    EXPECT_EQ(State().GetAmount("i_action_point"), points + 1);
}

TEST_F(LobbyTest, AfterASleepOfThePhoneAllTimesAreUpToDate) {
    Edit([](server::Player& player) { player.Pay("i_action_point", player.Amount("i_action_point")); });
    ASSERT_TRUE(GoToLobby());
    const int points = State().GetAmount("i_action_point");
    // The rewards end after 170 minutes and the sleep lasts 180, so the event runs out ten minutes
    // before the phone wakes.
    State().EventInfo.Event["event_moon_story"].RewardEnd =
        (State().NowTime() + TimeSpan::FromMinutes(170)).Ticks();
    LobbyScreens().Show("UIEventPopup");
    ASSERT_TRUE(Appears("UIEventPopup"));
    const auto banners = [] {
        return LobbyScreens().GetUIByName("UIEventPopup")->GetObject().GetAllInChildren<ScrollCell>(false);
    };
    const std::size_t before = banners().size();
    // The three hours, 10,800 seconds, come in one single frame. Timers that count frames or add
    // up small steps would miss nearly all of it.
    world.Frame(3 * 60 * 60, 0.25f);
    Pass(3);
    EXPECT_EQ(banners().size(), before - 1);
    // Thirty points in 180 minutes means at least one for every six minutes slept.
    EXPECT_GE(State().GetAmount("i_action_point"), points + 30);
}

// The side menu leads from the store to other screens, which then lie over it.
TEST_F(LobbyTest, MoreCashIsOfferedWhereTheStoreLiesBelow) {
    LobbyScreens().Show("UIStore");
    Settle();
    // This brings the clan's screen up over the store. The plus button must then lead back to the
    // store that is already open, and the clan's screen has to go, or it would still cover it.
    State().CheckClanConfig();
    ASSERT_TRUE(Appears("UIClan"));
    EXPECT_TRUE(Tap("OnClickPlus"));
    ASSERT_TRUE(Appears("UIPopupAlert"));
    EXPECT_TRUE(Tap("OnClickOk"));
    EXPECT_TRUE(Appears("UIStore"));
    EXPECT_FALSE(LobbyScreens().IsInSight("UIClan"));
}

TEST_F(LobbyTest, AtTheHighestLevelTheBarIsFull) {
    State().AccountInfo.Level = 50;
    // With no experience at level 50 a plain ratio would leave the bar empty. The highest level
    // needs its own case: the text "MAX" and a full bar.
    State().AccountInfo.Exp = 0;
    UILobby& lobby = *LobbyScreens().GetUI<UILobby>();
    lobby.UpdateAccountInfo();
    EXPECT_EQ(TextOf(lobby.GetObject(), "expText"), "MAX");
    EXPECT_EQ(lobby.GetInChildren<UIAccountInfo>()->GetInChildren<Slider>()->NormalisedValue(), 1);
}
