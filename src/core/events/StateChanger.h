#pragma once

#include "engine/base/Event.h"
#include "engine/base/Ordered.h"

#include <functional>
#include <utility>

// A value that others watch. Listeners hear every assignment, also one that changes nothing, and a check may
// refuse it. They may assign again: whoever has not been told yet then hears of the newest value.
//
// Listeners are given as to an Event: a receiver with its operation, or a callback.
template <class T>
class StateChanger {
public:
    StateChanger() = default;
    explicit StateChanger(T value) : _value(value) {}

    T Value() const { return _value; }
    void SetValue(T value) {
        _isChanged = false;
        _verdict = true;
        _checks.Raise(_value, value);
        _isChanged = _verdict;
        if (!_isChanged) return;

        const T before = std::exchange(_value, value);
        OnStateChangedEvent.Raise(before, value);
        Run(_enterActions, _value, _value);
        Run(_preActions, _value, before);
    }
    // Whether the last assignment was accepted.
    bool IsChanged() const { return _isChanged; }

    // Raised first, with the old and the new value.
    Event<T, T> OnStateChangedEvent;
    void AddOnStateChangedEvent(auto... listener) { OnStateChangedEvent.Add(listener...); }
    void RemoveOnStateChangedEvent(auto... listener) { OnStateChangedEvent.Remove(listener...); }

    // Heard next, when this very value is entered; they are given the value. Removing says whether the value
    // ever had a listener.
    void AddOnStateChangeEnumEvent(T value, auto... listener) { _enterActions[value].Add(listener...); }
    bool RemoveOnStateChangeEnumEvent(T value, auto... listener) {
        return Remove(_enterActions, value, listener...);
    }
    void ForceActiveStateChangeEnumEvent(T value) { Run(_enterActions, value, value); }

    // Heard last, when this very value is entered; they are given the value that was left.
    void AddOnStateChangePreEnumEvent(T value, auto... listener) { _preActions[value].Add(listener...); }
    bool RemoveOnStateChangePreEnumEvent(T value, auto... listener) {
        return Remove(_preActions, value, listener...);
    }
    void ForceActiveStateChangePreEnumEvent(T value) { Run(_preActions, value, value); }

    // Asked with the old and the new value before the change. All checks run, and the last one decides.
    void AddOnStateChangedCheckEvent(std::function<bool(T, T)> check) {
        _checks.Add([this, check](T from, T to) { _verdict = check(from, to); });
    }
    template <class Receiver, class Check>
    void AddOnStateChangedCheckEvent(Receiver* receiver, Check check) {
        _checks.Add(receiver, [=, this](T from, T to) { _verdict = std::invoke(check, receiver, from, to); });
    }
    // A receiver has one check on a value, so it need not be named.
    void RemoveOnStateChangedCheckEvent(const Referable* receiver, auto... /*check*/) {
        _checks.RemoveAll(receiver);
    }

    // Checks know the cell that they answer to.
    StateChanger(const StateChanger&) = delete;
    StateChanger& operator=(const StateChanger&) = delete;

private:
    using Actions = OrderedMap<T, Event<T>>;

    static void Run(const Actions& actions, T value, T argument) {
        if (const auto* event = actions.Find(value)) event->Raise(argument);
    }
    static bool Remove(Actions& actions, T value, auto... listener) {
        auto* event = actions.Find(value);
        if (event) event->Remove(listener...);
        return event != nullptr;
    }

    T _value{};
    bool _isChanged = false;
    bool _verdict = true;
    Actions _enterActions;
    Actions _preActions;
    Event<T, T> _checks;
};
