#pragma once

#include "core/SceneState.h"
#include "engine/base/Event.h"
#include "engine/base/Ordered.h"

#include <functional>
#include <vector>

// The moments of a scene change that others can hook. `Progress` and `UnLoad` pass values and are hooked at
// the scene's own events instead.
ENUM(SceneEventType, Start = 0, End = 1, EndDelay = 2, Progress = 3, UnLoad = 4, LoadCompleted = 5)

// What happens when one scene is entered and left. The events come in this order.
struct SceneData {
    Event<SceneState> OnSceneUnLoad;  // the scene is being left for another one
    Event<> OnSceneLoadStart;         // the loading screen covers everything
    Event<float> OnSceneProgress;     // every frame of the load
    Event<> OnSceneLoadEnd;           // the new scene is there
    Event<> OnSceneLoadDelayEnd;      // the loading screen has caught up
    Event<> OnSceneLoadCompleted;     // the loading screen goes

    // Whether somebody else ends the loading screen.
    bool manualLoadEnd = false;

    // None for a type that can't be hooked this way.
    Event<>* Find(SceneEventType type);
    // Calls back the next time only.
    void AddOnce(SceneEventType type, std::function<void()> callback);
    void Raise(SceneEventType type);

private:
    OrderedMap<SceneEventType, std::vector<std::function<void()>>> _once;
};
