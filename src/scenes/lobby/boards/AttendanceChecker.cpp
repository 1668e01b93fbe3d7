/*
 * Collects the boards and events that are due and shows them one at a time when the player is in
 * the lobby. The queue lives in EventInfo, not in the checker, so a stopped routine leaves the
 * rest for the next call. An unset queue means that nothing has been collected yet, an empty one
 * that all has been shown. Show fills it through CollectDueEvents and calls Finish once nothing is
 * left.
 */
#include "scenes/lobby/boards/AttendanceChecker.h"

#include "core/QNPlayerPrefs.h"
#include "engine/base/Clock.h"
#include "net/RestApiManager.h"
#include "state/GameInfoManager.h"
#include "state/events/EventInfo.h"
#include "story/tutorial/TutorialManager.h"
#include "tables/TableManager.h"
#include "tables/content/Event_Table.h"
#include "tables/items/Attendance_Table.h"
#include "ui/UIManager.h"
#include "ui/screens/UILoading.h"

#include <fmt/format.h>

namespace {

// After that, the last time that the server told will do.
constexpr float LongestWaitForTime = 10;

bool IsBoardDue(const Event_TableData& event, std::int64_t now) {
    const AttendanceData* board = GameInfoManager::Instance()->EventInfo.Attendance.Find(event.tid);
    const Attendance_TableData* row = TableManager::Instance()->Attendance_Table()[event.tid];
    // A progress of -1 or one above the row's attendance_type rules the board out.
    if (!board || !row || board->Prograss == -1 || board->Prograss > row->attendance_type) return false;
    // An end below 1 means no time limit, and the start isn't looked at then. Otherwise both
    // bounds are exclusive: from 100 to 200, a board is due at 101 and at 199, but not at 100 or
    // 200.
    return board->End < 1 || (board->Start >= 1 && board->Start < now && now < board->End);
}

bool IsEventDue(const Event_TableData& event, std::int64_t now) {
    // Boards are judged by their own times alone; the lock and the event's times below count for
    // the other types.
    if (event.event_type == Consts::EVENT_TYPE::attendance) return IsBoardDue(event, now);
    if (GameInfoManager::Instance()->EventInfo.LockMessage(event)) return false;
    const EventData* times = GameInfoManager::Instance()->EventInfo.Event.Find(event.tid);
    return times && times->Start > 0 && times->Start < now && now < times->End;
}

// A day is stamped once, however often the player comes back on it, also after a log-out.
bool TakesNewStamp(const std::string& boardTid) {
    const std::string key = "attendance_" + boardTid;
    const AttendanceData board = GameInfoManager::Instance()->EventInfo.Attendance.Get(boardTid);
    // The start is part of the mark, so a board that begins anew at the same progress still counts
    // as new. After "500/3" is saved, "500/3" gives false and "500/4" gives true. Asking also
    // saves the mark, so a second call for the same stamp gives false.
    const std::string stamps = fmt::format("{}/{}", board.Start, board.Prograss);
    if (QNPlayerPrefs::GetString(key, {}, true) == stamps) return false;
    QNPlayerPrefs::SetString(key, stamps, true, true);
    return true;
}

auto& Greetings() { return GameInfoManager::Instance()->EventInfo.Greetings; }

UIOptions GreetingOptions(const Event_TableData& event) {
    switch (event.event_type) {
        case Consts::EVENT_TYPE::attendance:
            return {{UIOption::Tid, event.tid}, {UIOption::Bool, TakesNewStamp(event.tid)}};
        case Consts::EVENT_TYPE::story: return {{UIOption::Tid, event.tid}};
        default: return {};
    }
}

}  // namespace

Routine AttendanceChecker::Show() {
    co_await NextFrame();
    UIManager& screens = *UIManager::Instance();
    const TutorialManager& tutorials = *TutorialManager::Instance();
    if (!screens.IsInSight("UILobby") || tutorials.isTutorialing) co_return;
    while (screens.UILoading() && screens.UILoading()->ActiveInHierarchy()) co_await NextFrame();

    if (!Greetings()) co_await CollectDueEvents();
    // They would cover what is being announced.
    while (screens.IsInSight("UIUnlockPopup") || screens.IsInSight("UIPvpChangeTier")) co_await NextFrame();
    while (Greetings() && !Greetings()->empty()) {
        if (tutorials.isTutorialing) co_return;
        // The reference stays valid after the pop, because the queue holds pointers to table rows.
        // Popping before showing keeps an interrupted greeting from coming twice.
        const Event_TableData& event = *Greetings()->front();
        Greetings()->pop_front();
        // A full screen stops this routine, and the player may leave the lobby from there.
        if (Greetings()->empty()) Finish();
        screens.Show(event.event_type_manager, GreetingOptions(event));
        co_await Until([&] { return !screens.IsInSight(event.event_type_manager); });
    }
    // A new day has taken them away, and greets the player when he comes back to the lobby.
    if (Greetings()) Finish();
}

Routine AttendanceChecker::CollectDueEvents() {
    _hasTime = false;
    RestApiManager::Instance()->RequestGetNowTime(Guard(this, [this] { _hasTime = true; }));
    for (float waited = 0; !_hasTime && waited < LongestWaitForTime; waited += Clock::DeltaTime())
        co_await NextFrame();

    const std::int64_t now = GameInfoManager::Instance()->NowTime().Ticks();
    // Set only after the wait. A routine stopped during it leaves the queue unset, and the next
    // Show collects afresh.
    Greetings().emplace();
    for (const Event_TableData& event : TableManager::Instance()->Event_Table().DataArray())
        if (IsEventDue(event, now) && !event.event_type_manager.empty()) Greetings()->push_back(&event);
}

void AttendanceChecker::Finish() { GameInfoManager::Instance()->EventInfo.IsAttendanceChecked = true; }

int AttendanceComparer::Compare(const Event_TableData& a, const Event_TableData& b) {
    const auto& boards = GameInfoManager::Instance()->EventInfo.Attendance;
    const AttendanceData* first = boards.Find(a.tid);
    const AttendanceData* second = boards.Find(b.tid);
    // A missing board on either side counts as equal, just like the same start.
    if (!first || !second || first->Start == second->Start) return 0;
    return first->Start > second->Start ? 1 : -1;
}
