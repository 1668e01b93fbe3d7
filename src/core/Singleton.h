#pragma once

#include "engine/object/Component.h"

// Base of every manager. Bringing the game up has two phases: first each manager prepares its own state, then
// each may use the others. The direct pair does the same work at once, for starts that do not wait.
class SingletonBase : public Component {
public:
    virtual Routine Initialize() = 0;
    virtual Routine Setting() = 0;
    virtual void InitializeDirect() = 0;
    virtual void SettingDirect() = 0;
};

// A manager is reached through its class: `TableManager::Instance()`. It is none until the manager has
// registered itself, which is one of the first steps of both its initialisations, and again once its object
// is gone.
template <class T>
class Singleton : public SingletonBase {
public:
    static T* Instance() { return _instance; }
    static bool IsInstance() { return static_cast<bool>(_instance); }

protected:
    // The last manager that registers wins.
    void RegisterInstance() { _instance = static_cast<T*>(this); }

private:
    static inline Ref<T> _instance;
};
