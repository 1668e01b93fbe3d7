#pragma once

#include "core/Singleton.h"
#include "ui/SceneState.h"

// Moves the game between its scenes behind the loading screen.
class SceneManager : public Singleton<SceneManager> {
public:
    SceneState sceneState = SceneState::None;

    void ChangeSceneState(SceneState state, bool loading = true, bool manualLoadEnd = false, bool waitDim = false);
};
