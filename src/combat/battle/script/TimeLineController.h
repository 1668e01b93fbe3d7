#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

#include <functional>
#include <string>

// Plays the timelines of a stage by their keys.
class TimeLineController : public Component {
public:
    void PlayTimeLine(const std::string& /*key*/, const std::function<void()>& callback) {
        NOT_BUILT();
        if (callback) callback();
    }
};
