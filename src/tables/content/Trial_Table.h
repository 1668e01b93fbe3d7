#pragma once

#include "tables/content/BossRaidRows.h"
#include "tables/content/RankedBossTables.h"

// The bosses of the trial.
class Trial_Table : public GroupedBossTable<Trial_TableData> {};
