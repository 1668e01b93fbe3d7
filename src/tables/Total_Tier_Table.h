#pragma once

#include "tables/RankedBossTables.h"
#include "tables/rows/BossRaidRows.h"

// The ranking tiers of the boss raid.
class Total_Tier_Table : public RankingTierTable<Total_Tier_TableData> {};
