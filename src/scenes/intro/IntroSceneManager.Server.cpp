/*
 * Asks the server, before the player may enter, which host to use, what time it is and whether
 * maintenance is on. ServerCheck, GetNowTime and CheckInspection run in this order, since each
 * needs what the one before has stored: first ManagerLoader::Url, then _now. AskServer carries
 * every question and sees to it that just one outcome counts. A failure or a maintenance window
 * ends in ShowLastWords, and the callback of the caller is then not run.
 */
#include "scenes/intro/IntroSceneManager.h"

#include "core/CDNData.h"
#include "core/Call.h"
#include "core/ManagerLoader.h"
#include "core/TimeHelpers.h"
#include "engine/base/Json.h"
#include "engine/net/Http.h"
#include "scenes/intro/IntroRestApiManager.h"
#include "scenes/intro/IntroTexts.h"
#include "ui/UIPopupAlert.h"

namespace {

using ExtensionMethod::Member;

constexpr float SecondsForAnAnswer = 20;

// Settles with an empty reply, which takes the path of a failure unless the real reply came first.
Routine GiveUpLater(std::function<void(const HttpReply&)> settle) {
    co_await AwakeSeconds(SecondsForAnAnswer);
    settle({});
}

// Sends a request and hands over the reply, or none when it can't be read as JSON. A request that fails,
// takes too long, or whose reply `read` can't use, leads to `failed`.
void AskServer(Component& host, HttpRequest request, std::function<void(JToken)> read,
               std::function<void()> failed) {
    // The timer and the request hold copies of this function that share one flag, so the first to
    // arrive decides and the other is dropped. The parsed reply lives only as long as this call,
    // so `read` must not keep the pointer.
    const auto settle = Guard(&host, [=, isSettled = std::make_shared<bool>()](const HttpReply& reply) {
        if (std::exchange(*isSettled, true)) return;
        if (!reply.Succeeded()) return failed();
        const auto body = ParseJson(reply.body);
        try {
            read(body ? &*body : nullptr);
        } catch (const ServerValueError&) {
            failed();
        }
    });
    host.StartRoutine(GiveUpLater(settle));
    Http::Send(std::move(request), settle);
}

// The address of the host that a reply names, with the scheme of the usual one, which serves for anything
// that is no bare host name.
std::string AddressOfHost(JToken host, const std::string& usual) {
    // Letters, digits, dots and hyphens pass, so a name with a port or a path falls back to the
    // usual address. The parameter is unsigned because std::isalnum is undefined for negative
    // values.
    const auto isOfName = [](unsigned char c) { return std::isalnum(c) || c == '.' || c == '-'; };
    const auto* name = host ? host->if_string() : nullptr;
    if (!name || name->empty() || !std::ranges::all_of(*name, isOfName)) return usual;
    return fmt::format("{}://{}:3000/", usual.starts_with("https:") ? "https" : "http",
                       std::string_view(*name));
}

}  // namespace

void IntroSceneManager::ServerCheck(int storeVersion, std::function<void()> onEnter) {
    // Starts from the address of the launch and not from ManagerLoader::Url, which an earlier run
    // may have pointed to another host.
    const std::string usual = IntroRestApiManager::Instance()->Url();
    const auto read = [=, this](JToken reply) {
        ManagerLoader::Url = AddressOfHost(Member(reply, "result"), usual);
        GetNowTime(onEnter);
    };
    AskServer(*this,
              {usual + "global/geturl",
               {{"storeversion", std::to_string(storeVersion)}, {"platform", NameOf(Device::Platform())}}},
              read, [this] { Quit(); });
}

void IntroSceneManager::GetNowTime(std::function<void()> callback) {
    const auto read = [=, this](JToken reply) {
        const JToken now = ServerMap(Member(reply, "result")).Need("now");
        // The reply gives the bare value, so it is put into an object under "N" for N_DateTime to
        // read.
        const boost::json::value wrapped{{"N", *now}};
        _now = ExtensionMethod::N_DateTime(&wrapped);
        CheckInspection(callback);
    };
    AskServer(*this, {ManagerLoader::Url + "base/getnowtimenonecheck"}, read, [this] { Quit(); });
}

void IntroSceneManager::CheckInspection(std::function<void()> callback) {
    CheckIsAccessable(ManagerLoader::Url + "global/getmaintenance", "str_ui_intro_popup_notice_005",
                      std::move(callback));
}

void IntroSceneManager::CheckIsAccessable(const std::string& address, const std::string& messageId,
                                          std::function<void()> callback) {
    const auto read = [=, this](JToken reply) {
        const auto window = ServerMap::Of(ServerMap(reply).Need("result"));
        if (window.empty()) return Call(callback);
        const DateTime start = ExtensionMethod::N_DateTime(window.Need("ST"));
        const DateTime end = ExtensionMethod::N_DateTime(window.Need("ET"));
        // Both ends belong to the window: with one from 10:00 to 12:00, the player is kept out at
        // 12:00 sharp and let in right after. The comparison uses the server's times; only the end
        // that the message names is converted to the device's.
        if (_now < start || _now > end) return Call(callback);
        IsInspection = true;
        const DateTime local = ExtensionMethod::ToDeviceTime(end);
        ShowLastWords(Consts::AlerType::Middle, IntroText("str_ui_intro_popup_title_005"),
                      Format(IntroText(messageId), local.Year(), local.Month(), local.Day(),
                             local.ToString("HH"), local.ToString("mm")));
    };
    AskServer(*this, {address}, read, [this] { Quit(); });
}

void IntroSceneManager::DisplaySysteMessage(std::function<void()> onPass) {
    const auto say = [this](const std::string& message) {
        ShowLastWords(Consts::AlerType::Small, "시스템 점검 알림", message);
    };
    const auto read = [=](JToken reply) {
        // Looked at first, so that a reply with "ok" needs no message. Any other reply has its
        // message shown, and the player can only quit.
        if (const JToken pass = Member(reply, "pass"); pass && *pass == "ok") return Call(onPass);
        say(ExtensionMethod::PlainText(ServerMap(reply).Need("Message")));
    };
    const auto build = CDNData::Load();
    const bool hasOwnServer = build && !build->SystemMessageAddress.empty();
    // The path is appended as it is, so either address has to end with a slash.
    AskServer(*this, {(hasOwnServer ? build->SystemMessageAddress : ManagerLoader::Url) + "systemmessage"},
              read, [=] { say("시스템 점검 중 입니다.\n앱을 종료합니다."); });
}

void IntroSceneManager::Quit() {
    ShowLastWords(Consts::AlerType::Small, IntroText("str_ui_intro_popup_title_005"),
                  IntroText("str_ui_intro_popup_notice_006"));
}

// Uses the scene's own pop-up and not that of IntroRestApiManager, whose ShowAlert would fill in
// empty captions; title and caption are therefore set here. The single button quits.
void IntroSceneManager::ShowLastWords(Consts::AlerType size, const std::string& title,
                                      const std::string& message) {
    Clock::SetTimeScale(0);
    const Alert alert{.alerType = size,
                      .title = title,
                      .message = message,
                      .ok = IntroRestApiManager::Str(PopupTidKind::OK),
                      .onClickOK = Device::Quit};
    alert.ShowOn(*_uiMaintenancePopup);
}
