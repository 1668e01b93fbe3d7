#include "server/Routes.h"
#include "server/routes/SharedRules.h"
#include "tables/content/Event_Table.h"
#include "tables/items/Attendance_Reward_Table.h"
#include "tables/items/Attendance_Table.h"
#include "tables/items/Coupon_Table.h"
#include "tables/items/Pass_Reward_Table.h"
#include "tables/items/Pass_Table.h"

namespace server {
namespace {

constexpr int BoardIsOver = -1;
constexpr int MostPassExpAtOnce = 100'000;

// The statuses by which the client knows why a coupon gives nothing.
constexpr int CouponExpired = 210;
constexpr int CouponUsed = 220;
constexpr int CouponUnknown = 230;

Record EventsOf(const Call& call, std::string_view kind) { return call.player.Section("eventinfo")[kind]; }

// A window without an end is always open.
bool IsRunning(const Record& window, DateTime now) {
    return window.Exists() && now.Ticks() >= window.Long("ST") &&
           (window.Long("ET") == 0 || now.Ticks() < window.Long("ET"));
}

// Takes the times of events, boards and passes from the tables, and gives the player the passes that are on
// sale.
void UpdateWindows(Call& call) {
    for (const Event_TableData& event : call.tables.Event_Table().DataArray())
        EventsOf(call, "event")
            .Set(event.tid, JsonObject{{"ST", DateOf(event.event_start_date).Ticks()},
                                       {"ET", DateOf(event.event_end_date).Ticks()},
                                       {"CT", DateOf(event.event_reward_end_date).Ticks()}});
    for (const Attendance_TableData& row : call.tables.Attendance_Table().DataArray())
        for (const char* end : {"ST", "ET"})
            EventsOf(call, "attendance")[row.tid].Set(end, EventsOf(call, "event")[row.tid].Long(end));
    for (const Pass_TableData* row : call.tables.Pass_Table().GetPassDataList()) {
        const DateTime start = DateOf(row->pass_sales_start), end = DateOf(row->pass_sales_end);
        Record passes = EventsOf(call, "pass");
        if (passes.Has(row->group_id) || call.now < start || call.now >= end) continue;
        passes.Set(row->group_id, JsonObject{{"ST", start.Ticks()},
                                             {"ET", end.Ticks()},
                                             {"B", "free"},
                                             {"L", 1},
                                             {"CE", 0},
                                             {"E", 0},
                                             {"NP", JsonObject()},
                                             {"PP", JsonObject()}});
    }
}

// Once a day each board mails its next reward.
void StampBoard(Call& call, const Attendance_TableData& row) {
    Record board = EventsOf(call, "attendance")[row.tid];
    if (!IsRunning(board, call.now) || call.now.Ticks() < board.Long("NT") || board.Int("N") == BoardIsOver)
        return;
    board.Set("NT", NextDay(call.now).Ticks());
    const auto& days = call.tables.Attendance_Reward_Table().GetDatas(row.tid);
    const int taken = board.Int("N") >= std::ssize(days) && row.loop_value ? 0 : board.Int("N");
    const auto* day = ItemAt(days, taken);
    board.Set("N", day ? taken + 1 : BoardIsOver);
    if (day) call.player.Mail(day->attendance_post, day->attendance_reward);
}

Reply LoadEvents(Call& call) {
    UpdateWindows(call);
    return call.Bare("eventinfo");
}

Reply CheckEvents(Call& call) {
    UpdateWindows(call);
    for (const Attendance_TableData& row : call.tables.Attendance_Table().DataArray()) StampBoard(call, row);
    return call.Whole({"eventinfo"}).Beside("post", call.player.Section("postinfo").Wire());
}

const RowList<Pass_Reward_TableData>& LevelsOfPass(const Call& call, std::string_view pass) {
    const Pass_TableData* row = call.tables.Pass_Table().GetPassData(pass);
    return call.tables.Pass_Reward_Table().GetDatasByGroupId(row ? row->pass_reward_group : "");
}

// Says whether there was anything to take.
bool TakePassReward(Call& call, int level, bool isPaid) {
    const std::string name = call.request.Text("pass"), key = fmt::format("P{}", level);
    const Record pass = EventsOf(call, "pass")[name];
    const auto* row = ItemAt(LevelsOfPass(call, name), level - 1);
    Record taken = pass[isPaid ? "PP" : "NP"];
    if (!row || level > pass.Int("L") || taken.Has(key) || (isPaid && pass.Text("B") == "free")) return false;
    taken.Set(key, 1);
    call.player.GrantGroup(isPaid ? row->paid_reward : row->free_reward);
    return true;
}

Reply PassRewarded(const Call& call, bool hasTaken) {
    Require(hasTaken, "The pass has no such reward for you now.");
    return call.Rewarded().With("eventinfo", call.player.Section("eventinfo").Wire());
}

Reply ClaimPassLevel(Call& call) {
    return PassRewarded(call,
                        TakePassReward(call, call.request.Int("index"), call.request.Text("type") != "free"));
}

Reply ClaimWholePass(Call& call) {
    bool hasTaken = false;
    for (int level = 1; level <= std::ssize(LevelsOfPass(call, call.request.Text("pass"))); ++level)
        for (const bool isPaid : {false, true}) hasTaken |= TakePassReward(call, level, isPaid);
    return PassRewarded(call, hasTaken);
}

Reply AdvancePass(Call& call) {
    AddPassExp(call, call.request.Text("pass"), call.request.Count("exp", MostPassExpAtOnce));
    return call.Whole({"eventinfo"});
}

Reply UseCoupon(Call& call) {
    const Coupon_Table& coupons = call.tables.Coupon_Table();
    const auto* coupon = coupons.TryGetData(coupons.GetTid(call.request.Text("couponCode")));
    if (!coupon) return Result("unknown", CouponUnknown);
    const DateTime endInUtc = DateOf(coupon->coupon_time);
    if (endInUtc != DateTime() && call.now - AheadOfUtc >= endInUtc) return Result("expired", CouponExpired);
    if (!call.player.Private("coupons").Enlist("used", coupon->tid)) return Result("used", CouponUsed);
    call.player.Mail(coupon->coupon_post, coupon->coupon_reward);
    return call.Whole({"postinfo"});
}

}  // namespace

void AddPassExp(Call& call, const std::string& name, int exp) {
    Record pass = EventsOf(call, "pass")[name];
    const auto& levels = LevelsOfPass(call, name);
    if (IsRunning(pass, call.now))
        Climb(pass, exp, static_cast<int>(levels.size()),
              [&](int level) { return ItemAt(levels, level - 1)->pass_exp; });
}

void AddEventRoutes(Routes& routes) {
    routes.Add("event/getdata", LoadEvents);
    routes.Add("event/eventcheck", CheckEvents);
    routes.Add("event/getpassreward", ClaimPassLevel);
    routes.Add("event/getallpassreward", ClaimWholePass);
    routes.Add("event/addpassexp", AdvancePass);
    routes.Add("coupon/usecoupon", UseCoupon);
    routes.Add("coupon/checkcouponverification", [](Call&) { return Result("0"); });
    routes.Acknowledge({"coupon/getdata", "coupon/updatecoupondata", "coupon/getcoupondata"});
}

}  // namespace server
