/*
 * Plays the messenger by taps and direct calls against a test server: friends and their affection,
 * gifts, chats with answers and rewards, red dots and memories. The fixture brings a player to the
 * lobby, and its helpers open the screens and read cells, texts and dots from them. Tests prepare
 * a state through the session or in the server's own records, act on the screen, and then compare
 * the screen with the client's state. Many sign in again afterwards, which shows what outlasts the
 * session. Some put themselves between client and server through peer->GoBetween to hold, spoil or
 * drop answers.
 */
#include "core/TimeHelpers.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "messenger/LikeabilityItemCell.h"
#include "messenger/SarnTalkChatCell.h"
#include "messenger/SarnTalkProfileCell.h"
#include "messenger/SarnTalkRoomGroupCell.h"
#include "messenger/UIPopupGiveGift.h"
#include "messenger/UIPopupMemorial.h"
#include "messenger/UISarnTalk.h"
#include "messenger/UISarnTalkProfileTab.h"
#include "net/RestApiManager.h"
#include "screens/store/UIStore.h"
#include "state/RedDotManager.h"
#include "state/account/TalkInfo.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "support/game/TapsTest.h"
#include "tables/heroes/Character_LikeAbility_Table.h"
#include "tables/heroes/LikeAbility_Level_Table.h"
#include "tables/screens/RedDot_Table.h"
#include "tables/screens/SarnTalk_Room_Table.h"
#include "tables/screens/SarnTalk_Table.h"
#include "ui/SceneManager.h"
#include "ui/lists/UITab.h"

namespace {

TEST(BirthdayTest, CountsToTheNextOne) {
    // Calendar days count, not hours: from 22:00 on 28 December it is only 3 days and 2 hours to 1
    // January, yet the result is 4.
    EXPECT_EQ(DaysToBirthday({1, 1}, DateTime(2026, 12, 28, 22)), 4);
    EXPECT_EQ(DaysToBirthday({12, 31}, DateTime(2026, 12, 28)), 3);
    EXPECT_EQ(DaysToBirthday({12, 28}, DateTime(2026, 12, 28, 23)), 0);
    // 2027 has no 29 February, so the birthday falls on the 28th, one day after the 27th. In the
    // leap year 2028 it keeps its own date, one day after the 28th.
    EXPECT_EQ(DaysToBirthday({2, 29}, DateTime(2027, 2, 27)), 1);
    EXPECT_EQ(DaysToBirthday({2, 29}, DateTime(2028, 2, 28)), 1);
    // Without a birthday the answer is -1, as 0 already means today.
    EXPECT_EQ(DaysToBirthday({}, DateTime(2026, 12, 28)), -1);
}

class MessengerTest : public TapsTest {
protected:
    void SetUp() override {
        TapsTest::SetUp();
        ASSERT_TRUE(GoToLobby());
        Rest();
    }
    void Open() {
        Taps({"OnClickSarnTalk"});
        Pass(1);
    }
    template <class Cell>
    static std::vector<Cell*> Shown() {
        // The messenger has to be open, since its screen is used without a check. Sorting by
        // DataIndex makes front() the first record of the list, whatever order the objects have in
        // the hierarchy.
        auto cells =
            UIManager::Instance()->GetUI<UISarnTalk>()->GetObject().template GetAllInChildren<Cell>(false);
        std::erase_if(cells, [](Cell* cell) { return !cell->ActiveInHierarchy(); });
        std::ranges::sort(cells, {}, &Cell::DataIndex);
        return cells;
    }
    void OpenRoom(const std::string& room) {
        // Goes straight to tab 1, the one with the rooms, and names the room, so that no test
        // depends on where its cell stands in the list.
        UIManager::Instance()->GetUI<UISarnTalk>()->ChangeTab(1, {{UIOption::Id, room}});
        Rest();
    }
    void Restart() {
        SignInAgain();
        // A failure here ends only Restart, and the calling test goes on.
        ASSERT_TRUE(GoToLobby());
        Rest();
    }
    static bool HasDot() {
        const auto* dot = RedDotManager::Instance()->Find("reddot_menu_talk", TalkDotKey());
        // A dot that isn't registered at all counts as dark.
        return dot && dot->Value > 0;
    }
    static std::vector<bool> LitTabs() {
        std::vector<bool> lit;
        for (const auto& tab : Place("uiTabMenu")->GetAllInChildren<UITab>())
            lit.push_back(tab->GetObject().FindDescendant("reddot")->ActiveSelf());
        return lit;
    }
    static int TalkDotKey() {
        const auto* kind = TableManager::Instance()->RedDot_Table()["reddot_menu_talk"];
        return RedDotManager::KeyOf(*kind, kind->rd_index, 0);
    }
    static std::string Read(const std::string& room) { return State().TalkInfo.GetHistory(room); }
    // As if the player had read all rooms but one to their ends.
    void ReadAllBut(const std::string& left) {
        // The end of a room is the last line of the last conversation in its sequence. The restart
        // afterwards lets the client work out its dots afresh from these histories.
        const auto& lines = TableManager::Instance()->SarnTalk_Table();
        RestApiManager::Fields read;
        for (const auto& room : TableManager::Instance()->SarnTalk_Room_Table().DataArray())
            if (room.sarn_talk_id != left)
                read.Set(room.sarn_talk_id,
                         lines.GetTidsByChatGroupId(room.sarn_talk_sequence.back()).back());
        ASSERT_TRUE(Await(Session().RequestTalkSetData({}, read, {})));
        Restart();
    }
    // The first below the birthdays.
    static SarnTalkProfileCell& FirstFriend() {
        const std::string heading = ExtensionMethod::ToTableText("str_ui_talk_04");
        const auto cells = Shown<SarnTalkProfileCell>();
        // The heading stands on the first cell of its section, so the cell that shows it also
        // carries the first friend's name. The result is used without a check: the list of friends
        // has to be open with this heading among its cells.
        return **std::ranges::find_if(cells, [&](const SarnTalkProfileCell* cell) {
            return TextOf(cell->GetObject(), "systemMessageTmp") == heading;
        });
    }
    static std::string FirstName() { return TextOf(FirstFriend().GetObject(), "characterNameTmp"); }
    static void SortByAffection() {
        UIManager::Instance()
            ->GetUI<UISarnTalk>()
            ->GetObject()
            .GetInChildren<UISarnTalkProfileTab>()
            ->OnAlignValueChanged(1);
    }
    // What the card of the friend with the most affection says after its switch, in a new session.
    std::string OtherMessageOfTheBestFriend() {
        Restart();
        Open();
        // The order button isn't touched, so the list runs from the most affection to the least
        // and its first friend is the best one.
        SortByAffection();
        FirstFriend().OnClickCell();
        Taps({"OnClickSwitchingProfile"});
        return TextOf(UIManager::Instance()->GetUI<UISarnTalk>()->GetObject(), "statusMessageTmp");
    }
    // The card of the gift that is worth least, on the screen for gifts to Noa.
    Object& CheapestGift() {
        auto& screen = *UIManager::Instance()->Show<UIPopupGiveGift>({{UIOption::Tid, "CH_noa_01"}});
        Rest();
        auto gifts = screen.GetObject().GetAllInChildren<LikeabilityItemCell>(false);
        // The gifts stand with the dearest first, so the highest index is the cheapest. There has
        // to be at least one card. The reference belongs to the screen just shown, which is why
        // tests call this again after they have gone back to the lobby.
        return (*std::ranges::max_element(gifts, {}, &LikeabilityItemCell::DataIndex))->GetObject();
    }
};

TEST_F(MessengerTest, HeroesAreGreetedOncePerDayAndSortedByAffection) {
    Open();
    EXPECT_GE(Shown<SarnTalkProfileCell>().size(), 6u);
    const int before = State().LikeAbilityinfo.LeftTouchCount();
    auto* cell = Shown<SarnTalkProfileCell>().front();
    cell->OnClickDailyLikeAbilityButton();
    // The second tap comes before a frame has passed, and both together may use up only one
    // greeting.
    cell->OnClickDailyLikeAbilityButton();
    Rest();
    EXPECT_EQ(State().LikeAbilityinfo.LeftTouchCount(), before - 1);
    // By now the first greeting is settled, so this tap is turned down because the hero has had
    // his for today.
    cell->OnClickDailyLikeAbilityButton();
    ExpectToast("str_ui_talk_15");
    // Goes on until the greetings run out, which takes more heroes than there are greetings. The
    // first hero is among them again and costs nothing.
    for (auto* other : Shown<SarnTalkProfileCell>()) {
        other->OnClickDailyLikeAbilityButton();
        Settle();
    }
    ExpectToast("str_ui_talk_14");
    EXPECT_EQ(State().LikeAbilityinfo.LeftTouchCount(), 0);
    ExpectSameAfterSignIn();

    // The full number has to be back on the next day.
    Skip(TimeSpan::FromDays(1));
    SignInAgain();
    EXPECT_EQ(State().LikeAbilityinfo.LeftTouchCount(), before);
}

TEST_F(MessengerTest, ALookIntoTheBagDuringTheIntroEndsIt) {
    EXPECT_TRUE(Tap("OnClickSarnTalk"));
    Settle();
    // Two frames are too few for the intro to end, so the key arrives in the middle of it.
    Frames(2);
    PressKey(KeyCode::I);
    Rest();
    EXPECT_TRUE(InSight("UIInventory"));
    PressKey(KeyCode::Escape);
    Rest();
    // This tap is the real check: the button can be reached only if the messenger is back and no
    // intro lies over it.
    Taps({"OnClickAscendingButton"});
}

TEST_F(MessengerTest, FriendsAreSortedByNameOrAffectionBothWays) {
    // Puts Shion ahead of the others in affection, so that one end of that order is known.
    ASSERT_TRUE(Await(Session().AddExpLikeAbility("CH_shion_01", "touch", std::nullopt)));
    Open();
    const std::string last = FirstName();
    Taps({"OnClickAscendingButton"});
    // The list starts with the last name on top, and the first tap turns it round. The direction
    // stays when the sorting changes, so Shion, who has the most affection, comes first only after
    // the second tap.
    EXPECT_LT(FirstName(), last);
    SortByAffection();
    EXPECT_NE(FirstName(), "Shion");
    Taps({"OnClickAscendingButton"});
    EXPECT_EQ(FirstName(), "Shion");
}

TEST_F(MessengerTest, AGiftBringsWhatWasSeenBefore) {
    Object& gift = CheapestGift();
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(EventSystem::Current()->Tap(*gift.Find("plusButtonObject")));
    const Object& screen = UIManager::Instance()->GetUI<UIPopupGiveGift>()->GetObject();
    // The forecast for three chosen gifts, taken before they are given. Afterwards the same label
    // shows the real value and has to read the same.
    const std::string seen = TextOf(screen, "likeExpTmp");
    Taps({"OnClickGiveGiftButton"});
    EXPECT_EQ(TextOf(screen, "likeExpTmp"), seen);
    // Three gifts bring 90 points, leave 47 of the day's 50, and leave 2 of the 5 that the player
    // starts with.
    EXPECT_EQ(State().LikeAbilityinfo.GetData("CH_noa_01")->CumulativeExp, 90);
    EXPECT_EQ(State().LikeAbilityinfo.GetData("CH_noa_01")->LeftGiftCount(), 47);
    EXPECT_EQ(State().GetAmount("i_like_gift_01"), 2);
}

// Minus hides under the finger with the last gift, and is never let go.
TEST_F(MessengerTest, HeldMinusTakesBackNothingThatIsChosenLater) {
    Object& gift = CheapestGift();
    EXPECT_TRUE(EventSystem::Current()->Tap(*gift.Find("plusButtonObject")));
    // The first step of the held button already brings the choice from 1 to 0. If the hold went on
    // after the button has hidden, it would eat up the automatic choice that follows.
    TouchFor(MiddleOf(*gift.Find("minusButtonObject")), 1);
    EXPECT_EQ(TextOf(gift, "selectedCountTmp"), "0");
    Taps({"OnClickAutoSelectButton"});
    EXPECT_NE(TextOf(gift, "selectedCountTmp"), "0");
}

TEST_F(MessengerTest, GiftsSlideOutBeforeAnythingElseCloses) {
    Open();
    Taps({"OnClickCell", "OnClickGiveGift"});
    ASSERT_TRUE(InSight("UIPopupGiveGift"));
    // Each frame lasts only 0.02 s, so the second Escape arrives while the gifts are still sliding
    // out. It must neither cut that short nor reach the messenger below.
    for (int i = 0; i < 2; ++i) {
        InputEvents::Key(KeyCode::Escape, true);
        Frames(1, 0.02f);
        InputEvents::Key(KeyCode::Escape, false);
        Frames(1, 0.02f);
        EXPECT_TRUE(InSight("UIPopupGiveGift"));
    }
    Rest();
    EXPECT_FALSE(InSight("UIPopupGiveGift"));
    ASSERT_TRUE(InSight("UISarnTalk"));
    PressKey(KeyCode::Escape);
    EXPECT_FALSE(InSight("UISarnTalk"));
}

TEST_F(MessengerTest, AfterFiftyGiftsMoreCostJade) {
    Give({{"i_like_gift_01", 60}});
    const ItemEntries fifty{CountedItem("i_like_gift_01", 50)};
    // Uses up all 50 gifts of the day at once. Of the 65 in the bag 15 are left, so it is the
    // limit that stops the next one and not an empty bag.
    ASSERT_TRUE(Await(Session().AddExpLikeAbility("CH_noa_01", "gift", fifty)));
    const int jade = State().GetAmount("i_cash");
    // Takes all jade away, so that the reset further down can't be paid at first.
    Edit([&](server::Player& player) { player.Pay("i_cash", jade); });
    ASSERT_TRUE(GoToLobby());
    Object& gift = CheapestGift();
    EXPECT_TRUE(EventSystem::Current()->Tap(*gift.Find("plusButtonObject")));
    // The client has to turn both buttons down by itself. The number of requests shows that it
    // doesn't even ask the server.
    const int sent = peer->CountOf("likeability/addexp");
    for (const char* button : {"OnClickGiveGiftButton", "OnClickAutoSelectButton"}) {
        Taps({button});
        ExpectToast("str_ui_talk_gifts_over");
    }
    EXPECT_EQ(TextOf(gift, "selectedCountTmp"), "1") << "the choice has to stay";
    EXPECT_EQ(peer->CountOf("likeability/addexp"), sent);

    Taps({"OnClickResetButton", "OnClickOk"});
    ExpectToast("str_ui_shop_failed_enoughgoods");
    // Lack of jade, too, is noticed before anything is sent.
    EXPECT_EQ(peer->CountOf("likeability/reset"), 0);
    Give({{"i_cash", 60}});
    ASSERT_TRUE(GoToLobby());
    // Called only to open the gift screen again, as the way to the lobby has closed it.
    CheapestGift();
    Taps({"OnClickResetButton", "OnClickOk"});
    // The reset takes 50 of the 60 jade and gives back all 50 gifts of the day.
    EXPECT_EQ(State().GetAmount("i_cash"), 10);
    EXPECT_EQ(State().LikeAbilityinfo.GetData("CH_noa_01")->LeftGiftCount(), 50);
    EXPECT_TRUE(InSight("UIPopupGiveGift"));
}

TEST_F(MessengerTest, TheAutomaticChoiceKeepsToWhatAHeroTakes) {
    Give({{"i_like_gift_01", 300}});
    Edit([](server::Player& player) {
        // 47 gifts are already given today, so only 3 of the day's 50 are left, however many are
        // in the bag.
        player.Section("likeabilityinfo")["CH_noa_01"].Set("GC", 47);
        player.Section("likeabilityinfo")["CH_noa_01"].Set("L", 4);
    });
    ASSERT_TRUE(GoToLobby());
    Object& gift = CheapestGift();
    Taps({"OnClickAutoSelectButton"});
    EXPECT_EQ(TextOf(gift, "selectedCountTmp"), "3");
    Taps({"OnClickGiveGiftButton"});
    // The server agrees with the client's count, or it would have sent a message.
    EXPECT_FALSE(ServerMessage());

    const auto& levels = TableManager::Instance()->LikeAbility_Level_Table();
    const int highest = levels.GetMaxLevel();
    // Puts Noa one point below the highest level, with the day's gifts untouched. A single gift is
    // now enough, so it is the level and not the daily limit that ends the automatic choice at 1.
    Edit([&](server::Player& player) {
        auto affection = player.Section("likeabilityinfo")["CH_noa_01"];
        affection.Set("GC", 0);
        affection.Set("L", highest - 1);
        affection.Set("E", levels.GetExpByLevel(highest - 1) - 1);
        affection.Set("CE", levels.GetTotalExpByLevel(highest) - 1);
    });
    ASSERT_TRUE(GoToLobby());
    Object& other = CheapestGift();
    Taps({"OnClickAutoSelectButton"});
    EXPECT_EQ(TextOf(other, "selectedCountTmp"), "1");
    // Another try adds nothing, and says why.
    Taps({"OnClickAutoSelectButton"});
    ExpectToast("str_ui_talk_gift_highest");
    EXPECT_EQ(TextOf(other, "selectedCountTmp"), "1");
    Taps({"OnClickGiveGiftButton"});
    EXPECT_EQ(State().LikeAbilityinfo.GetData("CH_noa_01")->Level, highest);
    // Closes the result of the level-up, which lies over the gift screen.
    PressKey(KeyCode::Escape);
    Rest();
    // At the highest level more gifts would be of no use, so the reset is refused before it asks
    // for confirmation.
    Taps({"OnClickResetButton"});
    ExpectToast("str_ui_talk_gift_highest");
}

TEST_F(MessengerTest, GiftsRaiseAffectionAndMoreCanBeBought) {
    Give({{"i_like_gift_01", 60}, {"i_cash", 100}});
    Open();
    // Nothing is chosen yet, so the last of these taps brings only a toast.
    Taps({"OnClickCell", "OnClickGiveGift", "OnClickGiveGiftButton"});
    ExpectToast("str_ui_talk_24");
    Taps({"OnClickAutoSelectButton", "OnClickGiveGiftButton"});
    EXPECT_TRUE(InSight("UILikeabilityUpResultInfo"));
    PressKey(KeyCode::Escape);
    Rest();
    EXPECT_TRUE(InSight("UIPopupGiveGift"));
    // 60 are given to the player on top of the 5 that he starts with, so anything below 65 means
    // that gifts were spent.
    EXPECT_LT(State().GetAmount("i_like_gift_01"), 65);
    ExpectSameAfterSignIn();
}

TEST_F(MessengerTest, AChatIsAnsweredLeftTakenUpAndRewardedOnce) {
    Open();
    OpenRoom("room_noa");
    Pass(1);
    ASSERT_TRUE(Tap("userChoice1Button"));
    Pass(1);
    // Options count from 0: the first button is stored as 0, the second as 1.
    EXPECT_EQ(State().TalkInfo.GetOptionData("talk_noa_01_03"), 0);
    PressKey(KeyCode::Escape);
    Rest();
    Restart();
    // Eleven characters are just "talk_noa_01". How far the conversation got before he left
    // doesn't matter, only that the server remembers it.
    EXPECT_EQ(Read("room_noa").substr(0, 11), "talk_noa_01");

    const int gifts = State().GetAmount("i_like_gift_01");
    Open();
    OpenRoom("room_noa");
    // No button is tapped here: the earlier answer is kept, and the conversation runs on to its
    // last line by itself.
    EXPECT_TRUE(WaitFor([] { return Read("room_noa") == "talk_noa_01_07"; }, 20));
    Rest();
    PressKey(KeyCode::Escape);
    Rest();
    // The first Escape may only have closed something that lay over the messenger, so the second
    // is pressed just when it is still there.
    if (InSight("UISarnTalk")) PressKey(KeyCode::Escape);
    Rest();
    EXPECT_EQ(State().GetAmount("i_like_gift_01"), gifts + 1);
    Restart();
    // The finished conversation isn't played again; the room goes on with the next one.
    Open();
    OpenRoom("room_noa");
    Pass(1);
    // The next conversation makes him think before it asks.
    EXPECT_FALSE(Tap("userChoice2Button"));
    EXPECT_TRUE(Tap("OnClickThinkButton"));
    Pass(1);
    EXPECT_TRUE(Tap("userChoice2Button"));
    Pass(1);
    EXPECT_EQ(State().TalkInfo.GetOptionData("talk_noa_02_04"), 1);
}

TEST_F(MessengerTest, ARefusedAnswerIsAskedForAgain) {
    Open();
    OpenRoom("room_noa");
    Pass(1);
    bool refuses = true;
    // Swaps the player's answer for an option that the server doesn't know. The request still goes
    // through the real server code, so the refusal is a genuine one.
    peer->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
        server::Request asked = request;
        if (refuses && request.path.ends_with("talk/setdata")) asked.form.Set("options", "{\"nothing\":0}");
        answer(peer->Ask(asked));
    };
    ASSERT_TRUE(Tap("userChoice1Button"));
    Pass(1);
    // The client must not keep an answer that the server has refused, or the question couldn't be
    // asked again.
    EXPECT_FALSE(State().TalkInfo.TryGetOptionData("talk_noa_01_03"));
    // Changed before the notice is closed, so that whatever is sent from then on gets through.
    refuses = false;
    Taps({"OnClickOk"});
    ASSERT_TRUE(Tap("userChoice1Button"));
    Pass(1);
    EXPECT_EQ(State().TalkInfo.GetOptionData("talk_noa_01_03"), 0);
}

TEST_F(MessengerTest, AQuestionLightsTheLobbyUntilItIsAnswered) {
    // With all other rooms read to their ends, only the question in this one can light anything.
    ReadAllBut("room_noa");
    Open();
    OpenRoom("room_noa");
    Pass(1);
    PressKey(KeyCode::Escape);
    Rest();
    // The question has been shown but not answered, and leaving the messenger doesn't put out the
    // dot.
    EXPECT_TRUE(HasDot());
    Restart();
    EXPECT_TRUE(HasDot());

    Open();
    // Only the middle tab, the one with the rooms, is lit.
    EXPECT_THAT(LitTabs(), testing::ElementsAre(false, true, false));
    UIManager::Instance()->GetUI<UISarnTalk>()->OnClickTab(1);
    const auto rooms = Shown<SarnTalkRoomGroupCell>();
    // Looks at the same cells again at each call, so it sees the dot go out without a new list.
    const auto litRooms = [&] {
        return std::ranges::count_if(
            rooms, [](auto* room) { return room->GetObject().FindDescendant("reddot")->ActiveSelf(); });
    };
    EXPECT_EQ(litRooms(), 1);
    OpenRoom("room_noa");
    Pass(1);
    ASSERT_TRUE(Tap("userChoice1Button"));
    Pass(1);
    EXPECT_EQ(litRooms(), 0) << "the conversation itself goes on";
    UIManager::Instance()->GetUI<UISarnTalk>()->OnClickTab(2);
    EXPECT_THAT(LitTabs(), testing::Each(false));
    PressKey(KeyCode::Escape);
    Rest();
    EXPECT_FALSE(HasDot());
    Restart();
    EXPECT_FALSE(HasDot());
}

TEST_F(MessengerTest, WhoLeavesWhileAnAnswerIsSavedHasGivenIt) {
    ReadAllBut("room_noa");
    Open();
    OpenRoom("room_noa");
    Pass(1);
    // Holds back the first request until the test calls it. Later ones find it filled and pass at
    // once.
    std::function<void()> arrive;
    peer->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
        const auto pass = [this, request, answer] { answer(peer->Ask(request)); };
        arrive ? pass() : void(arrive = pass);
    };
    ASSERT_TRUE(Tap("userChoice2Button"));
    EXPECT_TRUE(WaitFor([&] { return arrive != nullptr; }, 5));
    // Leaves while the server hasn't seen the answer yet. The reply then meets a closed screen,
    // and history and dot still have to follow it.
    UIManager::Instance()->GetUI<UISarnTalk>()->Close();
    Frames(2);
    arrive();
    Rest();
    EXPECT_EQ(Read("room_noa"), "talk_noa_01_03");
    EXPECT_FALSE(HasDot());
    EXPECT_TRUE(Tap("OnClickSarnTalk"));
    Frames(2);  // it still shows its intro
    PressKey(KeyCode::Escape);
    Frames(2);
    // Leaving during the intro must not block the way back in.
    EXPECT_TRUE(Tap("OnClickSarnTalk"));
}

// Whatever comes in between, the conversation is read to its end in the next visit and pays once.
TEST_F(MessengerTest, AChatStandsWhateverHappensAtAnyMoment) {
    // Any request answered with 401 throws the player out, so one is sent on purpose. The answers
    // are set right again before the wait for the title, which needs a working server.
    const auto loseSession = [this] {
        peer->GoBetween = [](const server::Request&, const TestServer::Answer& answer) {
            answer({401, R"({"message": "Verification Failed.", "status": 401})"});
        };
        Session().RequestTalkGetData();
        EXPECT_TRUE(WaitFor([] { return SceneManager::Current() == SceneState::IntroScene; }));
        peer->GoBetween = {};
        EXPECT_TRUE(WaitFor([] { return World::Current().Find("OnClickAllProvisionAgree") != nullptr; }, 40));
    };
    const auto loseServer = [this] {
        // An empty answer stands for a broken connection. Closing the messenger may or may not
        // send something, so the alert is waited for but not demanded.
        peer->GoBetween = [](const server::Request&, const TestServer::Answer& answer) { answer({}); };
        UIManager::Instance()->GetUI<UISarnTalk>()->Close();
        if (WaitFor([] { return ServerMessage().has_value(); }, 3))
            ServerCanvas::Current()->OpenAlert()->OnClickOk();
    };
    const auto beginDay = [this] {
        // The new day is announced with a notice, and confirming it takes the player out of the
        // messenger to the lobby.
        State().InvokeResetTimeEvent(true);
        Settle();
        EXPECT_TRUE(WaitFor([] { return Tap("OnClickOk"); }, 3));
        EXPECT_TRUE(WaitFor([] { return InSight("UILobby") && !InSight("UISarnTalk"); }, 3));
    };
    const auto answersAndReads = [](float seconds) {
        return WaitFor(
            [] {
                // Taps at every look, whether the question is there or not, so it doesn't matter
                // if the answer was already given before the interruption.
                Tap("userChoice1Button");
                return Read("room_noa") == "talk_noa_01_07";
            },
            seconds);
    };
    const std::pair<const char*, std::function<void()>> events[] = {
        {"session", loseSession}, {"server", loseServer}, {"day", beginDay}};
    // Three events at four moments make twelve runs, from just after the room opens to 5 s into
    // the conversation.
    for (const auto& [name, happens] : events)
        for (const float moment : {0.1f, 0.6f, 1.2f, 5.0f}) {
            SCOPED_TRACE(fmt::format("{} after {} s", name, moment));
            // Clears histories, options and the list of rewarded talks, so that each run starts
            // the conversation anew and can be paid again.
            Edit([](server::Player& player) {
                player.Section("talkinfo").Set("H", server::JsonObject());
                player.Section("talkinfo").Set("O", server::JsonObject());
                player.Private("talks").Set("rewarded", server::Texts());
            });
            ASSERT_TRUE(GoToLobby());
            const int gifts = State().GetAmount("i_like_gift_01");
            Open();
            OpenRoom("room_noa");
            // Used only to let the chat run for that long, so its result is of no interest here.
            answersAndReads(moment);
            happens();
            // Losing the server leaves its dead answers in place, and signing in would fail with
            // them.
            peer->GoBetween = {};
            Restart();
            Open();
            OpenRoom("room_noa");
            EXPECT_TRUE(answersAndReads(20));
            Rest();
            // Exactly one more: the interruption neither swallows the reward nor doubles it.
            EXPECT_EQ(State().GetAmount("i_like_gift_01"), gifts + 1);
            UIManager::Instance()->GetUI<UISarnTalk>()->Close();
            Rest();
        }
}

TEST_F(MessengerTest, AChatIsThereAgainAfterAnotherScreen) {
    Open();
    OpenRoom("room_noa");
    // Looks the open room up at each call, as the list may have been filled anew after another
    // screen.
    const auto room = [] {
        const auto rooms = Shown<SarnTalkRoomGroupCell>();
        const auto isOpen = [](const auto* cell) { return cell->Record()->IsSelected; };
        return (*std::ranges::find_if(rooms, isOpen))->Record();
    };
    Pass(1);
    ASSERT_TRUE(Tap("userChoice1Button"));
    Pass(0.5f);
    EXPECT_EQ(room()->PreviewMessageId, "str_talk_noa_01_03_01") << "the list doesn't run ahead of the chat";
    Pass(3.5f);
    // Noted once the chat has gone on for a while. Coming back may show more lines than this, as
    // the conversation continues, but not fewer.
    const std::size_t lines = Shown<SarnTalkChatCell>().size();
    // The second look makes sure that coming back once doesn't spoil the next time.
    for (int looks = 0; looks < 2; ++looks) {
        UIManager::Instance()->Show<UIStore>();
        Rest();
        PressKey(KeyCode::Escape);
        Rest();
        ASSERT_TRUE(InSight("UISarnTalk"));
        ASSERT_FALSE(Shown<SarnTalkRoomGroupCell>().empty());
        EXPECT_GE(Shown<SarnTalkChatCell>().size(), lines);
    }

    // Read to the end, the room needs nobody.
    EXPECT_TRUE(WaitFor([&] { return room()->PreviewMessageId == "str_talk_noa_01_07"; }));
    EXPECT_FALSE(room()->IsReddotOn);
}

TEST_F(MessengerTest, AStoryOfTheChatBecomesAMemory) {
    // Without this the story would be skipped, and the test needs it to play.
    world.Find("StorySkipper")->Destroy();
    const auto& lines = TableManager::Instance()->SarnTalk_Table();
    Give({{"i_like_gift_03", 20}});
    ASSERT_TRUE(Await(
        Session().AddExpLikeAbility("CH_noa_01", "gift", ItemEntries{CountedItem("i_like_gift_03", 12)})));
    // Sets the room to the end of the second conversation, so that opening it starts the third,
    // which leads to the story.
    const std::string before = lines.GetTidsByChatGroupId("talk_noa_02").back();
    ASSERT_TRUE(Await(Session().RequestTalkSetData({}, {{"room_noa", before}}, {})));
    Open();
    OpenRoom("room_noa");
    Pass(1);
    ASSERT_TRUE(Tap("userChoice1Button"));
    EXPECT_TRUE(WaitFor([] { return Tap("OnClickGoStoryButton"); }, 20));
    // A hasty second tap. Whether it hits anything doesn't matter, but it must not bring up a
    // toast.
    Tap("OnClickGoStoryButton");
    EXPECT_FALSE(UIManager::Instance()->GetObject().GetInChildren<UIToastMessage>(false));
    const auto playing = [] { return GameManager::Instance()->IsStoryActive(); };
    EXPECT_TRUE(WaitFor(playing, 5));
    EXPECT_TRUE(WaitFor(
        [&] {
            // Chooses the first option where there is one and otherwise taps on, until the story
            // is over.
            if (!Tap("optionButton0")) Tap("OnClickTouchArea");
            return !playing();
        },
        200));
    Rest();
    EXPECT_TRUE(State().LikeAbilityinfo.IsClearMemorial("memorial_noa_01_1"));
    // Back from the story, the chat goes on in the conversation that led to it.
    EXPECT_TRUE(WaitFor([] { return Read("room_noa").starts_with("talk_noa_03"); }, 20));

    EXPECT_EQ(OtherMessageOfTheBestFriend(), ExtensionMethod::ToTableText("str_talk_status_noa_02"));
    Taps({"OnClickMemorial"});
    auto* memory =
        UIManager::Instance()->GetUI<UIPopupMemorial>()->GetObject().GetInChildren<MemorialStageCell>(false);
    ASSERT_TRUE(memory);
    // A reference, so each look below reads the current value: the mark lights up at the tap and
    // is dark again once the story plays.
    const float& light = memory->GetObject().FindDescendant("Mark")->Get<CanvasGroup>()->alpha;
    EXPECT_TRUE(EventSystem::Current()->Tap(memory->GetObject()));
    EXPECT_TRUE(WaitFor([&] { return light == 1; }, 1));
    EXPECT_TRUE(WaitFor(playing, 5));
    Frames(1);
    EXPECT_EQ(light, 0);
}

TEST_F(MessengerTest, FriendsWithoutAMemorialHaveASecretMessageToo) {
    Give({{"i_hero_CH_bangno_01", 1}, {"i_like_gift_03", 16}});
    const auto give = [&](int gifts) {
        ASSERT_TRUE(Await(Session().AddExpLikeAbility("CH_bangno_01", "gift",
                                                      ItemEntries{CountedItem("i_like_gift_03", gifts)})));
    };
    // One gift isn't enough: the card still shows the first message, with a toast about what is
    // missing. The other 15 bring the total to 16 and unlock the second.
    give(1);
    EXPECT_EQ(OtherMessageOfTheBestFriend(), ExtensionMethod::ToTableText("str_talk_status_bangno_01"));
    ExpectToast("str_ui_character_likeability_unlock_05");
    EXPECT_FALSE(Sees("OnClickMemorial", "UISarnTalk"));
    give(15);
    EXPECT_EQ(OtherMessageOfTheBestFriend(), ExtensionMethod::ToTableText("str_talk_status_bangno_02"));
}

TEST_F(MessengerTest, WhoJoinsElsewhereIsAFriendAtOnceAndTheOpenCardStays) {
    Open();
    // Puts the names in rising order, in which the hero who joins later doesn't take the first
    // place.
    Taps({"OnClickAscendingButton"});
    FirstFriend().OnClickCell();
    const std::string first = FirstName();
    const std::string before = Says("UISarnTalk", "characterCountTmp");
    UIManager::Instance()->Show<UIStore>();
    // Joins while the store covers the messenger, so the list has to notice it on the way back,
    // without a new sign-in.
    Edit([](server::Player& player) { player.AddHero("CH_zuvuze_01"); });
    Rest();
    PressKey(KeyCode::Escape);
    Rest();
    EXPECT_NE(Says("UISarnTalk", "characterCountTmp"), before);
    EXPECT_EQ(FirstName(), first);
    // The open card belongs to the same friend as before, although the list has been filled anew.
    EXPECT_EQ(Says("uiTalkProfile", "nameTmp"), first);
}

TEST_F(MessengerTest, OnlyTheBirthdaySectionCountsTheDays) {
    const auto& birthdays = TableManager::Instance()->Character_LikeAbility_Table();
    // Moves the clock to Noa's birthday, so that at least one friend stands in the birthday
    // section.
    Skip(TimeSpan::FromDays(
        DaysToBirthday(birthdays["CH_noa_01"]->birthday_date, ExtensionMethod::ServerNow())));
    // With all heroes in the list it is long enough to scroll the birthday section out of sight.
    Edit([&](server::Player& player) {
        for (const auto& hero : birthdays.DataArray()) player.AddHero(hero.tid);
    });
    Restart();
    Open();
    EXPECT_EQ(Says("UISarnTalk", "characterBirthdayTmp"), "B - day");
    // Pulls the list up until only the ordinary friends are left. None of their cells may show a
    // count of days.
    for (int pull = 0; pull < 4; ++pull) Drag({500, 200}, {500, 900});
    EXPECT_FALSE(Sees("characterBirthdayTmp", "UISarnTalk"));
}

}  // namespace
