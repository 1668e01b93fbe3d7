/*
 * Runs the player's mailbox, which lies in the section "postinfo" under "PL" as a map from tid to
 * key to letter. Receiving a letter marks it, grants its contents and then clears out the oldest
 * received ones, while expired letters go on a request of their own. WriteDailyLetter keeps its
 * own note of the last sending for each weekday, so that several requests on one day write only
 * one.
 */
#include "server/Routes.h"
#include "server/routes/SharedRules.h"
#include "tables/PlainTables.h"

namespace server {
namespace {

// Older ones are thrown away.
constexpr int ReceivedMailsKept = 100;

// A received letter no longer expires, and an "ET" of 0 means that it has no end. At the very
// moment of "ET" it can still be received.
bool IsExpired(const Record& mail, DateTime now) {
    return mail.Int("A") == 0 && mail.Long("ET") != 0 && mail.Long("ET") < now.Ticks();
}

// Gives each one that went as "tid.key".
template <class Condition>
Texts ThrowAway(Player& player, Condition goes) {
    const Record box = player.Section("postinfo")["PL"];
    Texts gone;
    for (const std::string& tid : box.Keys())
        for (const std::string& key : box[tid].Keys()) {
            if (!goes(box[tid][key])) continue;
            box[tid].Erase(key);
            gone.push_back(tid + "." + key);
        }
    // Comes after the erasing, so that the count is that of the letters left.
    player.CountMail();
    return gone;
}

Reply DropExpiredMail(Call& call) {
    ThrowAway(call.player, [&](const Record& mail) { return IsExpired(mail, call.now); });
    return call.Bare("postinfo");
}

// Letters written by older versions know only their reward group.
void GrantContents(Player& player, const Record& mail) {
    // With a list of its own, from tids to amounts, a letter doesn't look at its reward group.
    if (!mail.Has("IL")) return player.GrantGroup(mail.Text("R"));
    for (const std::string& tid : mail["IL"].Keys()) player.Grant(tid, mail["IL"].Int(tid));
}

Reply ReceiveMail(Call& call) {
    const auto tids = call.request.Read<Texts>("postTidList"), keys = call.request.Read<Texts>("postKeyList");
    // The lists belong together by index: the first key is that of the first tid.
    Require(tids.size() == keys.size(), "This list of mails is not allowed.");
    Record counters = call.player.Private("counters");
    for (std::size_t i = 0; i < tids.size(); ++i) {
        Record mail = call.player.Section("postinfo")["PL"][tids[i]][keys[i]];
        // Checked and marked one by one, so a letter that is named twice in a request is refused
        // the second time.
        Require(mail.Exists() && mail.Int("A") == 0 && !IsExpired(mail, call.now),
                "This mail can't be received.");
        // A running number over all requests, kept in "RI" as the order of receiving.
        counters.Add("received", 1);
        mail.Set("A", 1);
        mail.Set("RT", call.now.Ticks());
        mail.Set("RI", counters.Int("received"));
        GrantContents(call.player, mail);
    }
    // After the 250th letter those numbered up to 150 go, which leaves 151 to 250.
    const Texts gone = ThrowAway(call.player, [&](const Record& mail) {
        return mail.Int("A") != 0 && mail.Int("RI") <= counters.Int("received") - ReceivedMailsKept;
    });
    Json section = call.player.Section("postinfo").Wire();
    // Goes into the copy for the reply and not into the stored section.
    section.as_object()["deleteKeys"] = ToJson(gone);
    return call.Rewarded().With("postinfo", std::move(section));
}

DateTime PushTimeOf(const Call& call) {
    // The setting counts minutes from midnight: 540 would be nine in the morning.
    return call.now.Date() + TimeSpan::FromMinutes(call.tables.Define("qn_daily_push_time").opt_01_int);
}

Reply SendPushMail(Call& call) {
    // Before the push time the letter isn't even tried, so that the day's note stays unset.
    const bool isWritten = call.now >= PushTimeOf(call) && WriteDailyLetter(call);
    return isWritten ? call.Whole({"postinfo"}) : call.Whole({});
}

}  // namespace

bool WriteDailyLetter(Call& call) {
    const std::string weekday = std::to_string(call.now.DayOfWeek());
    const auto* push = call.tables.Push_Table().TryGetData(weekday);
    Record sent = call.player.Section("postinfo")["DPPL"]["p_push_1"]["day_" + weekday];
    // Midnight, so that a sending at any time of today counts as done, while that of the same
    // weekday a week ago doesn't.
    const std::int64_t today = call.now.Date().Ticks();
    // On the first day the welcome stands for it.
    if (!push || sent.Long("CT") >= today || DateOf(call.player.Account().Text("CT")) >= call.now.Date())
        return false;
    sent.Set("CT", call.now.Ticks());
    // Each reward group becomes a letter of its own.
    for (const std::string& group : push->reward_group_id) call.player.Mail("post_day", group);
    MailRoadReward(call);
    return true;
}

void AddMailRoutes(Routes& routes) {
    routes.AddBare("userpost/getdata", "postinfo");
    routes.Add("userpost/verifyexpired", DropExpiredMail);
    routes.Add("userpost/getreward", ReceiveMail);
    routes.Add("base/pushtime", [](Call& call) {
        return Result(JsonObject{{"now", call.now.Ticks()}, {"pushTime", PushTimeOf(call).Ticks()}});
    });
    routes.Add("global/addpushpost", SendPushMail);
    // There is no operator who could write to all players.
    routes.Add("global/getcustomdata", [](Call&) { return Result(Typed(JsonObject())); });
    routes.AddBare("userpost/checkcustompost", "postinfo");
    routes.Acknowledge({"global/addcustompost"});
}

}  // namespace server
