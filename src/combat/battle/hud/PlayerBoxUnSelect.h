#pragma once

#include "combat/battle/hud/PlayerBoxBase.h"
#include "engine/base/Log.h"

class AIModule;

// The small box of one hero of a team.
class PlayerBoxUnSelect : public PlayerBoxBase {
public:
    void ImportPvpPlayer(AIModule& /*hero*/) { NOT_BUILT(); }
};
