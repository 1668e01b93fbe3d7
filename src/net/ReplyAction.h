#pragma once

#include "state/ServerValues.h"

#include <concepts>
#include <cstdint>
#include <functional>

// What is done with a reply. It is made from any callable that takes the status and the reply, the reply
// alone, or nothing; an empty one does nothing.
class ReplyAction {
public:
    using JToken = ExtensionMethod::JToken;

    ReplyAction() = default;
    template <class Action>
        requires(!std::same_as<Action, ReplyAction>)
    ReplyAction(Action action) {
        if constexpr (requires { action.target_type(); })
            if (!action) return;
        _run = [action = std::move(action)](std::int64_t code, JToken reply) {
            if constexpr (std::invocable<Action, std::int64_t, JToken>)
                action(code, reply);
            else if constexpr (std::invocable<Action, JToken>)
                action(reply);
            else
                action();
        };
    }

    void operator()(std::int64_t code, JToken reply) const {
        if (_run) _run(code, reply);
    }

    // This and then another one.
    ReplyAction Then(ReplyAction next) const {
        return [first = *this, next = std::move(next)](std::int64_t code, JToken reply) {
            first(code, reply);
            next(code, reply);
        };
    }
    // This, unless the status is any other than 200.
    ReplyAction OnlyOk() const {
        return [action = *this](std::int64_t code, JToken reply) {
            if (code == 200) action(code, reply);
        };
    }
    // This, unless the reply has no "result".
    ReplyAction OnlyWithResult() const {
        return [action = *this](std::int64_t code, JToken reply) {
            if (ExtensionMethod::Member(reply, "result")) action(code, reply);
        };
    }

private:
    std::function<void(std::int64_t, JToken)> _run;
};
