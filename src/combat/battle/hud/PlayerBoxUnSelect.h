#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

class AIModule;

// The small box of one hero of a team.
class PlayerBoxUnSelect : public Component {
public:
    void ImportPvpPlayer(AIModule& /*hero*/) { NOT_BUILT(); }
};
