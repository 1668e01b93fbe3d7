#pragma once

#include "engine/object/Component.h"

#include <string>

// One combat unit: a hero, a monster or a boss.
class AIModule : public Component {
public:
    std::string _tableKey;  // its row among the characters

    // Whether it takes part in the fight: alive, shown, and neither a copy nor a striker.
    virtual bool isActive() const { return ActiveInHierarchy(); }
    // How fast the unit's own time runs; 1 is normal.
    virtual float UnitTimeScale() const { return 1; }
};
