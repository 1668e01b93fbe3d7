/*
 * Answers the game's requests from a server object inside the test process. At first they come
 * through a transport function that notes each one in `Sent` and passes it to `GoBetween`, or to
 * `Ask` if none is set. After `Listen` they arrive at a listener instead, so a test must call
 * `Step` to move the server's time and the frames along. The game's clock gives the server its
 * time in both ways.
 */
#include "support/game/TestServer.h"

#include "core/ManagerLoader.h"
#include "engine/base/Clock.h"
#include "server/HttpListener.h"
#include "support/Play.h"

#include <gtest/gtest.h>

#include <thread>

namespace {

constexpr std::string_view TestServerUrl = "http://server.test/";

}  // namespace

TestServer::TestServer(std::filesystem::path folder, bool hasPrologue, unsigned seed)
    : _server({.folder = std::move(folder),
               .seed = seed,
               .sendCode =
                   [this](const std::string&, const std::string& code) {
                       // Guards the string that `LastCode` copies, so that a code sent meanwhile
                       // cannot change it halfway.
                       const std::scoped_lock lock(_codeLock);
                       _lastCode = code;
                   },
               .hasPrologue = hasPrologue}) {
    ManagerLoader::Url = TestServerUrl;
    Http::SetReachable(true);
    // The transport can outlive this object. The weak pointer expires with `_alive`, and `this` is
    // not touched before that check.
    Http::SetTransport([this, alive = std::weak_ptr(_alive)](const HttpRequest& sent, Answer answer) {
        // A duel that is destroyed with its world still reports its result.
        if (alive.expired()) return;
        const server::Request request{sent.address.substr(TestServerUrl.size()), sent.headers,
                                      sent.form.value_or(OrderedMap<std::string, std::string>())};
        Sent.push_back(request);
        GoBetween ? GoBetween(request, std::move(answer)) : answer(Ask(request));
    });
}

TestServer::~TestServer() = default;

HttpReply TestServer::Ask(const server::Request& request) {
    _server.SetTime(Clock::UtcNow());
    const server::Reply reply = _server.Answer(request);
    return {reply.status, WriteJson(reply.body)};
}

void TestServer::Refuse(std::string path, int fromTime) {
    // `times` counts matching requests alone, as the path is compared first. With `fromTime` 3 two
    // matches are answered and the third and later ones get 401. This replaces an earlier
    // `GoBetween`.
    GoBetween = [this, path = std::move(path), fromTime, times = 0](const server::Request& request,
                                                                    const Answer& answer) mutable {
        const bool isRefused = request.path.find(path) != std::string::npos && ++times >= fromTime;
        answer(isRefused ? HttpReply{401, R"({"message": "Not now."})"} : Ask(request));
    };
}

void TestServer::Listen() {
    _listener = std::make_unique<server::HttpListener>([this](const server::Request& request) {
        ++_answered;
        return _server.Answer(request);
    });
    _server.SetTime(Clock::UtcNow());
    ManagerLoader::Url = _listener->Url();
    Http::SetTransport({});
}

void TestServer::Step() {
    _server.SetTime(Clock::UtcNow());
    if (!_listener) return Frames(1);
    std::this_thread::sleep_for(std::chrono::microseconds(200));
    // Replies are counted by the listener. The loop takes the count, resets it and passes as many
    // frames, until a round brings no new reply.
    Frames(1, 0);
    // A frame can take many replies. Their time passes before the test goes on, or its next requests would
    // fall into the same second, and the game would take them for a flood.
    while (const int frames = _answered.exchange(0)) Frames(frames);
}

std::string TestServer::LastCode() const {
    const std::scoped_lock lock(_codeLock);
    return _lastCode;
}

int TestServer::CountOf(std::string_view path) const {
    return static_cast<int>(std::ranges::count(Sent, path, &server::Request::path));
}

// The reference points into `Sent`, so the next request may invalidate it.
const server::Request& TestServer::Last(std::string_view path) const {
    static const server::Request none;
    const auto found = std::ranges::find(Sent.rbegin(), Sent.rend(), path, &server::Request::path);
    EXPECT_TRUE(found != Sent.rend()) << path << " was never asked";
    return found == Sent.rend() ? none : *found;
}
