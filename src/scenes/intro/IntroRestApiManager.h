#pragma once

#include "core/ServerType.h"
#include "engine/base/Format.h"
#include "engine/base/Ordered.h"
#include "engine/object/Component.h"
#include "net/ServerCanvas.h"
#include "state/ServerValues.h"

#include <deque>
#include <functional>
#include <optional>
#include <string>

class UIPopupAlert;
struct HttpReply;

ENUM(PopupTidKind, OK, Cancel, Title_Default, Title_NewVersion, Msg_NewVersion, Title_NewResource,
     Msg_NewResource, Msg_Error, Msg_NetworkIssue, Msg_DownloadIssue_Reinstall, Msg_DownloadIssue_Retry,
     Msg_Epic_Login_Fail, Msg_NetworkDelay, None)

namespace intro {

// One request of the intro. Without a body it is a GET.
struct RestData {
    using Fields = OrderedMap<std::string, std::string>;
    using Handler = std::function<void(std::int64_t code, JToken reply)>;

    std::string path;
    Fields headers;
    std::optional<Fields> body;
    Handler success;
    Handler failure;            // runs for every attempt that fails
    int restCount = 0;          // attempts so far
    int networkRetryCount = 0;  // alerts in a row that there is no network
};

}  // namespace intro

// The server client of the title, for what is asked before the managers are there. It sends one request at a
// time and tries each three times; then the player may try again or quit. Its pop-up serves the whole intro.
class IntroRestApiManager final : public Component {
public:
    // The running one, or none.
    static IntroRestApiManager* Instance() { return _instance; }
    void OnCreated() override;

    // Where the catalogue of the content is, as the version reply says.
    std::string CDNUrl;

    // The server that the game was started for, whatever host that one names later.
    const std::string& Url() const { return _url; }
    void SetServer(ServerType type);
    ServerType GetServerType() const { return _serverType; }

    void RestApi(intro::RestData request);
    int RestQueueCount() const { return std::max(static_cast<int>(_restQ.size()) - 1, 0); }
    // Calls back unless this build is out of date, which leads to the store instead.
    void VersionCheck(std::function<void()> callback);
    // While this is on, the limit on sends holds for each second, and otherwise for the whole intro.
    void SetActiveCheckRequestCount(bool on);

    static std::string Str(PopupTidKind kind, const FormatArguments& args = {});
    // Empty captions and an empty title take the intro's words.
    void ShowAlert(Alert alert);
    bool IsAlertShown() const;
    void DisplayQuit();
    void QuitServerPopup(const std::string& message, std::function<void()> retry);

    FIELDS(IntroRestApiManager, _uiPopupAlert)

private:
    void Active(std::int64_t state = -1, const std::string& message = {});
    void Rest();
    Routine RestAfterPause();
    void ReportNoNetwork();
    void CheckRequestState();
    Routine WaitRequest();
    Routine CheckRequestCount();
    void OnReply(const HttpReply& reply);
    void FaildEvent(std::int64_t code, JToken reply);
    void NextAction();
    void ShowText(const std::string& tid, std::function<void()> onOk);

    static inline Ref<IntroRestApiManager> _instance;
    Ref<UIPopupAlert> _uiPopupAlert;
    std::string _url;
    ServerType _serverType = ServerType::Test;
    std::deque<intro::RestData> _restQ;  // the first one is on its way
    int _requestPerSecond = 0;
    bool _saysSlow = false;
    RoutineSlot _timeCheck;
    RoutineSlot _maxRequestRoutine;
};
