#pragma once

#include "core/SharedList.h"
#include "core/consts/Content.h"
#include "state/ServerValues.h"

struct InfinityRankCellData;
struct TotalRankCellData;

// Requests for a ranking name positions, which count from 0 and include the last one.
inline constexpr int FirstRankingPageEnd = 19;

// The lines of a ranking from the server's whole reply. A wrong line is reported and ends the list.
SharedList<TotalRankCellData> ReadBossRanking(Consts::LEADERBOARDID id, JToken reply);
SharedList<InfinityRankCellData> ReadEndlessRanking(JToken reply);
