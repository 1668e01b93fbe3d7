#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Component.h"

#include <glm/vec3.hpp>

// The points of one side of the arena, by the code of their cell on the formation board.
using PvpPosition = OrderedMap<int, glm::vec3>;

// Knows where the two teams of a PvP battle stand. While it is there, the game's tables and units follow PvP
// rules.
class PvPController : public Component {
public:
    PvpPosition _myPositions;
    PvpPosition _enemyPositions;
    FIELDS(PvPController, _myPositions, _enemyPositions)

    const PvpPosition& Positions(bool isEnemy) const { return isEnemy ? _enemyPositions : _myPositions; }
    // The origin for a code that the arena does not have.
    glm::vec3 GetPosition(int code, bool isEnemy) const { return Positions(isEnemy).Get(code); }
    // Where a side's supporter comes in.
    glm::vec3 GetSupPosition(bool isEnemy) const { return GetPosition(3, isEnemy); }

    void OnCreated() override;
    void OnDestroyed() override;
};
