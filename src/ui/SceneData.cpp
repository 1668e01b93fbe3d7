/*
 * Raises the moments of a scene change by their type, lasting hooks first, then the callbacks for
 * one time.
 */
#include "ui/SceneData.h"

#include <utility>

Event<>* SceneData::Find(SceneEventType type) {
    switch (type) {
        case SceneEventType::Start: return &OnSceneLoadStart;
        case SceneEventType::End: return &OnSceneLoadEnd;
        case SceneEventType::EndDelay: return &OnSceneLoadDelayEnd;
        case SceneEventType::LoadCompleted: return &OnSceneLoadCompleted;
        default: return nullptr;
    }
}

void SceneData::AddOnce(SceneEventType type, std::function<void()> callback) {
    if (Find(type) && callback) _once[type].push_back(std::move(callback));
}

void SceneData::Raise(SceneEventType type) {
    Find(type)->Raise();
    // The list is emptied before the calls, so a callback that adds itself again waits for the
    // next time.
    for (const auto& callback : std::exchange(_once[type], {})) callback();
}
