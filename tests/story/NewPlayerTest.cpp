/*
 * Plays a newcomer's first hours through the real screens against a test server, from the title
 * through the prologue and the first lessons to the lobby. The fixture's helpers read or skip
 * stories, win fights and follow the tutorial; most of them poll with WaitFor and return whether
 * it worked, so that a test can stop at the first step that fails. Progress is kept in two places,
 * the game's Account and the server's player, and Restart shows whether both agree. Several tests
 * put a hook between game and server, or edit the server's player and restart to have the change
 * loaded.
 */
#include "combat/battle/CombatControllerBase.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "core/text/TextHelpers.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Text.h"
#include "net/RestApiManager.h"
#include "state/GameInfoManager.h"
#include "state/account/AccountInfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/progress/StageInfo.h"
#include "story/player/SequenceManager.h"
#include "story/player/SequencePlayerUI.h"
#include "story/tutorial/TutorialManager.h"
#include "story/tutorial/TutorialTarget.h"
#include "story/tutorial/UITutorial.h"
#include "support/TestLog.h"
#include "support/game/LobbyTest.h"
#include "support/game/WholeGameTest.h"
#include "tables/TableManager.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"

#include <gmock/gmock.h>

#include <deque>
#include <random>
#include <ranges>

namespace {

using Step = AccountInfo::PrologueStep;

// A new player who is led through the prologue, the first stage and the first growth, by taps and keys.
class NewPlayerTest : public WholeGameTest {
protected:
    NewPlayerTest() { isNewcomer = true; }

    static AccountInfo& Account() { return GameInfoManager::Instance()->AccountInfo; }
    // Null means that no story is on screen, either because the manager is gone or because it has
    // no player below it. The other helpers take that as the end of a story.
    static SequencePlayerUI* Words() {
        auto* story = World::Current().FindComponent<SequenceManager>();
        return story ? story->GetInChildren<SequencePlayerUI>() : nullptr;
    }
    static bool StoryShows() {
        return WaitFor([] { return Words() && Words()->IsPlay(); }, 30);
    }
    // Taps until the story is over, or until it asks for a name.
    static bool ReadStory() {
        // Without this wait a story that is still loading would look like one that is over, since
        // both have no Words.
        if (!StoryShows()) return false;
        return WaitFor(
            [] {
                if (!Words() || World::Current().Find("storyNameInput")) return true;
                // Where the story offers a choice the first option is taken, and the touch area is
                // tried only if there is no such button to tap.
                if (!Tap("optionButton1")) Tap("OnClickTouchArea");
                return false;
            },
            200);
    }
    // The first time the player is asked, and doesn't want to be asked again.
    static bool SkipStory() {
        // The question needs a moment to open. If it doesn't, the story is already being skipped
        // and nothing more has to be tapped.
        if (!StoryShows() || !Tap("OnClickSkip")) return false;
        Pass(0.3f);
        const Object* question = World::Current().Find("sequenceSkipWindow");
        // The button in the window has the same name as the one in the story, so it is looked up
        // below the window. The tick before it is what keeps the question from coming back in
        // later stories.
        return !question ||
               (Tap("OnClickCheck") && EventSystem::Current()->Tap(*question->FindDescendant("OnClickSkip")));
    }
    // True means only that the name was submitted. Whether it was accepted shows later, by the
    // account's name or by the input that is still there.
    static bool GiveName(const std::string& name) {
        if (!Sees("storyNameInput")) return false;
        Type("inputField", name);
        return Taps("OnClickSubmit");
    }
    // Closes the game and begins again where the player left it.
    void Restart() {
        Start();
        // A failed ASSERT leaves this helper and not the test that called it, so the test goes on
        // to its own next check.
        ASSERT_TRUE(Sees("touch", 40));
        ASSERT_TRUE(Taps("GameStart"));
    }
    static bool AtStep(Step step) {
        return WaitFor([=] { return Account().PrograssIndex == step; }, 30);
    }
    // Needs a battle with a selected unit, as neither pointer is checked here. The callers ask
    // CanUseController or look for the unit first.
    static AIModule& Hero() { return *GameManager::CurrentBattle()->SelectModule(); }

    // Stands before one monster after the other, whom the next blow fells.
    static bool Fight(const std::function<bool()>& isOver) {
        return WaitFor(
            [&] {
                // Asked before the battle is touched, because the fight may be over and the battle
                // gone by the time of the next poll.
                if (isOver()) return true;
                CombatControllerBase* battle = GameManager::CurrentBattle();
                if (!battle || !battle->SelectModule() || !battle->CanUseController()) return false;
                for (AIModule* monster : battle->Monsters()) {
                    if (!monster->isActive() || monster->IsDead()) continue;
                    if (monster->CurrentHitPoint() > 1) monster->SetCurrentHitPoint(1);
                    // The hero is put one step back along his own line of sight, so the monster is
                    // right in front of him without any turning. Only the first living one is
                    // dealt with, and the next poll finds the next.
                    Hero().SetPosition(monster->Position() - Hero().GetTransform().Forward());
                    break;
                }
                Hero().SkillButtonInputDown(CharacterState::Skill1);
                return false;
            },
            240);
    }
    static bool PointsAt(std::string_view widget) {
        const bool pointed = WaitFor(
            [&] {
                const Object* target = World::Current().Find(widget);
                return target && target->GetInChildren<TutorialTarget>();
            },
            30);
        // The extra time lets the pointer settle before a tap or a key follows. It passes even if
        // nothing was pointed at, and the result stays false.
        Pass(0.6f);
        return pointed;
    }
    // What the tutorial points at is the only thing that can be touched.
    static bool DoesAsTold(std::string_view widget) {
        const bool pointed = PointsAt(widget);
        // The widget is looked up again, as PointsAt returns only whether it was found and the
        // screen may have changed during its wait.
        const Object* target = World::Current().Find(widget);
        auto* lifted = target ? target->GetInChildren<TutorialTarget>() : nullptr;
        if (!pointed || !lifted) {
            // Tells the two usual causes apart: a tutorial that is at another sentence, or a
            // widget that isn't on the screen at all.
            const auto* overlay = UIManager::Instance()->GetUI<UITutorial>();
            ADD_FAILURE() << "the tutorial says: "
                          << (overlay ? TextOf(overlay->GetObject(), "Message") : "nothing")
                          << "; the widget is " << (target ? "there" : "missing");
            return false;
        }
        if (EventSystem::Current()->Tap(lifted->GetObject())) return true;
        // The tap was refused although the target is there, so something must lie above it. The
        // middle between two opposite corners is where the covering object is looked for.
        const auto corners = RectTransform::Of(lifted->GetObject()).WorldCorners();
        const Object* hit = EventSystem::TopHit((corners[0] + corners[2]) / 2.0f);
        ADD_FAILURE() << widget << " is covered by " << (hit ? hit->Name() : "nothing") << " at "
                      << corners[0].x << " " << corners[0].y << " " << corners[2].x << " " << corners[2].y;
        return false;
    }
    static bool InLobby() {
        return WaitFor([] { return UIManager::Instance()->IsInSight("UILobby"); }, 40);
    }
    // On automatic play, which the prologue has switched off.
    static void Win() {
        ASSERT_TRUE(Taps("AutoButtonController"));
        ASSERT_TRUE(WaitFor(
            [] {
                // Done on every poll, since further monsters may appear during the fight. Those at
                // 1 or below are left alone, so none that has fallen is raised again.
                if (const CombatControllerBase* battle = GameManager::CurrentBattle())
                    for (AIModule* monster : battle->Monsters())
                        if (monster->isActive() && monster->CurrentHitPoint() > 1)
                            monster->SetCurrentHitPoint(1);
                return UIManager::Instance()->IsInSight("UIResult");
            },
            240));
        Pass(6);
    }
    static void WinAndGoHome() {
        Win();
        ASSERT_TRUE(WaitFor(
            [] {
                // Which buttons the result shows can differ, so they are tried in turn until the
                // lobby is in sight. lobbyObj comes before okObj because the lobby is the aim.
                if (!Tap("nextObj") && !Tap("lobbyObj")) Tap("okObj");
                return UIManager::Instance()->IsInSight("UILobby");
            },
            60));
    }
    static int Pellets() { return GameInfoManager::Instance()->GetAmount("i_exp_pellet_01"); }
    static int HighestLevelInTeam() {
        const auto team =
            GameInfoManager::Instance()->OrganizationInfo.GetLastTeam(Consts::CONTENTS_TYPE_ID::stage_main);
        // A team without heroes gives 0, which no check for growth would take for a success.
        int highest = 0;
        for (const auto& hero : team->Heroes()) highest = std::max(highest, hero->Level);
        return highest;
    }
};

TEST_F(NewPlayerTest, ThePrologueLeadsToTheLobbyAndTheLobbyIntoTheFirstStage) {
    ReachTitle();
    ASSERT_TRUE(Taps("GameStart"));
    ASSERT_TRUE(StoryShows());
    EXPECT_EQ(World::Current().ActiveScene().Name(), "PrologueSequence");
    ASSERT_TRUE(ReadStory());

    // The first battle teaches its three keys: one by touch, the others by key.
    ASSERT_TRUE(WaitFor([] { return World::Current().Find("uiSpeechBox"); }, 40));
    // The order is that of the lesson. Dash is answered with the space bar and not by a tap, so
    // both ways to obey are covered within one battle.
    ASSERT_TRUE(DoesAsTold("Attack"));
    Pass(0.5f);
    ASSERT_TRUE(PointsAt("Dash"));
    PressKey(KeyCode::Space);
    Pass(0.5f);
    ASSERT_TRUE(DoesAsTold("SkillA"));
    ASSERT_TRUE(WaitFor([] { return !TutorialManager::Instance()->isTutorialing; }));
    // The fight is over when the account has moved on, not when the last monster falls, because
    // the next story depends on that step.
    ASSERT_TRUE(Fight([] { return Account().PrograssIndex == Step::PrologueSequnece2; }));

    // The name: one that is taken can be changed.
    ASSERT_TRUE(ReadStory());
    ASSERT_TRUE(GiveName("Marigold"));
    Pass(1);
    // The refused name leaves the input open. After a second it would have closed if the name had
    // been taken.
    EXPECT_TRUE(World::Current().Find("storyNameInput"));
    ASSERT_TRUE(GiveName("Thistledown"));
    ASSERT_TRUE(WaitFor([] { return Account().Name == "Thistledown"; }));
    ASSERT_TRUE(ReadStory());
    ASSERT_TRUE(AtStep(Step::PrologueSequnece3));
    ASSERT_TRUE(ReadStory());
    ASSERT_TRUE(AtStep(Step::PrologueCombat3));
    ASSERT_TRUE(Fight([] { return Account().PrograssIndex == Step::PrologueSequnece4; }));
    ASSERT_TRUE(ReadStory());
    ASSERT_TRUE(InLobby());

    ASSERT_TRUE(WaitFor([] { return TutorialManager::Instance()->isTutorialing; }));
    Pass(1);
    ASSERT_TRUE(Tap("touchButton"));
    bool staysDark = false;
    // The hook looks at the screen while the request is still unanswered and then passes it on, so
    // the game gets its normal reply. It writes to a local variable and is therefore removed right
    // after the taps.
    server->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
        if (request.path.ends_with("tutorialclear")) staysDark = World::Current().Find("dimmedGroup");
        answer(server->Ask(request));
    };
    for (const char* widget :
         {"OnClickStage", "OnClickOpenStage", "Chapter_1", "StageNodeCell(Clone)_0", "uiCombatButton"})
        ASSERT_TRUE(DoesAsTold(widget)) << widget;
    server->GoBetween = {};
    EXPECT_TRUE(staysDark) << "while the server is told of the lesson";
    ASSERT_TRUE(WaitFor([] { return GameManager::CurrentBattle() != nullptr; }, 40));
    // The story runs inside the stage, so the battle exists before it can be controlled. Control
    // is checked only once the story has been read.
    ASSERT_TRUE(ReadStory());
    EXPECT_TRUE(TutorialManager::Instance()->IsClear("tutorial_first_steps"));
    Pass(1);
    EXPECT_TRUE(GameManager::CurrentBattle()->CanUseController());
    EXPECT_TRUE(std::ranges::any_of(World::Current().FindComponents<AudioSource>(), [](const auto* source) {
        return source->IsPlaying() && source->clip && source->clip->Key() == "bgm_totem_valley";
    }));

    // The victory is followed by the first growth.
    WinAndGoHome();
    EXPECT_TRUE(GameInfoManager::Instance()->StageInfo.IsMaxStar("stage_main_01_01"));
    // The 20 pellets are what the growth lesson spends. Further down, fewer than 20 prove that
    // they were really used.
    EXPECT_GE(Pellets(), 20);
    for (const char* widget :
         {"OnClickCharacter", "Roster_CH_noa_01", "submitButton", "OnClickAutoSelect", "OnClickReinforce"})
        ASSERT_TRUE(DoesAsTold(widget)) << widget;
    ASSERT_TRUE(WaitFor([] { return UIManager::Instance()->IsInSight("UIReinforceResultUI"); }));
    ASSERT_TRUE(WaitFor([] { return TutorialManager::Instance()->IsClear("tutorial_first_growth"); }));
    // Two seconds would be enough for a second window to open over the result. It has to wait
    // until the first is closed with the back key.
    Pass(2);
    EXPECT_FALSE(UIManager::Instance()->IsInSight("UIRewardList")) << "one window after the other";
    PressKey(KeyCode::Escape);
    ASSERT_TRUE(WaitFor([] { return UIManager::Instance()->IsInSight("UIRewardList"); }));
    EXPECT_FALSE(UIManager::Instance()->IsInSight("UITutorial"));
    // The amount may change later than the windows do, so it is waited for before it is noted for
    // the comparison after the restart.
    ASSERT_TRUE(WaitFor([] { return Pellets() < 20; }));
    const int pellets = Pellets(), level = HighestLevelInTeam();
    EXPECT_GE(level, 8);

    // With all that behind him, he is given what waits for him today.
    ASSERT_TRUE(WaitFor([] { return !TutorialManager::Instance()->isTutorialing; }));
    // Further windows may stand before the attendance, and each poll closes one. The check comes
    // first so that the attendance itself isn't closed.
    ASSERT_TRUE(WaitFor([] {
        if (UIManager::Instance()->IsInSight("UIAttendance")) return true;
        PressKey(KeyCode::Escape);
        return false;
    }));

    // None of it comes again.
    Restart();
    ASSERT_TRUE(SkipGreetings());
    // Gives a tutorial that would wrongly begin again the time to do so. Pellets and level are
    // then compared with what the server has kept.
    Pass(5);
    EXPECT_FALSE(TutorialManager::Instance()->isTutorialing);
    EXPECT_EQ(Pellets(), pellets);
    EXPECT_EQ(HighestLevelInTeam(), level);
}

TEST_F(NewPlayerTest, WhoeverLeavesOrSkipsGoesOnAtTheSameStep) {
    ReachTitle();
    ASSERT_TRUE(Taps("GameStart"));
    // The end of the first story doesn't reach the server, or isn't taken.
    for (const HttpReply& reply : {HttpReply{}, HttpReply{401, R"({"message": "Not now."})"}}) {
        // Only the saving of the step is tampered with, while everything else reaches the server.
        // The reply is captured by value, so the hook doesn't depend on the loop.
        server->GoBetween = [this, reply](const server::Request& request, const TestServer::Answer& answer) {
            answer(request.path.ends_with("setprograssindex") ? reply : server->Ask(request));
        };
        ASSERT_TRUE(SkipStory());
        ASSERT_TRUE(WaitFor([] { return Tap("OnClickOk"); }, 60));
        if (reply.status == 0) {  // after a fault that answer quits the game
            Restart();
            continue;
        }
        ASSERT_TRUE(Sees("touch", 60));
        ASSERT_TRUE(Taps("GameStart"));
    }

    // Each round finishes one step and the next one restarts and expects to find the following
    // step. The order is therefore fixed, and a step that was not saved fails in the round after
    // it.
    for (const Step step : {Step::PrologueSequnece1, Step::PrologueCombat1, Step::PrologueSequnece2,
                            Step::PrologueSequnece3, Step::PrologueCombat3, Step::PrologueSequnece4}) {
        SCOPED_TRACE(NameOf(step));
        Restart();
        ASSERT_EQ(Account().PrograssIndex, step);
        GameInfoManager::Instance()->InvokeResetTimeEvent(true);  // the day may end at any step
        if (step == Step::PrologueCombat1) {
            ASSERT_TRUE(WaitFor([] { return World::Current().Find("uiSpeechBox"); }, 40));
            ASSERT_TRUE(Taps("skipButton"));
        }
        // Comparing with the step of this round works for fights and stories alike, as any
        // progress ends the wait.
        const auto isOver = [step] { return Account().PrograssIndex != step; };
        if (step == Step::PrologueCombat1 || step == Step::PrologueCombat3) {
            ASSERT_TRUE(Fight(isOver));
            continue;
        }
        ASSERT_TRUE(SkipStory());
        // Skipping the story doesn't skip the question for the name, so it has to be answered
        // before the rest can be read.
        if (step == Step::PrologueSequnece2) {
            ASSERT_TRUE(GiveName("Thistledown"));
            ASSERT_TRUE(WaitFor([] { return Account().Name == "Thistledown"; }));
            ASSERT_TRUE(ReadStory());
        }
        ASSERT_TRUE(WaitFor(isOver, 30));
    }

    // He has found so many heroes by now that Noa is far down the list.
    server->Server().Edit(RestApiManager::Instance()->publicKey, [](server::Player& player) {
        for (const auto& row :
             TableManager::Instance()->Character_PC_Table().DataArray() | std::views::take(30))
            if (row.party_page_print && !player.Owns(row.tid)) player.AddHero(row.tid);
        // With all others at level 10, Noa falls behind them in the list, and the lesson that
        // points at her has to bring her into view.
        for (const std::string& tid : player.Section("characterinfo").Keys())
            if (tid != "CH_noa_01") player.Hero(tid).Set("L", 10);
    });
    Restart();

    // After the tutorial that is skipped comes the next, once there is a victory.
    ASSERT_TRUE(InLobby());
    EXPECT_FALSE(UIManager::Instance()->IsInSight("UIPopupAlert"));
    // Skipping counts as clearing the lesson. The stage is then entered by the same five widgets,
    // but with plain taps that no tutorial guides.
    ASSERT_TRUE(Taps("skipButton"));
    ASSERT_TRUE(WaitFor([] { return TutorialManager::Instance()->IsClear("tutorial_first_steps"); }));
    Pass(1);
    for (const char* widget :
         {"OnClickStage", "OnClickOpenStage", "Chapter_1", "StageNodeCell(Clone)_0", "uiCombatButton"}) {
        ASSERT_TRUE(Taps(widget)) << widget;
        Pass(1);
    }
    ASSERT_TRUE(SkipStory());
    Win();
    // It waits for him in the lobby, however long he stays away.
    ASSERT_TRUE(WaitFor([] {
        // Unlike in WinAndGoHome the lobby button is left out, so he lands on the stage screen and
        // the growth lesson has not been offered yet.
        if (!Tap("nextObj")) Tap("okObj");
        return UIManager::Instance()->IsInSight("UIStage");
    }));
    Pass(1);
    // The lesson of a screen that he visits meanwhile doesn't take its place.
    UIManager::Instance()->Show("UITeam");
    Pass(2);
    EXPECT_FALSE(TutorialManager::Instance()->isTutorialing);
    UIManager::Instance()->GoHome();
    ASSERT_TRUE(DoesAsTold("OnClickCharacter"));
    ASSERT_TRUE(PointsAt("Roster_CH_noa_01"));
    const auto& card = RectTransform::Of(*World::Current().Find("Roster_CH_noa_01"));
    const glm::vec2 place = card.WorldCorners()[0];
    // The lower corner is on the screen, so the list has been scrolled down to her card.
    EXPECT_GE(place.y, 0);
    // The drag starts inside the card and is long enough to move a free list. During the lesson
    // the list must hold still, or the pointer and the card would part.
    Drag(place + 50.0f, place - 300.0f);
    Pass(1);
    EXPECT_EQ(glm::vec2(card.WorldCorners()[0]), place);
    ASSERT_TRUE(DoesAsTold("Roster_CH_noa_01"));
    EXPECT_TRUE(PointsAt("submitButton"));
}

TEST_F(NewPlayerTest, ANewDayThatBeginsInATutorialIsToldAfterIt) {
    ReachTitle();
    // With the step set to the end the prologue is left out, and the restart leads straight to the
    // first lesson in the lobby.
    server->Server().Edit(RestApiManager::Instance()->publicKey,
                          [](server::Player& player) { player.Account().Set("PI", ToInt(Step::End)); });
    Restart();
    ASSERT_TRUE(WaitFor([] { return TutorialManager::Instance()->isTutorialing; }));
    Pass(1);
    ASSERT_TRUE(Tap("touchButton"));
    // The day ends in the middle of the lesson. The message about it is held back, as it would
    // cover the widget that he has to touch next.
    GameInfoManager::Instance()->InvokeResetTimeEvent(true);
    Pass(1);
    EXPECT_FALSE(UIManager::Instance()->IsInSight("UIPopupAlert"));
    ASSERT_TRUE(DoesAsTold("OnClickStage"));
    // The end of the lesson, here by skipping, releases the message. Confirming it leads to the
    // lobby and settles the new day, so IsDaily is false again.
    ASSERT_TRUE(Taps("skipButton"));
    ASSERT_TRUE(WaitFor([] { return UIManager::Instance()->IsInSight("UIPopupAlert"); }));
    ASSERT_TRUE(Taps("OnClickOk"));
    EXPECT_TRUE(InLobby());
    EXPECT_FALSE(GameInfoManager::Instance()->IsDaily);
}

TEST_F(NewPlayerTest, TwoQuickTapsOrPressesEndOneSentenceOfALesson) {
    ReachTitle();
    server->Server().Edit(RestApiManager::Instance()->publicKey,
                          [](server::Player& player) { player.Account().Set("PI", ToInt(Step::End)); });
    Restart();
    ASSERT_TRUE(WaitFor([] { return TutorialManager::Instance()->isTutorialing; }));
    const auto tap = [] { TouchFor(MiddleOf(*World::Current().Find("touchButton"))); };
    const auto press = [] { PressKey(KeyCode::Space); };
    // Lambdas without captures turn into plain function pointers, which lets both kinds share one
    // list. All four orders are tried because a tap and a key arrive by different ways.
    for (const auto& [first, second] : std::initializer_list<std::pair<void (*)(), void (*)()>>{
             {tap, tap}, {press, press}, {tap, press}, {press, tap}}) {
        // Stopping the lesson and going home makes the team screen begin it anew, so no round
        // inherits the sentence of the one before.
        TutorialManager::Instance()->StopTutorial();
        UIManager::Instance()->GoHome();
        Pass(1);
        UIManager::Instance()->Show("UITeam");
        Pass(2);
        first();
        second();
        const auto* overlay = UIManager::Instance()->GetUI<UITutorial>();
        ASSERT_TRUE(overlay);
        // Two inputs must have led to the second sentence and no further. The text is compared
        // through its key, so the wording in the table may change.
        EXPECT_EQ(TextOf(overlay->GetObject(), "Message"),
                  ExtensionMethod::ToTableText("str_tutorial_team_02"));
    }
}

TEST_F(NewPlayerTest, ABrightWindowLetsTouchesThroughOrAnswersThem) {
    ReachTitle();
    auto& overlay = *UIManager::Instance()->Show<UITutorial>();
    const auto hitInWindow = [&] {
        // One frame lets the new window be laid out before its corner is read. The 9 units move
        // the point from the corner to just inside.
        Frames(1);
        return EventSystem::TopHit(RectTransform::Of(*overlay.LightBoxButton()).WorldCorners()[0] +
                                   glm::vec3(9));
    };
    overlay.ShowLightBox({300, 100}, {200, 100});
    // Without a callback the overlay must not catch the touch. It doesn't matter whether something
    // else lies there or nothing at all.
    EXPECT_FALSE(hitInWindow() && hitInWindow()->IsBelow(overlay.GetObject()));
    int taps = 0;
    overlay.ShowLightBox({300, 100}, {200, 100}, [&] { ++taps; });
    EXPECT_EQ(hitInWindow(), overlay.LightBoxButton());
    EXPECT_TRUE(Tap("lightBoxButton"));
    // The button serves a single tap. The second one finds nothing to touch, and the counter stays
    // at 1.
    EXPECT_FALSE(Tap("lightBoxButton"));
    EXPECT_EQ(taps, 1);
}

// The battle's end doesn't reach the server, which then answers with the step before it.
TEST_F(NewPlayerTest, AStepThatCouldNotBeSavedIsSavedWithTheNext) {
    ReachTitle();
    server->Server().Edit(RestApiManager::Instance()->publicKey, [](server::Player& player) {
        player.Account().Set("PI", ToInt(Step::PrologueCombat1));
    });
    Restart();
    ASSERT_TRUE(WaitFor([] { return World::Current().Find("uiSpeechBox"); }, 40));
    ASSERT_TRUE(Taps("skipButton"));
    server->Refuse("setprograssindex");
    // The game moves on although the server refused to save the step, so from here on the two
    // disagree until a later step is saved.
    ASSERT_TRUE(Fight([] { return Account().PrograssIndex == Step::PrologueSequnece2; }));
    ASSERT_TRUE(WaitFor([] { return Tap("OnClickOk"); }));
    // Ends the refusal. The following steps are saved normally, and reaching them shows that the
    // gap in between does no harm.
    server->GoBetween = {};
    ASSERT_TRUE(ReadStory());
    ASSERT_TRUE(GiveName("Thistledown"));
    ASSERT_TRUE(WaitFor([] { return Account().Name == "Thistledown"; }));
    ASSERT_TRUE(ReadStory());
    EXPECT_TRUE(AtStep(Step::PrologueSequnece3));
    ASSERT_TRUE(ReadStory());
    EXPECT_TRUE(AtStep(Step::PrologueCombat3));
}

TEST_F(NewPlayerTest, ALostSessionInAStoryLeadsBackToTheTitle) {
    ReachTitle();
    // Seconds after the story has been skipped; below 0 nobody skips it.
    for (const float moment : {-1.0f, 0.2f, 0.6f, 0.9f, 1.3f}) {
        SCOPED_TRACE(moment);
        ASSERT_TRUE(Taps("GameStart"));
        ASSERT_TRUE(StoryShows());
        if (moment > 0) {
            World::Current().FindComponent<SequenceManager>()->ForceStop();
            Pass(moment);
        }
        int refused = 0;  // a request, and the attempt to renew the session
        // Every request is refused, the renewal of the session included, so the game can't recover
        // by itself. The hook refers to the counter of this round and is removed before the round
        // ends.
        server->GoBetween = [&](const server::Request&, const TestServer::Answer& answer) {
            ++refused;
            answer({401, R"({"message": "Verification Failed.", "status": 401})"});
        };
        RestApiManager::Instance()->RequestTalkGetData();
        // A count of 1 would mean that the renewal wasn't tried. The story must be gone as well,
        // or it would go on playing over the title.
        ASSERT_TRUE(WaitFor([&] { return refused > 1 && !Words(); }));
        server->GoBetween = {};
        ASSERT_TRUE(Sees("touch", 40));
    }
    ASSERT_TRUE(Taps("GameStart"));
    // After five lost sessions the same story can still be read to its end.
    EXPECT_TRUE(ReadStory());
}

// He taps whatever there is, presses the back key in between, and still comes to the lobby.
TEST_F(NewPlayerTest, WhoeverHasNoPlanComesThroughThePrologue) {
    ReachTitle();
    // The fixed seed repeats the same sequence of numbers in each run, so a failure can be looked
    // into again.
    std::mt19937 dice(1);
    std::deque<std::string> trail;
    const auto taps = [&] {
        std::vector<Selectable*> widgets = World::Current().FindComponents<Selectable>();
        std::ranges::shuffle(widgets, dice);
        for (Selectable* widget : widgets) {
            // The name is copied before the tap, since the tap may destroy the widget. For the
            // same reason the function returns after the first tap that lands: the other pointers
            // may no longer be valid.
            const std::string name = widget->Name();
            if (!EventSystem::Current() || !EventSystem::Current()->Tap(widget->GetObject())) continue;
            trail.push_back(name);
            // Only the last 20 actions are kept, enough to see in a failure message where he got
            // stuck.
            if (trail.size() > 20) trail.pop_front();
            return;
        }
    };
    ASSERT_TRUE(Taps("GameStart"));
    const auto isThere = [&] {
        if (UIManager::Instance()->IsInSight("UILobby")) return true;
        // About one poll in eight also presses the back key, which may close a window or open a
        // question at any moment.
        if (dice() % 8 == 0) PressKey(KeyCode::Escape), trail.push_back("Escape");
        // Random taps can't type, so the name is put in directly. Submitting it is left to the
        // taps.
        if (World::Current().Find("storyNameInput"))
            World::Current().Find("inputField")->Get<InputField>()->SetText("Thistledown");
        if (CombatControllerBase* battle = GameManager::CurrentBattle(); battle && battle->CanUseController())
            for (AIModule* monster : battle->Monsters())
                if (monster->isActive() && !monster->IsDead()) {
                    // The same help as in Fight, but only for one blow per poll, so the random
                    // taps go on during the battle.
                    monster->SetCurrentHitPoint(1);
                    Hero().SetPosition(monster->Position() - Hero().GetTransform().Forward());
                    Hero().SkillButtonInputDown(CharacterState::Skill1);
                    break;
                }
        taps();
        return false;
    };
    EXPECT_TRUE(WaitFor(isThere, 1000)) << testing::PrintToString(trail) << NameOf(Account().PrograssIndex);
    // Seeing the lobby isn't enough: the step must be the last one, which shows that he didn't get
    // there past a part of the prologue.
    EXPECT_EQ(Account().PrograssIndex, Step::End) << testing::PrintToString(trail);
}

}  // namespace
