#pragma once

#include "engine/base/Fields.h"

#include <optional>
#include <string>
#include <utility>
#include <vector>

// The quests that an action of the player concerns. The server counts the progress; the action's request only
// names them, in its field "questdata".
struct ResponseQuest {
    struct Entry {
        std::string tid;  // of a quest, or the group of a chain of feats
        FIELDS(Entry, tid)
    };

    std::vector<Entry> quests;
    std::optional<std::string> NaviQuestTid;  // the guide quest, when it waits for one of these groups
    FIELDS(ResponseQuest, quests, NaviQuestTid)
};

// The same list alone, to be looked at.
struct ServerQuestData {
    std::vector<ResponseQuest::Entry> quests;
    FIELDS(ServerQuestData, quests)

    void AddQuest(std::string tid) { quests.push_back({std::move(tid)}); }
    void Clear() { quests.clear(); }
    std::string Export() const;  // as indented JSON
};
