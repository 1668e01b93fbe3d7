#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Event.h"
#include "engine/base/Ordered.h"

#include <functional>
#include <string>
#include <vector>

// Callbacks for each value of an enumeration. Listeners are given as to an Event.
template <class T>
class AiEvent {
public:
    void InitCustomEvent() { _onCustomEvents.clear(); }
    void AddOnCustomEvent(T key, auto... listener) { _onCustomEvents[key].Add(listener...); }
    void RemoveOnCustomEvent(T key, auto... listener) {
        if (auto* event = _onCustomEvents.Find(key)) event->Remove(listener...);
    }
    void OnCustomEvent(T key) const {
        if (const auto* event = _onCustomEvents.Find(key)) event->Raise();
    }

private:
    OrderedMap<T, Event<>> _onCustomEvents;
};

// One AiEvent for each value of another enumeration.
template <class T, class U>
class AiEvents {
public:
    AiEvent<U>& GetAiEvent(T key) { return _aiEvents[key]; }
    void AiEvnetActive(T key, U index) const {
        if (const auto* event = _aiEvents.Find(key)) event->OnCustomEvent(index);
    }

private:
    OrderedMap<T, AiEvent<U>> _aiEvents;
};

// Callbacks for each value of an enumeration that are known by a name. A name is taken once, for all values.
// A callback may take itself or others out while it runs.
template <class T>
class AiEventString {
public:
    void InitCustomEvent() { _listeners.clear(); }
    void AddOnCustomEvent(T key, const std::string& name, std::function<void()> action) {
        _listeners.Add(name, {key, std::move(action)});
    }
    void RemoveOnCustomEvent(T key, const std::string& name) {
        if (const Listener* listener = _listeners.Find(name); listener && listener->key == key)
            _listeners.Remove(name);
    }
    void OnCustomEvent(T key) const {
        std::vector<std::string> names;
        for (const auto& [name, listener] : _listeners)
            if (listener.key == key) names.push_back(name);
        for (const std::string& name : names)
            if (const auto action = _listeners.Get(name).action) action();
    }

private:
    struct Listener {
        T key{};
        std::function<void()> action;
    };

    OrderedMap<std::string, Listener> _listeners;
};
