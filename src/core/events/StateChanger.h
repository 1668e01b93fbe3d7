#pragma once

#include "engine/base/Event.h"
#include "engine/base/Ordered.h"

#include <functional>

// A value that others watch. Listeners hear every assignment, also one that changes nothing, and a check may
// refuse it.
template <class T>
class StateChanger {
public:
    StateChanger() = default;
    explicit StateChanger(T value) : _value(value) {}

    T Value() const { return _value; }
    void SetValue(T value) {
        if (_check && !_check(_value, value)) return;
        const T before = std::exchange(_value, value);
        OnStateChanged.Raise(before, value);
        if (const auto* listener = _listeners.Find(value); listener && *listener) (*listener)();
    }

    // Raised with the old and the new value.
    Event<T, T> OnStateChanged;
    // Heard after the others, when this very value is set.
    void SetStateEvent(T value, std::function<void()> listener) {
        _listeners.Set(value, std::move(listener));
    }
    // Asked with the old and the new value before the change.
    void SetCheck(std::function<bool(T, T)> check) { _check = std::move(check); }

private:
    T _value{};
    OrderedMap<T, std::function<void()>> _listeners;
    std::function<bool(T, T)> _check;
};
