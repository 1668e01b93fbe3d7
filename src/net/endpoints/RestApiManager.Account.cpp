/*
 * Sends the requests around the session: server time, log-out, account linking, sign-up by email,
 * maintenance and refresh times. Each method builds its fields and a reply handler, and the
 * handler writes the new state before it calls the caller's callback, so that callback can read
 * the state. Where account data arrives for an email, isLogin is worked out from _token after
 * ResponseAccountData has run. Several email requests hand their callback the server's own code
 * through WithServerCode, so success there means that a reply came, not that the server agreed.
 */
#include "net/RestApiManager.h"
#include "core/Call.h"
#include "core/TimeHelpers.h"
#include "core/TimerManager.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Guid.h"
#include "engine/object/World.h"
#include "net/Replies.h"
#include "net/RestQueue.h"
#include "net/ServerCanvas.h"
#include "state/account/MaintenanceInfo.h"
#include "ui/UIPopupAlert.h"

namespace {

// The server's own code, where the reply has one, counts in place of the status.
ReplyAction WithServerCode(RestApiManager::ReplyHandler success) {
    // A reply with status 200 and a "code" of 409 reaches success as 409; without a "code" it
    // arrives as 200. The callback has to look at the number itself.
    return [success = std::move(success)](std::int64_t status, JToken reply) {
        const JToken code = ExtensionMethod::Member(reply, "code");
        Call(success, code ? ExtensionMethod::PlainLong(code) : status, reply);
    };
}

}  // namespace

// The time is asked for on the way into the pause and again on the way out. Coming back also asks
// for action points, once the manager is set up.
void RestApiManager::OnApplicationPaused(bool paused) {
    if (paused) {
        RequestBaseGetTime();
        return;
    }
    // The device's clock may have been set anew meanwhile. Only the next frame knows how long the sleep was,
    // and without that the answer would seem to be as old.
    World::Current().Post(Guard(this, [this] { RequestBaseGetTime(); }));
    // Here isInit is the condition, while ActionPointAdd tests isLogin itself and sends nothing
    // without it.
    if (isInit) ActionPointAdd();
}

void RestApiManager::OnApplicationQuit() {
    if (isLogin) RequestAccountLogOut(LeaderClanId());
}

RestRequest RestApiManager::RequestAccountLogOut(Text clanId, Done done) {
    Fields body;
    SetIfGiven(body, "clanId", clanId);
    return Post(Needs::Login, "account/logout", body, done);
}

RestRequest RestApiManager::RequestBaseGetTime(Done done) {
    // askedAt is captured while the request is being built, so it holds the moment of asking and
    // not that of the reply. SetServerNow needs both, as the server's "now" is already some way
    // old when it is read here.
    const ReplyAction read = [askedAt = Clock::UnscaledTime()](JToken reply) {
        const auto timeOf = [&](const char* name) { return TimeIn(At(reply, {"result", name})); };
        GameInfoManager& state = PlayerState();
        state.NowResetTime = timeOf("now");
        TimerManager::Instance()->SetServerNow(state.NowResetTime, askedAt);
        state.DailyResetTime = timeOf("resetDaily");
        state.WeeklyResetTime = timeOf("resetWeekly");
        state.MonthlyResetTime = timeOf("resetMonth");
    };
    return Ask(Needs::Login, "base/gettime", read.Then(done));
}

RestRequest RestApiManager::ReCallSetResetTime() { return RequestBaseGetTime(); }

RestRequest RestApiManager::ActionPointAdd(OnReply done) {
    // Without a login the caller gets an empty request and done isn't called, so nothing may wait
    // for it.
    if (!isLogin) return {};
    return RestApi("userdata/actionpointadd", std::nullopt, Sections().Then(done), {}, false);
}

RestRequest RestApiManager::RequestAccountGetAdsReward(Text placementName, int rewardAmount, Text rewardName,
                                                       Text adInfo, Done done) {
    return Post(Needs::Nothing, "account/getadsreward",
                {{"placementName", placementName},
                 {"rewardAmount", ToText(rewardAmount)},
                 {"rewardName", rewardName},
                 {"adInfo", adInfo}},
                Rewards(Popup::Shown).Then(Sections()).Then(done));
}

RestRequest RestApiManager::RequestAccountRevokeLogin(LoginType type, Text token, Done done) {
    const ReplyAction read = [this](JToken reply) { ResponseAccountData(reply); };
    return Post(Needs::Nothing, "account/revokelogin", {{"loginType", NameOf(type)}, {"token", token}},
                read.Then(done));
}

RestRequest RestApiManager::RequesetAccountLinkage(LoginType type, Text token, Text guid, Done done) {
    // done runs in one case of three. A reply with no message ends here silently, "Linked" brings
    // up an alert instead, and any other message counts as account data, which is taken over
    // before done is called.
    const auto read = [this, done](JToken reply) {
        const JToken message = ExtensionMethod::Member(reply, "message");
        if (ExtensionMethod::IsNullOrEmpty(message)) return;
        if (ExtensionMethod::PlainText(message) == "Linked")
            return ServerCanvas::Current()->ShowServerAlert(
                {.message = ExtensionMethod::ToTableText("str_ui_option_account_link_03"),
                 .isExitHide = false});
        ResponseAccountData(reply);
        Call(done);
    };
    return Post(Needs::Nothing, "account/linkage",
                {{"loginType", NameOf(type)}, {"token", token}, {"guid", guid}}, read);
}

RestRequest RestApiManager::EmailSignUp(Text address, Text password, ReplyHandler success,
                                        ReplyHandler failure) {
    // Account data is read for status 200 alone. With another status the account and isLogin stay
    // as they were, and success still runs, with the server's code if the reply has one.
    const auto read = [this, success](std::int64_t status, JToken reply) {
        if (status != 200) return WithServerCode(success)(status, reply);
        ResponseAccountData(reply);
        isLogin = !_token.empty();  // the code may still be on its way
        Call(success, status, reply);
    };
    return RestApi("email/emailsignup", {{"email", address}, {"passward", password}}, std::nullopt, read,
                   failure);
}

RestRequest RestApiManager::EmailActive(Text address, Text number, ReplyHandler success,
                                        ReplyHandler failure) {
    // Chained in front of success, so the callback already finds the new account data and isLogin
    // when it is told the code.
    const ReplyAction read = [this](JToken reply) {
        ResponseAccountData(reply);
        isLogin = !_token.empty();  // or wrong
    };
    return RestApi("email/emailactive", {{"email", address}, {"number", number}, {"guid", NewGuid()}},
                   std::nullopt, read.Then(WithServerCode(success)), failure);
}

// success is passed on unwrapped and so sees the status of the request, while AcivePassWardSetUp
// gives it the server's code. The odd spellings in paths and field names here are sent as they
// stand, so renaming a method must not touch them.
RestRequest RestApiManager::PassWardSetup(Text address, ReplyHandler success, ReplyHandler failure) {
    return RestApi("email/passwardsetup", {{"email", address}}, std::nullopt, success, failure);
}

RestRequest RestApiManager::AcivePassWardSetUp(Text address, Text number, Text password, ReplyHandler success,
                                               ReplyHandler failure) {
    return RestApi("email/acivepasswardsetup",
                   {{"email", address}, {"number", number}, {"passward", password}}, std::nullopt,
                   WithServerCode(success), failure);
}

RestRequest RestApiManager::LinkAccount(Text address, ReplyHandler success, ReplyHandler failure) {
    // The address travels in the headers, and the request is queued directly with withSession set,
    // as in ActiveLinkEmail.
    return Enqueue({.path = "email/linkaccount",
                    .headers = {{"email", address}},
                    .success = WithServerCode(success),
                    .failure = failure,
                    .withSession = true});
}

RestRequest RestApiManager::ActiveLinkEmail(Text address, Text number, Text password, ReplyHandler success,
                                            ReplyHandler failure) {
    // Wrapped by WithServerCode below, so code is the server's own where there is one: status 200
    // with code 409 leaves _email alone. The address is copied into a string because the handler
    // runs after this method may have returned.
    const auto keepAddress = [this, address = std::string(address), success](std::int64_t code,
                                                                             JToken reply) {
        if (code == 200) _email = address;
        Call(success, code, reply);
    };
    return Enqueue({.path = "email/activelinkemail",
                    .headers = {{"email", address}, {"number", number}, {"passward", password}},
                    .success = WithServerCode(keepAddress),
                    .failure = failure,
                    .withSession = true});
}

RestRequest RestApiManager::RequestGlobalGetMaintenanceData(Done done) {
    const ReplyAction read = [](JToken reply) { PlayerState().MaintenanceInfo.SetInfo(reply); };
    return RestApi("global/getmaintenance", std::nullopt, read.Then(done), {}, false);
}

// Gives nullopt for a text that doesn't match the pattern, which makes RequestCustomRefreshTime
// send nothing.
std::optional<std::int64_t> RestApiManager::ConvertToTicks(Text time) {
    const auto parsed = DateTime::ParseExact(time, "yyyy-MM-dd HH:mm:ss");
    return parsed ? std::optional(parsed->Ticks()) : std::nullopt;
}

// The day goes out as a number of minutes, week and month as ticks of a point in time. An empty
// week or month text gets a default counted from the server's present time.
RestRequest RestApiManager::RequestCustomRefreshTime(float dailyTerm, Text weekTime, Text monthTime) {
    const float minutes = dailyTerm * 60;
    // With a dailyTerm of 2, minutes is 120. The default week is then (120 + 360) * 60 = 28800
    // seconds from now, or 8 hours, and the default month (120 + 720) * 60 = 50400 seconds, or 14
    // hours.
    const auto ticksOf = [&](Text given, double minutesLater) {
        const DateTime usual =
            ExtensionMethod::ServerNow() + TimeSpan::FromSeconds((minutes + minutesLater) * 60);
        // The default takes the way through text as well, so DateTime's ToString has to give the
        // pattern that ConvertToTicks reads.
        return ConvertToTicks(given.empty() ? usual.ToString() : given);
    };
    const auto week = ticksOf(weekTime, 360), month = ticksOf(monthTime, 720);
    // One unreadable text stops the whole request; an empty one is returned.
    if (!week || !month) return {};
    // The reply isn't read for the new times. They come with a fresh base/gettime, which fills the
    // reset times in the player's state.
    return Post(Needs::Nothing, "global/setcustomrefreshtime",
                {{"day", ToText(minutes)}, {"week", ToText(*week)}, {"month", ToText(*month)}},
                [this] { RequestBaseGetTime(); });
}
