/*
 * Carries out a scene change from the request to the end of the loading screen.
 * `ChangeSceneStateForce` breaks off a running change, tells the old scene, sets the new state and
 * starts `Enter`, directly or through the loading screen. `Enter` passes through the empty scene,
 * loads the target and then ends the loading screen or asks the player after a failure.
 * `sceneState` is the target during all of this, and `_changes` tells a routine that it has been
 * replaced. `InitializeDirect` has to run first, as a state without data can't be entered.
 */
#include "ui/SceneManager.h"

#include "core/GameManager.h"
#include "core/ManagerLoader.h"
#include "core/ResourceManager.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Clock.h"
#include "engine/content/Template.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "state/GameInfoManager.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/screens/UILoading.h"

namespace {

// Stands between two scenes.
const std::string TransferScene = "TransferScene";
// In seconds. `Enter` waits this long twice, and the reading of the large layouts counts towards
// the second wait.
constexpr float TransferPause = 0.5f;

// The largest screens that the lobby leads to. Their layouts are read on the way there, where nobody sees a
// long frame.
constexpr const char* LargeScreens[] = {"UICharacter",
                                        "UITeam",
                                        "UIPvP",
                                        "UIInventory",
                                        "UICraft",
                                        "UIEquipmentEquip",
                                        "UIStore",
                                        "UICharacterListViewer",
                                        "UIStage",
                                        "UIContent",
                                        "UIQuickEquipPresetUI"};

// A battle begins with its stage's bonuses, which leaving one forgets.
void LoadAgain(SceneState state) {
    const Stage_TableData* stage = state == SceneState::CombatScene && GameInfoManager::IsInstance()
                                       ? GameInfoManager::Instance()->GetCurrentStageData()
                                       : nullptr;
    // A battle without a stage row is loaded again by the key that `_combatSceneKey` still holds.
    if (stage)
        GameInfoManager::Instance()->LoadStageScene(*stage);
    else
        SceneManager::Instance()->ChangeSceneStateForce(state, true);
}

}  // namespace

void SceneManager::InitializeDirect() {
    RegisterInstance();
    World& world = World::Current();
    // Takes away the hook of an earlier call, which would otherwise run twice.
    world.SceneUnloaded.RemoveAll(this);
    world.SceneUnloaded.Add(this, [this](const std::string&) {
        if (GameManager* game = GameManager::Instance()) game->Clear();
        // The state is already the new one when the old scene unloads: from a battle to the lobby
        // the cameras go, into a battle they stay.
        if (_cameras && sceneState != SceneState::CombatScene) _cameras->Destroy();
    });
    // A scene whose name is no state's leaves `sceneState` as it was.
    SetSceneState(Parse<SceneState>(world.ActiveScene().Name()).value_or(sceneState));
    // This drops every hook made on the scenes before, so others have to add theirs after this
    // call.
    _sceneDatas.clear();
    for (const SceneState state : ValuesOf<SceneState>())
        if (state != SceneState::None) _sceneDatas[state];
    AddStateEvents();
}

// Only battles are played with several fingers.
void SceneManager::SetSceneState(SceneState state) {
    sceneState = state;
    Input::SetMultiTouch(state == SceneState::CombatScene);
}

void SceneManager::AddOnce(SceneState state, SceneEventType type, std::function<void()> callback) {
    if (SceneData* data = GetSceneData(state)) data->AddOnce(type, std::move(callback));
}

void SceneManager::LoadCombatScene(const std::string& key) {
    // Stored before the change, because `Enter` takes the scene's name from it. The force lets a
    // battle follow a battle, where the state stays the same.
    _combatSceneKey = key;
    ChangeSceneStateForce(SceneState::CombatScene, true);
}

void SceneManager::ChangeSceneStateForce(SceneState state, bool force, bool loading, bool manualLoadEnd,
                                         bool waitDim) {
    SceneData* data = GetSceneData(state);
    // Asking without force for the state that is there or under way changes nothing, and a running
    // change goes on.
    if (!data || (state == sceneState && !force)) return;
    StopChange();
    UIManager::Instance()->Close<UIPopupAlert>();
    if (state == SceneState::IntroScene) IsGoContent = false;
    // Raised before the state is set, so hooks still find the old one in `sceneState` and get the
    // target as their argument.
    if (SceneData* left = GetSceneData(sceneState)) left->OnSceneUnLoad.Raise(state);
    SetSceneState(state);
    data->manualLoadEnd = manualLoadEnd;

    const auto begin = [this](bool close) { _change.Restart(*this, Enter(close)); };
    // The callbacks hold a pointer into `_sceneDatas`, so its entries must stay while a loading
    // screen can still call them.
    const auto tell = [data](SceneEventType type) { return [data, type] { data->Raise(type); }; };
    if (!loading) {
        begin(true);
        // There is no loading screen to call back, so these are raised at once, without waiting
        // for the load that `begin` started.
        for (const auto type : {SceneEventType::Start, SceneEventType::End, SceneEventType::EndDelay})
            tell(type)();
        return;
    }
    // `End` isn't among the callbacks, because `Enter` raises it once the scene has loaded.
    UIManager::Instance()->Show(IsPvp(state) ? "UIPvpLoading" : "UILoading",
                                {{UIOption::StartBasicEvent, begin},
                                 {UIOption::StartEvent, tell(SceneEventType::Start)},
                                 {UIOption::EndEvent, tell(SceneEventType::EndDelay)},
                                 {UIOption::CompletedEvent, tell(SceneEventType::LoadCompleted)},
                                 {UIOption::Value, true},
                                 {UIOption::CombatController, IsBattle(state)},
                                 {UIOption::WaitDim, waitDim}});
}

void SceneManager::StopChange() {
    ++_changes;
    _change.Stop();
    if (_load) _load->Cancel();
    _load = nullptr;
}

UILoading* SceneManager::LoadingScreen() {
    UIManager* screens = UIManager::Instance();
    return screens ? screens->UILoading() : nullptr;
}

Routine SceneManager::Enter(bool closeLoading) {
    // Hooks run in the middle of this routine and may start another change. If 3 was noted here
    // and `_changes` is 4 afterwards, the routine asks nothing, raises no end and leaves.
    const int change = _changes;
    // No listener: progress is told only for the target scene.
    co_await Follow(StartLoad(TransferScene), nullptr);
    UIManager::Instance()->Clear();
    co_await EndOfFrame();
    if (GameManager::Instance()) co_await NextFrame();
    co_await RealSeconds(TransferPause);
    // The releases come after the old scene and its screens are gone, so that what only they used
    // can be given back.
    if (const ManagerLoader* loader = ManagerLoader::Instance()) {
        if (loader->Release1) ResourceManager::Instance()->ReleaseReservedAssets();
        if (loader->Release2) Assets::Current().ReleaseUnused();
    }
    // If the layouts take 0.3 seconds to read, 0.2 are left to wait; after more than 0.5 nothing
    // is left. Other states wait the whole time.
    const double pauseEnd = Clock::UnscaledTime() + TransferPause;
    if (sceneState == SceneState::LobbyScene && ResourceManager::Instance())
        for (const char* screen : LargeScreens) {
            // A frame passes before each layout, which spreads the reading over at least 11
            // frames.
            co_await NextFrame();
            ResourceManager::Instance()->Load<Template>(screen, true);
        }
    co_await RealSeconds(static_cast<float>(pauseEnd - Clock::UnscaledTime()));

    SceneData& data = *GetSceneData(sceneState);
    // `CombatScene` stands for many scenes, so the key names the one to load; other states load
    // the scene of their own name.
    _lastSceneName = sceneState == SceneState::CombatScene ? _combatSceneKey : NameOf(sceneState);
    // This is a pointer of its own, because `StopChange` sets `_load` to null while the result is
    // still needed below.
    const auto load = StartLoad(_lastSceneName);
    co_await Follow(load, &data);
    // Whoever hears of the progress or the end may begin the next change.
    if (change == _changes && load->Failed()) AskAfterFailure();
    if (change == _changes && !load->Failed()) data.Raise(SceneEventType::End);
    if (change != _changes || load->Failed() || data.manualLoadEnd) co_return;
    if (UILoading* screen = LoadingScreen()) screen->EndLoad(closeLoading);
}

const std::shared_ptr<SceneLoad>& SceneManager::StartLoad(const std::string& name) {
    return _load = World::Current().LoadScene(name);
}

Routine SceneManager::Follow(std::shared_ptr<SceneLoad> load, SceneData* listener) {
    while (!load->Done()) {
        if (listener) listener->OnSceneProgress.Raise(load->Progress());
        co_await NextFrame();
    }
    // Tells the last value, which the loop doesn't reach, also for a load that was done at once.
    if (listener) listener->OnSceneProgress.Raise(load->Progress());
}

// Nothing is on the screen any more, so the question must lead somewhere: the keys stay off, as the
// loading screen left them, and nothing but an answer closes it.
void SceneManager::AskAfterFailure() {
    UIManager& screens = *UIManager::Instance();
    if (const UILoading* screen = LoadingScreen()) screens.Close(screen->UIName(), true);
    using ExtensionMethod::ToTableText;
    // From the intro there is nowhere to go back to, so trying again is the only answer.
    const bool canLeave = sceneState != SceneState::IntroScene;
    screens.ShowAlert(
        {.buttonType = canLeave ? Consts::PopupButtonType::OK_CANCEL : Consts::PopupButtonType::OK,
         .message = ToTableText("str_scene_load_failed"),
         .ok = ToTableText("str_scene_load_retry"),
         .cancel = ToTableText("str_scene_load_leave"),
         .isExitHide = true,
         .onClickOK = [this] { LoadAgain(sceneState); },
         .onClickCancel = [this] { ChangeSceneStateForce(SceneState::IntroScene, true); }});
    // Relies on the alert just shown being on top of the stack.
    screens.RemoveUIStack(screens.PeekUiStack());
}
