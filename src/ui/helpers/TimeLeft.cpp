/*
 * Turns the time until an end into text, waits from one change of that text to the next, and works
 * out the wait for an action point. CountDownSeason joins the first two: WhileTimeIsLeft decides
 * when to redraw and TimeLeftText what to show, until the time is up and the server is asked.
 */
#include "ui/helpers/TimeLeft.h"

#include "core/TimeHelpers.h"
#include "core/text/TextHelpers.h"
#include "state/GameInfoManager.h"
#include "state/account/AccountInfo.h"
#include "tables/TableManager.h"
#include "tables/screens/Define_Table.h"
#include "ui/widgets/ExTMPUI.h"

#include <cmath>

std::string TimeLeftText(const std::string& before, DateTime end, std::string_view form) {
    using ExtensionMethod::ToTableArgs;
    const TimeSpan left = ExtensionMethod::GetRemainTime(end);
    const auto part = [form](int value) { return ToText(value, form); };
    if (left.Days() > 0) return ToTableArgs("str_ui_time_count_d", {before, left.Days(), part(left.Hours())});
    if (left.Hours() > 0) return ToTableArgs("str_ui_time_count_h", {before, part(left.Hours())});
    if (left.Minutes() > 0) return ToTableArgs("str_ui_time_count_m", {before, part(left.Minutes())});
    return ToTableArgs("str_ui_time_count_s", {before, part(std::max(left.Seconds(), 0))});
}

Routine WhileTimeIsLeft(DateTime end, std::function<void()> redraw) {
    while (true) {
        const double left = ExtensionMethod::GetRemainTime(end).TotalSeconds();
        if (left <= 0) co_return;
        redraw();
        // Sleeps just until the largest unit changes: at 12000 seconds, or 3 h 20 min, the
        // remainder by 3600 is 1200, so the next redraw comes at 3 h.
        co_await RealSeconds(static_cast<float>(left < 60 ? 1 : std::fmod(left, left < 3600 ? 60 : 3600)));
    }
}

Routine CountDownSeason(Ref<ExTMPUI> label, DateTime end, std::function<void()> ask) {
    // The server was asked a moment ago: its clock is behind the device's.
    const bool isLate = ExtensionMethod::GetRemainTime(end).Ticks() <= 0;
    const std::string before = ExtensionMethod::ToTableText("str_ui_time_count_mod_02");
    co_await WhileTimeIsLeft(end, [=] { label->SetText(TimeLeftText(before, end)); });
    // An end that was already over at the start gets a minute's wait, which spaces out the
    // requests should each answer bring the same end again.
    co_await RealSeconds(isLate ? 60 : 1);
    ask();
}

float SecondsToActionPoint() {
    const TableManager* tables = TableManager::Instance();
    const auto* refill = tables ? tables->Define_Table()["qn_play_energy_fill"] : nullptr;
    const double period = refill && refill->opt_02_int > 0 ? refill->opt_02_int / 1000.0 : 360;
    const DateTime last(GameInfoManager::Instance()->AccountInfo.LastActionPointTime);
    const double passed = std::max((ExtensionMethod::ServerNow() - last).TotalSeconds(), 0.0);
    // With a period of 360 and 800 seconds passed, 80 belong to the current period and 280 are
    // left.
    return static_cast<float>(period - std::fmod(passed, period));
}
