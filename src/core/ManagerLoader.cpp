/*
 * Brings the managers up in two phases, so that the second phase of each can count on the first
 * phase of all the others. OnCreated either runs both phases at once through LoadDirect or leaves
 * them to ManualLoad, which spreads them over frames in a routine. Logging out and returning to
 * the intro share the slot `_clearing`, so one of them runs at a time. Both end in
 * RenewAccountManagers, which replaces the account's managers and takes the fresh ones through the
 * two phases again.
 */
#include "core/ManagerLoader.h"

#include "core/AnalyticsManager.h"
#include "core/DeepLinkManager.h"
#include "core/DeviceRotateChecker.h"
#include "core/GameManager.h"
#include "core/LevelPlayManager.h"
#include "core/LocalizeManager.h"
#include "core/ResourceManager.h"
#include "core/SteamworksManager.h"
#include "core/TimerManager.h"
#include "core/WindowScreenModeChecker.h"
#include "core/audio/AudioManager.h"
#include "core/input/InputManager.h"
#include "engine/object/World.h"
#include "net/RestApiManager.h"
#include "scenes/lobby/LobbyController.h"
#include "scenes/lobby/presets/CustomLobbyManager.h"
#include "state/GameInfoManager.h"
#include "state/RedDotManager.h"
#include "story/player/SequenceManager.h"
#include "story/tutorial/TutorialManager.h"
#include "tables/TableManager.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"

#include <span>
#include <utility>
#include <vector>

namespace {

constexpr float GapBetweenManagers = 0.05f;
constexpr float GapAroundLoad = 1;
constexpr float LongestLogOut = 5;

// Finds a manager on the loader's object. A missing one is passed over by every step.
using Find = SingletonBase* (*)(const Object&);
// Each manager type gives a plain function of its own, so the orders can be constant tables and an
// entry can be compared, as RunSettings does with RotateChecker.
template <class T>
SingletonBase* Manager(const Object& object) {
    return object.Get<T>();
}

// The order of every start. Simple starts do without the player's state and take the sounds before the
// screens.
constexpr Find AllManagers[] = {
    Manager<RestApiManager>,    Manager<ResourceManager>,     Manager<GameManager>,
    Manager<TableManager>,      Manager<LocalizeManager>,     Manager<SceneManager>,
    Manager<UIManager>,         Manager<AudioManager>,        Manager<GameInfoManager>,
    Manager<InputManager>,      Manager<TimerManager>,        Manager<RedDotManager>,
    Manager<AnalyticsManager>,  Manager<DeviceRotateChecker>, Manager<CustomLobbyManager>,
    Manager<SteamworksManager>, Manager<LevelPlayManager>,    Manager<TutorialManager>};
constexpr Find SimpleManagers[] = {
    Manager<RestApiManager>,    Manager<ResourceManager>,  Manager<GameManager>,    Manager<TableManager>,
    Manager<LocalizeManager>,   Manager<SceneManager>,     Manager<AudioManager>,   Manager<UIManager>,
    Manager<InputManager>,      Manager<TimerManager>,     Manager<RedDotManager>,  Manager<AnalyticsManager>,
    Manager<SteamworksManager>, Manager<LevelPlayManager>, Manager<TutorialManager>};
// Those that know the account. The others keep what belongs to the device and the content.
constexpr Find AccountManagers[] = {
    Manager<RestApiManager>, Manager<GameManager>,        Manager<GameInfoManager>, Manager<TimerManager>,
    Manager<RedDotManager>,  Manager<CustomLobbyManager>, Manager<TutorialManager>};

// The device's turns concern no second phase.
constexpr Find RotateChecker = Manager<DeviceRotateChecker>;

// Pauses that add up to no more than their sum: what frames and work take beyond one comes off the next.
class Pauses {
public:
    // The end moves on from the last planned end and not from now. If it stood at 1.00 and a
    // manager then worked for 0.03 seconds, a pause of 0.05 waits only the 0.02 up to 1.05. When
    // the work has already passed the new end, one frame still goes by.
    Routine Take(float seconds) {
        _end += seconds;
        do co_await NextFrame();
        while (Clock::UnscaledTime() < _end);
    }

private:
    double _end = Clock::UnscaledTime();
};

// Serves both the first load and Reset. It takes the caller's pauses, so that after Load the time
// goes on counting from the first phase.
Routine RunSettings(const Object& managers, Pauses& pauses) {
    for (const Find find : AllManagers) {
        if (find == RotateChecker) continue;
        if (SingletonBase* manager = find(managers)) co_await manager->Setting();
        co_await pauses.Take(GapBetweenManagers);
    }
    co_await pauses.Take(GapAroundLoad);
}

template <class T>
void DestroyOld(const Object& object) {
    if (T* old = object.Get<T>()) Object::DestroyNow(*old);
}
// Every old manager is gone before the first new one is added, so no fresh manager meets an old
// one of this list.
template <class... T>
void Renew(Object& object) {
    (DestroyOld<T>(object), ...);
    (object.Add<T>(), ...);
}

// Keeps the player's hands off the keys and the screen while it lives.
class InputHold {
public:
    InputHold() {
        if (InputManager* input = InputManager::Instance()) input->SetEnableInput(false);
        if (UIManager* screens = UIManager::Instance()) screens->ShowUIBlock();
    }
    // Asks for the instances anew, since a kept pointer would dangle if one of them went away
    // during the hold.
    ~InputHold() {
        if (InputManager* input = InputManager::Instance()) input->SetEnableInput(true);
        if (UIManager* screens = UIManager::Instance()) screens->Close("UIBlock", true);
    }
    // A copy would give the input back while the first hold still lives.
    InputHold(const InputHold&) = delete;
    InputHold& operator=(const InputHold&) = delete;
};

}  // namespace

void ManagerLoader::OnCreated() {
    // A second loader removes its own object before it touches anything, so the first one and its
    // managers stay.
    if (_instance && _instance != this) {
        GetObject().Destroy();
        return;
    }
    _instance = this;
    World::Current().MakePersistent(GetObject());
    // The intro starts the load itself through ManualLoad, so its scene overrules the type that
    // the fields have set.
    if (World::Current().ActiveScene().Name() == "IntroScene") _managerLoadType = ManagerLoadType::Manual;
    if (auto* language = Get<LocalizeManager>()) language->FirstLoad();
    if (_managerLoadType != ManagerLoadType::Manual) LoadDirect();
}

WindowScreenModeChecker* ManagerLoader::ScreenModeChecker() const { return Get<WindowScreenModeChecker>(); }

void ManagerLoader::LoadDirect() {
    // Only Simple has an order of its own; CombatLoad takes the full one, as FullLoad does.
    const std::span<const Find> order =
        _managerLoadType == ManagerLoadType::Simple ? std::span<const Find>(SimpleManagers) : AllManagers;
    // The phase is the outer loop: every manager has done InitializeDirect before the first
    // SettingDirect runs.
    for (const auto phase : {&SingletonBase::InitializeDirect, &SingletonBase::SettingDirect})
        for (const Find find : order)
            if (SingletonBase* manager = find(GetObject())) (manager->*phase)();
    CanvasInit();
    StartWatches();
}

void ManagerLoader::ManualLoad(std::function<void()> callback) { StartRoutine(Load(std::move(callback))); }

Routine ManagerLoader::Load(std::function<void()> callback) {
    IsLoadEnd = false;
    // The pauses plan 1 + 18 x 0.05 for the first phase and 17 x 0.05 + 1 for the second, so the
    // load lasts at least 3.75 seconds. A missing manager takes its pause all the same.
    Pauses pauses;
    co_await pauses.Take(GapAroundLoad);
    for (const Find find : AllManagers) {
        if (SingletonBase* manager = find(GetObject())) co_await manager->Initialize();
        co_await pauses.Take(GapBetweenManagers);
    }
    co_await RunSettings(GetObject(), pauses);
    // Set before the callback, which therefore already sees a finished load.
    IsLoadEnd = true;
    CanvasInit();
    StartWatches();
    if (callback) callback();
}

void ManagerLoader::Reset(std::function<void()> callback) { StartRoutine(ReSetting(std::move(callback))); }

Routine ManagerLoader::ReSetting(std::function<void()> callback) {
    Pauses pauses;
    co_await RunSettings(GetObject(), pauses);
    if (callback) callback();
}

void ManagerLoader::CanvasInit() {
    // The pop-ups hang on the loader's own object, which outlives the scenes. One that couldn't be
    // made leaves its reference null, so whoever uses it has to check.
    for (Ref<Object>* popup : {&_uIGameClose, &_uIStageClose}) {
        *popup = Assets::Current().Instantiate("UIPopupGameClose", &GetObject());
        if (*popup) (*popup)->SetActive(false);
    }
}

// What runs for the rest of the game once everything is up.
void ManagerLoader::StartWatches() {
    if (auto* links = Get<DeepLinkManager>()) links->Init();
    if (auto* analytics = Get<AnalyticsManager>()) analytics->SendGameInstallEvent();
    if (auto* input = Get<InputManager>()) input->StartControllerCheck();
}

// Taking the permission away also closes a pop-up that is open; giving it shows nothing.
void ManagerLoader::SetCanOpenUIStageClose(bool can) {
    _canOpenUIStageClose = can;
    if (!can && _uIStageClose) _uIStageClose->SetActive(false);
}

// While the slot is busy a further call starts nothing and gets the handle of what already runs,
// be it a log-out or a return to the intro.
RoutineHandle ManagerLoader::Clear() {
    if (!_clearing.Running()) _clearing.Restart(*this, ClearAccount());
    return _clearing.Handle();
}

// Does nothing during a log-out, so a session that breaks meanwhile can't cut the renewal in half.
void ManagerLoader::ReturnToIntro() {
    if (!_clearing.Running()) _clearing.Restart(*this, StartOver());
}

Routine ManagerLoader::ClearAccount() {
    if (!RestApiManager::IsInstance()) co_return;  // nobody can have signed in yet
    // Lives in the routine's frame, so the input comes back when the routine ends and also when
    // its frame is destroyed early.
    const InputHold hold;
    co_await LogOut();
    // This call sets a log-out apart from StartOver, which skips it. It has to follow LogOut,
    // which still speaks to the server through this session.
    RestApiManager::Instance()->Clear();
    co_await RenewAccountManagers();
}

// The change of scene comes last, so that the intro meets the renewed managers.
Routine ManagerLoader::StartOver() {
    const InputHold hold;
    co_await RenewAccountManagers();
    if (SceneManager* scenes = SceneManager::Instance())
        scenes->ChangeSceneStateForce(SceneState::IntroScene, true);
}

Routine ManagerLoader::RenewAccountManagers() {
    // Needs a living RestApiManager. The server type is copied here because Renew destroys its
    // holder; the new one gets it back at the end.
    const ServerType serverType = RestApiManager::Instance()->serverType;
    // The lobby and a running story let go first, while the old managers still stand.
    if (LobbyController* lobby = LobbyController::Instance()) lobby->Clear();
    if (auto* story = World::Current().FindComponent<SequenceManager>()) story->Drop();
    Clock::SetTimeScale(1);  // a battle may have left it at a standstill

    Object& managers = GetObject();
    // WindowScreenModeChecker is renewed too, but it isn't among AccountManagers and goes through
    // neither phase here.
    Renew<RestApiManager, GameManager, GameInfoManager, TimerManager, RedDotManager, WindowScreenModeChecker,
          CustomLobbyManager, TutorialManager>(managers);
    // There is no check for null because Renew has just added each of these. A manager that joins
    // AccountManagers must therefore join the list of Renew as well.
    for (const Find find : AccountManagers) co_await find(managers)->Initialize();
    for (const Find find : AccountManagers) co_await find(managers)->Setting();
    RestApiManager::Instance()->SetServer(serverType);
}

// Tells the server, and goes on when it has answered, failed or said nothing for long enough.
Routine ManagerLoader::LogOut() {
    // The reference holds through the wait: ClearAccount renews the managers only after this
    // routine has returned, and the shared slot keeps StartOver out.
    RestApiManager& session = *RestApiManager::Instance();
    const RestRequest request = session.RequestAccountLogOut(session.LeaderClanId());
    const double latest = Clock::AwakeTime() + LongestLogOut;
    while (!request.Ended() && Clock::AwakeTime() < latest) co_await NextFrame();
}
