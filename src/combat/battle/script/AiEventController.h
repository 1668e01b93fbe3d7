#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

// Plays a stage's script for the monster that it stands beside.
class AiEventController : public Component {
public:
    // The monster's fight begins; only the first call counts.
    void OnEnterAttack() { NOT_BUILT(); }
    bool IsWaitUseSkill() const { return NOT_BUILT(), false; }
    void CancelUseSKill() { NOT_BUILT(); }
    bool IsEntered() const { return _isEntered; }

private:
    bool _isEntered = false;
};
