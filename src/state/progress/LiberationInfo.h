#pragma once

#include "engine/base/Ordered.h"
#include "state/ServerValues.h"

#include <string>
#include <string_view>

struct Liberation_Quest_TableData;

// How far one quest of an area has come.
class LiberationData {
public:
    int Rewarded = 0;  // 1: its reward was taken
    int Value = 0;     // what was donated or handed in

    // Takes the members of its entry.
    void Setup(JToken members);
};

// The player's progress in freeing the area of each chapter. Areas go by their row of the Liberation table.
class LiberationInfo {
public:
    using Quests = OrderedMap<std::string, LiberationData>;

    // Takes the members of the "liberation" of "datainfo".
    void Setup(JToken members);
    // Lights the chapters in which a reward waits.
    void CheckLiberationReward() const;

    // None before the server has named them.
    const Quests* GetQuests(std::string_view groupId) const { return _liberationDatas.Find(groupId); }
    const LiberationData* GetInfo(std::string_view groupId, std::string_view questTid) const;
    // The quests whose reward was taken.
    int GetCompleteCount(std::string_view groupId) const;
    // Whether the reward for the whole area was taken, and of how many areas.
    bool IsReward(std::string_view groupId) const { return _liberationRewardDatas.Get(groupId) != 0; }
    int GetCompleteLiberation() const;
    bool EnableReward(std::string_view groupId, std::string_view questTid, int amount) const;

private:
    bool IsClaimable(const Liberation_Quest_TableData& quest, int chapter) const;

    OrderedMap<std::string, Quests> _liberationDatas;
    OrderedMap<std::string, int> _liberationRewardDatas;
};
