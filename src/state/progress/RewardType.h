#pragma once

#include "engine/base/Enum.h"

// The families of rewards that a player gets once. The server's records use the names, too.
ENUM(RewardType, stage, kkaebidungeon, manjang, elemental, pvp, gold, dark, challenge, totalcontent,
     likeability, HC, trial, guide, shaft, block, pipe, flappybird, snake, collection_mission, account)
