#pragma once

#include "core/consts/Combat.h"
#include "core/consts/Content.h"

#include <optional>
#include <string>
#include <vector>

struct Stage_TableData;

// A boss of the raid, the challenge or the trial, whichever of their tables he stands in.
struct RankedBoss {
    Consts::LEADERBOARDID Id{};
    std::string Tid;
    const Stage_TableData* Stage = nullptr;  // never none
    std::string Background;
    Consts::LEVEL_DIFFICULTY Difficulty{};

    static std::optional<RankedBoss> Find(Consts::LEADERBOARDID id, const std::string& tid);
    // None for the stages of all other contents.
    static std::optional<RankedBoss> InStage(const Stage_TableData& stage);

    std::vector<std::string> Skills() const;
    // Whether the player has begun a raid that is not over yet. Going on with it costs nothing.
    bool HasOpenRun() const;
};
