#pragma once

#include "engine/base/Ordered.h"
#include "state/ServerValues.h"

#include <cstdint>
#include <string>
#include <string_view>

struct Minigame_TableData;

// The player's record in one minigame.
class MiniGameData {
public:
    int HighScore = 0;
    int PlayCount = 0;
    std::int64_t OpenTime = 0;  // ticks; before the running season, the record is out of date

    void UpdateData(JToken token);
    // For the conditions "play" and "Score"; others have none.
    int GetMissionProgress(std::string_view conditionType) const;
    // Whether it is from before a game opened, and begins anew with it.
    bool IsOlderThan(DateTime opening) const { return OpenTime >= 1 && OpenTime < opening.Ticks(); }
};

// The player's records in the minigames, by their group, and the season that runs.
class MiniGameInfo {
public:
    // The preference that names the group which the player entered last.
    static constexpr const char* LastEnteredKey = "_lastEnteredMinigame";

    OrderedMap<std::string, MiniGameData> MiniGameDataDic;

    // The section "minigameinfo".
    void UpdateInfo(JToken section);
    const MiniGameData* GetMiniGameData(std::string_view groupId) const {
        return MiniGameDataDic.Find(groupId);
    }
    // The first row whose window is open. Its first instant counts for some.
    static const Minigame_TableData* RunningMinigameSeason(bool fromFirstInstant);
    // Its key; empty for none.
    static std::string GetMinigameInProgress();
    void UpdateReddotData() const;
};
