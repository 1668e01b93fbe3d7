#pragma once

#include "engine/base/Event.h"
#include "engine/base/Value.h"
#include "engine/object/Component.h"

#include <string>
#include <vector>

// One call that content binds to an event: an operation of a component by name, with at most one constant
// argument.
struct AuthoredCall {
    Ref<Component> target;
    std::string operation;
    Value argument;

    // `given` is what the event itself passes; an operation that takes an argument gets it where content
    // names none.
    void Run(const Value& given) const;
};

// An event of a widget or component: calls from content, then handlers that code adds. Clearing or removing
// handlers leaves the calls from content alone, and a copied component starts without its original's
// handlers.
template <class... Args>
class CallEvent {
public:
    CallEvent() = default;
    CallEvent(const CallEvent& other) : calls(other.calls) {}
    CallEvent& operator=(const CallEvent& other) {
        calls = other.calls;
        return *this;
    }

    template <class... Handler>
    void Add(Handler&&... handler) {
        _handlers.Add(std::forward<Handler>(handler)...);
    }
    template <class... Handler>
    void Remove(Handler&&... handler) {
        _handlers.Remove(std::forward<Handler>(handler)...);
    }
    void RemoveAll(const Referable* receiver) { _handlers.RemoveAll(receiver); }
    void Clear() { _handlers.Clear(); }
    // Whether anything would happen.
    bool Empty() const { return calls.empty() && _handlers.Empty(); }

    void Raise(Args... args) const {
        const auto authored = calls;
        for (const AuthoredCall& call : authored) {
            if constexpr (sizeof...(Args) == 1)
                call.Run(Value(args...));
            else
                call.Run({});
        }
        _handlers.Raise(args...);
    }

    std::vector<AuthoredCall> calls;

private:
    Event<Args...> _handlers;
};
