#pragma once

#include "tables/RankedBossTables.h"
#include "tables/rows/BossRaidRows.h"

// The bosses of the trial.
class Trial_Table : public GroupedBossTable<Trial_TableData> {};
