#pragma once

#include "engine/object/Component.h"

// Sets up a battle against another player's team. While it is there, the game's tables and units follow PvP
// rules.
class PvPController : public Component {
public:
    void OnCreated() override;
    void OnDestroyed() override;
};
