/*
 * Follows changes of scene from the call to the moment the loading screen goes away: the order of
 * scenes and events, changes that overtake each other, a scene that fails to load, battles and
 * jumps to content. The fixture swaps the scene builder for one that only writes down names, so no
 * real scene is built. Two lists carry the results: entered holds the scenes in the order they
 * were loaded, told the events of the states that a test listens to. Tests clear them between
 * steps to judge one change alone.
 */
#include "combat/battle/CombatControllerBase.h"
#include "engine/input/Input.h"
#include "support/TestLog.h"
#include "tables/battle/Stage_Table.h"
#include "ui/ScreenFixture.h"
#include "ui/UIPopupAlert.h"
#include "ui/screens/UILoading.h"

using testing::ElementsAre;

namespace {

class SceneManagerTest : public ScreenTest {
protected:
    void SetUp() override {
        ScreenTest::SetUp();
        // Returning false makes a load fail. The name in broken is read at each load, so a test
        // can set it after SetUp, and it is noted before the comparison, so a failed scene appears
        // in entered too.
        world.SetSceneBuilder([this](const std::string& name, Scene&) {
            entered.push_back(name);
            return name != broken;
        });
        scenes->sceneState = SceneState::NoneScene;
    }
    // Notes every moment of the changes to a state.
    void Listen(SceneState state) {
        // The handlers stay for the whole test and are added to those already there, so a second
        // call for the same state would note everything twice. Leaving is noted as "to" and the
        // next state, which keeps it apart from the moments of arriving.
        SceneData& data = *scenes->GetSceneData(state);
        data.OnSceneUnLoad.Add([this](SceneState next) { told.push_back("to " + NameOf(next)); });
        for (const auto type : {SceneEventType::Start, SceneEventType::End, SceneEventType::EndDelay,
                                SceneEventType::LoadCompleted})
            data.Find(type)->Add([this, type] { told.push_back(NameOf(type)); });
    }
    // The loading screen may not have been created yet, hence the check before its state is asked.
    bool IsLoading() const {
        return screens->GetUI<UILoading>() && screens->GetUI<UILoading>()->ActiveInHierarchy();
    }

    std::vector<std::string> entered;
    std::vector<std::string> told;
    std::string broken;
};

TEST_F(SceneManagerTest, AChangePassesThroughTheEmptySceneBehindTheLoadingScreen) {
    Listen(SceneState::MapScene);
    UIBase* old = screens->ShowUI("UIBlock_Store");
    scenes->ChangeSceneState(SceneState::MapScene);
    EXPECT_EQ(scenes->sceneState, SceneState::MapScene);
    EXPECT_TRUE(IsLoading());
    // The old screen stays until the loading screen covers it; 0.4 seconds later it is gone, but
    // no scene has been loaded yet.
    EXPECT_TRUE(old->ActiveInHierarchy());
    Pass(0.4f);
    EXPECT_FALSE(old->ActiveInHierarchy());
    EXPECT_THAT(entered, ElementsAre());
    Pass(8);
    EXPECT_THAT(entered, ElementsAre("TransferScene", "MapScene"));
    EXPECT_THAT(told, ElementsAre("Start", "End", "EndDelay", "LoadCompleted"));
    EXPECT_FALSE(IsLoading());
    EXPECT_EQ(scenes->GetLastSceneName(), "MapScene");
    EXPECT_EQ(screens->Show("UILoading"), screens->GetUI<UILoading>()) << "it is kept between the scenes";

    told.clear();
    // A change to the current state does nothing: only the second call is heard. It is heard
    // before any time passes, so the state is left within the call.
    scenes->ChangeSceneState(SceneState::MapScene);
    scenes->ChangeSceneState(SceneState::NoneScene);
    EXPECT_THAT(told, ElementsAre("to NoneScene"));
}

// Time stands still when the player leaves from the pause screen.
TEST_F(SceneManagerTest, AChangeNeedsNoGameTime) {
    Clock::SetTimeScale(0);
    scenes->ChangeSceneState(SceneState::MapScene);
    Pass(8);
    // The scale belongs to the clock and not to this test, so it is set back before the checks.
    Clock::SetTimeScale(1);
    EXPECT_THAT(entered, ElementsAre("TransferScene", "MapScene"));
    EXPECT_FALSE(IsLoading());
}

TEST_F(SceneManagerTest, TheNewestChangeWins) {
    Listen(SceneState::MapScene);
    Listen(SceneState::NoneScene);
    // Differs from both states used below, so the first change isn't taken for a repeated one.
    // Each round ends in NoneScene, which makes the next change to MapScene a real one as well.
    scenes->sceneState = SceneState::None;
    // While it waits, while it passes through, while it ends, and by somebody who hears of its end.
    for (const float after : {0.2f, 1.2f, 3.5f}) {
        entered.clear();
        scenes->ChangeSceneState(SceneState::MapScene);
        Pass(after);
        // Drops what the first change has told so far. Any moment of it that still came later
        // would make the list longer than the five entries expected.
        told.clear();
        scenes->ChangeSceneState(SceneState::NoneScene);
        Pass(10);
        EXPECT_EQ(entered.back(), "NoneScene") << after;
        EXPECT_THAT(told, ElementsAre("to NoneScene", "Start", "End", "EndDelay", "LoadCompleted")) << after;
        EXPECT_FALSE(IsLoading()) << after;
    }
    for (const auto moment : {SceneEventType::End, SceneEventType::LoadCompleted}) {
        scenes->AddOnce(SceneState::MapScene, moment,
                        [&] { scenes->ChangeSceneState(SceneState::NoneScene); });
        scenes->ChangeSceneState(SceneState::MapScene);
        // Leaves time for two changes in a row, because the second one starts inside a handler of
        // the first.
        Pass(16);
        EXPECT_EQ(entered.back(), "NoneScene") << NameOf(moment);
        EXPECT_EQ(told.back(), "LoadCompleted");
        EXPECT_FALSE(IsLoading()) << NameOf(moment);
    }
}

TEST_F(SceneManagerTest, KeysDoNothingBehindTheLoadingScreen) {
    scenes->ChangeSceneState(SceneState::LobbyScene);
    for (int press = 0; press < 100 && IsLoading(); ++press) {
        PressKey(KeyCode::Escape);
        // Asks for the loading screen again, since it may vanish during the press, and from then
        // on the menu may open.
        ASSERT_FALSE(IsLoading() && screens->IsInSight("UIMenu")) << press;
    }
    // Fails if a hundred presses weren't enough to outlast the loading, so the loop can't end
    // unnoticed by its limit.
    EXPECT_FALSE(IsLoading());
    PressKey(KeyCode::Escape);
    EXPECT_TRUE(screens->IsInSight("UIMenu"));
}

TEST_F(SceneManagerTest, WhenASceneCantBeLoadedThePlayerDecides) {
    broken = "LobbyScene";
    const InputManager& input = *InputManager::Instance();
    scenes->ChangeSceneState(SceneState::LobbyScene);
    EXPECT_FALSE(input.EnableInput());
    Pass(8);
    EXPECT_FALSE(input.EnableInput());
    // Input is still off, so Escape must not answer the alert that is waiting.
    PressKey(KeyCode::Escape);
    EXPECT_FALSE(IsLoading());
    const auto* alert = screens->GetUI<UIPopupAlert>();
    ASSERT_TRUE(alert && alert->ActiveInHierarchy());
    entered.clear();
    // OK tries again and takes the whole way through TransferScene. The scene is still broken, so
    // the question returns.
    Press(alert->GetObject(), "OnClickOk");
    Pass(8);
    EXPECT_THAT(entered, ElementsAre("TransferScene", "LobbyScene"));
    alert = screens->GetUI<UIPopupAlert>();
    ASSERT_TRUE(alert && alert->ActiveInHierarchy());
    // Cancel gives up and leads to the intro, and the alert must not survive that change.
    Press(alert->GetObject(), "OnClickCancel");
    Pass(8);
    EXPECT_EQ(scenes->sceneState, SceneState::IntroScene);
    EXPECT_EQ(entered.back(), "IntroScene");
    EXPECT_FALSE(screens->GetUI<UIPopupAlert>());
    TestLog::ExpectError("can't be loaded");
}

TEST_F(SceneManagerTest, ABattleIsShownWhenItIsThere) {
    scenes->LoadCombatScene("battle_1");
    Pass(12);
    EXPECT_EQ(entered.back(), "battle_1");
    // The scene alone isn't enough: after 12 seconds the loading screen still waits for a
    // CombatControllerBase, which the next line supplies.
    EXPECT_TRUE(IsLoading());
    Object::Create("Battle").Add<CombatControllerBase>();
    Pass(2);
    EXPECT_FALSE(IsLoading());
    EXPECT_TRUE(Input::MultiTouch());
    // A battle straight after a battle has to be loaded, unlike a repeated change to the same
    // state.
    scenes->LoadCombatScene("battle_2");
    Pass(6);
    EXPECT_EQ(entered.back(), "battle_2");
    TestLog::TakeErrors("UIStageEnterMessage");
}

// The screens may not exist yet; then the log names them.
TEST_F(SceneManagerTest, AJumpToContentGoesThroughTheLobby) {
    tables.Give<Stage_Table>({{.tid = "stage_1", .contents_type_id = Consts::CONTENTS_TYPE_ID::stage_main}});
    bool called = false;
    screens->GoContent("stage_1", [&] { called = true; });
    // The callback runs within the call, long before the lobby and the stage screen are there.
    EXPECT_TRUE(called);
    EXPECT_TRUE(scenes->IsGoContent);
    EXPECT_FALSE(screens->GetUIByName("UIStage"));
    Pass(8);
    // The text is copied before errors are taken from the log, because the loop below searches it
    // for the names of screens.
    const std::string log = TestLog::TakeText();
    TestLog::TakeErrors("there is no");
    EXPECT_EQ(scenes->sceneState, SceneState::LobbyScene);
    for (const std::string name : {"UILobby", "UIChapter", "UIStage"})
        EXPECT_TRUE(screens->GetUIByName(name) || log.find("no screen \"" + name) != log.npos) << name;
}

}  // namespace
