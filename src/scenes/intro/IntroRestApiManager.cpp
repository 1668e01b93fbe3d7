/*
 * Keeps a queue of requests and works on the first one, which stays at the front until it succeeds
 * while the others wait behind it. RestApi starts an idle queue, Active counts the attempt and
 * hands over to Rest, and OnReply either moves the queue on or goes back to Active by way of
 * FaildEvent. A timer beside the send speaks up when the reply is slow. The alerts of all these
 * steps share one pop-up, so _saysSlow records whether the one on show is about a slow reply.
 */
#include "scenes/intro/IntroRestApiManager.h"

#include "core/CDNData.h"
#include "core/Call.h"
#include "core/ManagerLoader.h"
#include "core/QNPlayerPrefs.h"
#include "engine/base/Json.h"
#include "engine/net/Http.h"
#include "scenes/intro/IntroTexts.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"

namespace {

// Str takes the value of a PopupTidKind as the index here, so both lists must keep the same order:
// Msg_Error is the eighth kind and gets "str_ui_intro_popup_notice_006". None comes last and has
// no entry.
constexpr const char* INTRO_STRING_TIDs[] = {
    "str_ui_default_confirm",        "str_ui_default_cancel",         "str_ui_intro_popup_default",
    "str_ui_intro_popup_title_001",  "str_ui_intro_popup_notice_001", "str_ui_intro_popup_title_002",
    "str_ui_intro_popup_notice_002", "str_ui_intro_popup_notice_006", "str_ui_intro_popup_notice_007",
    "str_ui_intro_popup_notice_008", "str_ui_intro_popup_notice_009", "str_ui_intro_popup_notice_010",
    "str_ui_intro_popup_notice_011"};

constexpr int MostAttempts = 3;
constexpr int MostNetworkAlerts = 3;
constexpr int MostSends = 40;
constexpr float SecondsUntilSlow = 10;
constexpr float SecondsUntilLost = 10;

// A member of a reply as text, whatever it is.
std::optional<std::string> TextIn(JToken reply, std::string_view name) {
    const JToken member = ExtensionMethod::Member(reply, name);
    if (!member) return std::nullopt;
    return member->is_string() ? std::string(member->get_string()) : WriteJson(*member);
}

}  // namespace

void IntroRestApiManager::OnCreated() {
    _instance = this;
    // This copy keeps the address from the start, since IntroSceneManager::ServerCheck overwrites
    // ManagerLoader::Url later.
    _url = ManagerLoader::Url;
    if (const auto build = CDNData::Load()) _serverType = build->GameServerType;
    _uiPopupAlert->SetActive(false);
}

void IntroRestApiManager::SetServer(ServerType type) {
    _serverType = type;
    QNPlayerPrefs::SetInt("serverType", ToInt(type));
}

void IntroRestApiManager::VersionCheck(std::function<void()> callback) {
    const auto build = CDNData::Load();
    if (!build)
        return ShowAlert(
            {.message = Str(PopupTidKind::Msg_DownloadIssue_Reinstall), .onClickOK = Device::Quit});
    const auto read = [this, callback](std::int64_t, JToken reply) {
        const std::string result = TextIn(reply, "result").value_or("");
        // The text "null" marks a build that is out of date. The callback is then not run, and
        // both answers of the alert end in quitting.
        if (result == "null") {
            const auto toStore = [page = TextIn(reply, "url").value_or("")] {
                Device::OpenAddress(page);
                Device::Quit();
            };
            return ShowAlert({.buttonType = Consts::PopupButtonType::OK_CANCEL,
                              .message = Str(PopupTidKind::Title_NewVersion),
                              .onClickOK = toStore,
                              .onClickCancel = Device::Quit});
        }
        CDNUrl = result;
        ManagerLoader& flags = *ManagerLoader::Instance();
        // A flag goes off only when its member reads "1"; a member that is missing or holds
        // anything else turns it on.
        for (const auto& [name, flag] : {std::pair{"release1", &flags.Release1},
                                         {"release2", &flags.Release2},
                                         {"at", &flags.AT},
                                         {"prologue", &flags.Prologue},
                                         {"tutorial", &flags.Tutorial}})
            *flag = TextIn(reply, name) != "1";
        Call(callback);
    };
    RestApi({.path = "global/getserverversion",
             .body = {{{"platform", build->Platform},
                       {"cdnserver", NameOf(build->CDNServerType)},
                       {"buildversion", fmt::format("{}_{}", build->BuildVersion, build->BundleVersionCode)},
                       {"nowgg", Device::IsCloudGaming() ? "true" : "false"}}},
             .success = read});
}

// Only a request that finds the queue empty is started here. One that a success handler adds still
// finds its predecessor at the front, so it waits until NextAction removes that one and starts it.
void IntroRestApiManager::RestApi(intro::RestData request) {
    _restQ.push_back(std::move(request));
    if (_restQ.size() == 1) Active();
}

void IntroRestApiManager::NextAction() {
    _restQ.pop_front();
    if (!_restQ.empty()) Active();
}

// A new request has a count of 0 and is sent as the count goes to 1, 2 and 3; the fourth call asks
// the player instead. His retry calls Rest directly, so it starts from 1, which again makes three
// sends before the next question.
void IntroRestApiManager::Active(std::int64_t state, const std::string& message) {
    if (_restQ.front().restCount++ < MostAttempts) return Rest();
    if (state == 404) return DisplayQuit();
    QuitServerPopup(message, [this] {
        _restQ.front().restCount = 1;
        Rest();
    });
}

void IntroRestApiManager::Rest() {
    intro::RestData& request = _restQ.front();
    // This comes before the block over the screen and the timer, as without a network no reply
    // would come to end them.
    if (!Http::IsReachable()) return ReportNoNetwork();
    request.networkRetryCount = 0;
    if (UIManager* screens = UIManager::Instance()) screens->ShowUIBlock();
    CheckRequestState();
    Http::Send({_url + request.path, request.headers, request.body},
               Guard(this, [this](const HttpReply& reply) { OnReply(reply); }));
}

// Trying again from here skips Active, so a missing network uses up no attempt. Three alerts in a
// row offer another try after a second, and the fourth quits; Rest resets the count once there is
// a network.
void IntroRestApiManager::ReportNoNetwork() {
    if (_restQ.front().networkRetryCount++ < MostNetworkAlerts)
        ShowText("str_ui_network_error_dec_001", [this] { StartRoutine(RestAfterPause()); });
    else
        ShowText("str_ui_server_error_dec_02", Device::Quit);
}

Routine IntroRestApiManager::RestAfterPause() {
    co_await RealSeconds(1);
    Rest();
}

void IntroRestApiManager::CheckRequestState() {
    // Up to 39 sends are let through before the count is reset, and the fortieth brings the alert
    // that quits.
    if (++_requestPerSecond < MostSends)
        _timeCheck.Restart(*this, WaitRequest());
    else
        ShowText("str_ui_server_error_dec_03", Device::Quit);
}

Routine IntroRestApiManager::WaitRequest() {
    co_await AwakeSeconds(SecondsUntilSlow);
    ShowText("str_ui_server_error_dec_01", {});
    // Must follow ShowText, because ShowAlert clears the flag. The second message comes 20 seconds
    // after the send, and a reply that arrives even then closes it.
    _saysSlow = true;
    co_await AwakeSeconds(SecondsUntilLost);
    ShowText("str_ui_server_error_dec_02", Device::Quit);
    _saysSlow = true;
}

void IntroRestApiManager::SetActiveCheckRequestCount(bool on) {
    // Without the routine nothing resets the count, so it goes on growing from where it stands.
    _maxRequestRoutine.Stop();
    if (on) _maxRequestRoutine.Restart(*this, CheckRequestCount());
}

Routine IntroRestApiManager::CheckRequestCount() {
    while (true) {
        co_await RealSeconds(1);
        _requestPerSecond = 0;
    }
}

void IntroRestApiManager::OnReply(const HttpReply& reply) {
    _timeCheck.Stop();
    // Closes the pop-up only if it still tells of the delay; ShowAlert clears the flag for any
    // other message, which then stays for the player to answer.
    if (_saysSlow) _uiPopupAlert->Close(true);
    if (UIManager* screens = UIManager::Instance()) screens->CloseUIBlock();

    // A status below 1 has no reply of the server behind it, so the text goes in as "result",
    // where FaildEvent looks for a message to show.
    const auto body = reply.status < 1 ? boost::json::value{{"result", IntroText("str_ui_server_down")}}
                                       : ParseJson(reply.body);
    const JToken object = body && body->is_object() ? &*body : nullptr;
    if (reply.Succeeded() && object) {
        // The handler runs while its request is still at the front, and the reply that it gets
        // points into body, so it must copy what it wants to keep.
        RunSafely("a reply to the intro", [&] { Call(_restQ.front().success, reply.status, object); });
        return NextAction();
    }
    // Neither retried nor taken off the queue: the only way on is to quit.
    if (TextIn(object, "code") == "9999") return ShowText("str_ui_duplication_login_01", Device::Quit);
    Call(_restQ.front().failure, reply.status, object);
    FaildEvent(reply.status, object);
}

void IntroRestApiManager::FaildEvent(std::int64_t code, JToken reply) {
    const auto message = TextIn(reply, "message"), number = TextIn(reply, "code"),
               result = TextIn(reply, "result");
    // "Busy" with code 12 becomes "Busy : 12". The text only reaches the player when the attempts
    // are used up.
    if (message) return Active(code, number ? *message + " : " + *number : *message);
    result ? Active(code, *result) : Active();
}

std::string IntroRestApiManager::Str(PopupTidKind kind, const FormatArguments& args) {
    if (kind == PopupTidKind::None) return {};
    return Format(IntroText(INTRO_STRING_TIDs[ToInt(kind)]), std::span<const FormatArgument>(args));
}

void IntroRestApiManager::ShowAlert(Alert alert) {
    _saysSlow = false;
    if (alert.title.empty()) alert.title = Str(PopupTidKind::Title_Default);
    if (alert.ok.empty()) alert.ok = Str(PopupTidKind::OK);
    if (alert.cancel.empty()) alert.cancel = Str(PopupTidKind::Cancel);
    alert.ShowOn(*_uiPopupAlert);
}

bool IntroRestApiManager::IsAlertShown() const { return _uiPopupAlert->ActiveSelf(); }

void IntroRestApiManager::ShowText(const std::string& tid, std::function<void()> onOk) {
    ShowAlert({.message = IntroText(tid), .onClickOK = std::move(onOk)});
}

void IntroRestApiManager::DisplayQuit() {
    Clock::SetTimeScale(0);
    ShowAlert({.title = IntroText("str_ui_server_error_title"),
               .message = IntroText("str_ui_intro_server_closed"),
               .ok = IntroText("str_ui_intro_quit"),
               .onClickOK = Device::Quit});
}

// The buttons trade their usual roles: OK carries the caption and action for quitting, and Cancel
// those for trying again.
void IntroRestApiManager::QuitServerPopup(const std::string& message, std::function<void()> retry) {
    ShowAlert({.buttonType = Consts::PopupButtonType::OK_CANCEL,
               .title = IntroText("str_ui_server_error_title"),
               .message = message,
               .ok = IntroText("str_ui_intro_quit"),
               .cancel = IntroText("str_ui_intro_retry"),
               .onClickOK = Device::Quit,
               .onClickCancel = std::move(retry)});
}
