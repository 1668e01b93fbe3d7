#include "ui/SceneManager.h"

#include "engine/base/Log.h"

void SceneManager::ChangeSceneState(SceneState, bool, bool, bool) { NOT_BUILT(); }
