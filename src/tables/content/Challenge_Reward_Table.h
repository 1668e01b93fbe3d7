#pragma once

#include "tables/content/ChallengeRows.h"
#include "tables/content/RankedBossTables.h"

// The rewards for scores in the challenge.
class Challenge_Reward_Table : public ScoreRewardTable<Challenge_Reward_TableData> {};
