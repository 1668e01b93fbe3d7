#pragma once

#include "tables/RankedBossTables.h"
#include "tables/rows/BossRaidRows.h"

// The ranking tiers of the trial.
class Trial_Tier_Table : public RankingTierTable<Trial_Tier_TableData> {};
