/*
 * Runs attendance boards, season passes and coupons for one player. UpdateWindows copies the
 * windows from the tables into the player's "eventinfo" section, and a board can be stamped only
 * after that. Experience reaches a pass through AddPassExp, and CountPassLevels turns the total
 * into a level. Rewards leave a pass through TakePassReward on request or through ClosePass by
 * mail; both set the same marks, so that what one has given the other leaves out.
 */
#include "server/Routes.h"
#include "server/routes/SharedRules.h"
#include "tables/content/Event_Table.h"
#include "tables/items/Attendance_Reward_Table.h"
#include "tables/items/Attendance_Table.h"
#include "tables/items/Coupon_Table.h"
#include "tables/items/Pass_Reward_Table.h"
#include "tables/items/Pass_Table.h"
#include "tables/items/Store_Table.h"

namespace server {
namespace {

constexpr int BoardIsOver = -1;
constexpr int MonthsOfAPass = 2;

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

struct Window {
    DateTime start;
    DateTime end;
};

// As long as a pass is on sale it begins anew every two months.
Window PresentPass(const Pass_TableData& row, DateTime now) {
    const DateTime salesEnd = DateOf(row.pass_sales_end);
    Window present{DateOf(row.pass_sales_start), {}};
    while (true) {
        // Windows follow each other without a gap, and the last is cut at the end of sales. With
        // sales from January 1 to June 1, April 10 falls in the second window, from March 1 to May
        // 1, and the third lasts only one month.
        present.end = std::min(present.start.AddMonths(MonthsOfAPass), salesEnd);
        // The second test ends the loop once sales are over. The last window is then returned
        // although it has passed, so the caller has to compare it with the time.
        if (now < present.end || present.end == salesEnd) return present;
        present.start = present.end;
    }
}

const RowList<Pass_Reward_TableData>& LevelsOfPass(const Call& call, std::string_view pass) {
    const Pass_TableData* row = call.tables.Pass_Table().GetPassData(pass);
    return call.tables.Pass_Reward_Table().GetDatasByGroupId(row ? row->pass_reward_group : "");
}

// Counts from the first level on: they may have cost more when the pass began.
void CountPassLevels(const Call& call, const std::string& name, std::int64_t total) {
    Record pass = EventsOf(call, "pass")[name];
    // The total covers all experience since the pass began, so the climb has to start from level 1
    // with nothing counted.
    for (const auto& [key, start] : {std::pair{"L", 1}, {"E", 0}, {"CE", 0}}) pass.Set(key, start);
    const auto& levels = LevelsOfPass(call, name);
    Climb(pass, total, static_cast<int>(levels.size()),
          [&](int level) { return ItemAt(levels, level - 1)->pass_exp; });
}

// What a pass has earned and the player has not taken.
Goods WaitingOn(const Call& call, const std::string& name) {
    const Record pass = EventsOf(call, "pass")[name];
    // Amounts are summed by item over both tracks, so two levels that give 100 and 50 of one item
    // wait as 150. A mark such as "P3" under a track leaves that level out.
    Goods waiting;
    for (int level = 1; level <= pass.Int("L"); ++level)
        if (const auto* row = ItemAt(LevelsOfPass(call, name), level - 1))
            for (const auto& [track, reward] : {std::pair{"NP", row->free_reward}, {"PP", row->paid_reward}})
                if (!pass[track].Has(fmt::format("P{}", level)))
                    for (const auto& [tid, amount] : call.player.Roll(reward)) waiting[tid] += amount;
    return waiting;
}

// Mails what a pass that has ended still holds for the player.
void ClosePass(Call& call, const std::string& name) {
    if (const Goods waiting = WaitingOn(call, name); !waiting.empty())
        call.player.Mail("post_season", waiting);
    // The marks come after WaitingOn, which reads them. They make a second call find nothing, and
    // UpdateWindows does call this again whenever it meets a pass that is over.
    const Record pass = EventsOf(call, "pass")[name];
    for (int level = 1; level <= pass.Int("L"); ++level)
        for (const char* track : {"NP", "PP"}) pass[track].Set(fmt::format("P{}", level), 1);
}

// Takes the times of events, boards and passes from the tables, and gives the player the passes that are on
// sale. No money is taken here, so both tracks of a pass are open to everybody.
void UpdateWindows(Call& call) {
    for (const Event_TableData& event : call.tables.Event_Table().DataArray())
        EventsOf(call, "event")
            .Set(event.tid, JsonObject{{"ST", DateOf(event.event_start_date).Ticks()},
                                       {"ET", DateOf(event.event_end_date).Ticks()},
                                       {"CT", DateOf(event.event_reward_end_date).Ticks()}});
    // A board runs as long as the event with the same tid. Only its two times are set, as "N" and
    // "NT" hold the player's progress.
    for (const Attendance_TableData& row : call.tables.Attendance_Table().DataArray())
        for (const char* end : {"ST", "ET"})
            EventsOf(call, "attendance")[row.tid].Set(end, EventsOf(call, "event")[row.tid].Long(end));
    for (const Pass_TableData* row : call.tables.Pass_Table().GetPassDataList()) {
        const auto [start, end] = PresentPass(*row, call.now);
        Record passes = EventsOf(call, "pass"), pass = passes[row->group_id];
        if (pass.Text("B") == "free") pass.Set("B", "normal");
        // The levels must be fresh before ClosePass, which mails by "L". If the table's levels
        // have become cheaper, "L" can rise here without new experience.
        if (pass.Exists()) CountPassLevels(call, row->group_id, pass.Long("CE"));
        const bool isNew = pass.Long("ST") != start.Ticks() && start <= call.now && call.now < end;
        // The old season has to be closed before its record is replaced below, as its untaken
        // rewards would go with it.
        if (isNew || (pass.Exists() && call.now.Ticks() >= pass.Long("ET"))) ClosePass(call, row->group_id);
        if (!isNew) continue;
        passes.Set(row->group_id, JsonObject{{"ST", start.Ticks()},
                                             {"ET", end.Ticks()},
                                             {"B", "normal"},
                                             {"L", 1},
                                             {"CE", 0},
                                             {"E", 0},
                                             {"NP", JsonObject()},
                                             {"PP", JsonObject()}});
    }
}

// Once a day each board mails its next reward.
void StampBoard(Call& call, const std::string& tid, bool startsOver) {
    Record board = EventsOf(call, "attendance")[tid];
    if (!IsRunning(board, call.now) || call.now.Ticks() < board.Long("NT") || board.Int("N") == BoardIsOver)
        return;
    board.Set("NT", NextDay(call.now).Ticks());
    const auto& days = call.tables.Attendance_Reward_Table().GetDatas(tid);
    // On a board of 7 days with 7 taken, one that starts over goes back to 0, mails the first
    // reward and stores 1. Any other finds no row and stores BoardIsOver, so the end is noted only
    // at the first check after the last reward's day.
    const int taken = board.Int("N") >= std::ssize(days) && startsOver ? 0 : board.Int("N");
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
    for (const Attendance_TableData& row : call.tables.Attendance_Table().DataArray())
        StampBoard(call, row.tid, row.loop_value);
    // The deliveries that the player has bought.
    for (const std::string& tid : EventsOf(call, "attendance").Keys())
        if (call.tables.Store_Table().GetItemDataByTid(tid)) StampBoard(call, tid, true);
    MailMinigameRewards(call);
    WriteDailyLetter(call);
    return call.Whole({"eventinfo"}).Beside("post", call.player.Section("postinfo").Wire());
}

// Says whether there was anything to take.
bool TakePassReward(Call& call, int level, bool isPaid) {
    const std::string name = call.request.Text("pass"), key = fmt::format("P{}", level);
    const Record pass = EventsOf(call, "pass")[name];
    const auto* row = ItemAt(LevelsOfPass(call, name), level - 1);
    Record taken = pass[isPaid ? "PP" : "NP"];
    // ClaimWholePass offers each level of the table and relies on these tests to turn down those
    // not reached or already taken.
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
    // The |= calls TakePassReward each time, also when something was taken already; a || would
    // stop after the first reward.
    for (int level = 1; level <= std::ssize(LevelsOfPass(call, call.request.Text("pass"))); ++level)
        for (const bool isPaid : {false, true}) hasTaken |= TakePassReward(call, level, isPaid);
    return PassRewarded(call, hasTaken);
}

Reply UseCoupon(Call& call) {
    const Coupon_Table& coupons = call.tables.Coupon_Table();
    const auto* coupon = coupons.TryGetData(coupons.GetTid(call.request.Text("couponCode")));
    if (!coupon) return Result("unknown", CouponUnknown);
    const DateTime endInUtc = DateOf(coupon->coupon_time);
    // A default DateTime stands for a coupon without an end. The coupon's time is in UTC, so the
    // present time is moved back by AheadOfUtc before the two are compared.
    if (endInUtc != DateTime() && call.now - AheadOfUtc >= endInUtc) return Result("expired", CouponExpired);
    // Enlist both asks and records, so it comes after the other tests: an expired coupon isn't
    // noted as used.
    if (!call.player.Private("coupons").Enlist("used", coupon->tid)) return Result("used", CouponUsed);
    call.player.Mail(coupon->coupon_post, coupon->coupon_reward);
    return call.Whole({"postinfo"});
}

}  // namespace

void AddPassExp(Call& call, const std::string& name, int exp) {
    const Record pass = EventsOf(call, "pass")[name];
    // "CE" is the sum so far, so 250 with 30 more is counted as 280 from the first level on.
    // Outside the pass's window the experience is dropped.
    if (IsRunning(pass, call.now)) CountPassLevels(call, name, pass.Long("CE") + exp);
}

void AddEventRoutes(Routes& routes) {
    routes.Add("event/getdata", LoadEvents);
    routes.Add("event/eventcheck", CheckEvents);
    routes.Add("event/getpassreward", ClaimPassLevel);
    routes.Add("event/getallpassreward", ClaimWholePass);
    routes.Add("event/addpassexp", [](Call&) -> Reply { throw Refusal("Quests fill the passes here."); });
    routes.Add("coupon/usecoupon", UseCoupon);
    routes.Add("coupon/checkcouponverification", [](Call&) { return Result("0"); });
    routes.Acknowledge({"coupon/getdata", "coupon/updatecoupondata", "coupon/getcoupondata"});
}

}  // namespace server
