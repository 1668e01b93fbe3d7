#pragma once

#include "core/Singleton.h"
#include "ui/SceneData.h"

#include <functional>
#include <memory>
#include <string>

class SceneLoad;

// Moves the game between its scenes behind the loading screen. Between two scenes the game passes through an
// empty one, where the old screens go and unused assets are given back.
//
// A change that is asked for while another one runs takes its place. A scene that can't be loaded is reported
// to the player, who can try again or return to the title.
class SceneManager : public Singleton<SceneManager> {
public:
    // Where the game is, or is going to: it changes before the old scene goes.
    SceneState sceneState = SceneState::None;
    // The player is on his way to a content screen, which the lobby opens when it is there.
    bool IsGoContent = false;

    void InitializeDirect() override;

    // `waitDim` leaves a running battle alone until the loading screen hides it.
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

    // With `isAutoRemove` the callback runs once.
    void AddEvent(SceneState state, SceneEventType type, std::function<void()> callback,
                  bool isAutoRemove = false);
    // The events of a state; `None` has none.
    SceneData* GetSceneData(SceneState state) { return _sceneDatas.Find(state); }

private:
    void SetSceneState(SceneState state);

    OrderedMap<SceneState, SceneData> _sceneDatas;
    std::string _combatSceneKey;
    std::string _lastSceneName;
    RoutineSlot _change;
    std::shared_ptr<SceneLoad> _load;
};
