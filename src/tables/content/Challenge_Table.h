#pragma once

#include "tables/content/ChallengeRows.h"
#include "tables/content/RankedBossTables.h"

// The bosses of the challenge.
class Challenge_Table : public GroupedBossTable<Challenge_TableData> {};
