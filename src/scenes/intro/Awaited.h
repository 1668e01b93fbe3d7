#pragma once

#include "engine/object/Routine.h"

#include <memory>
#include <optional>

// A callback that a routine can wait for. It may be called after the routine has ended.
//
//     const Awaited<HttpReply> reply;
//     Http::Send(request, reply);
//     co_await reply.Arrival();
template <class Result = bool>
class Awaited {
public:
    void operator()(Result result = {}) const { *_result = std::move(result); }
    Routine Arrival() const { return WaitFor(_result); }
    const Result& Value() const { return **_result; }

private:
    static Routine WaitFor(std::shared_ptr<const std::optional<Result>> result) {
        while (!*result) co_await NextFrame();
    }

    std::shared_ptr<std::optional<Result>> _result = std::make_shared<std::optional<Result>>();
};
