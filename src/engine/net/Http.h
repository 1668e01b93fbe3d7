#pragma once

#include "engine/base/Ordered.h"

#include <cstddef>
#include <functional>
#include <optional>
#include <string>

struct HttpRequest {
    std::string address;
    // A header that HTTP does not allow, such as one with a line break in it, is left out and reported.
    OrderedMap<std::string, std::string> headers;
    // With a form, also an empty one, the request is a POST of its fields in their order; without one it is a
    // GET.
    std::optional<OrderedMap<std::string, std::string>> form;
    // A longer reply counts as no answer.
    std::size_t longestReply = 64 << 20;
    // Told between frames how many bytes of the reply have arrived.
    std::function<void(std::size_t received)> onProgress;
};

struct HttpReply {
    int status = 0;  // 0 is no answer
    std::string body;

    // 300 is a normal answer of the game's servers; redirects are never followed.
    bool Succeeded() const { return status >= 1 && status <= 300 && !body.empty(); }
};

// Requests over HTTP. Any number can be on their way; there is no time limit.
class Http {
public:
    // The callback runs exactly once, between frames and never inside this call. When the world ends first,
    // it is dropped. When the game quits, what is on its way gets one more second, in which callbacks still
    // run.
    static void Send(HttpRequest request, std::function<void(const HttpReply&)> done);

    // Whether the device has a network at all; it says nothing about a server.
    static bool IsReachable();
    // Fixes the answer, for tests and for a server on this very device, or asks the device again.
    static void SetReachable(std::optional<bool> reachable);

    // Takes the place of the network. `answer` may be called at any time, also at once.
    using Transport = std::function<void(const HttpRequest& request, std::function<void(HttpReply)> answer)>;
    static void SetTransport(Transport transport);
};
