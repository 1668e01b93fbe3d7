#pragma once

#include "tables/content/BossRaidRows.h"
#include "tables/content/RankedBossTables.h"

// The rewards for scores in the trial.
class Trial_Reward_Table : public ScoreRewardTable<Trial_Reward_TableData> {};
