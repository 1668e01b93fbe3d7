#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

#include <string>

// The floor of the endless mode, and what the next one pays.
class UICombatInfinity : public Component {
public:
    // A floor is cleared; this is the next one.
    void Clear(const std::string& /*stageTid*/) { NOT_BUILT(); }
};
