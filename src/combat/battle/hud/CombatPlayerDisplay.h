#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

class AIModule;

// The boxes of the team's heroes and of the boss.
class CombatPlayerDisplay : public Component {
public:
    // Gives a hero his box, and says whether he became the one that the player drives.
    bool InsertPlayer(AIModule& /*hero*/) { return NOT_BUILT(), false; }
    void UpdateSelectPlayerBox() { NOT_BUILT(); }
    void SetBossBox(AIModule& /*boss*/) { NOT_BUILT(); }
    void CloseBossBox() { NOT_BUILT(); }
    AIModule* CurrentBossAIModule() const { return NOT_BUILT(), nullptr; }
};
