#pragma once

#include "engine/base/Enum.h"
#include "engine/object/Component.h"

#include <glm/vec3.hpp>

#include <string>

// The side that a unit fights on.
ENUM(PlayState, Player = 0, Monster = 1, Pet = 2)

// One hero, monster or boss in a battle, as everybody else sees it.
class AIModule : public Component {
public:
    std::string _tableKey;  // its row among the characters
    PlayState playState = PlayState::Player;

    // Whether it takes part in the fight: alive, shown, and neither a copy nor a striker.
    virtual bool isActive() const;
    virtual void SetActive(bool active);
    virtual void SetPosition(glm::vec3 position);
    glm::vec3 Position() const;
    // How fast the unit's own time runs; 1 is normal.
    virtual float UnitTimeScale() const { return 1; }
};
