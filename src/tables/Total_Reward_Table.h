#pragma once

#include "tables/RankedBossTables.h"
#include "tables/rows/BossRaidRows.h"

// The rewards for scores in the boss raid.
class Total_Reward_Table : public ScoreRewardTable<Total_Reward_TableData> {};
