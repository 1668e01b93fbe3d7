#pragma once

#include "engine/base/Enum.h"
#include "engine/object/Component.h"

// The side that a unit fights on.
ENUM(PlayState, Player = 0, Monster = 1, Pet = 2)

// One combat unit: a hero, a monster or a boss.
class AIModule : public Component {
public:
    PlayState playState = PlayState::Player;

    // How fast the unit's own time runs; 1 is normal.
    virtual float UnitTimeScale() const { return 1; }
};
