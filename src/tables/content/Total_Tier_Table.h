#pragma once

#include "tables/content/BossRaidRows.h"
#include "tables/content/RankedBossTables.h"

// The ranking tiers of the boss raid.
class Total_Tier_Table : public RankingTierTable<Total_Tier_TableData> {};
