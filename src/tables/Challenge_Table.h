#pragma once

#include "tables/RankedBossTables.h"
#include "tables/rows/ChallengeRows.h"

// The bosses of the challenge.
class Challenge_Table : public GroupedBossTable<Challenge_TableData> {};
