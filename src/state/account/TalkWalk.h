#pragma once

#include "tables/screens/SarnTalk_Table.h"

#include <string>
#include <string_view>
#include <vector>

// Goes through a conversation as its jumps lead. It ends behind the last line, and before one that it has
// been at already, so that jumps in a circle end as well.
//
//     for (TalkWalk walk(groupId, 1); const auto* line = walk.Line(); walk.Next()) Say(*line);
class TalkWalk {
public:
    // From the line with this index, which counts from 1.
    TalkWalk(std::string_view groupId, int index);

    const SarnTalk_TableData* Line() const { return _line; }
    // `answer` is the player's on a line that asks for one: 0 or 1.
    void Next(int answer = -1);

    // Whether the conversation stands still there until the player acts.
    static bool IsPrompt(const SarnTalk_TableData& line);

private:
    void GoTo(int index);

    std::string _groupId;
    std::vector<bool> _visited;
    const SarnTalk_TableData* _line = nullptr;
};
