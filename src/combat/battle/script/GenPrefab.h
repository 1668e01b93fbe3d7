#pragma once

#include "engine/base/Ordered.h"

class AIModule;

// What brings the monsters of one task, as the battle sees it.
class GenPrefab {
public:
    virtual ~GenPrefab() = default;
    // Its monsters by their number.
    virtual OrderedMap<int, AIModule*> AreaObject() const = 0;
};
