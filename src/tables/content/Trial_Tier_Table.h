#pragma once

#include "tables/content/BossRaidRows.h"
#include "tables/content/RankedBossTables.h"

// The ranking tiers of the trial.
class Trial_Tier_Table : public RankingTierTable<Trial_Tier_TableData> {};
