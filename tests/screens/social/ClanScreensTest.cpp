/*
 * Plays a player's dealings with clans by tapping named buttons, with a test server behind `peer`
 * answering the game's requests. The tests then compare what the windows say, what the client's
 * state holds and sometimes how many requests were sent. Nearly every test starts in the lobby,
 * goes through OpenClans, and then joins a listed clan or founds its own. Time is moved by hand,
 * and the server's records can be edited behind the game's back, so acceptance, expulsion and
 * broken connections come when a test wants them. A window must be open before a helper presses
 * anything in it, so the order of the steps matters throughout.
 */
#include "engine/ui/InputField.h"
#include "engine/window/Screen.h"
#include "screens/social/clan/ClanListCell.h"
#include "screens/social/clan/ClanMemberCell.h"
#include "screens/social/clan/UIHelperCharacter.h"
#include "screens/store/OffersTest.h"
#include "state/account/AccountInfo.h"
#include "state/clan/ClanInfo.h"
#include "state/clan/HelperInfo.h"

namespace {

using ExtensionMethod::ToTableArgs;
using testing::HasSubstr;

class ClanScreensTest : public OffersTest {
protected:
    static ClanInfo& Clans() { return State().ClanInfo; }
    // Dereferences the player's clan without a check, so call it only while he is in one; after he
    // has left, MyClanData is empty.
    static ClanData& Own() { return *Clans().MyClanData; }

    // Starts from the lobby. It ends in UIClan, the list, for a player without a clan and in
    // UIClanInfo for a member, where the first visit of a day puts a reward on top that
    // CloseRewards has to clear.
    void OpenClans() { Taps({"OnClickClan", "OnClickGoClan"}); }
    void PressIn(const Component& cell, const std::string& button) {
        Press(cell.GetObject(), button);
        Rest();
    }
    // The first listed clan that takes players in this way and has room.
    ClanListCell& ListedClan(ApproveClanType type) {
        for (ClanListCell* cell : Cells<ClanListCell>("UIClan")) {
            const ClanData& clan = *cell->Record();
            // A clan with 20 of 20 members fails the comparison and is passed over, so a join that
            // follows isn't turned down for lack of room.
            if (clan.JoinType == ToInt(type) && clan.CurrentMemberCount < clan.MaxMemberCount) return *cell;
        }
        // Throwing ends the test here with a clear reason, where a null cell would fail later in a
        // place that explains nothing.
        throw std::logic_error("no such clan is listed");
    }
    // Needs UIClan to be open. With Immediately he ends up in UIClanInfo; with Approval he has
    // only applied, and UIPopupClanInfo stays open, so callers can read the clan's name from it
    // and must go back themselves.
    void Join(ApproveClanType type) {
        PressIn(ListedClan(type), "infoBtn");
        Taps({"joinButton", "OnClickOk"});
    }
    // Back in the lobby, whatever is open.
    void GoesHome() {
        UIManager::Instance()->GoHome();
        Rest();
    }
    void PressesEscape() {
        PressKey(KeyCode::Escape);
        Rest();
    }
    // Looks for the dot on the lobby's clan button, so the answer means something only while the
    // lobby is in sight.
    static bool HasBadge() { return Sees("reddot", "OnClickClan"); }
    // The clan loses him while the game knows nothing of it.
    void ExpelPlayer() {
        // Membership is noted in two places on the server, and both are cleared so that its
        // records agree with each other.
        peer->Server().Edit(Session().publicKey, [](server::Player& player) {
            player.Section("private").Erase("clan");
            player.Section("claninfo")["config"].Set("ID", "");
        });
    }
    // Starts from the clan list. The button there and the one that confirms share a name, so the
    // second press is limited to UICreateClan. After a refusal that window stays open with the
    // name still typed in.
    void FoundClan(const std::string& name) {
        Taps({"OnClickCreateClan"});
        Of("UICreateClan").GetInChildren<InputField>()->SetText(name);
        Press(Of("UICreateClan"), "OnClickCreateClan");
        Rest();
    }
};

TEST_F(ClanScreensTest, AClanIsFoundAskedAndEnteredWhenItHasAccepted) {
    OpenClans();
    const auto listed = Cells<ClanListCell>("UIClan").size();
    EXPECT_GE(listed, 2u);
    const auto search = [&](const std::string& name) {
        Of("UIClan").GetInChildren<InputField>()->SetText(name);
        Taps({"OnClickClanSearch"});
        return Cells<ClanListCell>("UIClan").size();
    };
    EXPECT_EQ(search("Nobody's"), 0u);
    // Part of a name is enough, and capitals don't matter: "lost umb" finds "Lost Umbrellas".
    EXPECT_EQ(search("lost umb"), 1u);
    EXPECT_EQ(Cells<ClanListCell>("UIClan")[0]->Record()->Name, "Lost Umbrellas");
    EXPECT_EQ(search(Clans().ClanDatas.back()->Name), 1u);
    Taps({"OnClickRefreshSearch"});
    EXPECT_EQ(Cells<ClanListCell>("UIClan").size(), listed);
    // Only one of these two taps may reach the server: opening the window accounts for the first
    // request and the first tap for the second, so the count stands at 2. After five seconds a
    // further tap makes it 3.
    Taps({"OnClickRefreshList"});
    Taps({"OnClickRefreshList"});
    EXPECT_EQ(peer->CountOf("userclan/getlist"), 2) << "it is covered for five seconds";
    Pass(5);
    Taps({"OnClickRefreshList"});
    EXPECT_EQ(peer->CountOf("userclan/getlist"), 3);

    Join(ApproveClanType::Approval);
    ExpectToast("str_clan_join_complete_02");
    // Taken now, because the popup is closed before the name is compared with the message and the
    // clan page.
    const std::string name = TextOf(Of("UIPopupClanInfo"), "nameTMP");
    UIManager::Instance()->GoBack();
    Taps({"OnClickShowJoinList"});
    ASSERT_EQ(Cells<ClanListCell>("UIPopupClanJoinInfo").size(), 1u);
    PressIn(*Cells<ClanListCell>("UIPopupClanJoinInfo")[0], "joinCancleBtn");
    EXPECT_TRUE(Cells<ClanListCell>("UIPopupClanJoinInfo").empty());
    UIManager::Instance()->GoBack();
    // He applies again after withdrawing, which makes this the second join request. The count of 2
    // further down shows that learning of the acceptance takes no third.
    Join(ApproveClanType::Approval);
    UIManager::Instance()->GoBack();

    Skip(TimeSpan::FromMinutes(6));
    Taps({"OnClickShowJoinList"});
    EXPECT_EQ(Says("UIPopupAlert", "message"), ToTableArgs("str_clan_join_msg_02", {name}));
    EXPECT_EQ(peer->CountOf("userclan/join"), 2);
    Taps({"OnClickOk"});
    EXPECT_TRUE(InSight("UIClanInfo"));
    EXPECT_EQ(Says("UIClanInfo", "nameTMP"), name);
    EXPECT_EQ(Cells<ClanMemberCell>("UIClanInfo").size(), Own().Configs.size());
    // Tap returns false when the button can't be tapped. An ordinary member gets neither of these
    // two, which belong to the master.
    EXPECT_FALSE(Tap("editClanButton") || Tap("joinListButton"));
    ExpectSameAfterSignIn();
}

TEST_F(ClanScreensTest, WhoWasAcceptedWhileHeWasAwayComesStraightIntoHisClan) {
    OpenClans();
    Join(ApproveClanType::Approval);
    const std::string name = TextOf(Of("UIPopupClanInfo"), "nameTMP");
    // He has to be away from the clan windows before the time passes, so that the acceptance is
    // found on the way in and not by a window already open.
    GoesHome();
    Skip(TimeSpan::FromMinutes(6));
    Taps({"OnClickClan"});
    // This cover lies over the lending of heroes for players without a clan, so a failed tap means
    // that it has gone.
    EXPECT_FALSE(Tap("helperDimd")) << "he can lend heroes at once";
    PressesEscape();
    UIManager::Instance()->Show("UIUserProfile");
    EXPECT_EQ(Says("UIUserProfile", "clanNameText"), name);
    PressesEscape();
    // The first round uses the state of the running game, the second what a new sign-in has
    // loaded. The result of CloseRewards is ignored because the daily reward is due only once.
    for (int starts = 0; starts < 2; ++starts) {
        OpenClans();
        CloseRewards();
        ASSERT_TRUE(InSight("UIClanInfo"));
        EXPECT_EQ(Says("UIClanInfo", "nameTMP"), name);
        EXPECT_EQ(Cells<ClanMemberCell>("UIClanInfo").size(), Own().Configs.size());
        SignInAgain();
        ASSERT_TRUE(GoToLobby());
    }
}

// The notice of a new day takes him there.
TEST_F(ClanScreensTest, WhoIsTakenHomeBeforeTheReplyFindsNoWindowInTheLobby) {
    for (const char* button : {"infoBtn", "OnClickShowJoinList"}) {
        SCOPED_TRACE(button);
        OpenClans();
        std::function<void()> reply;
        peer->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
            // Keeps the request unanswered until the test calls `reply`. Request and answer are
            // captured by value because the references needn't outlive this call; the server is
            // asked only when `reply` runs.
            reply = [=, this] { answer(peer->Ask(request)); };
        };
        Press(Of("UIClan"), button);
        // The request isn't sent within the press itself, so going home at once could come before
        // there is anything to hold back.
        ASSERT_TRUE(WaitFor([&] { return reply != nullptr; }));
        UIManager::Instance()->GoHome();
        // Must be cleared before the round ends, since the function refers to the local `reply`.
        // It also lets later requests through as usual.
        peer->GoBetween = {};
        reply();
        Rest();
        EXPECT_TRUE(UIManager::Instance()->IsDefault());
    }
}

TEST_F(ClanScreensTest, TheBackKeyWaitsForAnAnswerToTheServersQuestion) {
    OpenClans();
    // An empty answer counts as a lost connection, and the game then puts its question about the
    // server on top of everything.
    peer->GoBetween = [](const server::Request&, const TestServer::Answer& answer) { answer({}); };
    Press(Of("UIClan"), "infoBtn");
    ASSERT_TRUE(WaitFor([] { return ServerMessage().has_value(); }));
    PressesEscape();
    // The shortcut for the inventory has to be blocked like the back key, or a window would open
    // beneath the question.
    PressKey(KeyCode::I);
    EXPECT_TRUE(InSight("UIClan"));
    EXPECT_FALSE(InSight("UIInventory"));
    peer->GoBetween = {};
    // Despite its name, this button sends the request again: the popup he asked for opens only
    // now. The connection has to be restored first, or the question would simply return.
    ServerCanvas::Current()->OpenAlert()->OnClickCancel();
    Rest();
    EXPECT_TRUE(InSight("UIPopupClanInfo"));
    PressesEscape();
    EXPECT_FALSE(InSight("UIPopupClanInfo"));
}

TEST_F(ClanScreensTest, TheFirstVisitOfADayIsPaid) {
    EXPECT_FALSE(HasBadge());
    OpenClans();
    Join(ApproveClanType::Immediately);
    ASSERT_TRUE(InSight("UIClanInfo"));
    GoesHome();
    EXPECT_TRUE(HasBadge());
    // Makes one visit from the lobby and back, and returns whether a reward was shown. It also
    // checks that gold rose exactly when one was, and that the badge is gone afterwards either
    // way.
    const auto visit = [&](bool byMenu = false) {
        const int gold = State().GetAmount("i_gold");
        if (byMenu) {
            UIManager::Instance()->Show("UIMenu");
            Rest();
            TapsIn("UIMenu", "Guild");
        } else {
            OpenClans();
        }
        const bool isPaid = CloseRewards();
        EXPECT_EQ(State().GetAmount("i_gold") > gold, isPaid);
        GoesHome();
        EXPECT_FALSE(HasBadge());
        return isPaid;
    };
    // Joining showed him the clan page but paid nothing, so the first real visit is still due. The
    // second on the same day brings no reward, and after a day and a new sign-in there is one
    // again, this time by way of the menu.
    EXPECT_TRUE(visit());
    EXPECT_FALSE(visit());
    Skip(TimeSpan::FromDays(1));
    SignInAgain();
    ASSERT_TRUE(GoToLobby());
    EXPECT_TRUE(HasBadge());
    EXPECT_TRUE(visit(true));

    OpenClans();
    Taps({"leaveBtn", "OnClickOk"});
    ExpectToast("str_clan_out_msg_02");
    EXPECT_FALSE(Clans().IsJoinClan() || Clans().MyClanData);
    EXPECT_TRUE(InSight("UILobby"));
}

TEST_F(ClanScreensTest, AMasterRunsHisClan) {
    // Takes away all but 9,999 gold, one less than founding costs: from 50,000 it would pay
    // 40,001.
    Edit([](server::Player& player) { player.Pay("i_gold", player.Amount("i_gold") - 9'999); });
    ASSERT_TRUE(GoToLobby());
    OpenClans();
    FoundClan("Lanterns");
    ExpectToast("str_clan_create_deny_msg_01");
    // Now he has exactly 10,000. The name "abc" is refused without costing anything, or the
    // founding after it couldn't succeed and leave 0.
    Give({{"i_gold", 1}});
    ASSERT_TRUE(GoToLobby());
    OpenClans();
    FoundClan("abc");
    ExpectToast("str_clan_create_deny_msg_04");
    // The create window is still open after the refusal, while FoundClan begins with the button in
    // the list.
    UIManager::Instance()->GoBack();
    FoundClan("Lanterns");
    ASSERT_TRUE(InSight("UIClanInfo"));
    EXPECT_EQ(State().GetAmount("i_gold"), 0);

    Taps({"joinListButton"});
    const auto waiting = Cells<ClanMemberCell>("UIPopupClanManagement").size();
    ASSERT_GE(waiting, 2u);
    // The refusal hits one request only. The applicant must stay in the list and out of the clan,
    // so the same first cell can be accepted on the second try.
    peer->Refuse("userclan/joinaccept");
    PressIn(*Cells<ClanMemberCell>("UIPopupClanManagement")[0], "OnClickJoinAccept");
    DismissRefusal();
    EXPECT_EQ(Own().Configs.size(), 1u);
    PressIn(*Cells<ClanMemberCell>("UIPopupClanManagement")[0], "OnClickJoinAccept");
    // The accepted applicant has left the list, so the first cell is now somebody else. One
    // accepted and one rejected make two fewer waiting, but only one more member.
    PressIn(*Cells<ClanMemberCell>("UIPopupClanManagement")[0], "OnClickJoinReject");
    EXPECT_EQ(Cells<ClanMemberCell>("UIPopupClanManagement").size(), waiting - 2);
    UIManager::Instance()->GoBack();
    ASSERT_EQ(Cells<ClanMemberCell>("UIClanInfo").size(), 2u);

    const auto openMember = [&] {
        // Cell 0 is the master himself and cell 1 the one he accepted. The cells are fetched anew
        // each time, and `at` throws if the second is missing.
        Cells<ClanMemberCell>("UIClanInfo").at(1)->OnClickMemeberCell();
        Rest();
    };
    openMember();
    Taps({"delegationManagerBtn", "OnClickOk"});
    EXPECT_EQ(Own().Configs[1]->Grade, ToInt(MemberGrade::manager));
    EXPECT_EQ(TextOf(Cells<ClanMemberCell>("UIClanInfo")[1]->GetObject(), "gradeTMP"), "Officer");
    // With another member still in the clan, its master gets only a message here; he can leave
    // later, once he has handed over the lead.
    Taps({"deleteClanButton"});
    EXPECT_EQ(Says("UIPopupAlert", "message"), ExtensionMethod::ToTableText("str_ui_clan_out_error_01"));
    Taps({"OnClickOk"});

    openMember();
    Taps({"delegationMasterBtn", "OnClickOk"});
    EXPECT_FALSE(Tap("editClanButton")) << "he is a member now";
    ExpectSameAfterSignIn();
    ASSERT_TRUE(GoToLobby());
    OpenClans();
    CloseRewards();
    Taps({"leaveBtn", "OnClickOk"});
    // Gives him the full price again, so that the refusal below can come only from his having just
    // left.
    Give({{"i_gold", 10'000}});
    ASSERT_TRUE(GoToLobby());
    OpenClans();
    FoundClan("Beacons");
    ExpectToast(ToTableArgs("str_clan_create_deny_msg_02", {12}));
    EXPECT_FALSE(Clans().IsJoinClan()) << "he has only just left";
    // Of the 12 hours he has to wait, 11 hours and 30 minutes pass. The message then changes from
    // hours to minutes and names the remaining 30.
    Skip(TimeSpan::FromMinutes(11 * 60 + 30));
    Press(Of("UICreateClan"), "OnClickCreateClan");
    ExpectToast(ToTableArgs("str_clan_create_deny_msg_05", {30}));
}

TEST_F(ClanScreensTest, EachDaySomebodyElseWantsToJoin) {
    OpenClans();
    FoundClan("Lanterns");
    const auto waiting = [&] {
        Taps({"joinListButton"});
        return Cells<ClanMemberCell>("UIPopupClanManagement").size();
    };
    const auto atFirst = waiting();
    for (const int days : {1, 3}) {
        Skip(TimeSpan::FromDays(days));
        SignInAgain();
        ASSERT_TRUE(GoToLobby());
        OpenClans();
        CloseRewards();
        // Days on which he didn't sign in count too, and the sums run from the start: 1 after the
        // first round, then 1 + 3 = 4 after the second.
        EXPECT_EQ(waiting(), atFirst + (days == 1 ? 1 : 4));
    }
}

TEST_F(ClanScreensTest, TheBackKeyClosesOneThingAfterTheOther) {
    OpenClans();
    FoundClan("Lanterns");
    Taps({"editClanButton"});
    for (const char* entry : {"OnClickSelectClanIcon", "OnClickEditClanName", "OnClickEditClanNotice"}) {
        Taps({entry});
        // The same button fails while an entry is open and works once Escape has closed it, which
        // shows that Escape took away the entry and left the page beneath.
        EXPECT_FALSE(Tap("OnClickSetIsApproval")) << "the entry covers the page";
        PressesEscape();
        EXPECT_TRUE(InSight("UIPopupEditClan"));
        Taps({"OnClickSetIsApproval"});
    }
    PressesEscape();
    EXPECT_FALSE(InSight("UIPopupEditClan"));
    ASSERT_TRUE(InSight("UIClanInfo"));
    // The first pair is spelled out because the type of the list is deduced from it; with bare
    // braces for both, the loop wouldn't compile.
    for (const auto& [button, shown] :
         {std::pair("levelInfoButton", "levelInfoObj"), {"deleteClanButton", "UIPopupAlert(Clone)"}}) {
        Taps({button});
        EXPECT_TRUE(world.Find(shown));
        PressesEscape();
        EXPECT_TRUE(InSight("UIClanInfo") && !world.Find(shown));
    }
    PressesEscape();
    EXPECT_TRUE(InSight("UILobby") && UIManager::Instance()->IsDefault());
    // Escape has also closed the question about giving up the clan, and that must count as a no.
    EXPECT_TRUE(Clans().IsJoinClan());
}

TEST_F(ClanScreensTest, WhoIsExpelledIsToldOnceAndFindsAnotherClan) {
    OpenClans();
    Join(ApproveClanType::Immediately);
    ExpelPlayer();
    // He is on the clan page when he is expelled, so the game learns of it only from what he does
    // next. Further down he is in the lobby, and opening the clans reveals it. Either way he is
    // told once and the next opening shows the list.
    Taps({"OnClickHelper"});
    PressesEscape();
    ExpectToast("str_clan_fire_msg_03");
    ASSERT_TRUE(InSight("UILobby"));
    OpenClans();
    EXPECT_TRUE(InSight("UIClan"));

    Join(ApproveClanType::Immediately);
    GoesHome();
    ExpelPlayer();
    OpenClans();
    ExpectToast("str_clan_fire_msg_03");
    EXPECT_TRUE(InSight("UILobby") && !HasBadge());
    OpenClans();
    EXPECT_TRUE(InSight("UIClan"));
    ExpectSameAfterSignIn();
}

TEST_F(ClanScreensTest, AFullClanTakesNobody) {
    OpenClans();
    // The last clan in the data is the full one, which ListedClan would never return, so it is
    // searched for by name.
    Of("UIClan").GetInChildren<InputField>()->SetText(Clans().ClanDatas.back()->Name);
    Taps({"OnClickClanSearch", "infoBtn", "joinButton"});
    ExpectToast("str_clan_join_deny_msg_02");
    // The game turns him down by itself, without asking the server.
    EXPECT_EQ(peer->CountOf("userclan/join"), 0);
    UIManager::Instance()->GoBack();
    // Brings back the whole list; with the search still in force, ListedClan would see only the
    // full clan and throw.
    Taps({"OnClickRefreshSearch"});

    // It can also fill while he looks at it.
    peer->Refuse("userclan/join");
    Join(ApproveClanType::Immediately);
    DismissRefusal();
    EXPECT_FALSE(Clans().IsJoinClan());
    // The popup has stayed open after the refusal, so he joins from there without choosing the
    // clan again.
    Taps({"joinButton", "OnClickOk"});
    EXPECT_TRUE(InSight("UIClanInfo"));
}

TEST_F(ClanScreensTest, SkillsAreRaisedWithTheClansPoints) {
    OpenClans();
    FoundClan("Lanterns");
    Edit([](server::Player& player) { player.Private("clan")["data"].Set("LV", 2); });
    ASSERT_TRUE(GoToLobby());
    OpenClans();
    CloseRewards();
    // There is one point to spend, so the second tap has no effect: 0 points are left and the
    // skill ends at 1, not 2.
    Taps({"editClanSkillButton", "OnClickLevelUP", "OnClickLevelUP"});
    EXPECT_EQ(Says("UIPopupEditClan", "skillPointTMP"), ToTableArgs("str_clan_left_skill_point", {0}));
    peer->Refuse("userclan/setsettings");
    Taps({"OnClickSubmitEdit"});
    DismissRefusal();
    // The window counts points on its own until they are saved. After a refused save the clan
    // still has its point, and the window still has his choice, which the next submit sends.
    EXPECT_EQ(Own().SkillPoint, 1);
    Pass(1);
    Taps({"OnClickSubmitEdit"});
    ExpectToast("str_ui_skill_custom_change_01");
    EXPECT_EQ(Own().SkillInfos.Get("clan_skill_gold"), 1);
    ExpectSameAfterSignIn();
}

TEST_F(ClanScreensTest, AMasterChangesWhatHisClanIsCalledAndSays) {
    OpenClans();
    FoundClan("Lanterns");
    // Opens an entry, types into it and confirms. The OK button is pressed within the entry
    // itself, since other entries have one of the same name.
    const auto write = [&](const char* button, const char* editor, const char* text) {
        Taps({button});
        const Object& entry = *Of("UIPopupEditClan").FindDescendant(editor);
        entry.GetInChildren<InputField>()->SetText(text);
        Press(entry, "OnClickOk");
        Rest();
    };
    // Saving without any change brings only a message, and the window stays open for the edits
    // that follow.
    Taps({"editClanButton", "OnClickSubmitEdit"});
    ExpectToast("str_ui_profile_info_change_check_01");
    const std::string& master = State().AccountInfo.Name;  // after whom a clan may be called, too
    write("OnClickEditClanName", "nameEditPopup", master.c_str());
    write("OnClickEditClanNotice", "noticeEditPopup", "We meet at dusk.");
    EXPECT_EQ(Own().Name, "Lanterns") << "nothing is sent before he saves";
    Taps({"OnClickSetIsApproval", "OnClickSubmitEdit"});
    ExpectToast("str_info_change_default");
    EXPECT_EQ(std::tuple(Own().Name, Own().Notice, Own().JoinType),
              std::tuple(master, "We meet at dusk.", ToInt(ApproveClanType::Immediately)));
    EXPECT_EQ(Says("UIClanInfo", "nameTMP"), master);
    // The player's own record carries the clan's name as well and has to follow the change.
    EXPECT_EQ(Clans().GetUserClanConfig()->ClanName, master);

    // Just after a change of name this button answers with a message and opens no entry, while
    // picture and notice can still be changed.
    Taps({"editClanButton", "OnClickEditClanName"});
    ExpectToast(ToTableArgs("str_clan_info_edit_deny_msg_01", {168}));
    Taps({"OnClickSelectClanIcon"});
    const std::string before = Own().Icon;
    const Object& picker = *Of("UIPopupEditClan").FindDescendant("iconPopup");
    auto pictures = picker.GetAllInChildren<ScrollCell>(false);
    ASSERT_GT(pictures.size(), 5u);
    EXPECT_TRUE(EventSystem::Current()->Tap(pictures[5]->GetObject()));
    Rest();
    Press(picker, "OnClickSumitButton");
    Rest();
    Taps({"OnClickSubmitEdit"});
    EXPECT_NE(Own().Icon, before);

    Taps({"editClanButton"});
    // An empty notice is a valid value that clears the old one; it must not be taken for "nothing
    // changed".
    write("OnClickEditClanNotice", "noticeEditPopup", "");
    Taps({"OnClickSubmitEdit"});
    EXPECT_EQ(Own().Notice, "");
    ExpectSameAfterSignIn();
}

TEST_F(ClanScreensTest, NothingChangesWhileTheServerIsGone) {
    // Taps the button while the server can't be reached, then goes back in from the lobby. What
    // the tests check afterwards is therefore the state after a fresh start into the clans, not
    // what a window still shows.
    const auto asksToTryAgain = [&](const char* button) {
        TapsWithoutServer(button);
        OpenClans();
        CloseRewards();
    };
    OpenClans();
    PressIn(ListedClan(ApproveClanType::Immediately), "infoBtn");
    Taps({"joinButton"});
    asksToTryAgain("OnClickOk");
    EXPECT_FALSE(Clans().IsJoinClan());

    FoundClan("Lanterns");
    ExpectToast("str_clan_create_complete_msg");
    Taps({"joinListButton"});
    asksToTryAgain("OnClickJoinAccept");
    EXPECT_EQ(Own().Configs.size(), 1u);
    Taps({"editClanButton", "OnClickSetIsApproval"});
    asksToTryAgain("OnClickSubmitEdit");
    // A founded clan starts with Approval. He had switched it in the window, but the change was
    // never saved.
    EXPECT_EQ(Own().JoinType, ToInt(ApproveClanType::Approval));
}

TEST_F(ClanScreensTest, ANewLeaderIsAnnouncedOnce) {
    OpenClans();
    Join(ApproveClanType::Immediately);
    const std::string leader = Own().GetClanMasterInfo()->Name;
    Edit([](server::Player& player) {
        // These two values make the server report a change of leader at the next opening. The
        // notice has to name both "Wanderer" and the present leader, whose name was read
        // beforehand.
        server::Record clan = player.Private("clan")["data"];
        clan.Set("CML", std::vector{player.PublicKey()});
        clan.Set("PMN", "Wanderer");
    });
    ASSERT_TRUE(GoToLobby());
    OpenClans();
    // The reward of the day comes first and the notice appears after it, so it must be closed
    // before the message can be read.
    ASSERT_TRUE(CloseRewards());
    EXPECT_THAT(Says("UIPopupAlert", "message"), testing::AllOf(HasSubstr("Wanderer"), HasSubstr(leader)));
    PressesEscape();
    EXPECT_TRUE(InSight("UIClanInfo") && !InSight("UIPopupAlert"));
    EXPECT_TRUE(State().IsCheckConfirm);
}

TEST_F(ClanScreensTest, WhoTriesAgainFoundsOneClan) {
    const int gold = State().GetAmount("i_gold");
    OpenClans();
    peer->GoBetween = [this](const server::Request& request, const TestServer::Answer& answer) {
        // The server carries the request out and only its answer is lost, so the clan exists there
        // while the game still believes it doesn't.
        peer->Ask(request);
        answer({});  // the connection has broken
    };
    FoundClan("Lanterns");
    ASSERT_TRUE(ServerMessage());
    EXPECT_FALSE(Clans().IsJoinClan());
    peer->GoBetween = {};
    Taps({"OnClickCancel"});
    ASSERT_TRUE(InSight("UIClanInfo"));
    EXPECT_EQ(Says("UIClanInfo", "nameTMP"), "Lanterns");
    // The repeated request finds the clan already founded and charges nothing more: 50,000 would
    // become 40,000, not 30,000.
    EXPECT_EQ(State().GetAmount("i_gold"), gold - 10'000);
    ExpectSameAfterSignIn();
}

TEST_F(ClanScreensTest, ALentHeroEarnsGold) {
    Taps({"OnClickClan"});
    Taps({"helperDimd"});
    ExpectToast("str_clan_helper_can_use_check_01");
    Taps({"OnClickGoClan"});
    Join(ApproveClanType::Immediately);
    Taps({"OnClickHelper"});
    const auto slots = Of("UIHelperCharacter").GetAllInChildren<HelperCharacterCell>();
    ASSERT_EQ(slots.size(), 4u);
    const auto lend = [&](std::size_t slot) {
        PressIn(*slots[slot], "OnClickHelperCell");
        TapsHero("CH_noa_01");
    };
    lend(0);
    Taps({"OnClickOk"});
    EXPECT_EQ(State().HelperInfo.Helpers.Get("data_0")->PcTid, "CH_noa_01");
    EXPECT_EQ(TextOf(slots[0]->GetObject(), "name"), "Noa");
    // A hero can be lent in one slot only, so choosing her again brings a message and the choice
    // stays open until it is cancelled.
    lend(1);
    ExpectToast("str_ui_formation_ban_01");
    Taps({"OnClickCancel"});
    PressIn(*slots[0], "OnClickHelperCell");
    ExpectToast("str_clan_helper_set_deny_01");
    Taps({"rewardDimd"});
    ExpectToast("str_ui_toast_message_receive_deny_01");
    State().HelperInfo.Helpers.Get("data_0")->UsedCount = 1;  // somebody has called her at once
    // Writing to the state doesn't redraw the cell, so it is filled again by hand. One use is
    // worth 100 gold.
    slots[0]->InitData(0, State().HelperInfo.Helpers.Get("data_0"));
    EXPECT_EQ(TextOf(slots[0]->GetObject(), "Value"), "100");
    PressIn(*slots[0], "OnClickGetReward");
    ExpectToast("str_clan_helper_set_deny_01");

    const std::int64_t lentSince = State().HelperInfo.Helpers.Get("data_0")->UpdateTime;
    Skip(TimeSpan::FromHours(1));
    SignInAgain();
    ASSERT_TRUE(GoToLobby());
    Taps({"OnClickClan", "OnClickGoHelper"});
    // The window has been built anew since the sign-in, so the cells in `slots` must not be used
    // any more.
    const HelperCharacterCell& first = *Of("UIHelperCharacter").GetInChildren<HelperCharacterCell>();
    const int gold = State().GetAmount("i_gold");
    PressIn(first, "OnClickHelperCell");
    ExpectToast("str_clan_helper_set_deny_02");
    // Read before collecting, because the sign-in has loaded the server's own count in place of
    // the 1 set by hand.
    const int uses = State().HelperInfo.Helpers.Get("data_0")->UsedCount;
    PressIn(first, "OnClickGetReward");
    EXPECT_EQ(Says("UIPopupHelperReward", "timeTMP"), "1 h");
    EXPECT_EQ(Says("UIPopupHelperReward", "countTMP"), ToTableArgs("str_ui_helper_use_count", {uses}));
    // An hour of lending earns 25 and each use 100, so 3 uses would bring 25 + 300 = 325.
    EXPECT_EQ(State().GetAmount("i_gold"), gold + 25 + 100 * uses);
    UIManager::Instance()->GoBack();
    State().HelperInfo.Helpers.Get("data_0")->UsedCount = 1;  // and again, which can't be collected yet
    PressIn(first, "OnClickHelperCell");
    ExpectToast("str_clan_helper_set_deny_01");
    State().HelperInfo.Helpers.Get("data_0")->UsedCount = 0;
    PressIn(first, "OnClickHelperCell");
    Taps({"OnClickOk"});
    EXPECT_GT(State().HelperInfo.Helpers.Get("data_0")->UpdateTime, lentSince) << "he is lent anew";
    ExpectSameAfterSignIn();
}

// The next one moves up under the finger.
TEST_F(ClanScreensTest, ADoubleTapWithdrawsOneApplicationAndRejectsOneApplicant) {
    OpenClans();
    // Applies to the first two clans that ask for approval. `i` moves on over every clan but
    // `applied` only after an application, and `at` throws if the list has fewer than two such
    // clans.
    for (std::size_t i = 0, applied = 0; applied < 2; ++i) {
        const ClanListCell& cell = *Cells<ClanListCell>("UIClan").at(i);
        if (cell.Record()->JoinType != ToInt(ApproveClanType::Approval)) continue;
        PressIn(cell, "infoBtn");
        Taps({"joinButton", "OnClickOk"});
        UIManager::Instance()->GoBack();
        ++applied;
    }
    Taps({"OnClickShowJoinList"});
    ASSERT_EQ(Cells<ClanListCell>("UIPopupClanJoinInfo").size(), 2u);
    // The second tap falls on the row that has just moved up, and it must be ignored: one
    // application is left, not none.
    TapsTwiceIn("UIPopupClanJoinInfo", "joinCancleBtn");
    EXPECT_EQ(Cells<ClanListCell>("UIPopupClanJoinInfo").size(), 1u);
    UIManager::Instance()->GoBack();

    FoundClan("Lanterns");
    Taps({"joinListButton"});
    ASSERT_EQ(Cells<ClanMemberCell>("UIPopupClanManagement").size(), 2u);
    TapsTwiceIn("UIPopupClanManagement", "OnClickJoinReject");
    EXPECT_EQ(Cells<ClanMemberCell>("UIPopupClanManagement").size(), 1u);
}

// The next ones move up, so none lies where he saw it.
TEST_F(ClanScreensTest, AQuickTapOnAnotherRowDoesntWithdrawItsNeighboursApplication) {
    OpenClans();
    for (const ClanListCell* cell : Cells<ClanListCell>("UIClan")) {
        if (cell->Record()->JoinType != ToInt(ApproveClanType::Approval)) continue;
        PressIn(*cell, "infoBtn");
        Taps({"joinButton", "OnClickOk"});
        UIManager::Instance()->GoBack();
    }
    Taps({"OnClickShowJoinList"});
    const auto rows = [] { return Cells<ClanListCell>("UIPopupClanJoinInfo"); };
    const std::size_t applied = rows().size();
    // Two are withdrawn below, and a second row must still be there after the first has gone; with
    // fewer than three the ignored tap would hit nothing and prove nothing.
    ASSERT_GE(applied, 3u);
    // Both places are measured before the first tap, as a player would aim at what he saw before
    // the rows moved.
    const glm::vec2 first = MiddleOf(*rows()[0]->GetObject().Find("joinCancleBtn"));
    const glm::vec2 second = MiddleOf(*rows()[1]->GetObject().Find("joinCancleBtn"));
    const auto leftAfterTap = [&](glm::vec2 place) {
        TouchFor(place);
        Settle();
        return rows().size();
    };
    // With 3 applications, the first tap leaves 2, the quick second still 2, and the same place
    // tapped after 0.4 seconds leaves 1.
    EXPECT_EQ(leftAfterTap(first), applied - 1);
    EXPECT_EQ(leftAfterTap(second), applied - 1);
    Pass(0.4f);
    EXPECT_EQ(leftAfterTap(second), applied - 2) << "he has seen the new order by now";
    TouchFor(MiddleOf(*Sees("OnClickClose", "UIPopupClanJoinInfo")));
    EXPECT_FALSE(InSight("UIPopupClanJoinInfo")) << "this has stayed where it was";
}

class ClanWindowTest : public ClanScreensTest, public testing::WithParamInterface<glm::ivec2> {
protected:
    void SetUp() override {
        ClanScreensTest::SetUp();
        // Each test runs once in 4:3 (960 by 720) and once in 20:9 (1600 by 720). The size is set
        // after the base has started the game, and the short pause lets the windows adapt before
        // anything is tapped.
        Screen::SetSize(GetParam().x, GetParam().y);
        Pass(0.1f);
    }
};

TEST_P(ClanWindowTest, AllButtonsCanBeReached) {
    OpenClans();
    Taps({"OnClickRefreshList", "OnClickShowJoinList", "OnClickClose", "infoBtn", "joinButton",
          "OnClickCancel", "OnClickClose"});
    FoundClan("Lanterns");
    // Takes two applicants: one is rejected, and the other becomes the second member, whose cell
    // is tapped next.
    Taps({"joinListButton", "OnClickJoinReject", "OnClickJoinAccept", "OnClickClose"});
    // Taps the cell on the screen instead of calling its handler as openMember does, so this fails
    // if something covers it or it lies out of reach.
    EXPECT_TRUE(EventSystem::Current()->Tap(Cells<ClanMemberCell>("UIClanInfo").at(1)->GetObject()));
    Rest();
    Taps({"delegationManagerBtn", "OnClickOk", "levelInfoButton", "deleteClanButton", "OnClickOk"});
    Taps({"editClanButton", "OnClickEditClanNotice", "OnClickCancel", "OnClickEditClanName", "OnClickCancel",
          "OnClickSelectClanIcon", "OnClickSumitButton", "OnClickSetIsApproval", "OnClickSubmitEdit"});
    EXPECT_EQ(Own().JoinType, ToInt(ApproveClanType::Immediately));
    Taps({"editClanSkillButton", "OnClickClose", "OnClickHelper", "Portrait"});
    TapsHero("CH_noa_01");
    Taps({"OnClickOk"});
    EXPECT_EQ(State().HelperInfo.Helpers.Get("data_0")->PcTid, "CH_noa_01");
}

// A tablet and a phone.
INSTANTIATE_TEST_SUITE_P(Windows, ClanWindowTest,
                         testing::Values(glm::ivec2(960, 720), glm::ivec2(1600, 720)));

}  // namespace
