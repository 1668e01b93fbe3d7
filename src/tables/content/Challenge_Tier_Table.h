#pragma once

#include "tables/content/ChallengeRows.h"
#include "tables/content/RankedBossTables.h"

// The ranking tiers of the challenge.
class Challenge_Tier_Table : public RankingTierTable<Challenge_Tier_TableData> {};
