#pragma once

#include "server/Doorkeeper.h"

#include <deque>
#include <functional>
#include <memory>
#include <mutex>

namespace server {

class Routes;

// A small game server that stands in for a real one, so that the game is whole on one device. It answers one
// request at a time, on any thread: the request changes a copy of the player's document, the copy is written,
// and only then is there a reply. `HttpListener` puts it on the network.
class GameServer {
public:
    struct Options {
        std::filesystem::path folder;  // of the accounts; without one they live in memory only
        std::uint64_t seed = 0;
        Doorkeeper::SendCode sendCode;  // without one, codes are printed to the terminal
        bool hasPrologue = true;        // new players begin with the prologue and the tutorials
    };

    // Made on the game's thread, with the content open.
    explicit GameServer(Options options);
    ~GameServer();

    Reply Answer(const Request& request);

    // Holds the clock at a time in UTC; until then it is the device's.
    void SetTime(DateTime utc);
    // Changes an account outside of any request.
    void Edit(const std::string& publicKey, const std::function<void(Player&)>& change);

private:
    Reply Dispatch(const Request& request);
    // What `answer` says, or what it has said to the same order before: a client that gets no reply repeats
    // its request with the same "requestid", and must not pay twice. Refusals, which change nothing, are not
    // kept.
    std::optional<Reply> Once(const std::string& sender, const Request& request,
                              const std::function<std::optional<Reply>()>& answer);
    Setting CurrentSetting();

    std::mutex _busy;
    ServerTables _tables;
    Dice _dice;
    Accounts _accounts;
    Doorkeeper _doorkeeper;
    std::unique_ptr<const Routes> _routes;
    std::deque<std::pair<std::string, Reply>> _given;  // the last replies, by their orders
    std::optional<DateTime> _heldTime;
    const bool _hasPrologue;
};

}  // namespace server
