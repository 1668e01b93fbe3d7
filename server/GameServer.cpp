#include "server/GameServer.h"

#include "engine/base/Log.h"
#include "server/Routes.h"
#include "server/routes/SharedRules.h"

#include <chrono>

namespace server {
namespace {

// The client shows the message of a refusal and goes on. After a fault it sends the request again, and then
// lets the player decide how often.
constexpr int Refused = 401, Failed = 500;
// A client sends one request at a time and repeats it at once.
constexpr std::size_t MostRepliesKept = 16;

void PrintCode(const std::string& address, const std::string& code) {
    fmt::print(stderr, "The code for {} is {}.\n", address, code);
}

DateTime DeviceUtc() {
    using namespace std::chrono;
    return DateTime::FromUnixMilliseconds(
        duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count());
}

// A result that the game keeps until it is taken comes again with the next sign-in, when `_given` may have
// gone with the last game. So the account remembers the last orders that have changed it.
Record DoneOrders(const Call& call) { return call.player.Private("orders"); }

bool IsRepeatedAfterRestart(const Call& call) {
    return DoneOrders(call).Lists("done", call.request.headers.Get("requestid"));
}

void RememberOrder(Call& call) {
    const std::string id = call.request.headers.Get("requestid");
    if (id.empty()) return;
    Texts orders = DoneOrders(call).TextList("done");
    orders.push_back(id);
    if (orders.size() > MostRepliesKept) orders.erase(orders.begin());
    DoneOrders(call).Set("done", orders);
}

}  // namespace

GameServer::GameServer(Options options)
    : _dice(options.seed),
      _accounts(std::move(options.folder)),
      _doorkeeper(_accounts, options.sendCode ? std::move(options.sendCode) : PrintCode),
      _routes(std::make_unique<Routes>()),
      _hasPrologue(options.hasPrologue) {}

GameServer::~GameServer() = default;

Setting GameServer::CurrentSetting() {
    return {_tables, _dice, _heldTime.value_or(DeviceUtc()) + AheadOfUtc, _hasPrologue};
}

void GameServer::SetTime(DateTime utc) {
    const std::scoped_lock lock(_busy);
    _heldTime = utc;
}

void GameServer::Edit(const std::string& publicKey, const std::function<void(Player&)>& change) {
    const std::scoped_lock lock(_busy);
    const Json* document = _accounts.Document(publicKey);
    Require(document, "There is no such player.");
    Player player(*document, CurrentSetting());
    change(player);
    _accounts.Save(publicKey, player.Document());
}

Reply GameServer::Answer(const Request& request) {
    const std::scoped_lock lock(_busy);
    try {
        return Dispatch(request);
    } catch (const Refusal& refusal) {
        return Reply({{"message", refusal.what()}}, Refused);
    } catch (const std::exception& error) {
        Log::Error("the server can't answer {}: {}", request.path, error.what());
        if (dynamic_cast<const AccountNotSaved*>(&error))
            return Reply({{"message", "The account can't be written."}, {"text", "str_ui_server_not_saved"}},
                         Failed);
        // An error in the server's own code would come back each time, and as a fault keep the player out.
        return Reply({{"message", "The server has failed."}}, Refused);
    }
}

Reply GameServer::Dispatch(const Request& request) {
    const Setting setting = CurrentSetting();
    if (const auto open = _routes->FindOpen(request.path)) return open(setting);
    if (auto reply = Once("", request, [&] { return _doorkeeper.Answer(request, setting); }))
        return std::move(*reply);
    if (auto refusal = _doorkeeper.TurnAway(request, setting.now)) return std::move(*refusal);
    const Routes::Route* route = _routes->Find(request.path);
    Require(route, "The server doesn't know the request " + request.path + ".");

    const std::string publicKey = request.headers.Get("publickey");
    return *Once(publicKey, request, [&] {
        Call call(request, *_accounts.Document(publicKey), setting);
        if (IsRepeatedAfterRestart(call)) return Result("ok");
        EndPastBossSeasons(call);
        Reply reply = (*route)(call);
        // Most requests only ask for something, and need no write.
        if (AreSame(call.player.Document(), *_accounts.Document(publicKey))) return reply;
        RememberOrder(call);
        _accounts.Save(publicKey, call.player.Document());
        return reply;
    });
}

std::optional<Reply> GameServer::Once(const std::string& sender, const Request& request,
                                      const std::function<std::optional<Reply>()>& answer) {
    const std::string id = request.headers.Get("requestid");
    if (id.empty()) return answer();
    const std::string order = request.path + ' ' + sender + ' ' + id;
    for (const auto& [known, reply] : _given)
        if (known == order) return reply;
    std::optional<Reply> reply = answer();
    if (!reply || reply->status != 200) return reply;
    _given.emplace_back(order, *reply);
    if (_given.size() > MostRepliesKept) _given.pop_front();
    return reply;
}

}  // namespace server
