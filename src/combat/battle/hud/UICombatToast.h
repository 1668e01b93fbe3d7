#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

#include <string>

// The strip in which a battle shows its messages, one after another.
class UICombatToast : public Component {
public:
    void Init(const std::string& /*stringId*/, float /*displayTime*/) { NOT_BUILT(); }
    void ForceEndEvent() { NOT_BUILT(); }
};
