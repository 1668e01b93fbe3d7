#pragma once

#include "engine/base/Event.h"

// One current state, a value of an enumeration, and callbacks that hear every change of it.
template <class T>
class EventStateMachine {
public:
    T State() const { return _state; }
    // Sets the state without telling anybody.
    void Initialize(T state) { _state = state; }
    void SetState(T state) {
        if (state == _state) return;
        _state = state;
        _onStateChanged.Raise(state);
    }

    template <class... Callback>
    void AddListner(Callback&&... onStateChange) {
        _onStateChanged.Add(std::forward<Callback>(onStateChange)...);
    }
    template <class Receiver, class Operation>
    void RemoveListner(Receiver* receiver, Operation onStateChange) {
        _onStateChanged.Remove(receiver, onStateChange);
    }
    // Puts one callback in the place of all.
    template <class... Callback>
    void SetListner(Callback&&... onStateChange) {
        ClearListner();
        AddListner(std::forward<Callback>(onStateChange)...);
    }
    void ClearListner() { _onStateChanged.Clear(); }

private:
    T _state{};
    Event<T> _onStateChanged;
};
