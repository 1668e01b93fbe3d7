/*
 * Tracks passes, attendance boards and timed events from the server's section, and answers whether
 * an event is open, running or locked. UpdateEvent hands each entry to its own update method, then
 * refreshes the passes' red dots and returns the boards that the section named with their
 * progress. Entries that the section doesn't name stay as they were.
 */
#include "state/events/EventInfo.h"

#include "core/TimeHelpers.h"
#include "engine/base/Format.h"
#include "state/GameInfoManager.h"
#include "state/RedDotManager.h"
#include "state/progress/StageInfo.h"
#include "tables/BaseTable.h"
#include "tables/content/EventRows.h"

namespace {

// The keys are like "P7".
void ReadPassTrack(const ServerMap& flags, OrderedMap<int, bool>& taken) {
    for (auto [name, flag] : flags) {
        std::erase(name, 'P');
        // "P7" becomes 7; a key that leaves no number is skipped.
        if (const auto level = Parse<int>(name)) taken.Set(*level, ExtensionMethod::N_Int(flag) == 1);
    }
}

}  // namespace

void PassData::UpdatePass(JToken passData) {
    const auto pass = ServerMap::Of(passData);
    const std::int64_t before = Start;
    pass.Read("ST", Start);
    // Has to come before the tracks are read: they just add to these maps, so rewards taken in the
    // former run would otherwise count for the new one.
    if (Start != before) {  // the pass has begun anew
        Normal.clear();
        Premium.clear();
    }
    pass.Read("ET", End);
    pass.Read("B", BuyType);
    pass.Read("L", Level);
    pass.Read("CE", CumulativeExp);
    pass.Read("E", Exp);
    ReadPassTrack(pass.Map("NP"), Normal);
    ReadPassTrack(pass.Map("PP"), Premium);
}

bool PassData::HasUnclaimedReward() const {
    // A level missing from a track counts as unclaimed: at Level 3 of a free pass with 1 and 2
    // taken, level 3 gives true. At Level 0 there is nothing to claim.
    for (int level = 1; level <= Level; ++level)
        if (!Normal.Get(level) || (BuyType != "free" && !Premium.Get(level))) return true;
    return false;
}

void AttendanceData::UpdateAttendance(JToken attendanceData) {
    const auto board = ServerMap::Of(attendanceData);
    board.Read("ST", Start);
    board.Read("ET", End);
    board.Read("NT", Next);
    board.Read("N", Prograss);
}

void EventData::UpdateEventData(JToken eventData) {
    const auto event = ServerMap::Of(eventData);
    event.Read("ST", Start);
    event.Read("ET", End);
    event.Read("CT", RewardEnd);
}

std::vector<std::pair<std::string, int>> EventInfo::UpdateEvent(JToken eventInfo) {
    std::vector<std::pair<std::string, int>> boards;
    ReadSection("eventinfo", eventInfo, [&] {
        const auto section = ServerMap::Of(eventInfo);
        for (const auto [groupId, pass] : section.Map("pass")) Pass[groupId].UpdatePass(pass);
        for (const auto [key, board] : section.Map("attendance")) {
            Attendance[key].UpdateAttendance(board);
            boards.emplace_back(key, Attendance[key].Prograss);
        }
        section.Map("gacha").Read("P", PickupPoint);
        for (const auto [tid, event] : section.Map("event")) Event[tid].UpdateEventData(event);
    });
    UpdatePassReddot();
    return boards;
}

void EventInfo::GreetAgain() {
    IsAttendanceChecked = false;
    Greetings.reset();
}

bool EventInfo::IsEventOpened(std::string_view eventid) const {
    const EventData* event = Event.Find(eventid);
    const std::int64_t now = ExtensionMethod::ServerNow().Ticks();
    // Lasts through RewardEnd, not End: with Start 100, End 200 and RewardEnd 300, an event is
    // open at 250 but no longer running.
    return event && event->Start <= now && now <= event->RewardEnd;
}

bool EventInfo::IsRunning(std::string_view eventid) const {
    const EventData* event = Event.Find(eventid);
    const std::int64_t now = ExtensionMethod::ServerNow().Ticks();
    // An End of 0 or less means no end; otherwise the moment of End is already outside.
    return event && event->Start <= now && (event->End <= 0 || now < event->End);
}

// An empty result means not locked. The story's lock is looked at first, so its message wins when
// the stage isn't cleared either.
std::optional<std::string> EventInfo::LockMessage(const Event_TableData& event) const {
    constexpr int StageCleared = 2;
    constexpr const char* storyLock = "content_tool_event_unlock";  // also of the lobby's button and banner
    const GameInfoManager& player = *GameInfoManager::Instance();
    if (event.event_type == Consts::EVENT_TYPE::story && !player.CheckOpend(storyLock))
        return player.StageLockMessage(storyLock);
    if (event.event_open_condition_type == StageCleared &&
        !player.StageInfo.IsClear(event.event_open_value_01))
        return event.event_errer_massage;
    return std::nullopt;
}

std::vector<std::string> EventInfo::GetPassList() const { return KeysOf(Pass); }

void EventInfo::UpdatePassReddot() const {
    int tab = 0;
    // The index moves on for each pass, with or without a reward, so it follows the order of Pass;
    // a dot is switched off here as well as on.
    for (const auto& [groupId, pass] : Pass)
        RedDotManager::Instance()->SetActiveRedDot("reddot_pass_tab", tab++, pass.HasUnclaimedReward());
}
