/*
 * Runs the frame loop over everything that lives, and owns the scenes, hook lists, routines and
 * engine systems that it steps. Switching a component on enters it in the lists of the hooks that
 * its class overrides and queues its start; a pass over a list runs the queued starts first. Ended
 * objects and components stay in memory until FreeEnded deletes them, so pointers held by running
 * handlers stay valid meanwhile. Posted callbacks and scene loads are dealt with before the clock
 * begins the frame.
 */
#include "engine/object/World.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/object/ComponentClass.h"

#include <algorithm>
#include <cassert>
#include <utility>

namespace {

World* current = nullptr;

}  // namespace

// The component keeps its own index for each kind of list, which lets Remove find it without a
// search. It must not be in this list already, or its first entry could no longer be removed.
void HookList::Add(Component& component) {
    component._hookPlaces[_kind] = static_cast<int>(_components.size());
    _components.push_back(&component);
}

// Leaves a null instead of closing the gap, so that the other indices hold and a pass that is
// running skips nobody. A negative place means that the component isn't listed.
void HookList::Remove(Component& component) {
    int& place = component._hookPlaces[_kind];
    if (place < 0) return;
    _components[place] = nullptr;
    place = -1;
    ++_gaps;
}

void HookList::Run(void (Component::*hook)()) {
    // Goes by index because a hook may add components and so move the vector's storage.
    for (std::size_t i = 0, count = _components.size(); i < count; ++i)
        if (Component* component = _components[i]; component && component->_started) component->RunHook(hook);
    // Closes the gaps only when they are more than a quarter of the list: with 8 entries, 2 gaps
    // give 8 < 12 and stay, 3 give 12 and are erased. The order of the rest is kept, but their
    // stored places must be renumbered.
    if (_gaps * 4 < _components.size() + 4) return;
    std::erase(_components, nullptr);
    for (std::size_t i = 0; i < _components.size(); ++i)
        _components[i]->_hookPlaces[_kind] = static_cast<int>(i);
    _gaps = 0;
}

World::World() : _persistent(std::make_unique<Scene>("Persistent")) {
    assert(!current && "only one world lives at a time");
    current = this;
    Clock::Reset();
    _scenes.push_back(std::make_unique<Scene>(""));
    _activeScene = _creatingIn = _scenes.front().get();
}

// Takes things down in order of dependence: scenes, persistent objects, then the systems from the
// newest to the oldest. The current world is reset last, so that code run by all this can still
// reach it.
World::~World() {
    SceneUnloaded.Clear();
    // The scenes are about to go, so both pointers move to the one that outlasts them.
    _activeScene = _creatingIn = _persistent.get();
    UnloadAll();
    _persistent->DestroyObjects();
    FreeEnded();
    while (!_systemOrder.empty()) _systemOrder.pop_back();
    FreeEnded();
    current = nullptr;
}

World& World::Current() {
    assert(current && "there is no world");
    return *current;
}

bool World::Exists() { return current != nullptr; }

void World::Frame(float realSeconds, float awakeSeconds) {
    Clock::PassRealTime(realSeconds, awakeSeconds);
    RunPhase(FramePhase::Deliver);
    // The list is taken out first, so a callback that posts another doesn't prolong this loop; the
    // new one waits for the next frame.
    for (const auto& callback : std::exchange(_posted, {})) RunSafely("a posted callback", callback);
    AdvanceLoads();

    Clock::BeginFrame();
    RunPhase(FramePhase::Input);
    RunPhysicsSteps();
    RunHooks(_frameHooks, &Component::OnFrame);
    _routines.RunFrame();
    RunPhase(FramePhase::Animation);
    RunHooks(_lateHooks, &Component::OnLateFrame);
    RunPhase(FramePhase::Layout);
    RunPhase(FramePhase::Draw);
    _routines.RunEndOfFrame();
    RunPhase(FramePhase::FrameEnd);
    // This comes after the last phase, when no hook or system of the frame is still running on
    // what gets deleted.
    EndDestroyed();
    FreeEnded();
}

// Takes as many whole steps as the saved-up time holds and carries the rest over. With a step of
// 0.02, 0.05 gives two steps and leaves 0.01.
void World::RunPhysicsSteps() {
    // The sum of many frame lengths may miss a whole step by less than this share of one.
    constexpr float tolerance = 0.001f;
    _physicsTime += Clock::DeltaTime();
    // The time scale is asked again before each step, since a hook may have stopped time. A step
    // taken slightly early leaves a small negative rest, which later frames make up.
    while (Clock::TimeScale() > 0 && _physicsTime >= Clock::PhysicsStep() * (1 - tolerance)) {
        _physicsTime -= Clock::PhysicsStep();
        Clock::BeginPhysicsStep();
        RunHooks(_physicsHooks, &Component::OnPhysicsStep);
        RunPhase(FramePhase::UnitMotion);
        RunPhase(FramePhase::UnitAnimation);
        RunPhase(FramePhase::BodyMotion);
        RunPhase(FramePhase::TriggerNotices);
        _routines.RunPhysicsStep();
        Clock::EndPhysicsStep();
    }
}

void World::RunPhase(FramePhase phase) {
    // A system may ask for another that doesn't exist yet, which lengthens the list; by index the
    // loop stays valid and reaches the new one too.
    for (std::size_t i = 0; i < _systemOrder.size(); ++i)
        RunSafely("an engine system", [&] { _systemOrder[i]->OnPhase(phase); });
}

void World::RunStartedHooks() {
    for (const Ref<Component>& component : std::exchange(_toStart, {})) {
        // A component switched off and on again before its start is queued twice, and the flag set
        // below lets only the first entry count. One that is off now is dropped here and queued
        // anew by SwitchedOn.
        if (!component || component->_started || !component->_running) continue;
        component->_started = true;
        component->RunHook(&Component::OnStarted);
    }
}

void World::RunHooks(HookList& hooks, void (Component::*hook)()) {
    RunStartedHooks();
    hooks.Run(hook);
}

void World::SwitchedOn(Component& component) {
    const ComponentClass& componentClass = component.Class();
    if (componentClass.Overrides(ComponentClass::PhysicsStepHook)) _physicsHooks.Add(component);
    if (componentClass.Overrides(ComponentClass::FrameHook)) _frameHooks.Add(component);
    if (componentClass.Overrides(ComponentClass::LateFrameHook)) _lateHooks.Add(component);
    if (!component._started) _toStart.emplace_back(&component);
}

void World::SwitchedOff(Component& component) {
    _physicsHooks.Remove(component);
    _frameHooks.Remove(component);
    _lateHooks.Remove(component);
}

void World::NotifyPaused(bool paused) {
    for (Component* component : FindComponents<Component>())
        if (component->IsAlive())
            RunSafely(component->Class().Name(), [&] { component->OnApplicationPaused(paused); });
    for (std::size_t i = 0; i < _systemOrder.size(); ++i)
        RunSafely("an engine system", [&] { _systemOrder[i]->OnApplicationPaused(paused); });
}

void World::NotifyQuit() {
    for (Component* component : FindComponents<Component>())
        if (component->IsAlive()) component->RunHook(&Component::OnApplicationQuit);
    for (std::size_t i = 0; i < _systemOrder.size(); ++i)
        RunSafely("an engine system", [&] { _systemOrder[i]->OnApplicationQuit(); });
}

void World::Post(std::function<void()> callback) { _posted.push_back(std::move(callback)); }

std::shared_ptr<SceneLoad> World::LoadScene(std::string name, SceneMode mode) {
    const auto load = std::make_shared<SceneLoad>();
    load->_name = std::move(name);
    load->_mode = mode;
    _loads.push_back(load);
    return load;
}

// A load needs at least two frames: the first brings it to 0.9, where it waits until it is
// allowed, and a later one activates it.
void World::AdvanceLoads() {
    // Works on a copy, because handlers run by Activate may start further loads and so change the
    // list.
    const auto loads = _loads;
    for (const auto& load : loads) {
        if (load->_cancelled)
            load->_done = load->_failed = true;
        else if (load->_progress < 0.9f)
            load->_progress = 0.9f;
        else if (load->_allowed)
            Activate(*load);
    }
    std::erase_if(_loads, [](const auto& load) { return load->_done; });
}

void World::Activate(SceneLoad& load) {
    load._done = true;
    load._progress = 1;
    auto scene = std::make_unique<Scene>(load._name);
    Scene& entered = *scene;
    if (load._mode == SceneMode::Single) {
        // The new scene takes over before the old ones go, so that neither pointer is left on a
        // deleted scene and what destroyed hooks create lands in the new one.
        _activeScene = _creatingIn = &entered;
        UnloadAll();
    }
    _scenes.push_back(std::move(scene));
    {
        const CreatingIn creating(entered);
        entered.Sleep();
        // Stays set if there is no builder or it doesn't return. SceneLoaded is raised in either
        // case.
        load._failed = true;
        if (_sceneBuilder) RunSafely(load._name, [&] { load._failed = !_sceneBuilder(load._name, entered); });
        entered.Wake();
    }
    if (load._failed) Log::Error("the scene \"{}\" can't be loaded", load._name);
    RunSafely(load._name, [&] { SceneLoaded.Raise(load._name); });
}

void World::UnloadAll() {
    // With the list emptied first, handlers that look for scenes or objects no longer find those
    // that are going.
    for (auto& scene : std::exchange(_scenes, {})) {
        const std::string name = scene->Name();
        scene->DestroyObjects();
        // The objects are gone from memory before the event is raised. The unnamed first scene
        // goes without an event.
        FreeEnded();
        if (!name.empty()) RunSafely(name, [&] { SceneUnloaded.Raise(name); });
    }
}

// Leaves the active scene alone, and does nothing for an unknown name.
void World::UnloadScene(std::string_view name) {
    const auto found = std::find_if(_scenes.begin(), _scenes.end(), [&](const auto& scene) {
        return scene->Name() == name && scene.get() != _activeScene;
    });
    if (found == _scenes.end()) return;
    // Handlers of its objects may still run, so it stays in memory as long as they do.
    Scene& scene = *_endedScenes.emplace_back(std::move(*found));
    _scenes.erase(found);
    scene.DestroyObjects();
    SceneUnloaded.Raise(scene.Name());
}

Scene* World::FindScene(std::string_view name) {
    for (const auto& scene : _scenes)
        if (scene->Name() == name) return scene.get();
    return nullptr;
}

// Detaches the object while it still belongs to its old scene and attaches it as a root once it
// belongs to the persistent one.
void World::MakePersistent(Object& object) {
    if (object._parent) object.SetParent(nullptr);
    if (object._scene == _persistent.get()) return;
    object.Detach();
    object.MoveToScene(*_persistent);
    object.Attach(nullptr);
    object.UpdateActive();
}

std::vector<Object*> World::Roots() const {
    std::vector<Object*> roots;
    for (const auto& scene : _scenes) roots.insert(roots.end(), scene->_roots.begin(), scene->_roots.end());
    roots.insert(roots.end(), _persistent->_roots.begin(), _persistent->_roots.end());
    return roots;
}

Object* World::Find(std::string_view nameOrPath, bool hiddenToo) const {
    const auto slash = nameOrPath.find('/');
    const auto visible = [&](const Object* object) {
        return object && (hiddenToo || object->ActiveInHierarchy());
    };
    // Several roots may share a name, so a path that leads nowhere below one is tried below the
    // next. "A/B/C" looks for "B/C" below each root "A".
    for (Object* root : Roots()) {
        if (slash != std::string_view::npos) {
            if (root->Name() != nameOrPath.substr(0, slash)) continue;
            if (Object* found = root->Find(nameOrPath.substr(slash + 1)); visible(found)) return found;
            continue;
        }
        Object* found = nullptr;
        root->VisitSubtree(
            [&](Object& object) {
                // The visit goes on after a match, so only the first one is kept.
                if (!found && object.Name() == nameOrPath) found = &object;
            },
            !hiddenToo);
        if (found) return found;
    }
    return nullptr;
}

World::CreatingIn::CreatingIn(Scene& scene) : _before(std::exchange(Current()._creatingIn, &scene)) {}
World::CreatingIn::~CreatingIn() { Current()._creatingIn = _before; }

void World::EndDestroyed() {
    // A destroyed hook may destroy more; that goes with the same frame.
    while (!_toDestroy.empty())
        for (const Ref<Object>& object : std::exchange(_toDestroy, {}))
            if (object) object->DestroyNow();
}

void World::FreeEnded() {
    // What was put below a destroyed object since then goes with it.
    for (std::size_t i = 0; i < _endedObjects.size(); ++i) {
        const auto children = _endedObjects[i]->_children;
        for (Object* child : children) child->End();
    }
    for (Component* component : std::exchange(_endedComponents, {})) delete component;
    for (Object* object : std::exchange(_endedObjects, {})) {
        for (Component* component : object->_components) delete component;
        delete object;
    }
    // Scenes go last, since the objects deleted above point to them.
    _endedScenes.clear();
}
