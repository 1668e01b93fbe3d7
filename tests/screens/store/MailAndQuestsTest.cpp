/*
 * Plays through the mailbox and the quest lists as a player would, and checks the state after each
 * claim. Tests prepare letters or progress by editing the server's player and then go to the
 * lobby, where the screens are opened on the new data. Cells are fetched again after a claim,
 * because claiming takes letters out of the list and reorders quests. The player begins with three
 * letters, which the expected counts include. Server refusals, a full bag and a shifted clock are
 * brought about on purpose to reach the less common paths.
 */
#include "engine/input/Input.h"
#include "engine/ui/InputField.h"
#include "engine/window/Screen.h"
#include "screens/contents/events/EventQuestCell.h"
#include "screens/crafting/UIUseCookPopup.h"
#include "screens/store/OffersTest.h"
#include "screens/store/StoreCells.h"
#include "screens/store/daily/PostCell.h"
#include "screens/store/daily/QuestCell.h"
#include "state/account/PostInfo.h"
#include "state/events/EventInfo.h"
#include "state/quests/QuestBase.h"
#include "tables/items/Store_Table.h"
#include "ui/cells/ItemCell.h"
#include "ui/lists/RecycleScroll.h"

namespace {

class MailAndQuestsTest : public OffersTest {
protected:
    // A failed assertion in here ends only this helper, not the test that called it. The letters
    // come on top of those the player already has.
    void WriteLetters(int count, const std::string& rewardGroup = "reward_quest_event") {
        Edit([&](server::Player& player) {
            for (int i = 0; i < count; ++i) player.Mail("post_reward", rewardGroup);
        });
        ASSERT_TRUE(GoToLobby());
    }
    static int Waiting() { return State().PostInfo.ActivateCount; }
};

TEST_F(MailAndQuestsTest, LettersGiveWhatTheyShowInOneListOfRewards) {
    Taps({"OnClickPost"});
    const auto letters = Cells<PostCell>("UIPost");
    ASSERT_EQ(letters.size(), 3u);
    server::Goods promised, held;
    // Letters may share an item, so amounts are summed by item before they are compared with the
    // state.
    for (const PostCell* letter : letters)
        for (const auto& [tid, amount] : letter->Record()->Items) promised[tid] += amount;
    EXPECT_EQ(promised.size(), 4u);
    // The amounts held must be noted before the letters are received, as the check afterwards is
    // for held plus promised.
    for (const auto& [tid, amount] : promised) held[tid] = State().GetAmount(tid);

    Taps({"receiveButton"});
    EXPECT_TRUE(CloseRewards());
    for (const auto& [tid, amount] : promised) EXPECT_EQ(State().GetAmount(tid), held[tid] + amount) << tid;
    EXPECT_TRUE(Cells<PostCell>("UIPost").empty());
    // With the list empty the dimmed button takes the place of the active one and answers with a
    // message.
    Taps({"rewardDimmed"});
    ExpectToast("str_ui_post_receive_deny_06");
    Taps({"Log"});
    EXPECT_EQ(Cells<PostCell>("UIPost").size(), 3u);
    EXPECT_EQ(Says("UIPost", "postCountTMP"), "3/100");
    ExpectSameAfterSignIn();
}

TEST_F(MailAndQuestsTest, ACouponsLetterLiesInTheMailboxFromWhichThePlayerCame) {
    Taps({"OnClickPost", "OnClickMenu", "ShowSetting", "OtherTab", "OnClickCoupon"});
    Of("UISetting").Find("uiInputCouponPopup")->GetInChildren<InputField>()->SetText("MOONFEAST");
    // The second use of the same code must be turned down, and the mailbox below shows that it
    // brought no second letter: 3 + 1 = 4.
    Taps({"OnClickUseCoupon", "OnClickOk", "OnClickUseCoupon"});
    ExpectToast("str_option_use_coupon_08");
    // Closes the windows opened on top of the mailbox one by one, so that the mailbox itself is
    // what remains.
    for (int window = 0; window < 3; ++window) PressKey(KeyCode::Escape);
    Rest();
    ASSERT_EQ(Cells<PostCell>("UIPost").size(), 4u);
    EXPECT_EQ(Cells<PostCell>("UIPost")[0]->Record()->PostTid, "post_coupon");
    Taps({"receiveButton"});
    EXPECT_TRUE(CloseRewards());
    EXPECT_EQ(Waiting(), 0);
}

TEST_F(MailAndQuestsTest, TheWheelMovesTheLettersAlsoOverTheirRewards) {
    WriteLetters(12);
    Taps({"OnClickPost"});
    // The pointer is put over the letter's own list of rewards, which must not keep the wheel from
    // the list of letters around it.
    InputEvents::Mouse(MiddleOf(*Cells<PostCell>("UIPost").front()->GetObject().Find("scrollRect")));
    InputEvents::Wheel(-1);
    Frames(2);
    EXPECT_GT(UIManager::Instance()
                  ->GetUIByName("UIPost")
                  ->GetInChildren<RecycleScroll>()
                  ->ContentRect()
                  ->AnchoredPosition()
                  .y,
              10);
}

TEST_F(MailAndQuestsTest, WhatALetterHasBroughtShowsBeforeATapClosesIt) {
    Taps({"OnClickPost"});
    EXPECT_TRUE(Tap("receiveButton"));
    ASSERT_TRUE(WaitFor([] { return InSight("UIRewardList"); }));
    // The first tap comes after 0.45 and must leave the list open; the second comes after another
    // 0.45 and must close it. The comparison is turned round by isSeen: false expects the list in
    // sight, true expects it gone.
    for (const bool isSeen : {false, true}) {
        Pass(0.45f);
        TouchFor(Screen::Size() / 10.0f);
        EXPECT_NE(InSight("UIRewardList"), isSeen);
    }
}

// He opens a window, lacks what it takes, and goes to his mail by the menu.
TEST_F(MailAndQuestsTest, WhatALetterBringsIsAtHandInTheWindowThatWaits) {
    const auto taps = [this](const Component& cell) {
        EXPECT_TRUE(EventSystem::Current()->Tap(cell.GetObject()));
        Rest();
    };
    const auto choosesGoods = [&] {
        UIManager::Instance()->Show("UIStore", {{UIOption::Tid, std::string("store_general_01")}});
        Rest();
        // Any goods priced in gold will do, since gold is what the player is going to lack. The
        // return stops at the first match.
        for (const auto* cell : Cells<StoreItemCellDefault>("UIStore"))
            if (cell->Record()->storeData->material_01 == "i_gold") return taps(*cell);
    };
    const auto namesAClan = [&] {
        Taps({"OnClickClan", "OnClickGoClan", "OnClickCreateClan"});
        Of("UICreateClan").GetInChildren<InputField>()->SetText("Lanterns");
    };
    const auto choosesADish = [&] {
        GoTo("stage_main_01_01");
        Taps({"foodButton"});
        for (const auto* cell : Cells<UIUseCookItemCell>("UIUseCookPopup"))
            if (cell->Record()->Tid == "i_cook_bibimbap_01") return taps(*cell);
    };
    // Each entry has the window, the button that confirms in it, and the steps that open it with a
    // choice already made.
    const std::tuple<std::string, std::string, std::function<void()>> windows[] = {
        {"UIPopupStoreItemBuy", "OnClickBuyBtn", choosesGoods},
        {"UICreateClan", "OnClickCreateClan", namesAClan},
        {"UIUseCookPopup", "OnClickSubmit", choosesADish}};
    for (const auto& [window, answer, opens] : windows) {
        Edit([](server::Player& player) {
            const server::Goods letter{{"i_gold", 20000}, {"i_cook_bibimbap_01", 1}};
            // Takes away all the player has of both items, so the first confirmation has to fail
            // and only the letter can make the second succeed. It is repeated for each window
            // because the one before has spent or left some of them.
            for (const auto& [tid, amount] : letter) player.Pay(tid, player.Amount(tid));
            player.Mail("post_reward", letter);
        });
        ASSERT_TRUE(GoToLobby());
        opens();
        ASSERT_TRUE(InSight(window)) << window;
        TapsIn(window, answer);
        // The refused confirmation must leave the window open with its choice, as it is used again
        // after the mail.
        EXPECT_TRUE(InSight(window)) << window;
        Taps({"OnClickMenu", "Post", "receiveButton"});
        EXPECT_TRUE(CloseRewards());
        // Closes the mailbox and should bring back the waiting window, which must by then know of
        // the new amounts.
        PressKey(KeyCode::Escape);
        Rest();
        ASSERT_TRUE(InSight(window)) << window;
        EXPECT_FALSE(Sees("submitDimmedImage", window)) << "the dish can be eaten";
        TapsIn(window, answer);
        EXPECT_FALSE(InSight(window)) << window;
        // The outcome isn't checked, as a window may close without showing rewards.
        CloseRewards();
    }
}

TEST_F(MailAndQuestsTest, ARefusedBatchEndsTheRunAndKeepsWhatHasCome) {
    WriteLetters(42);
    const int gold = State().GetAmount("i_gold");
    Taps({"OnClickPost"});
    // Lets the first request through and refuses the second, so the run breaks off with one batch
    // received.
    peer->Refuse("userpost/getreward", 2);
    Taps({"receiveButton"});
    DismissRefusal();
    EXPECT_TRUE(CloseRewards());
    // A batch has 20 letters: the 3 older ones and 17 of the new, each with 250 gold.
    EXPECT_EQ(State().GetAmount("i_gold"), gold + 17 * 250) << "three older letters without gold go first";
    // There were 3 + 42 = 45 letters, and 45 - 20 = 25 are left.
    EXPECT_EQ(Waiting(), 25);

    Taps({"receiveButton"});
    EXPECT_TRUE(CloseRewards());
    EXPECT_EQ(Waiting(), 0);
    UIManager::Instance()->GetUIByName("UIPost")->Close(true);
    Rest();
    EXPECT_TRUE(InSight("UILobby"));
}

TEST_F(MailAndQuestsTest, TheLogHasTheNewestLetterOnTopHoweverManyCameAtOnce) {
    // With the first three these make 24 letters, more than one batch of 20, so the newest is
    // received in a later request than most.
    WriteLetters(20);
    Skip(TimeSpan::FromHours(2));
    WriteLetters(1);
    Taps({"OnClickPost"});
    // Its key is noted now because the letter leaves this list when it is received.
    const std::string newest = Cells<PostCell>("UIPost").at(0)->Record()->PostKey;
    Taps({"receiveButton"});
    EXPECT_TRUE(CloseRewards());
    Taps({"Log"});
    EXPECT_EQ(Cells<PostCell>("UIPost").at(0)->Record()->PostKey, newest);
}

// A letter of the evening, which is the next day for the server.
TEST_F(MailAndQuestsTest, LettersHaveTheDateOfThePlayersOwnClock) {
    // The offset has to be set before the skip, whose length is worked out from the local time.
    Clock::SetLocalOffset(TimeSpan::FromHours(2));
    Skip(DateTime(2026, 6, 4, 21, 0) - Clock::LocalNow());
    WriteLetters(1);
    Taps({"OnClickPost"});
    EXPECT_EQ(TextOf(Cells<PostCell>("UIPost").at(0)->GetObject(), "receivedTimeTMP"), "2026.06.04");
}

// Two letters of two frames each: one frame is new, and jade comes in place of the other three.
TEST_F(MailAndQuestsTest, AFrameThatThePlayerHasIsShownAsTheJadeThatComes) {
    const std::string frame = "i_edge_lantern";
    Edit([&](server::Player& player) {
        for (int i = 0; i < 2; ++i) player.Mail("post_reward", server::Goods{{frame, 2}});
    });
    ASSERT_TRUE(GoToLobby());
    const auto shown = [] {
        std::vector<std::string> tiles;
        // Tiles that are switched off are passed over, so only what the player sees is compared.
        for (ItemCell* tile : Cells<PostCell>("UIPost").at(0)->GetObject().GetAllInChildren<ItemCell>())
            if (tile->ActiveSelf()) tiles.push_back(TextOf(tile->GetObject(), "rewardAmountTMP"));
        return tiles;
    };
    const int jade = State().GetAmount("i_free_cash");
    Taps({"OnClickPost"});
    // One of the two frames is new and the other turns into 25 jade.
    EXPECT_THAT(shown(), testing::ElementsAre("x1", "x25"));
    Taps({"OnClickCell"});
    EXPECT_TRUE(CloseRewards());
    EXPECT_EQ(State().GetAmount("i_free_cash"), jade + 25);
    // The second letter is now on top. Its frames are both owned already, so it must change from a
    // frame and jade to 2 x 25 = 50 jade.
    EXPECT_THAT(shown(), testing::ElementsAre("x50"));
    Taps({"OnClickCell"});
    EXPECT_TRUE(CloseRewards());
    EXPECT_EQ(State().GetAmount("i_free_cash"), jade + 75);
}

TEST_F(MailAndQuestsTest, AFullBagKeepsEquipmentInTheMailbox) {
    Edit([&](server::Player& player) {
        while (player.Section("equipmentinfo").Keys().size() < 320) player.AddPiece("equip_01_aries_t0");
        player.Mail("post_reward", "reward_quest_event");
        server::Record letters = player.Section("postinfo")["PL"]["post_reward"];
        letters[letters.Keys().front()]["IL"].Set("equip_01_aries_t0", 1);
    });
    ASSERT_TRUE(GoToLobby());
    const int waiting = Waiting();
    Taps({"OnClickPost", "receiveButton"});
    ExpectToast("str_ui_post_receive_deny_03");
    // The count stays the same, so the refusal holds back the whole lot and not just the letter
    // with equipment.
    EXPECT_EQ(Waiting(), waiting);
}

TEST_F(MailAndQuestsTest, QuestsGuideThroughTheDay) {
    // Puts the account so close to its next level that the experience of the first quest carries
    // it over.
    Edit([](server::Player& player) { player.AddAccountExp(119); });
    ASSERT_TRUE(GoToLobby());
    Taps({"OnClickQuest"});
    QuestCell& first = *Cells<QuestCell>("UIQuest").at(0);
    EXPECT_EQ(TextOf(first.GetObject(), "questTitle"), "Here I am");
    Press(first.GetObject(), "receiveBtn");
    Settle();
    EXPECT_TRUE(InSight("UIPopupAccountLvUp"));
    EXPECT_EQ(Says("UIPopupAccountLvUp", "rewardAmountTMP"), "+20");
    TapsIn("UIPopupAccountLvUp(Clone)", "Close");
    EXPECT_TRUE(CloseRewards());
    EXPECT_EQ(State().EventInfo.GetPassData("pass_character_01")->CumulativeExp, 10);
    // Nothing else can be claimed yet, so the button for all is dimmed.
    Taps({"allBtnDimd"});
    ExpectToast("str_quest_claim_deny_01");

    Win({"stage_main_01_01", "stage_main_01_01", "stage_main_01_01"});
    // Shows the list again so that it takes in the progress of the three wins.
    UIManager::Instance()->GetUIByName("UIQuest")->Show({});
    const auto quests = Cells<QuestCell>("UIQuest");
    EXPECT_EQ(TextOf(quests.at(0)->GetObject(), "questTitle"), "Valley patrol");
    EXPECT_EQ(TextOf(quests.at(1)->GetObject(), "questTitle"), "Explorer 1");
    EXPECT_THAT(TextOf(quests.at(1)->GetObject(), "questSubTitle"), testing::EndsWith("1-1"));
    Taps({"OnClickRewardAll"});
    EXPECT_TRUE(CloseRewards());
    EXPECT_TRUE(State().GetQuestRewardTidsAll().empty());
    ExpectSameAfterSignIn();
}

TEST_F(MailAndQuestsTest, AFeatCountsUpToItsGoal) {
    Edit([](server::Player& player) {
        // Counts 100 towards a goal of 1; the cell must show the goal reached and not the surplus.
        player.CountQuests(Consts::QUEST_CONDITION_TYPE::CharacterLevel, "none", 100);
    });
    ASSERT_TRUE(GoToLobby());
    Taps({"OnClickQuest"});
    const auto quests = Cells<QuestCell>("UIQuest");
    const auto feat = std::ranges::find_if(quests, [](const QuestCell* cell) {
        return cell->Record()->QuestData->Tid == "quest_feat_level_01";
    });
    ASSERT_NE(feat, quests.end());
    EXPECT_EQ(TextOf((*feat)->GetObject(), "currentValue"), "1");
}

TEST_F(MailAndQuestsTest, AnEventHasQuestsOfItsOwn) {
    Win({"stage_main_01_01", "stage_main_01_01", "stage_main_01_01", "stage_main_01_01", "stage_main_01_01"});
    UIManager::Instance()->Show("UIEventQuest", {{UIOption::Tid, std::string("event_moon_quest")}});
    Rest();
    auto quests = Cells<EventQuestCell>("UIEventQuest");
    ASSERT_EQ(quests.size(), 5u);
    // Keeps the quest's id, since after the claim the first place belongs to another quest and the
    // claimed one must be last.
    const auto claimed = quests[0]->Record()->QuestData->Tid;
    Press(quests[0]->GetObject(), "acccptableIcon");
    Settle();
    EXPECT_TRUE(CloseRewards());
    EXPECT_EQ(Cells<EventQuestCell>("UIEventQuest").back()->Record()->QuestData->Tid, claimed);

    // An unknown event must still open the window, with nothing to claim in it.
    UIManager::Instance()->Show("UIEventQuest", {{UIOption::Tid, std::string("no_such_event")}});
    Taps({"allReciveDimed"});
    ExpectToast("str_quest_claim_deny_01");
}

}  // namespace
