/*
 * Opens screens through the UI manager and checks what the player sees and which callbacks run:
 * alerts and their order, fades, the dim, the input stopper and tooltips. Callbacks write into
 * lists, so that a missing, doubled or misplaced call shows up in one comparison. Time moves only
 * when a test passes it, which lets the checks look at a fade halfway or at a tap that comes too
 * early.
 */
#include "engine/object/ComponentClass.h"
#include "engine/ui/Image.h"
#include "ui/ScreenFixture.h"
#include "ui/UIPopupAlert.h"
#include "ui/screens/AlertInfo.h"
#include "ui/screens/DimController.h"
#include "ui/screens/FadeController.h"
#include "ui/screens/UIBackDimmed.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class ScreensTest : public ScreenTest {
protected:
    // Shows an alert in which every way out notes its own word in answers. closesBeside decides
    // whether a press outside the box closes it.
    UIPopupAlert& Ask(Consts::PopupButtonType buttons, bool closesBeside = false,
                      const std::string& title = {}) {
        // The word is copied into the handler, because the handler runs long after this call has
        // returned.
        const auto note = [this](std::string what) { return [this, what] { answers.push_back(what); }; };
        screens->ShowAlert({.buttonType = buttons,
                            .title = title,
                            .message = "Sure?",
                            .cancel = "No",
                            .isUseDimdClose = closesBeside,
                            .onClickOK = note("ok"),
                            .onClickCancel = note("cancel"),
                            .onClickClosed = note("closed"),
                            .onClickExit = note("exit")});
        return *screens->GetUI<UIPopupAlert>();
    }

    std::vector<std::string> answers;
};

// Also those that are added later, with a layout or without one.
TEST_F(ScreensTest, EveryScreenOpensAndCloses) {
    scenes->sceneState = SceneState::LobbyScene;
    // Screens are found through the registered classes, so a new one is tested without being
    // listed here.
    const ComponentClass& screenClass = *ComponentClass::Find(typeid(UIBase));
    int count = 0;
    for (const ComponentClass* one : ComponentClass::All()) {
        if (one->IsAbstract() || !one->DerivesFrom(screenClass)) continue;
        SCOPED_TRACE(one->Name());
        // The second round catches a screen that opens only once, for example because closing left
        // it in a bad state.
        for (int again = 0; again < 2; ++again) {
            const Ref<UIBase> screen = screens->Show(one->Name());
            ASSERT_TRUE(screen);
            Pass(0.3f);
            // The screen may have closed itself during the pass; the reference is then empty.
            if (screen) screen->Close(true);
            Pass(3);
            // The developers' window only folds up.
            if (one->Name() != "UICheat") EXPECT_FALSE(screen && screen->ActiveInHierarchy());
        }
        // Clears what a screen has opened besides itself, so the next class starts from the
        // default state.
        screens->CloseAllUI();
        EXPECT_TRUE(screens->IsDefault());
        ++count;
    }
    // With nothing registered the loop would check nothing and still pass.
    EXPECT_GT(count, 10);
}

TEST_F(ScreensTest, AnAlertShowsWhatItIsAskedAndRunsTheAnswer) {
    const Object& alert = Ask(Consts::PopupButtonType::OK_CANCEL).GetObject();
    EXPECT_EQ(TextOf(alert, "Title"), "알림");
    EXPECT_EQ(TextOf(alert, "message"), "Sure?");
    // This alert may not be closed from beside, so the press does nothing and adds no word to
    // answers.
    Press(alert, "OnClickClose");
    EXPECT_TRUE(alert.ActiveSelf());
    for (const char* button : {"OnClickOk", "OnClickCancel", "OnClickExit"}) {
        // The reference from the first call is used throughout: a later question appears in the
        // same alert object.
        Ask(Consts::PopupButtonType::OK_CANCEL);
        Press(alert, button);
        EXPECT_FALSE(alert.ActiveSelf());
    }
    // With OK alone the cancel button is hidden, and this time a press beside the box closes it
    // and notes "closed".
    Ask(Consts::PopupButtonType::OK, true, "Title");
    EXPECT_EQ(TextOf(alert, "Title"), "Title");
    EXPECT_FALSE(alert.FindDescendant("OnClickCancel")->ActiveInHierarchy());
    Press(alert, "OnClickClose");
    EXPECT_THAT(answers, ElementsAre("ok", "cancel", "exit", "closed"));
}

// The same button says "OK" to both, so a double tap would answer the second unread.
TEST_F(ScreensTest, AnAnswerCanLeadToTheNextQuestion) {
    const auto ask = [this](const std::string& message, UIManager::Action onOk) {
        screens->ShowAlert({.message = message, .onClickOK = std::move(onOk)});
    };
    // The second question is asked from inside the answer to the first, while that alert is just
    // closing.
    ask("First", [&] { ask("Second", {}); });
    const auto& alert = *screens->GetUI<UIPopupAlert>();
    Pass(1);
    const glm::vec2 ok = MiddleOf(*alert.GetObject().FindDescendant("OnClickOk"));
    TouchFor(ok);
    // This tap lands on the new question at the same spot and must not count. After half a second
    // the same tap does.
    TouchFor(ok);
    EXPECT_TRUE(alert.IsShow);
    EXPECT_EQ(TextOf(alert.GetObject(), "message"), "Second");
    Pass(0.5f);
    TouchFor(ok);
    EXPECT_FALSE(alert.IsShow);
}

// A late reply may ask something while the notice of a new day is open.
TEST_F(ScreensTest, ACoveredQuestionComesBackUnlessTheAnswerLeadsAway) {
    scenes->sceneState = SceneState::CombatScene;
    const auto ask = [this](const std::string& message, const UIManager::Action& onOk = {}) {
        // The message is noted before the action runs, so a question asked by the action comes
        // after it in answers.
        screens->ShowAlert({.message = message, .onClickOK = [this, message, onOk] {
                                answers.push_back(message);
                                if (onOk) onOk();
                            }});
    };
    const auto question = [this] {
        const auto* alert = screens->GetUIInSight<UIPopupAlert>();
        return alert ? alert->Message : "";
    };
    const auto answer = [this] { Press(screens->GetUI<UIPopupAlert>()->GetObject(), "OnClickOk"); };
    ask("New day");
    // The same question again isn't stacked, which is why "New day" appears once in the result.
    ask("New day");
    // On top of "New day" lie "Buy?" and then "Late". Answering from the top gives "Late", then
    // "Buy?", whose action puts "Really?" above "New day", and "New day" comes last.
    ask("Buy?", [&] { ask("Really?"); });
    ask("Late");
    while (!question().empty() && answers.size() < 9) answer();
    EXPECT_THAT(answers, ElementsAre("Late", "Buy?", "Really?", "New day"));

    ask("New day");
    ask("Late");
    // Going back closes the top question and uncovers the one below, just as an answer does.
    screens->GoBack();
    EXPECT_EQ(question(), "New day");
    screens->GoBack();
    EXPECT_EQ(question(), "");

    scenes->sceneState = SceneState::LobbyScene;
    // Three ways of leaving: home, closing everything and a change of scene. After each, the
    // covered "New day" must be forgotten.
    for (const UIManager::Action& leave : {UIManager::Action([this] { screens->GoHome(); }),
                                           {[this] { screens->CloseAllUI(); }},
                                           {[this] { scenes->ChangeSceneState(SceneState::IntroScene); }}}) {
        ask("New day");
        ask("Late", leave);
        answer();
        EXPECT_EQ(question(), "");
        // A later question must not bring the forgotten one back either, once it is answered.
        ask("Next");
        answer();
        EXPECT_EQ(question(), "");
    }
}

TEST_F(ScreensTest, APanelOfItsOwnLetsTheActionDecide) {
    Object* object =
        Assets::Current().Instantiate("parts/AlertPanel", &screens->GetCanvas("UI")->GetObject());
    auto& panel = *object->Get<AlertInfo>();
    int oks = 0;
    panel.Show(Consts::PopupButtonType::OK, "", true, "", [&] { ++oks; });
    EXPECT_EQ(TextOf(*object, "message"), "(not to be seen)");
    // Here OK only runs the action and leaves the panel open, so the action can decide whether to
    // close it. The exit button closes it without help.
    Press(*object, "OnClickOk");
    EXPECT_EQ(oks, 1);
    EXPECT_TRUE(object->ActiveSelf());
    Press(*object, "OnClickExit");
    EXPECT_FALSE(object->ActiveSelf());
}

TEST_F(ScreensTest, FadesEndAsTheyWereAsked) {
    FadeController& fade = *screens->FadeController();
    const Image& black = *fade.GetObject().FindDescendant("fadeImage")->Get<Image>();
    std::vector<std::string> ended;
    // Holds the list by reference and the name by value, since the callbacks run while later fades
    // are under way.
    const auto end = [&](const char* name) { return [&ended, name] { ended.push_back(name); }; };

    fade.StartFade(0, 0.5f, end("clear"));
    EXPECT_TRUE(black.ActiveSelf());
    // A fade to clear starts from full black at once. Halfway through its 0.5 seconds it is near
    // 0.5; the tolerance allows for the length of a frame.
    EXPECT_EQ(black.colour.a, 1);
    Pass(0.25f);
    EXPECT_NEAR(black.colour.a, 0.5f, 0.11f);
    // Together 0.65 seconds have passed, more than the fade takes, so the image is switched off
    // and not just transparent.
    Pass(0.4f);
    EXPECT_FALSE(black.ActiveSelf());

    fade.StartFade(1, 0.2f);
    Pass(0.4f);
    EXPECT_TRUE(black.ActiveSelf()) << "black stays";

    fade.StartFadeRoutine(0, 1, 1, 0.5f, end("held"));
    Pass(0.4f);
    EXPECT_EQ(black.colour.a, 1);
    // A screen that opens meanwhile has its own fade, and the other one still calls back.
    fade.StartFade(0, 0.1f);
    Pass(0.2f);
    EXPECT_FALSE(black.ActiveSelf());
    Pass(0.6f);
    // With no time to spend, the callback has to run inside the call: nothing is passed before the
    // list is checked.
    fade.StartFadeRoutine(1, 0, 0, 0, end("at once"));
    EXPECT_THAT(ended, ElementsAre("clear", "held", "at once"));

    fade.StartFadeOutCurve(0.2f, end("out"));
    Pass(0.3f);
    EXPECT_EQ(black.colour.a, 1);
    fade.StartFadeInCurve(0.2f);
    Pass(0.3f);
    EXPECT_FALSE(black.ActiveSelf());
    // The fade in was given no callback, so "out" must still be the last entry.
    EXPECT_EQ(ended.back(), "out");
}

TEST_F(ScreensTest, TheDimHidesTheMomentOfAnExchange) {
    const CanvasGroup& dark = *screens->GetObject().FindDescendant("dim")->Get<CanvasGroup>();
    std::vector<float> seen;
    // An inactive dim is noted as -1, to tell it from one that is active but fully transparent.
    const auto look = [&] { seen.push_back(dark.ActiveInHierarchy() ? dark.alpha : -1); };
    screens->PlayDim({look, look, look});
    Pass(1);
    EXPECT_EQ(seen.size(), 3u);
    // The second step runs in full darkness, where an exchange can't be seen. The third runs when
    // the dim is clear again but still active, hence 0 and not -1.
    EXPECT_EQ(seen[1], 1);
    EXPECT_EQ(seen[2], 0);
    EXPECT_FALSE(dark.ActiveSelf());
}

TEST_F(ScreensTest, InputComesBackWithTheEndOfTheStopper) {
    scenes->sceneState = SceneState::LobbyScene;
    InputManager& input = *InputManager::Instance();
    screens->Show("UIInputStopper");
    input.SetEnableInput(false);
    EXPECT_FALSE(input.EnableInput());
    // Nobody turns input on again here; closing the stopper has to do it, although input was
    // turned off separately.
    screens->GetUIByName("UIInputStopper")->Close(true);
    EXPECT_TRUE(input.EnableInput());
}

TEST_F(ScreensTest, ATapBesideATooltipClosesIt) {
    Object& parent = Object::Create("Panel", &screens->GetCanvas("UI")->GetObject());
    Object& tooltip = Object::Create("Tooltip", &parent);
    const auto& dim = *screens->Show<UIBackDimmed>({{UIOption::Object, &tooltip}});
    // The dim has to move under the tooltip's own parent and lie before it among the siblings.
    // There it covers what is around the tooltip but not the tooltip itself.
    EXPECT_EQ(dim.GetObject().Parent(), &parent);
    EXPECT_LT(dim.GetObject().SiblingIndex(), tooltip.SiblingIndex());
    world.Frame(0.02f);
    events->Tap(dim.GetObject());
    // One tap on the dim closes both, the object handed over as the option and the dim.
    EXPECT_FALSE(tooltip.ActiveSelf());
    EXPECT_FALSE(dim.ActiveSelf());
}

}  // namespace
