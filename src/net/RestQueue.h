#pragma once

#include "engine/base/Guid.h"
#include "engine/base/Ordered.h"
#include "engine/object/Routine.h"
#include "net/ReplyAction.h"
#include "net/RestRequest.h"

#include <deque>
#include <memory>
#include <optional>
#include <string>

struct HttpReply;

// One request on its way through the queue.
struct RestData {
    using Fields = OrderedMap<std::string, std::string>;

    std::string path;
    Fields headers;
    std::optional<Fields> body;  // none: a GET
    ReplyAction success;
    ReplyAction failure;  // runs for every attempt that fails
    bool useBlock = true;
    bool withSession = false;  // its headers are added, as they are at each attempt
    bool isRateCounted = true;

    // Every attempt carries it, so that the server can tell a repetition from a second order.
    std::string id = NewGuid();
    std::function<void()> decided;  // runs when the server has taken or refused it
    RestRequest request = RestRequest::Pending();
    int restCount = 0;          // attempts so far
    int networkRetryCount = 0;  // alerts in a row that there is no network
};

// Puts requests on the wire, one at a time and in their order. One that fails is tried three times, with a
// new session if that is what it lacked. Then the player is told: after a refusal (401) the queue goes on,
// in a maintenance (404) he can only quit, and after anything else, also without a network or a reply, he
// quits or has it tried again. So the queue either moves or has a pop-up on the screen.
class RestQueue : public Referable {
public:
    // What the queue needs of the session that it serves.
    struct Session {
        std::function<RestData::Fields()> headers;
        // The request that renews it, whose `success` takes the new one in; none when that can't be asked
        // for.
        std::function<std::optional<RestData>()> renewal;
        std::function<void()> lost;
    };

    // The host runs the queue's waits.
    RestQueue(Component& host, Session session) : _host(host), _session(std::move(session)) {}

    RestRequest Add(RestData data);
    // Ends every request; replies that are still on their way are dropped.
    void Clear();

    int WaitingCount() const { return static_cast<int>(_restQ.size()); }
    bool IsIdle() const { return !_currentRest; }

private:
    using Data = std::shared_ptr<RestData>;
    using JToken = ExtensionMethod::JToken;

    void NextAction();
    void Active(const Data& data, std::int64_t state = -1, const std::string& message = {});
    void GiveUp(std::int64_t state, const std::string& message);
    void AskWhetherToTryAgain(const std::string& message);
    void StartAgain(const Data& data);
    void Rest(const Data& data);
    void ReportNoNetwork(const Data& data);
    Routine RestAfterPause(Data data);
    void CheckRequestState();
    Routine WaitRequest();

    void OnReply(const Data& data, const HttpReply& reply);
    void Succeed(const Data& data, std::int64_t code, JToken reply);
    void FaildEvent(std::int64_t state, JToken reply);
    void Renewal();
    void RenewalFaild(JToken reply);
    bool IsRunning(const Data& data) const { return data == _currentRest || data == _renewalRest; }

    Component& _host;
    Session _session;
    std::deque<Data> _restQ;
    Data _currentRest;  // on the wire, or waiting for another attempt
    Data _renewalRest;  // beside it
    int _question = 0;  // the alert that asks whether to try again
    RoutineSlot _timeCheck;
    RoutineSlot _pause;
    std::int64_t _rateSecond = 0;
    int _requestPerSecond = 0;
};
