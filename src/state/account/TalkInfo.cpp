/*
 * Works out from the last line read and the recorded answers where the player stands in each
 * messenger room. GetReadIndex finds the next place within a conversation; GetReadTid turns it
 * into a line or moves on to the room's next conversation; HasUnreadPrompt looks ahead from there
 * with a TalkWalk, and UpdateReddotData shows the result for each room. Both maps are filled from
 * server replies through Merge, and SetHistory changes the reading position locally.
 */
#include "state/account/TalkInfo.h"

#include "state/RedDotManager.h"
#include "state/Shorthands.h"
#include "state/account/TalkWalk.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "tables/screens/SarnTalk_Room_Table.h"
#include "tables/screens/SarnTalk_Table.h"

using namespace shorthands;

namespace {

const SarnTalk_Table& TalkLines() { return Tables().SarnTalk_Table(); }

// A jump of 0 or less means that there is none, and the conversation goes on with the line below.
int JumpOrNext(const SarnTalk_TableData& line, int jump) { return jump > 0 ? jump : line.index + 1; }

bool MeetsTalkCondition(const SarnTalk_TableData& line, std::string_view kind, const std::string& value) {
    GameInfoManager& player = Player();
    if (kind == "char") return player.CharacterInfo.HasSarn(value);
    if (kind == "stage") return player.LikeAbilityinfo.IsClearMemorial(value);
    // A kind of condition that isn't known here counts as met.
    if (kind != "like") return true;
    // The hero is found through the room of the line. With the value "3", level 3 passes and level
    // 2 doesn't. A hero without a record passes too, and a value that is no number asks for level
    // 0.
    const auto* affection =
        player.LikeAbilityinfo.TryGetData(TalkLines().GetCharacterTidByRoomId(line.sarn_talk_id));
    return !affection || affection->Level >= Parse<int>(value).value_or(0);
}

}  // namespace

void TalkInfo::SetInfo(JToken response) {
    // Read into a fresh object that takes over only if the whole reply could be read; a null or
    // broken reply keeps what was known.
    if (TalkInfo fresh; response && fresh.Merge(response)) *this = std::move(fresh);
}

// Writes straight into the present maps, so lines and rooms that the reply doesn't name keep their
// values.
void TalkInfo::UpdateInfo(JToken response) { Merge(response); }

bool TalkInfo::Merge(JToken response) {
    return ReadSection("talk", response, [&] {
        const auto section = ServerMap(ServerMap(response)["result"]).Map("talkinfo");
        // "O" gives the answer by line, "H" the last line read by room.
        for (const auto [line, answer] : section.Map("O")) _options.Set(line, ExtensionMethod::N_Int(answer));
        for (const auto [room, line] : section.Map("H")) _history.Set(room, ExtensionMethod::S_String(line));
    });
}

std::optional<int> TalkInfo::TryGetOptionData(std::string_view tid) const {
    const int* answer = _options.Find(tid);
    return answer ? std::optional(*answer) : std::nullopt;
}

std::string TalkInfo::GetAnswer(const SarnTalk_TableData& line) const {
    if (line.option_id_01.empty()) return line.option_id_02;
    if (line.option_id_02.empty()) return line.option_id_01;
    const int answer = GetOptionData(line.tid);
    return answer == 0 ? line.option_id_01 : answer == 1 ? line.option_id_02 : "";
}

void TalkInfo::SetHistory(const std::string& roomId, const std::string& tid) {
    if (tid.empty())
        _history.Remove(roomId);
    else
        _history.Set(roomId, tid);
}

int TalkInfo::GetReadIndex(std::string_view roomId) const {
    const auto* last = TalkLines().TryGetData(GetHistory(roomId));
    // Nothing read yet, or a line that the table no longer has, starts at the first line.
    if (!last) return 1;
    if (last->chat_type != Consts::SEQUENCE_TYPE::Option) return JumpOrNext(*last, last->click_id_next);

    // The answer matters only where both lead somewhere; otherwise the first that there is counts.
    int answer = !last->option_id_01.empty() ? 0 : !last->option_id_02.empty() ? 1 : -1;
    // With jumps to 4 and 7, a recorded 1 leads to 7; without a record the first option counts and
    // leads to 4.
    if (last->click_id_next_01 > 0 && last->click_id_next_02 > 0) answer = _options.Get(last->tid, answer);
    return JumpOrNext(*last, answer == 0 ? last->click_id_next_01 : answer == 1 ? last->click_id_next_02 : 0);
}

std::string TalkInfo::GetReadTid(std::string_view roomId) const {
    const auto& rooms = Tables().SarnTalk_Room_Table();
    const auto* last = TalkLines().TryGetData(GetHistory(roomId));
    if (!last) {
        const auto* room = rooms.TryGetData(roomId);
        return room ? TalkLines().GetTidByChatGroupId(ItemAt(room->sarn_talk_sequence, 0), 1) : "";
    }
    if (TalkLines().IsEnd(last->tid))
        return TalkLines().GetTidByChatGroupId(rooms.GetNextSequence(roomId, last->chat_group_id), 1);
    return TalkLines().GetTidByChatGroupId(last->chat_group_id, GetReadIndex(roomId));
}

std::vector<SarnTalkSequenceLogData> TalkInfo::GetLog(std::string_view roomId,
                                                      std::string_view groupId) const {
    const std::string lastRead = GetHistory(roomId);
    std::vector<SarnTalkSequenceLogData> log;
    for (TalkWalk walk(groupId, 1); const auto* line = walk.Line();) {
        const bool isChoice = line->chat_type == Consts::SEQUENCE_TYPE::Option;
        // Without a record the first option is assumed, or the second where there is no first. A
        // line without a choice gets -1. The same answer steers walk.Next below, so the log
        // follows the branch that was taken.
        const int answer = isChoice ? _options.Get(line->tid, line->option_id_01.empty() ? 1 : 0) : -1;
        log.push_back({line->tid, static_cast<int>(log.size()), isChoice, answer});
        // Checked after the line is added, so the last line read is part of the log. If that line
        // belongs to another conversation, the walk never meets it and this one is listed to its
        // end.
        if (line->tid == lastRead) break;
        walk.Next(answer);
    }
    return log;
}

bool TalkInfo::IsOpen(std::string_view tid) {
    const auto* line = TalkLines().TryGetData(tid);
    if (!line) return false;
    // Conditions and values are paired by their position, and all must hold; a line without
    // conditions is open.
    for (int i = 0; i < std::ssize(line->open_type); ++i)
        if (!MeetsTalkCondition(*line, line->open_type[i], ItemAt(line->open_type_value_01, i))) return false;
    return true;
}

// Whether a line that wants something of the player lies ahead. In a conversation that has not begun, only
// those lines count that come by themselves.
bool TalkInfo::HasUnreadPrompt(std::string_view roomId) const {
    const auto* next = TalkLines().TryGetData(GetReadTid(roomId));
    // The conditions are taken from the first line of the conversation, also when the player is
    // already halfway through it.
    if (!next || !IsOpen(TalkLines().GetTidByChatGroupId(next->chat_group_id, 1))) return false;
    // No answer has to be passed on, since a line with a choice is a prompt and ends the walk.
    for (TalkWalk walk(next->chat_group_id, next->index); const auto* line = walk.Line(); walk.Next()) {
        if (TalkWalk::IsPrompt(*line)) return true;
        // An index of 1 means that nothing of this conversation has been read. The prompt test
        // comes first, so a prompt right behind opening lines with chat_first counts even if it
        // lacks the flag.
        if (next->index == 1 && !line->chat_first) return false;
    }
    return false;
}

void TalkInfo::UpdateReddotData() const {
    int privateRooms = 0, groupRooms = 0;
    for (const auto& room : Tables().SarnTalk_Room_Table().DataArray()) {
        const bool isPrivate = room.sarn_talk_group_type == "private";
        // The two kinds are numbered separately in table order: private, group, private get 0, 0
        // and 1. A room takes its number whether its dot is lit or not, or the dots of later rooms
        // would shift.
        RedDotManager::Instance()->SetActiveRedDot(
            isPrivate ? "reddot_sarntalk_room_room" : "reddot_sarntalk_grouproom_room",
            isPrivate ? privateRooms++ : groupRooms++, HasUnreadPrompt(room.sarn_talk_id));
    }
}
