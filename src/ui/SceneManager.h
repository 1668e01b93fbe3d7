#pragma once

#include "core/Singleton.h"
#include "ui/SceneData.h"

#include <functional>
#include <memory>
#include <string>

class SceneLoad;
class UILoading;

// Moves the game between its scenes behind the loading screen. Between two scenes the game passes through an
// empty one, where the old screens go and unused assets are given back.
//
// A change that is asked for while another one runs takes its place. When a scene can't be loaded, the player
// is told and can try again or return to the title.
class SceneManager : public Singleton<SceneManager> {
public:
    // Where the game is, or is going to: it changes before the old scene goes.
    SceneState sceneState = SceneState::None;
    // The same, and none while there is no scene manager.
    static SceneState Current() { return IsInstance() ? Instance()->sceneState : SceneState::None; }
    // The player is on his way to a content screen, which opens over the lobby.
    bool IsGoContent = false;

    void InitializeDirect() override;

    // `waitDim` leaves a running battle alone until the loading screen hides it. With `manualLoadEnd`
    // somebody else ends the loading screen.
    void ChangeSceneState(SceneState state, bool loading = true, bool manualLoadEnd = false,
                          bool waitDim = false) {
        ChangeSceneStateForce(state, false, loading, manualLoadEnd, waitDim);
    }
    // With `force` also into the scene that is there already.
    void ChangeSceneStateForce(SceneState state, bool force, bool loading = true, bool manualLoadEnd = false,
                               bool waitDim = false);
    // Into the battle scene of this key, also from another battle.
    void LoadCombatScene(const std::string& key);
    // The name of the scene that was loaded last: that of its state, or the key of a battle.
    const std::string& GetLastSceneName() const { return _lastSceneName; }

    // The events of a state, to hook for good; `None` has none.
    SceneData* GetSceneData(SceneState state) { return _sceneDatas.Find(state); }
    // Calls back at a moment of the next change to a state.
    void AddOnce(SceneState state, SceneEventType type, std::function<void()> callback);

private:
    void SetSceneState(SceneState state);
    void AddStateEvents();
    void AddLobbyEvents(SceneData& lobby);
    void AddCombatEvents(SceneData& combat);
    void AddPvpEvents(SceneData& pvp);
    void StartBattle();

    // Passes through the empty scene into that of the current state.
    Routine Enter(bool closeLoading);
    const std::shared_ptr<SceneLoad>& StartLoad(const std::string& name);
    static Routine Follow(std::shared_ptr<SceneLoad> load, SceneData* listener);
    void StopChange();
    void AskAfterFailure();
    static UILoading* LoadingScreen();
    Routine RefillActionPoints();

    OrderedMap<SceneState, SceneData> _sceneDatas;
    std::string _combatSceneKey;
    std::string _lastSceneName;
    RoutineSlot _change;
    std::shared_ptr<SceneLoad> _load;
    int _changes = 0;
    RoutineSlot _actionPoints;
    Ref<Object> _cameras;  // of the battle
};
