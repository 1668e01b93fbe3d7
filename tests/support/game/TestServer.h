#pragma once

#include "engine/net/Http.h"
#include "server/GameServer.h"

#include <atomic>
#include <memory>
#include <vector>

namespace server {
class HttpListener;
}

// The game's own server for the current world, whose content must be open. Its dice are seeded and its clock
// is the game's. Requests reach it without a socket, and are answered in the next frame.
class TestServer {
public:
    // Accounts are kept in the folder, or in memory only. New players begin behind the prologue, with all
    // tutorials done, unless a test is about these.
    explicit TestServer(std::filesystem::path folder = {}, bool hasPrologue = false, unsigned seed = 1);
    ~TestServer();

    // From now on requests travel over real HTTP. `Sent` and `GoBetween` then see nothing.
    void Listen();
    // Lets a frame pass; over HTTP the game's time stands still while a reply is on its way.
    void Step();

    server::GameServer& Server() { return _server; }
    // The last code that an e-mail would have carried.
    std::string LastCode() const;

    // All requests so far, how many of them had a path, and the last of those.
    std::vector<server::Request> Sent;
    int CountOf(std::string_view path) const;
    const server::Request& Last(std::string_view path) const;

    // Takes a request in place of the server, which it may `Ask`. It may answer at any time, or never.
    using Answer = std::function<void(HttpReply)>;
    std::function<void(const server::Request&, Answer)> GoBetween;
    HttpReply Ask(const server::Request& request);

    // Refuses what contains this in its path, from now on or from that many times on, with "Not now.".
    void Refuse(std::string path, int fromTime = 1);

private:
    std::shared_ptr<bool> _alive = std::make_shared<bool>(true);
    mutable std::mutex _codeLock;
    std::string _lastCode;
    server::GameServer _server;
    std::atomic<int> _answered = 0;  // over HTTP, since the last step
    std::unique_ptr<server::HttpListener> _listener;
};
