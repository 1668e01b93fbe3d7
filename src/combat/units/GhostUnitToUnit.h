#pragma once

#include "combat/units/UnitStates.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

// An area that makes ghosts solid: units of one side that enter it can be met again.
class GhostUnitToUnit : public Component {
public:
    PlayState _playState = PlayState::Player;
    FIELDS(GhostUnitToUnit, _playState)

    void OnStarted() override;
    void OnTriggerEntered(Collider& other) override;
};
