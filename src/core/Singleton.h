#pragma once

#include "engine/object/Component.h"

// Base of every manager. Bringing the game up has two phases: first each manager prepares its own state, then
// each may use the others. Both come as a routine that may spread over frames, and as a direct operation for
// starts that do not wait; a manager that never waits overrides only the direct ones.
class SingletonBase : public Component {
public:
    virtual Routine Initialize() {
        InitializeDirect();
        co_return;
    }
    virtual Routine Setting() {
        SettingDirect();
        co_return;
    }
    virtual void InitializeDirect() = 0;
    virtual void SettingDirect() {}
};

// A manager is reached through its class: `TableManager::Instance()`. It is none until the manager has
// registered itself, which is one of the first steps of its initialisation, and again once its object is
// gone.
template <class T>
class Singleton : public SingletonBase {
public:
    static T* Instance() { return _instance; }
    static bool IsInstance() { return static_cast<bool>(_instance); }

    void InitializeDirect() override { RegisterInstance(); }

protected:
    // The last manager that registers wins.
    void RegisterInstance() { _instance = static_cast<T*>(this); }

private:
    static inline Ref<T> _instance;
};
