#pragma once

#include "engine/base/Ordered.h"
#include "engine/base/Ref.h"
#include "engine/base/Value.h"

#include <algorithm>
#include <vector>

template <class T>
class IEventListener {
public:
    virtual ~IEventListener() = default;
    virtual void Execute(T key, const std::vector<Value>& args) = 0;
};

// Lets parts of a screen or a minigame talk without knowing each other: listeners subscribe to values of an
// enumeration, and raising a value calls them in the order in which they came. Who listens when a raise
// begins is called in that raise, whatever the listeners do meanwhile.
template <class T>
class EventChannel {
public:
    // A listener that is there already is called once more each time.
    template <class Listener>
        requires(std::derived_from<Listener, IEventListener<T>> && std::derived_from<Listener, Referable>)
    void AddListener(T key, Listener* listener) {
        _eventDic[key].push_back({listener, static_cast<IEventListener<T>*>(listener)});
    }
    // Takes out the listener's first subscription to the key.
    void RemoveListener(T key, const IEventListener<T>* listener) {
        auto* listeners = _eventDic.Find(key);
        if (!listeners) return;
        const auto found = std::find_if(listeners->begin(), listeners->end(),
                                        [&](const Subscription& one) { return one.listener == listener; });
        if (found != listeners->end()) listeners->erase(found);
    }
    void ClearListener() { _eventDic.clear(); }
    void ClearListener(T key) {
        if (auto* listeners = _eventDic.Find(key)) listeners->clear();
    }

    void ExecuteEvent(T key, const std::vector<Value>& args = {}) {
        const std::vector<Subscription> listeners = _eventDic.Get(key);
        for (const Subscription& one : listeners)
            if (one.life) one.listener->Execute(key, args);
    }

private:
    struct Subscription {
        Ref<const Referable> life;
        IEventListener<T>* listener;
    };

    OrderedMap<T, std::vector<Subscription>> _eventDic;
};
