#pragma once

#include "tables/content/BossRaidRows.h"
#include "tables/content/RankedBossTables.h"

// The bosses of the boss raid.
class Total_Table : public RankedBossTable<Total_TableData> {
public:
    // The bosses of the current rotation.
    std::vector<std::string> GetBossTidList() const;
};
