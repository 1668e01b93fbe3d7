#pragma once

#include "tables/RankedBossTables.h"
#include "tables/rows/BossRaidRows.h"

// The rewards for scores in the trial.
class Trial_Reward_Table : public ScoreRewardTable<Trial_Reward_TableData> {};
