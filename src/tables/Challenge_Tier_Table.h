#pragma once

#include "tables/RankedBossTables.h"
#include "tables/rows/ChallengeRows.h"

// The ranking tiers of the challenge.
class Challenge_Tier_Table : public RankingTierTable<Challenge_Tier_TableData> {};
