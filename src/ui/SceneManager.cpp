#include "ui/SceneManager.h"

#include "engine/base/Log.h"

Event<>* SceneData::Find(SceneEventType type) {
    switch (type) {
        case SceneEventType::Start: return &OnSceneLoadStart;
        case SceneEventType::End: return &OnSceneLoadEnd;
        case SceneEventType::EndDelay: return &OnSceneLoadDelayEnd;
        case SceneEventType::LoadCompleted: return &OnSceneLoadCompleted;
        default: return nullptr;
    }
}

void SceneManager::InitializeDirect() { RegisterInstance(); }
void SceneManager::ChangeSceneStateForce(SceneState, bool, bool, bool, bool) { NOT_BUILT(); }
void SceneManager::LoadCombatScene(const std::string&) { NOT_BUILT(); }
void SceneManager::AddEvent(SceneState, SceneEventType, std::function<void()>, bool) { NOT_BUILT(); }
