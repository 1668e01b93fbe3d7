#pragma once

#include "core/ControllerType.h"
#include "core/Singleton.h"
#include "engine/base/Ordered.h"
#include "engine/input/KeyCode.h"

#include <glm/vec2.hpp>

#include <algorithm>
#include <functional>
#include <string>
#include <utility>

class EventSystem;

// Input that belongs to no single screen and not to a battle's own controls: the back key, the menu button of
// a pad, and the pad itself, which takes over when it is plugged in and moves a cursor in the menus.
class InputManager : public Singleton<InputManager> {
public:
    void OnCreated() override;
    void SettingDirect() override;
    void OnFrame() override;

    // Who needs the player's attention takes the keys away and gives them back afterwards. They also count
    // only in the lobby and in battles.
    bool EnableInput() const;
    void SetEnableInput(bool enable) { _enableCount = std::min(_enableCount + (enable ? 1 : -1), 0); }
    // Input is free again, however often it was taken. Who gives it back afterwards changes nothing.
    void InitEnableCount() { _enableCount = 0; }

    // Enemies are near: the menus stay closed.
    bool IsCombat() const { return _isCombat; }
    void SetIsCombat(bool isCombat) { _isCombat = isCombat; }
    // The tutorial's screen is open: the back key does nothing.
    void SetIsTutorialing(bool isTutorialing) { _isTutorialing = isTutorialing; }

    // Runs an action whenever a key goes down. A key keeps its action while the owner lives.
    void AddKeyEvent(KeyCode keyCode, Referable* owner, std::function<void()> action);
    void RemoveKeyEvent(KeyCode keyCode) { _keyEventDic.Remove(keyCode); }

    // Does what the back key or the bag's key does; other keys do nothing.
    void InputKey(KeyCode key);
    // What the back key does: closes what is on top, pauses the battle, or asks whether to leave.
    void RefreshUIStack();

    // The keys for "use this": the one to show, and another one.
    std::pair<KeyCode, KeyCode> GetInteractionKey() const;

    // Starts looking for pads, from now on.
    void StartControllerCheck();
    bool IsXBoxPadConnect() const { return _isXBoxPadConnect; }
    // Whether the pad may move a cursor. It never does while the player fights.
    bool IsUseCursor() const;
    void SetIsUseCursor(bool use) { _isUseCursor = use; }
    // Shakes the pad, if there is one and the player likes that.
    void PadVibration(float time, bool isRight);

    // The one at work. Its current module knows where the pointer is.
    ::EventSystem& EventSystem();
    glm::vec2 MousePosition();

    // Each opens its screen, or closes it when it is open.
    void ShowInventory();
    void ShowMenu();
    void ShowDungeon();

private:
    struct KeyEvent {
        Ref<Referable> owner;
        std::function<void()> run;
    };

    bool HearServer();
    void CheckXBoxTopMenuPress();
    void PauseBattle();
    void Toggle(const std::string& screen);
    Routine CheckForControllers();
    void UsePad(bool isPad);
    void WatchCursor();
    void ShowCursor(bool shown);

    int _enableCount = 0;
    bool _isCombat = false;
    bool _isTutorialing = false;
    OrderedMap<KeyCode, KeyEvent> _keyEventDic;

    bool _isXBoxPadConnect = false;
    ControllerType _prevController = ControllerType::Keyboard;  // before the pad
    RoutineSlot _checkController;

    bool _isUseCursor = true;
    float _cursorIdle = 0;  // seconds since the pad was used
    glm::vec2 _previousPosition{0};
};
