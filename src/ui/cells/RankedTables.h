#pragma once

#include "core/consts/Content.h"
#include "tables/TableManager.h"
#include "tables/content/Challenge_Reward_Table.h"
#include "tables/content/Challenge_Table.h"
#include "tables/content/Challenge_Tier_Table.h"
#include "tables/content/Total_Reward_Table.h"
#include "tables/content/Total_Table.h"
#include "tables/content/Total_Tier_Table.h"
#include "tables/content/Trial_Reward_Table.h"
#include "tables/content/Trial_Table.h"
#include "tables/content/Trial_Tier_Table.h"

// Calls `use(bosses, tiers, scoreRewards)` with the tables of a ranked boss content, whose rows are of other
// types for each. What is neither the raid nor the challenge counts as the trial.
template <class Use>
auto WithRankedTables(Consts::LEADERBOARDID id, Use use) {
    const TableManager& tables = *TableManager::Instance();
    if (id == Consts::LEADERBOARDID::Total)
        return use(tables.Total_Table(), tables.Total_Tier_Table(), tables.Total_Reward_Table());
    if (id == Consts::LEADERBOARDID::Challenge)
        return use(tables.Challenge_Table(), tables.Challenge_Tier_Table(), tables.Challenge_Reward_Table());
    return use(tables.Trial_Table(), tables.Trial_Tier_Table(), tables.Trial_Reward_Table());
}
