#pragma once

#include "tables/RankedBossTables.h"
#include "tables/rows/ChallengeRows.h"

// The rewards for scores in the challenge.
class Challenge_Reward_Table : public ScoreRewardTable<Challenge_Reward_TableData> {};
