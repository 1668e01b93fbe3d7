#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

#include <functional>
#include <string>

// The entrance of a boss, during which the battle stands still.
class UIBossScene : public Component {
public:
    void Init(const std::string& /*key*/, const std::function<void()>& callback) {
        NOT_BUILT();
        if (callback) callback();
    }
};
