#pragma once

#include "tables/RankedBossTables.h"
#include "tables/rows/BossRaidRows.h"

// The bosses of the boss raid.
class Total_Table : public RankedBossTable<Total_TableData> {
public:
    // The bosses of the current rotation.
    std::vector<std::string> GetBossTidList() const;
};
