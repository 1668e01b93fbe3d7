/*
 * Sends requests strictly in turn and carries each through retries, session renewal and alerts to
 * the player. Add puts a request into _restQ, NextAction moves the front one to _currentRest,
 * Active counts the attempt and Rest sends it; OnReply then leads to Succeed or FaildEvent. While
 * _currentRest is set, new requests only queue up, and NextAction or Clear frees it. A renewal
 * runs in _renewalRest beside the request that needs it, and a reply counts only while its data is
 * in one of these two slots.
 */
#include "net/RestQueue.h"

#include "core/Call.h"
#include "core/ManagerLoader.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Clock.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/net/Http.h"
#include "net/ServerCanvas.h"
#include "state/ServerValues.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"

namespace {

constexpr int MaxRestCount = 3;
constexpr int MaxNetworkRetryCount = 3;
constexpr int MaxRequestsPerSecond = 40;
constexpr float SlowReplySeconds = 20;  // until the warning, and again until the game gives up
constexpr const char* SignedInElsewhereCode = "9999";

void AlertOfTransport(const char* textId, std::function<void()> onOk = {}) {
    if (ServerCanvas* canvas = ServerCanvas::Current())
        canvas->ShowServerAlert(
            {.message = ExtensionMethod::ToTableText(textId), .onClickOK = std::move(onOk)});
}

// A member of a failure's reply as text, whatever kind it is.
std::optional<std::string> FailureMember(ExtensionMethod::JToken reply, std::string_view name) {
    // Strings come as they are and other kinds as JSON text, so a code sent as a number or as a
    // string compares the same.
    const auto* member = ExtensionMethod::Member(reply, name);
    if (!member) return std::nullopt;
    return member->is_string() ? std::string(member->get_string()) : WriteJson(*member);
}

void BlockInput(const RestData& data) {
    if (data.useBlock && UIManager::IsInstance()) UIManager::Instance()->ShowUIBlock();
}

// An error in an action ends that action alone.
bool RunAction(const RestData& data, const ReplyAction& action, std::int64_t code,
               ExtensionMethod::JToken reply) {
    bool worked = false;
    const std::string name = "the reply to " + data.path;
    RunSafely(name, [&] { worked = ReadSection(name, reply, [&] { action(code, reply); }); });
    return worked;
}

}  // namespace

RestRequest RestQueue::Add(RestData data) {
    // Until the intro has set the canvas up, nobody could be told of a failure.
    if (!ServerCanvas::Current()) return {};
    const RestRequest request = data.request;
    // It may have to wait for its turn, and a second tap would order twice.
    if (_currentRest) BlockInput(data);
    _restQ.push_back(std::make_shared<RestData>(std::move(data)));
    if (!_currentRest) NextAction();
    return request;
}

void RestQueue::Clear() {
    // The queue and both slots are emptied before any request ends, because End runs listeners:
    // one that calls Add must find an idle queue, and its new request must not be dropped with the
    // old ones.
    std::deque<Data> dropped = std::exchange(_restQ, {});
    if (_currentRest) dropped.push_front(std::exchange(_currentRest, nullptr));
    _renewalRest = nullptr;
    _timeCheck.Stop();
    _pause.Stop();
    for (const Data& data : dropped) data->request.End(false);
}

void RestQueue::NextAction() {
    _currentRest = nullptr;
    if (_restQ.empty()) return;
    _currentRest = std::move(_restQ.front());
    _restQ.pop_front();
    Active(_currentRest);
}

void RestQueue::Active(const Data& data, std::int64_t state, const std::string& message) {
    // With a limit of 3, three calls send and the fourth gives up with the state and message of
    // the last failure. A renewal has its own count but gives up on behalf of _currentRest.
    if (data->restCount >= MaxRestCount) return GiveUp(state, message);
    ++data->restCount;
    Rest(data);
}

void RestQueue::GiveUp(std::int64_t state, const std::string& message) {
    Log::Warning("{} has failed for good with the status {}", _currentRest->path, state);
    ServerCanvas* canvas = ServerCanvas::Current();
    const Data failed = _currentRest;
    if (canvas && state == 401) {
        Call(failed->decided);
        canvas->ShowServerPopup(message, Guard(this, [this, failed] {
                                    failed->request.End(false);
                                    // Clear may have emptied the slot while the pop-up was open;
                                    // the queue must not be advanced from here then.
                                    if (failed == _currentRest) NextAction();
                                }));
        return;
    }
    if (state != 404) return AskWhetherToTryAgain(message);
    if (canvas) canvas->DisplayQuit();
    failed->request.End(false);
}

// Most faults pass.
void RestQueue::AskWhetherToTryAgain(const std::string& message) {
    if (ServerCanvas* canvas = ServerCanvas::Current())
        _question = canvas->QuitServerPopup(
            message, Guard(this, [this, failed = _currentRest] { StartAgain(failed); }));
}

void RestQueue::StartAgain(const Data& data) {
    if (data != _currentRest) return;
    // Dropping the renewal makes its late reply fail IsRunning, and the request gets its attempts
    // and network alerts back.
    _renewalRest = nullptr;
    data->restCount = data->networkRetryCount = 0;
    Active(data);
}

void RestQueue::Rest(const Data& data) {
    BlockInput(*data);
    if (!Http::IsReachable()) return ReportNoNetwork(data);
    data->networkRetryCount = 0;
    // The wait starts before the rate check, because CheckRequestState stops it at the limit;
    // otherwise the slow-reply alert could still replace the one that quits.
    _timeCheck.Restart(_host, WaitRequest());
    if (data->isRateCounted) CheckRequestState();
    // The session's headers are read anew here, so an attempt after a renewal goes out with the
    // renewed ones.
    RestData::Fields headers = data->withSession ? _session.headers() : RestData::Fields();
    for (const auto& [name, value] : data->headers) headers.Set(name, value);
    headers.Set("requestid", data->id);
    Http::Send(
        {.address = ManagerLoader::Url + data->path, .headers = std::move(headers), .form = data->body},
        Guard(this, [this, data](const HttpReply& reply) { OnReply(data, reply); }));
}

void RestQueue::ReportNoNetwork(const Data& data) {
    // Alerts come at counts 0, 1 and 2; the fourth time in a row the player is asked instead.
    // These rounds go through Rest and not Active, so they use up no attempt.
    if (data->networkRetryCount++ < MaxNetworkRetryCount) {
        AlertOfTransport("str_ui_network_error_dec_001",
                         Guard(this, [this, data] { _pause.Restart(_host, RestAfterPause(data)); }));
        return;
    }
    AskWhetherToTryAgain(ExtensionMethod::ToTableText("str_ui_server_error_dec_02"));
}

Routine RestQueue::RestAfterPause(Data data) {
    co_await RealSeconds(1);
    if (IsRunning(data)) Rest(data);
}

// A game that sends without end has gone wrong. The request still goes out.
void RestQueue::CheckRequestState() {
    const auto second = static_cast<std::int64_t>(Clock::UnscaledTime());
    // The count belongs to one whole second of the clock, so it starts over between 12.9 and 13.1.
    // The 40th request within a second raises the alert.
    if (std::exchange(_rateSecond, second) != second) _requestPerSecond = 0;
    if (++_requestPerSecond < MaxRequestsPerSecond) return;
    _timeCheck.Stop();
    AlertOfTransport("str_ui_server_error_dec_03", Device::Quit);
}

Routine RestQueue::WaitRequest() {
    co_await AwakeSeconds(SlowReplySeconds);
    AlertOfTransport("str_ui_server_error_dec_01");
    co_await AwakeSeconds(SlowReplySeconds);
    AskWhetherToTryAgain(ExtensionMethod::ToTableText("str_ui_server_error_dec_02"));
}

void RestQueue::OnReply(const Data& data, const HttpReply& reply) {
    // This drops replies to requests that were cleared or are already done, such as the second of
    // two after the player had a slow one sent again.
    if (!IsRunning(data)) return;
    _timeCheck.Stop();
    if (ServerCanvas* canvas = ServerCanvas::Current()) canvas->TakeBack(_question);
    if (UIManager::IsInstance()) UIManager::Instance()->CloseUIBlock();

    // Without a status a result is made up for FaildEvent to show. json has to outlive object,
    // which points into it.
    const auto json = reply.status < 1
                          ? boost::json::value{{"result", ExtensionMethod::ToTableText("str_ui_server_down")}}
                          : ParseJson(reply.body);
    const JToken object = json && json->is_object() ? &*json : nullptr;
    if (reply.Succeeded() && object) return Succeed(data, reply.status, object);

    if (FailureMember(object, "code") == SignedInElsewhereCode) {
        AlertOfTransport("str_ui_duplication_login_01", Device::Quit);
        _currentRest->request.End(false);
        return;
    }
    RunAction(*data, data->failure, reply.status, object);
    if (data == _renewalRest)
        RenewalFaild(object);
    else if (data == _currentRest)
        FaildEvent(reply.status, object);
}

void RestQueue::Succeed(const Data& data, std::int64_t code, JToken reply) {
    Call(data->decided);
    const bool applied = RunAction(*data, data->success, code, reply);
    if (data == _renewalRest) {
        if (!applied) return RenewalFaild(nullptr);
        _renewalRest = nullptr;
        return Active(_currentRest);
    }
    // End comes before NextAction, so a request that a listener adds waits behind those already
    // queued.
    data->request.End(applied);
    if (data == _currentRest) NextAction();
}

void RestQueue::FaildEvent(std::int64_t state, JToken reply) {
    if (const auto message = FailureMember(reply, "message")) {
        if (*message == "Verification Failed.") return Renewal();
        // What a player may well meet comes as a text of the game, in his language.
        if (const auto text = FailureMember(reply, "text"))
            return Active(_currentRest, state, ExtensionMethod::ToTableText(*text));
        const auto code = FailureMember(reply, "code");
        return Active(_currentRest, state, code ? *message + " : " + *code : *message);
    }
    const auto result = FailureMember(reply, "result");
    // Without a result the state becomes -1, so a 404 whose body is no JSON object leads to the
    // try-again question and not to the quit pop-up.
    Active(_currentRest, result ? state : -1, result.value_or(""));
}

void RestQueue::Renewal() {
    std::optional<RestData> renewal = _session.renewal();
    if (!renewal) return _session.lost();
    _renewalRest = std::make_shared<RestData>(std::move(*renewal));
    _renewalRest->isRateCounted = _currentRest->isRateCounted;
    Active(_renewalRest);
}

// Only the server's own faults are worth another attempt.
void RestQueue::RenewalFaild(JToken reply) {
    const auto status = Parse<int>(FailureMember(reply, "status").value_or(""));
    // A status of 401 in the reply gives the session up, while 503 has the renewal sent again
    // within its own limit.
    if (status && *status < 500) return _session.lost();
    Active(_renewalRest);
}
