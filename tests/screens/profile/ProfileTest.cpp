/*
 * Plays through the profile and the options with taps and typed texts, then checks the toasts, the
 * player's state and what the server was asked. A rule is tried on both sides where it matters:
 * the number of requests shows whether the game refused by itself, and direct calls of the session
 * show what the server says. Changes that have to last are compared again after another sign-in.
 * The helpers look panels up by name at each use, so the panel has to be there before something is
 * written into it.
 */
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "net/ServerCanvas.h"
#include "screens/social/profile/UIUserProfileImageCell.h"
#include "screens/social/profile/UIUserProfileTropyPopup.h"
#include "state/account/AccountInfo.h"
#include "state/account/PostInfo.h"
#include "state/ranking/Leaderboards.h"
#include "support/game/TapsTest.h"
#include "tables/PlainTables.h"
#include "tables/TableManager.h"
#include "ui/UIPopupAlert.h"

namespace {

class ProfileTest : public TapsTest {
protected:
    // The field is searched below its panel, since several panels have an inputField of their own.
    static void Write(const std::string& panel, const std::string& field, const std::string& text) {
        World::Current().Find(panel)->FindDescendant(field)->Get<InputField>()->SetText(text);
    }

    // Expects the popup to be open. A refused name leaves it open, so further names can follow at
    // once.
    void Submits(const std::string& name) {
        Write("nicknamePopup", "inputField", name);
        Taps({"OnClickOk"});
    }

    static UIUserProfileImageCell* CellOf(const std::string& tid) {
        // Cells without a record are passed over. A picture that isn't listed is reported by its
        // id, which says more than a failed tap.
        for (auto* cell : World::Current().Find("iconPopup")->GetAllInChildren<UIUserProfileImageCell>(false))
            if (cell->Record() && cell->Record()->Tid == tid) return cell;
        ADD_FAILURE() << tid << " is not in sight";
        return nullptr;
    }
    void TapsPicture(const std::string& tid) {
        EXPECT_TRUE(EventSystem::Current()->Tap(CellOf(tid)->GetObject())) << tid;
        Rest();
    }
    static bool IsGrey(const std::string& tid) {
        return CellOf(tid)->GetObject().FindDescendant("icon")->Get<Image>()->grey;
    }

    // The order matters: the tab can be tapped only once the menu and the settings are open.
    void OpensOptions(std::string_view tab) { Taps({"OnClickMenu", "ShowSetting", tab}); }

    static bool IsOpen(const std::string& panel) {
        // A closed panel may be gone from the world or merely switched off. Both count as closed.
        const Object* found = World::Current().Find(panel);
        return found && found->ActiveInHierarchy();
    }
};

TEST_F(ProfileTest, ANameIsTakenOnceAWeekAndTheLobbyShowsIt) {
    Taps({"OnClickProfile", "OnClickNickNameChangeButton"});
    // A refused name doesn't use up the weekly change: the next name is accepted at once.
    Submits("Marigold");
    ExpectToast("str_ui_profile_uid_duplicate_01");
    ASSERT_TRUE(IsOpen("nicknamePopup"));
    Submits("Wanderer");
    EXPECT_FALSE(IsOpen("nicknamePopup"));

    Taps({"OnClickNickNameChangeButton"});
    Submits("Stroller");
    ExpectToast("You can change your name in 168 h.");
    // The taken name and the accepted one reached the server. The third was stopped by the game
    // itself, which knows how long the wait is.
    EXPECT_EQ(peer->CountOf("userdata/setusername"), 2);
    // 6 days and 1 hour are 145 hours, and 168 - 145 leaves the 23 of the next toast.
    Skip(TimeSpan::FromDays(6) + TimeSpan::FromHours(1));
    Submits("Stroller");
    ExpectToast("You can change your name in 23 h.");
    // Goes past the popup to the server, which has to refuse the name as well.
    RefusalOf(Session().SetUserName("Stroller"));
    Taps({"OnClickCancel", "OnClickHome"});
    EXPECT_EQ(TextOf(*World::Current().Find("UILobby(Clone)"), "nickNameText"), "Wanderer");

    SignInAgain();
    EXPECT_EQ(State().AccountInfo.Name, "Wanderer");
    // With this day 169 hours have passed, one more than the week.
    Skip(TimeSpan::FromDays(1));
    ASSERT_TRUE(Await(Session().SetUserName("Stroller")));
    EXPECT_EQ(State().AccountInfo.Name, "Stroller");
}

TEST_F(ProfileTest, NamesKeepToTheRules) {
    Taps({"OnClickProfile", "OnClickNickNameChangeButton"});
    // The word comes from the table, so the test goes along with changes of the list.
    const std::string banned = TableManager::Instance()->Ban_Table().DataArray().front().ko;
    // A name of nothing but a blank and signs gets the same answer as an empty one. The fourth
    // name has a vowel that stands alone outside a syllable.
    const std::pair<std::string, const char*> cases[] = {{"", "str_ui_profile_formguide_02"},
                                                         {" -!", "str_ui_profile_formguide_02"},
                                                         {"abc", "str_ui_profile_formguide_01"},
                                                         {"노아ㅏ노", "str_ui_profile_formguide_01"},
                                                         {"my" + banned, "str_ui_profile_swearguide_01"}};
    for (const auto& [name, problem] : cases) {
        SCOPED_TRACE(name);
        Submits(name);
        ExpectToast(problem);
    }
    // All five were stopped before a request was sent.
    EXPECT_EQ(peer->CountOf("userdata/setusername"), 0);
    // Ten syllables go in and eight are kept. A name that is too long is cut and not refused.
    Submits("가나다라마바사아자차");
    EXPECT_EQ(State().AccountInfo.Name, "가나다라마바사아");
}

TEST_F(ProfileTest, IconFrameHeroAndWordsAreChosenAmongWhatThePlayerHas) {
    Give({{"i_edge_totem", 1}});
    ASSERT_TRUE(GoToLobby());
    Taps({"OnClickProfile", "OnClickIcon"});
    // The player doesn't have this icon. It can be looked at, but submitting it sends nothing and
    // leaves the popup open, so the next picture can be tapped right away.
    TapsPicture("i_icon_canna");
    EXPECT_TRUE(IsGrey("i_icon_canna"));
    EXPECT_FALSE(IsGrey("i_icon_shion"));
    Taps({"OnClickSumitButton"});
    ExpectToast("str_ui_profile_errer_01");
    EXPECT_EQ(peer->CountOf("userdata/equipmenticon"), 0);
    TapsPicture("i_icon_shion");
    // Icon and frame are submitted one after the other. The first submit closes the popup, which
    // is why it is opened again for the frame.
    Taps({"OnClickSumitButton", "OnClickIcon", "FrameTab"});
    TapsPicture("i_edge_totem");
    Taps({"OnClickSumitButton"});
    EXPECT_FALSE(IsOpen("iconPopup"));

    Taps({"OnClickIntrodutionButton"});
    Write("introductionLayer", "inputField", "Slow but steady.");
    Taps({"OnClickOk", "OnClickRepresentativeButton"});
    TapsHero("CH_divu_01");
    Taps({"OnClickSubmit", "OnClickCopyUID"});
    EXPECT_EQ(Device::Clipboard(), Session().publicKey);
    EXPECT_EQ(TextOf(*World::Current().Find("UIUserProfile(Clone)"), "introductionText"), "Slow but steady.");

    Taps({"OnClickHome"});
    const Object* lobby = World::Current().Find("UILobby(Clone)")->FindDescendant("accountInfo");
    // Pictures are told apart by the names of their sprites.
    const auto shown = [&](const char* picture) {
        return lobby->FindDescendant(picture)->Get<Image>()->sprite->name;
    };
    EXPECT_EQ(shown("icon"), "IC_CH_shion_01_square_01");
    EXPECT_EQ(shown("charImage"), "IC_CH_divu_01_change");

    // The account is read only after the new sign-in, so its values come from the server and not
    // from what the taps left in memory.
    ExpectSameAfterSignIn();
    const AccountInfo& account = State().AccountInfo;
    EXPECT_EQ(account.IconTid(), "i_icon_shion");
    EXPECT_EQ(account.LineTid(), "i_edge_totem");
    EXPECT_EQ(account.Representative, "CH_divu_01");
}

TEST_F(ProfileTest, MedalsOfPastSeasonsAreListedForEachContent) {
    // The notes are counted back from the present season, so the test doesn't depend on which
    // season it is.
    const int season = State().Leaderboards.GetSetting(Consts::LEADERBOARDID::Challenge)->Version;
    Edit([&](server::Player& player) {
        const auto note = [&](int past, int rank, const char* tier) {
            player.Data("leaderboard")["C"].Set("season" + std::to_string(season - past),
                                                server::JsonObject{{"R", rank}, {"T", tier}});
        };
        // Two of the four notes are to be listed. This one has a tier of no known kind and the one
        // of two seasons ago has rank 0, which leaves the ranks 3 and 12.
        note(4, 5, "a tier of old");
        note(3, 3, "challenge_tier_03");
        note(2, 0, "challenge_tier_03");
        note(1, 12, "challenge_tier_02");
    });
    ASSERT_TRUE(GoToLobby());
    Taps({"OnClickProfile"});
    const Object& medals = *World::Current().Find("tropys");
    const auto rankIn = [&](const char* content) { return TextOf(*medals.Find(content), "rankText"); };
    // The latest season counts here, not the best one: rank 3 of two seasons earlier isn't shown.
    EXPECT_EQ(rankIn("Challenge"), "Rank 12");
    EXPECT_EQ(rankIn("Trial"), "-");
    const auto listed = [&](const char* content) {
        Press(medals, content);
        Rest();
        const auto cells =
            World::Current().Find("tropyPopup")->GetAllInChildren<UIUserProfileTropyCell>(false);
        // Closes the list before the next content is pressed. After that only the number of cells
        // is used, not the cells.
        PressKey(KeyCode::Escape);
        return cells.size();
    };
    EXPECT_EQ(listed("Challenge"), 2u);
    EXPECT_EQ(listed("Trial"), 0u);
}

// Impatient taps send nothing twice, either.
TEST_F(ProfileTest, AFaultOfTheServerLosesNoChange) {
    Taps({"OnClickProfile"});
    const auto submits = [&](const char* panel, const char* button) {
        SCOPED_TRACE(panel);
        // The go-between answers by itself without asking the server, so the change isn't made
        // there.
        peer->GoBetween = [](const server::Request&, const TestServer::Answer& answer) { answer({503, ""}); };
        EXPECT_TRUE(Tap(button));
        // The impatient tap. Its result isn't checked, since the button may be blocked by then.
        Tap(button);
        EXPECT_TRUE(WaitFor([] { return ServerMessage().has_value(); }));
        // The panel has to stay open with its entry until the change has gone through, and no
        // toast may claim success.
        EXPECT_TRUE(IsOpen(panel));
        EXPECT_THAT(World::Current().FindComponents<UIToastMessage>(), testing::IsEmpty());
        // The way to the server has to be free before the alert is answered, because its cancel
        // button sends the request again. The other way round the repetition would fail, too.
        peer->GoBetween = {};
        ServerCanvas::Current()->OpenAlert()->OnClickCancel();
        Rest();
        EXPECT_FALSE(IsOpen(panel));
        EXPECT_FALSE(ServerMessage());
    };
    Taps({"OnClickNickNameChangeButton"});
    Write("nicknamePopup", "inputField", "Wanderer");
    submits("nicknamePopup", "OnClickOk");
    Taps({"OnClickIntrodutionButton"});
    Write("introductionLayer", "inputField", "Slow but steady.");
    submits("introductionLayer", "OnClickOk");
    Taps({"OnClickIcon"});
    TapsPicture("i_icon_shion");
    submits("iconPopup", "OnClickSumitButton");
    Taps({"OnClickRepresentativeButton"});
    TapsHero("CH_divu_01");
    submits("representativePopup", "OnClickSubmit");
    EXPECT_EQ(State().AccountInfo.Name, "Wanderer");
    ExpectSameAfterSignIn();
}

TEST_F(ProfileTest, ACouponPaysOnceByMail) {
    OpensOptions("OtherTab");
    Taps({"OnClickCoupon"});
    const auto submit = [&](const std::string& code) {
        Write("uiInputCouponPopup", "couponcodeInput", code);
        Taps({"OnClickUseCoupon"});
    };
    submit("hellovalley");
    ExpectToast("str_option_use_coupon_06");
    // The lower-case code is turned down without a question to the server.
    EXPECT_EQ(peer->CountOf("coupon/usecoupon"), 0);
    const int letters = State().PostInfo.ActivateCount;
    submit("HELLOVALLEY");
    ASSERT_TRUE(InSight("UIPopupAlert"));
    // The goods arrive as one letter. The second attempt below must not add another.
    EXPECT_EQ(State().PostInfo.ActivateCount, letters + 1);
    Taps({"OnClickOk"});
    submit("HELLOVALLEY");
    ExpectToast("str_option_use_coupon_08");
    EXPECT_EQ(State().PostInfo.ActivateCount, letters + 1);
    // Moves the clock to the given day, whatever day the test began on. This code hasn't been used
    // before, so its answer has to differ from the one for a used code.
    Skip(DateTime(2100, 1, 2) - Clock::UtcNow());
    submit("MOONFEAST");
    ExpectToast("str_option_use_coupon_07");
}

TEST_F(ProfileTest, AnAddressIsLinkedWithItsCode) {
    // The key is copied, because the session forgets it before the final comparison.
    const std::string address = "guest@valley.example", publicKey = Session().publicKey;
    const auto write = [](const std::string& field, const std::string& text) {
        Write("emailLinkPopup", field, text);
    };
    const auto canSend = [] {
        return World::Current().Find("emailLinkPopup")->FindDescendant("ReSend")->Get<Button>()->interactable;
    };
    const auto isMarked = [] {
        return World::Current().Find("Email")->FindDescendant("obj")->ActiveInHierarchy();
    };
    OpensOptions("AccountTab");
    EXPECT_FALSE(isMarked());
    Taps({"Email"});
    // There is no dot after the @, so the panel refuses to send.
    write("email", "guest@valley");
    Taps({"ReSend"});
    ExpectToast("str_ui_account_link_06");
    write("email", address);
    Taps({"ReSend"});
    ExpectToast("str_ui_account_link_10");

    // The wait goes on behind a closed panel. The back key closes that alone.
    PressKey(KeyCode::Escape);
    EXPECT_FALSE(IsOpen("emailLinkPopup"));
    Taps({"Email"});
    // The wait belongs to the address: the button is blocked for the first one and free again for
    // another.
    EXPECT_FALSE(canSend());
    write("email", "quest@valley.example");
    // The button follows the field with the next frame, not at once.
    Frames(1);
    EXPECT_TRUE(canSend());
    write("email", address);
    write("number", "wrong");
    for (const char* field : {"pw1", "pw2"}) write(field, "secret12");
    // Five wrong codes are answered as wrong. The sixth attempt gets a different answer, and from
    // then on a new code is needed.
    for (int tries = 0; tries < 5; ++tries) {
        Taps({"Check"});
        ExpectToast("str_ui_account_link_04");
    }
    Taps({"Check"});
    ExpectToast("TimeOver");
    Taps({"ReSend"});
    ExpectToast("str_ui_account_link_10");
    // The code has to be read after the second sending, because the earlier one no longer counts.
    write("number", peer->LastCode());
    Taps({"Check"});
    EXPECT_EQ(Session().GetEmail(), address);
    EXPECT_FALSE(IsOpen("emailLinkPopup"));
    EXPECT_TRUE(isMarked());
    // Once an address is linked, a tap on the entry brings a toast where the panel opened before.
    Taps({"Email"});
    ExpectToast("str_ui_option_account_link_01");

    // Signs in from nothing with the address and the password typed above. The same key as before
    // proves that it leads to the same player and not to a new one.
    ForgetPlayer();
    bool isIn = false;
    Session().Login(address, LoginType::EMAIL, "secret12", [&](std::int64_t) { isIn = true; }, {}, true);
    Settle();
    EXPECT_TRUE(isIn);
    EXPECT_EQ(Session().publicKey, publicKey);
}

}  // namespace
