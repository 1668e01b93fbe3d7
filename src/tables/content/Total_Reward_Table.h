#pragma once

#include "tables/content/BossRaidRows.h"
#include "tables/content/RankedBossTables.h"

// The rewards for scores in the boss raid.
class Total_Reward_Table : public ScoreRewardTable<Total_Reward_TableData> {};
