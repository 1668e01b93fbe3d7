#pragma once

#include "combat/battle/script/TriggerEventDetector.h"
#include "engine/base/Log.h"

// Something placed in a stage that reacts to the hero and to messages.
class GlobalEvent : public TriggerEventDetector {
public:
    bool IsInteractionCompleted() const { return NOT_BUILT(), true; }
};
