#pragma once

#include "engine/base/Event.h"
#include "engine/object/Object.h"
#include "engine/object/RoutineRun.h"
#include "engine/object/Scene.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <unordered_map>
#include <vector>

// The moments of a frame at which the engine's own systems do their part, in order.
enum class FramePhase {
    Deliver,         // between frames: finished requests and loads call back
    Input,           // the frame has begun: keys, pads and pointers
    UnitMotion,      // in each physics step, after the physics hooks: motors and path followers
    UnitAnimation,   // in each physics step: animators that advance with it
    BodyMotion,      // in each physics step: bodies
    TriggerNotices,  // in each physics step
    Animation,       // once a frame, after frame hooks and routines
    Layout,          // after the late hooks
    Draw,
    FrameEnd,  // after the routines that wait for the end of the frame
};

// A part of the engine that works on all components of its kind. It is made when the world is first asked for
// it.
class FrameSystem {
public:
    virtual ~FrameSystem() = default;
    virtual void OnPhase(FramePhase phase) = 0;
    // After the components were told.
    virtual void OnApplicationPaused(bool /*paused*/) {}
    virtual void OnApplicationQuit() {}
};

// Components with one kind of hook, in the order in which they were switched on.
class HookList {
public:
    explicit HookList(int kind) : _kind(kind) {}
    void Add(Component& component);
    void Remove(Component& component);
    // What is switched on meanwhile, or has not started yet, has its turn the next time.
    void Run(void (Component::*hook)());

private:
    int _kind;
    std::vector<Component*> _components;
    std::size_t _gaps = 0;
};

// Everything that lives: the scenes, and the frame loop that steps them.
class World {
public:
    World();
    ~World();
    World(const World&) = delete;
    World& operator=(const World&) = delete;

    static World& Current();
    static bool Exists();

    // One frame that takes this long in real time. The device may have slept for most of it.
    void Frame(float realSeconds) { Frame(realSeconds, realSeconds); }
    void Frame(float realSeconds, float awakeSeconds);
    void NotifyPaused(bool paused);
    void NotifyQuit();

    // Runs a callback between frames, never inside this call.
    void Post(std::function<void()> callback);

    template <class T>
    T& System() {
        auto& system = _systems[&typeid(T)];
        if (!system) {
            system = new T;
            _systemOrder.emplace_back(system);
        }
        return *static_cast<T*>(system);
    }

    // Starts loading a scene; see SceneLoad. In single mode the other scenes go when it takes over: their
    // objects are destroyed, then SceneUnloaded is raised, and only then are the new scene's objects made.
    std::shared_ptr<SceneLoad> LoadScene(std::string name, SceneMode mode = SceneMode::Single);
    void UnloadScene(std::string_view name);
    Scene& ActiveScene() { return *_activeScene; }
    Scene* FindScene(std::string_view name);
    // Moves an object's whole tree to the persistent scene, which no scene change touches.
    void MakePersistent(Object& object);
    Event<const std::string&> SceneUnloaded;
    Event<const std::string&> SceneLoaded;
    // Makes the objects of a scene from content and says whether there was any.
    using SceneBuilder = std::function<bool(const std::string& name, Scene& scene)>;
    void SetSceneBuilder(SceneBuilder builder) { _sceneBuilder = std::move(builder); }

    // Looks through all scenes, the persistent one last. A path names a root first: "Cameras/MainCamera"; a
    // single name is looked for at every depth.
    Object* Find(std::string_view nameOrPath, bool hiddenToo = false) const;
    template <class T>
    T* FindComponent(bool hiddenToo = false) const;
    template <class T>
    std::vector<T*> FindComponents(bool hiddenToo = false) const;

    RoutineScheduler& Routines() { return _routines; }
    // Looks into the scene that new objects go to until the guard ends.
    class CreatingIn {
    public:
        explicit CreatingIn(Scene& scene);
        ~CreatingIn();

    private:
        Scene* _before;
    };

private:
    friend class Component;
    friend class Object;

    void RunPhysicsSteps();
    void RunPhase(FramePhase phase);
    void RunStartedHooks();
    void RunHooks(HookList& hooks, void (Component::*hook)());
    void AdvanceLoads();
    void Activate(SceneLoad& load);
    void UnloadAll();
    void EndDestroyed();
    void FreeEnded();
    void SwitchedOn(Component& component);
    void SwitchedOff(Component& component);
    std::vector<Object*> Roots() const;

    std::vector<std::unique_ptr<Scene>> _scenes;
    std::unique_ptr<Scene> _persistent;
    Scene* _activeScene = nullptr;
    Scene* _creatingIn = nullptr;
    SceneBuilder _sceneBuilder;
    std::vector<std::shared_ptr<SceneLoad>> _loads;

    RoutineScheduler _routines;
    HookList _physicsHooks{0};
    HookList _frameHooks{1};
    HookList _lateHooks{2};
    std::vector<Ref<Component>> _toStart;
    float _physicsTime = 0;

    std::vector<std::function<void()>> _posted;
    std::vector<Ref<Object>> _toDestroy;
    std::vector<Object*> _endedObjects;
    std::vector<Component*> _endedComponents;
    std::vector<std::unique_ptr<Scene>> _endedScenes;

    std::unordered_map<const std::type_info*, FrameSystem*> _systems;  // each type has one
    std::vector<std::unique_ptr<FrameSystem>> _systemOrder;
};

template <class T>
T* World::FindComponent(bool hiddenToo) const {
    for (const Object* root : Roots())
        if (T* found = root->GetInChildren<T>(hiddenToo)) return found;
    return nullptr;
}

template <class T>
std::vector<T*> World::FindComponents(bool hiddenToo) const {
    std::vector<T*> found;
    for (const Object* root : Roots())
        for (T* one : root->GetAllInChildren<T>(hiddenToo)) found.push_back(one);
    return found;
}
