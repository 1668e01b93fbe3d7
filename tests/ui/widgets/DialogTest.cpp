/*
 * Opens dialogs and overlays, presses their buttons and checks what reaches the rest of the game:
 * quit requests, callbacks, stored preferences and the visibility of the battle. Dialogs opened
 * through screens->Show are reused, so a test can keep its first reference and look for state left
 * over from the previous opening. The terms and the account popup are built directly with
 * MakeWhole and opened with their own Show. Waits between steps give fades and routines time to
 * finish.
 */
#include "combat/battle/CombatControllerBase.h"
#include "engine/base/Json.h"
#include "engine/object/Registration.h"
#include "engine/ui/InputField.h"
#include "tables/screens/String_Table.h"
#include "ui/dialogs/UIAllDeath.h"
#include "ui/dialogs/UIControllerSetting.h"
#include "ui/dialogs/UIPopupGameClose.h"
#include "ui/dialogs/UIProvision.h"
#include "ui/dialogs/UISettingAccountLeavePopup.h"
#include "ui/dialogs/UITouchtoStart.h"
#include "ui/toasts/UIToastMessage.h"
#include "ui/widgets/UITextMover.h"
#include "ui/widgets/WidgetFixture.h"

using testing::ElementsAre;

namespace {

// Remembers the last visibility it was told. It starts out shown, so a false can only come from
// the overlay under test.
class CoveredBattle : public CombatControllerBase {
public:
    void CombatControllerUISwitch(bool shown) override { isShown = shown; }
    bool isShown = true;
};

class DialogTest : public WidgetTest {
protected:
    // This hides the function of the same name in WidgetTest, so the shared setup has to be called
    // by hand before the battle class is registered.
    static void SetUpTestSuite() {
        WidgetTest::SetUpTestSuite();
        REGISTER_COMPONENT(CoveredBattle, CombatControllerBase);
    }
    // The false argument leaves hidden toasts out of the search, so a toast that exists but isn't
    // showing doesn't count.
    bool ToastShows() const { return screens->GetObject().GetInChildren<UIToastMessage>(false); }
};

TEST_F(DialogTest, TheGameEndsOnlyAfterAYes) {
    int quits = 0;
    Device::QuitAsked().Add(screens, [&] { ++quits; });
    auto& dialog = *screens->Show<UIPopupGameClose>();
    Press(dialog.GetObject(), "CloseButton");
    EXPECT_TRUE(dialog.ActiveSelf()) << "it fades away first";
    Pass(0.5f);
    EXPECT_FALSE(dialog.ActiveSelf());
    EXPECT_FALSE(screens->IsOpenPopup());
    screens->Show<UIPopupGameClose>();
    // The dialog is open again after a fade. Waiting a full second makes sure that nothing left
    // from the first closing shuts it a second time.
    Pass(1);
    EXPECT_TRUE(dialog.ActiveSelf());
    EXPECT_EQ(quits, 0);
    Press(dialog.GetObject(), "OkButton");
    EXPECT_EQ(quits, 1);
}

TEST_F(DialogTest, ATouchStartsOnceThePlayerIsSignedIn) {
    bool ready = false;
    int starts = 0;
    // The call is counted before the answer is given, so refused attempts count too. The title
    // closes only when the answer is true.
    const std::function<bool()> start = [&] { return ++starts, ready; };
    auto& title = *screens->Show<UITouchtoStart>({{UIOption::Action, start}});
    const auto prompts = [&] { return title.GetObject().FindDescendant("touch")->ActiveSelf(); };
    Pass(0.2f);
    EXPECT_FALSE(prompts());
    // A press before the sign-in is complete must not reach the action at all, which is why the
    // count stays at zero.
    Press(title.GetObject(), "GameStart");
    EXPECT_EQ(starts, 0);
    RestApiManager::Instance()->isInit = true;
    Pass(0.2f);
    EXPECT_TRUE(prompts());
    Press(title.GetObject(), "GameStart");
    EXPECT_TRUE(title.ActiveSelf());
    ready = true;
    Press(title.GetObject(), "GameStart");
    EXPECT_FALSE(title.ActiveSelf());
    EXPECT_EQ(starts, 2);
}

TEST_F(DialogTest, EssentialTermsNeedAYes) {
    auto& terms = MakeWhole<UIProvision>("UIProvision");
    int closed = 0;
    terms.CloseCallback = [&] { ++closed; };
    // Reads the ticks back from the stored preferences and not from the dialog, so the checks
    // cover what was really saved.
    const auto stored = [] {
        std::vector<bool> ticks;
        const auto terms =
            FromJsonText<std::vector<ProvisionData>>(QNPlayerPrefs::GetString("SarnProvisionData"));
        for (const ProvisionData& term : *terms) ticks.push_back(term.IsCheck);
        return ticks;
    };
    terms.Show();
    // Terms 0 and 1 are essential, 2 and 3 are optional. With only 2 and 0 ticked, agreeing brings
    // a toast and the dialog stays open.
    terms.OnClickProvision(2);
    terms.OnClickProvision(0);
    terms.OnClickAgree();
    EXPECT_TRUE(ToastShows());
    EXPECT_EQ(closed, 0);
    terms.OnClickProvision(1);
    // A second click takes the tick off again, so term 2 is saved as false, and the dialog still
    // closes because it is optional.
    terms.OnClickProvision(2);
    terms.OnClickAgree();
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(terms.ActiveSelf());
    EXPECT_THAT(stored(), ElementsAre(true, true, false, false));
    terms.Show();
    EXPECT_FALSE(terms.IsCheckEssentialProvision()) << "it asks anew";
    // Agreeing to everything saves all four ticks at once, without a separate click on the agree
    // button.
    terms.OnClickAllProvisionAgree();
    EXPECT_THAT(stored(), ElementsAre(true, true, true, true));

    // Terms that no page has are read in the game.
    const Object& privacy = *terms.GetObject().FindDescendant("Page1");
    terms.OnClickProvisionSite(1);
    EXPECT_TRUE(privacy.ActiveSelf());
    terms.OnClickClosePage();
    EXPECT_FALSE(privacy.ActiveSelf());
}

TEST_F(DialogTest, AnAccountIsDeletedOnlyForTheRightWord) {
    // The word to type comes from the string table, so the test supplies its own entry before the
    // popup opens.
    tables.Give<StringTableCombiner>({{.tid = "str_option_account_leave_keyword_01", .ko = "Delete"}});
    auto& popup = MakeWhole<UISettingAccountLeavePopup>("UISettingAccountLeavePopup");
    auto& word = *popup.GetObject().GetInChildren<InputField>();
    int deleted = 0;
    popup.Show([&] { ++deleted; });
    // The comparison is exact: another case or a trailing space is refused, and each refusal shows
    // a toast and leaves the popup open.
    for (const char* wrong : {"", "delete", "Delete "}) {
        word.SetText(wrong);
        popup.OnClickSubmit();
        EXPECT_TRUE(popup.ActiveSelf() && ToastShows()) << wrong;
    }
    EXPECT_EQ(deleted, 0);
    word.SetText("Delete");
    popup.OnClickSubmit();
    EXPECT_EQ(deleted, 1);
    EXPECT_FALSE(popup.ActiveSelf());
}

TEST_F(DialogTest, ControlsChangeWithOk) {
    GameManager& game = *GameManager::Instance();
    game.Controller.SetValue(ControllerType::Mouse);
    auto& dialog = *screens->Show<UIControllerSetting>();
    // The pad is chosen but the dialog is closed without OK, so the choice has to be dropped.
    // After reopening, OK confirms the mouse, which is stored as 1.
    Press(dialog.GetObject(), "SetControllerPad");
    Press(dialog.GetObject(), "CloseButton");
    Pass(0.5f);
    EXPECT_FALSE(dialog.ActiveSelf());
    screens->Show<UIControllerSetting>();
    Press(dialog.GetObject(), "OkButton");
    EXPECT_EQ(game.Controller.Value(), ControllerType::Mouse);
    EXPECT_EQ(QNPlayerPrefs::GetInt("ControllerType"), 1);
}

TEST_F(DialogTest, TheBattleComesBackFromUnderTheFallenTeam) {
    // The battle has to exist before the overlay opens, since opening is what hides it and closing
    // is what brings it back.
    auto& battle = Object::Create("battle").Add<CoveredBattle>();
    auto& overlay = *screens->Show<UIAllDeath>();
    EXPECT_FALSE(battle.isShown);
    overlay.Close(true);
    EXPECT_TRUE(battle.isShown);
}

TEST_F(DialogTest, ANoticeRunsOverTheScreenButNotOverTheTitle) {
    const auto& notice = *screens->GetObject().GetInChildren<UITextMover>();
    // In the intro scene the request is ignored. The same call in the lobby starts a notice that
    // is still running after 10 seconds and gone after 20.
    scenes->sceneState = SceneState::IntroScene;
    screens->ShowTextMove("Maintenance at noon");
    EXPECT_FALSE(notice.ActiveSelf());
    scenes->sceneState = SceneState::LobbyScene;
    screens->ShowTextMove("Maintenance at noon");
    Pass(10);
    EXPECT_TRUE(notice.ActiveSelf());
    Pass(10);
    EXPECT_FALSE(notice.ActiveSelf());
    // A new notice is started so that the alert has something to hide. It must vanish at once,
    // with no time passing in between.
    screens->ShowTextMove("Maintenance at noon");
    screens->ShowAlertPopup(Consts::PopupButtonType::OK, "It begins", false);
    EXPECT_FALSE(notice.ActiveSelf());
    EXPECT_EQ(TextOf(screens->GetObject(), "message"), "It begins");
}

}  // namespace
