#pragma once

#include "engine/net/Http.h"

#include <functional>
#include <string>
#include <vector>

// Takes the place of the network in a test: keeps what was sent, and answers when the test says so or, with
// `reply` set, at once. It must live as long as the world sends requests.
struct FakeHttp {
    struct Call {
        HttpRequest request;
        std::function<void(HttpReply)> answer;
    };

    FakeHttp() {
        Http::SetTransport([this](const HttpRequest& request, std::function<void(HttpReply)> answer) {
            calls.push_back({request, answer});
            if (reply) answer(reply(request));
        });
        Http::SetReachable(true);
    }
    FakeHttp(const FakeHttp&) = delete;
    FakeHttp& operator=(const FakeHttp&) = delete;

    std::vector<Call> calls;
    std::function<HttpReply(const HttpRequest&)> reply;
};
