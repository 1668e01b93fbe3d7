#pragma once

#include "engine/base/Ordered.h"
#include "state/ServerValues.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct SarnTalk_TableData;

// One line of a conversation as it was played.
struct SarnTalkSequenceLogData {
    std::string Tid;
    int SequenceIndex = 0;
    bool IsUser = false;  // the player answered
    int UserChoice = -1;
};

// How far the player has read in each room of the messenger, and which answers they gave.
class TalkInfo {
public:
    // Both take a whole reply. The first forgets what was known.
    void SetInfo(JToken response);
    void UpdateInfo(JToken response);

    // The answer on a line with a choice, 0 or 1; the first gives -1 for none.
    int GetOptionData(std::string_view tid) const { return _options.Get(tid, -1); }
    std::optional<int> TryGetOptionData(std::string_view tid) const;
    // The text id of what the player answered on a line, also where there is just one answer; empty for none.
    std::string GetAnswer(const SarnTalk_TableData& line) const;
    // The last line that was read in a room; empty for none.
    std::string GetHistory(std::string_view roomId) const { return _history.Get(roomId); }
    // Until the server has answered; an empty line forgets the room.
    void SetHistory(const std::string& roomId, const std::string& tid);

    // The next line of a room: its place in the conversation from 1, and its id, empty after the last.
    int GetReadIndex(std::string_view roomId) const;
    std::string GetReadTid(std::string_view roomId) const;
    // A conversation up to the last line read.
    std::vector<SarnTalkSequenceLogData> GetLog(std::string_view roomId, std::string_view groupId) const;
    // Whether the player has what a line asks for.
    static bool IsOpen(std::string_view tid);
    // Whether something in a room waits for the player.
    bool HasUnreadPrompt(std::string_view roomId) const;
    // Lights the rooms in which something does, and no others.
    void UpdateReddotData() const;

private:
    bool Merge(JToken response);
    OrderedMap<std::string, int> _options;
    OrderedMap<std::string, std::string> _history;
};
