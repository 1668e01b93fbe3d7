#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <functional>
#include <string>

class WindowScreenModeChecker;

// How the managers come up: when the intro asks for it, or all or some at once.
ENUM(ManagerLoadType, Manual = 0, FullLoad = 1, Simple = 2, CombatLoad = 3)

// The one object that lives through the whole run and carries every manager. It brings them up in a fixed
// order, and puts fresh ones in the place of those that know the account when the player logs out.
class ManagerLoader : public Component {
public:
    bool Release1 = false;  // a change of the scene gives back what was loaded only for the scene
    bool Release2 = false;  // a change of the scene also unloads what nobody uses
    bool AT = false;        // analytics are wanted
    bool Prologue = false;
    bool Tutorial = false;
    ManagerLoadType _managerLoadType = ManagerLoadType::Manual;
    FIELDS(ManagerLoader, Release1, Release2, AT, Prologue, Tutorial, _managerLoadType)

    // The address of the game server.
    static inline std::string Url;

    bool IsCDNCheck = false;  // the intro has started the content system
    bool IsLoadEnd = false;   // the intro's load has ended
    // Whether the back key may ask to close the game, or to leave the stage.
    bool CanOpenUIGameClose = false;
    bool CanOpenUIStageClose() const { return _canOpenUIStageClose; }
    void SetCanOpenUIStageClose(bool can);
    // The two hidden pop-ups that ask.
    Object* UIGameClose() const { return _uIGameClose; }
    Object* UIStageClose() const { return _uIStageClose; }

    // Tells whoever wants to know when the window fills the screen or becomes a window again.
    WindowScreenModeChecker* ScreenModeChecker() const;

    static ManagerLoader* Instance() { return _instance; }

    void OnCreated() override;

    // Brings all managers up over several frames, then calls back.
    void ManualLoad(std::function<void()> callback);
    // Runs the second phase of all managers again.
    void Reset(std::function<void()> callback);
    // Logs the account out and leaves the game as if nobody had ever signed in. It runs on this object, so
    // that no closing screen can stop it half-way, and blocks the player's input meanwhile.
    RoutineHandle Clear();
    // For a session that can't go on: forgets the account's state, but not how to sign in, and shows the
    // intro.
    void ReturnToIntro();

private:
    Routine Load(std::function<void()> callback);
    Routine ReSetting(std::function<void()> callback);
    Routine ClearAccount();
    Routine LogOut();
    Routine StartOver();
    Routine RenewAccountManagers();
    void LoadDirect();
    void CanvasInit();
    void StartWatches();

    static inline Ref<ManagerLoader> _instance;
    bool _canOpenUIStageClose = false;
    RoutineSlot _clearing;
    Ref<Object> _uIGameClose;
    Ref<Object> _uIStageClose;
};
