#pragma once

#include "engine/base/Ref.h"
#include "engine/object/Routine.h"

#include <boost/smart_ptr/intrusive_ptr.hpp>

#include <array>
#include <string>
#include <string_view>
#include <vector>

class Collider;
class ComponentClass;
class Object;
class RoutineRun;
class Transform;

// A piece of behaviour on an object. Derived classes override the hooks that they need; each class stands in
// its folder's registration list, so that templates and `Object::Add` can make it.
class Component : public Referable {
public:
    virtual ~Component();
    Component(const Component&) = delete;
    Component& operator=(const Component&) = delete;

    // Hooks. They are public so that the registration can see which of them a class overrides; only the
    // engine calls them. Other operations of a component must work before OnCreated and OnStarted have run.
    virtual void OnCreated() {}  // once, in the call that first makes the object active in the hierarchy
    virtual void OnEnabled() {}  // in the call that switches the component or an ancestor on
    virtual void OnStarted() {}  // once, before the next frame step
    virtual void OnPhysicsStep() {}
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}  // after all frame hooks, routines and animators
    virtual void OnTriggerEntered(Collider&) {}
    virtual void OnTriggerLeft(Collider&) {}
    virtual void OnDisabled() {}  // like OnEnabled; managers may be gone already
    virtual void OnDestroyed() {}
    virtual void OnApplicationPaused(bool /*paused*/) {}
    virtual void OnApplicationQuit() {}

    Object& GetObject() const { return *_object; }
    Transform& GetTransform() const;
    const std::string& Name() const;
    const ComponentClass& Class() const { return *_class; }

    // The component's own switch. Its hooks run while it is on and its object is active in the hierarchy.
    bool Enabled() const { return _enabled; }
    void SetEnabled(bool enabled);
    bool ActiveAndEnabled() const { return _running; }

    // Shortcuts to the object's own questions.
    void SetActive(bool active);
    bool ActiveSelf() const;
    bool ActiveInHierarchy() const;
    template <class T>
    T* Get() const;
    template <class T>
    T* GetInChildren(bool hiddenToo = true) const;
    template <class T>
    T* GetInParent() const;

    // Runs a routine up to its first wait. On an object that is not active in the hierarchy it does nothing.
    RoutineHandle StartRoutine(Routine routine, std::string name = {}) {
        return StartRoutine(std::move(routine), std::move(name), nullptr);
    }
    // Ends every routine of this component that was started under the name.
    void StopRoutine(std::string_view name);
    void StopAllRoutines();

protected:
    Component() = default;

private:
    friend class HookList;
    friend class Object;
    friend class RoutineRun;
    friend class RoutineSlot;
    friend class World;

    RoutineHandle StartRoutine(Routine routine, std::string name, RoutineHandle* keepIn);
    void ForgetRoutine(const RoutineRun& run);
    void RunHook(void (Component::*hook)());
    void CreateOnce();
    void UpdateRunning();
    void End();

    Object* _object = nullptr;
    const ComponentClass* _class = nullptr;
    bool _enabled = true;
    bool _created = false;
    bool _started = false;
    bool _running = false;
    bool _ended = false;
    std::array<int, 3> _hookPlaces{-1, -1, -1};
    std::vector<boost::intrusive_ptr<RoutineRun>> _routines;
};
