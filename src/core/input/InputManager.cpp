#include "core/input/InputManager.h"

#include "combat/battle/hud/CombatCanvas.h"
#include "combat/battle/pvp/CombatControllerPvP.h"
#include "core/GameManager.h"
#include "core/audio/AudioManager.h"
#include "core/input/ControllerCombiner.h"
#include "core/input/CursorController.h"
#include "engine/object/World.h"
#include "engine/ui/EventSystem.h"
#include "engine/window/Screen.h"
#include "net/ServerCanvas.h"
#include "scenes/lobby/UILobby.h"
#include "scenes/lobby/UIMenu.h"
#include "screens/stage/results/UIPause.h"
#include "screens/stage/results/UIResult.h"
#include "state/GameInfoManager.h"
#include "story/tutorial/TutorialManager.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/dialogs/UIPopupGameClose.h"
#include "ui/screens/UILoading.h"

#include <algorithm>

namespace {

constexpr KeyCode ViewButton = KeyCode::JoystickButton6;
constexpr KeyCode CancelButton = KeyCode::JoystickButton1;
constexpr float LongestCursorIdle = 10;

CombatControllerBase* RunningBattle() {
    const GameManager* game = GameManager::Instance();
    if (!game) return nullptr;
    return game->CombatController() ? game->CombatController() : game->CombatControllerPvp();
}

bool CanPauseBattle() {
    const CombatControllerBase* battle = IsBattle(SceneManager::Current()) ? RunningBattle() : nullptr;
    return battle && battle->CanPause() && !GameManager::Instance()->IsStoryActive() &&
           !UIManager::Instance()->GetUIByName("UIPause");
}

bool IsShown(const UIBase* screen) { return screen && screen->ActiveInHierarchy(); }

// In the lobby, unless a tutorial, a result, a pop-up or a panel wants something of the player. The side menu
// wants nothing.
bool MayOpenScreens() {
    const TutorialManager* tutorial = TutorialManager::Instance();
    if (SceneManager::Current() != SceneState::LobbyScene || (tutorial && tutorial->isTutorialing))
        return false;
    const UIManager& screens = *UIManager::Instance();
    const auto open = screens.PeekUiStack();
    const bool isFree = !open || !open->IsInSight() || dynamic_cast<UIMenu*>(open->Screen());
    return isFree && !screens.IsInSight("UIResult");
}

// The new scene is there some time before the loading screen has gone.
bool IsLoading() {
    UIManager* screens = UIManager::Instance();
    return screens && IsShown(screens->UILoading());
}

// What a key did now would stand before or behind what the reply brings.
bool IsWaitingForReply() {
    const UIManager* screens = UIManager::Instance();
    return screens && (screens->IsInSight("UIBlock") || screens->IsInSight("UIBlock_Store"));
}

}  // namespace

// The intro gives the keys free when its own screens are through. A pad already works those, even the first
// one, which stands there before the other managers are up.
void InputManager::OnCreated() {
    const bool isIntro = World::Current().ActiveScene().Name() == "IntroScene";
    _enableCount = isIntro ? -1 : 0;
    if (isIntro) StartControllerCheck();
}

void InputManager::SettingDirect() { EventSystem(); }

void InputManager::OnFrame() {
    WatchCursor();
    const bool isServerHeard = HearServer();
    if (!EnableInput() || IsLoading()) return;
    // Nobody can fight behind what the server has to say.
    if (isServerHeard) {
        if (!_isTutorialing && CanPauseBattle()) PauseBattle();
        return;
    }
    // A story takes the keys itself once it has faded in.
    if (IsWaitingForReply() || GameManager::Instance()->IsStoryActive()) return;
    CheckXBoxTopMenuPress();
    if (ControllerCombiner::GetBackDown()) InputKey(KeyCode::Escape);
    if (Input::KeyDown(KeyCode::I) && MayOpenScreens()) InputKey(KeyCode::I);
    for (const auto& [key, event] : OrderedMap(_keyEventDic))
        if (event.owner && event.run && Input::KeyDown(key)) event.run();
}

// What the server has to say stands above everything, also above screens with keys of their own. The back key
// reads its notices and closes nothing behind them.
bool InputManager::HearServer() {
    const ServerCanvas* server = ServerCanvas::Current();
    UIPopupAlert* message = server ? server->OpenAlert() : nullptr;
    if (!message) return false;
    const bool isRead = ControllerCombiner::GetBackDown() && !server->IsWaitingForAnswer();
    ControllerCombiner::ConsumeBack();
    if (isRead) message->OnClickOk();
    return true;
}

bool InputManager::EnableInput() const {
    return GameManager::IsInstance() && _enableCount >= 0 &&
           (SceneManager::Current() == SceneState::LobbyScene || IsBattle(SceneManager::Current()));
}

void InputManager::AddKeyEvent(KeyCode keyCode, Referable* owner, std::function<void()> action) {
    const KeyEvent* known = _keyEventDic.Find(keyCode);
    if (!known || !known->owner) _keyEventDic.Set(keyCode, {owner, std::move(action)});
}

void InputManager::InputKey(KeyCode key) {
    if (key == KeyCode::Escape && !_isTutorialing) RefreshUIStack();
    if (key == KeyCode::I) ShowInventory();
}

void InputManager::RefreshUIStack() {
    UIManager& screens = *UIManager::Instance();
    if (screens.IsDefault() && IsBattle(SceneManager::Current()))
        return CanPauseBattle() ? PauseBattle() : screens.GoBack();
    if (!screens.IsDefault() || screens.GetUIByName("UIMenu")) {
        screens.GoBack();
        AudioManager::Instance()->PlayButtonSound(Consts::ButtonTouchSound::sfx_ui_back_01);
        return;
    }
    // The result of a sweep stands in the lobby.
    if (UIResult* result = screens.GetUI<UIResult>(); IsShown(result)) return result->GoBack();
    UILobby* lobby = screens.GetUI<UILobby>();
    // On the PC the menu has the way out; where it can't be opened, the question whether to leave stands in
    // for it.
    if (GameManager::Instance()->CurrentPlatform() == Consts::BuildPlatform::Windows &&
        screens.Show<UIMenu>())
        return;
    if (IsShown(lobby) && lobby->IsLobbyHide())
        lobby->OnClickLobbyUIShow();
    else if (IsShown(lobby) || !IsShown(screens.GetUIByName("UIResult")))
        screens.Show<UIPopupGameClose>();
}

void InputManager::PauseBattle() {
    RunningBattle()->Pause(true);
    UIManager::Instance()->Show<UIPause>({{UIOption::Tid, GameInfoManager::Instance()->EnterStageTid}});
}

void InputManager::ShowInventory() { Toggle("UIInventory"); }
void InputManager::ShowMenu() { Toggle("UIMenu"); }
void InputManager::ShowDungeon() { Toggle("UIDungeon"); }

void InputManager::Toggle(const std::string& screen) {
    UIManager& screens = *UIManager::Instance();
    // One that lies below another screen comes up. What lies below an open one has to notice what was done
    // there.
    if (screens.IsInSight(screen))
        screens.GoBack();
    else
        screens.Show(screen);
}

void InputManager::CheckXBoxTopMenuPress() {
    if (_isXBoxPadConnect && Input::KeyDown(ViewButton) && MayOpenScreens()) ShowMenu();
}

std::pair<KeyCode, KeyCode> InputManager::GetInteractionKey() const {
    return {_isXBoxPadConnect ? ViewButton : KeyCode::F, KeyCode::F};
}

void InputManager::StartControllerCheck() { _checkController.Restart(*this, CheckForControllers()); }

Routine InputManager::CheckForControllers() {
    while (true) {
        UsePad(!std::ranges::all_of(Input::JoystickNames(), &std::string::empty));
        co_await RealSeconds(1);
    }
}

void InputManager::UsePad(bool isPad) {
    const bool isNew = std::exchange(_isXBoxPadConnect, isPad) != isPad;
    GameManager* game = GameManager::Instance();
    if (!game) return;
    const ControllerType before = game->Controller.Value();
    if (!isNew && (before == ControllerType::XBoxPad) == isPad) return;
    if (before != ControllerType::XBoxPad) _prevController = before;
    const ControllerType type = isPad ? ControllerType::XBoxPad : _prevController;
    game->Controller.SetValue(type);
    CombatControllerBase* battle = RunningBattle();
    if (!battle) return;
    battle->SetController(type);
    if (battle->CombatCanvas()) battle->CombatCanvas()->Init();
}

void InputManager::PadVibration(float time, bool isRight) {
    constexpr float strength = 0.75f;
    const GameManager* game = GameManager::Instance();
    if (_isXBoxPadConnect && game && game->UseVibration())
        Input::ShakePads(isRight ? 0 : strength, isRight ? strength : 0, time);
}

::EventSystem& InputManager::EventSystem() {
    if (::EventSystem* current = ::EventSystem::Current()) return *current;
    Object& object = Object::Create("EventSystem", &GetObject());
    object.Add<PointerModule>();
    return object.Add<::EventSystem>();
}

glm::vec2 InputManager::MousePosition() {
    const InputModule* module = EventSystem().CurrentModule();
    return module ? module->PointerPosition() : Input::MousePosition();
}

bool InputManager::IsUseCursor() const {
    const GameManager* game = GameManager::Instance();
    return _isUseCursor && _isXBoxPadConnect && !(game && game->IsPureCombatState());
}

// The cursor comes with the pad's first move and goes with the mouse's, or when the pad has rested for a
// while.
void InputManager::WatchCursor() {
    const auto isTouched = [](KeyCode key) { return Input::KeyDown(key) || Input::KeyUp(key); };
    const bool isMouseUsed =
        std::exchange(_previousPosition, Input::MousePosition()) != Input::MousePosition() ||
        isTouched(KeyCode::Mouse0) || isTouched(KeyCode::Mouse1) || isTouched(KeyCode::Mouse2);
    if (isMouseUsed || !IsUseCursor()) return ShowCursor(false);
    _cursorIdle += Clock::UnscaledDeltaTime();
    if (isTouched(ControllerCombiner::CursorKey) || isTouched(CancelButton) ||
        ControllerCombiner::GetCursorDirection() != glm::vec2(0)) {
        _cursorIdle = 0;
        ShowCursor(true);
    } else if (_cursorIdle >= LongestCursorIdle) {
        ShowCursor(false);
    }
}

void InputManager::ShowCursor(bool shown) {
    Object& events = EventSystem().GetObject();
    auto* cursor = events.Get<CursorController>();
    if (shown == (cursor && cursor->Enabled())) return;
    if (auto* mouse = events.Get<PointerModule>()) mouse->SetEnabled(!shown);
    if (cursor)
        cursor->SetEnabled(shown);
    else
        events.Add<CursorController>();
    Screen::ShowPointer(!shown);
    // A quick press that brings the cursor is over in the next frame.
    if (shown) EventSystem().Process();
}
