#pragma once

#include <string_view>

// The player's progress through the stages of event stories.
class EventStoryInfo {
public:
    bool IsClear(std::string_view stageTid) const;
};
