#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

// The stage's clock and the count of its monsters.
class MapInfoUI : public Component {
public:
    float TimeValue() const { return NOT_BUILT(), 0.0f; }
    int MonsterCount() const { return NOT_BUILT(), 0; }
    void SetMonsterCount(int /*count*/) { NOT_BUILT(); }
};
