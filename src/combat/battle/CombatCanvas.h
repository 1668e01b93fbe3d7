#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

// What the player sees and presses over a battle.
class CombatCanvas : public Component {
public:
    // Sets the buttons and their key hints up for the controller in use.
    void Init() { NOT_BUILT(); }
};
