#pragma once

#include "engine/object/Component.h"

#include <glm/vec3.hpp>

#include <string>

// One hero, monster or boss in a battle, as everybody else sees it.
class AIModule : public Component {
public:
    std::string _tableKey;  // its row among the characters

    // Whether it takes part in the fight: alive, shown, and neither a copy nor a striker.
    virtual bool isActive() const;
    virtual void SetActive(bool active);
    virtual void SetPosition(glm::vec3 position);
    glm::vec3 Position() const;
    // How fast the unit's own time runs; 1 is normal.
    virtual float UnitTimeScale() const { return 1; }
};
