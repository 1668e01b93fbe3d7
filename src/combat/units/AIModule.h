#pragma once

#include "engine/object/Component.h"

// One combat unit: a hero, a monster or a boss.
class AIModule : public Component {
public:
    // How fast the unit's own time runs; 1 is normal.
    virtual float UnitTimeScale() const { return 1; }
};
