#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

#include <string>

// The lines that show the tasks of the stage script's current group.
class UIEventController : public Component {
public:
    void Init(const std::string& /*stageNumber*/, const std::string& /*taskGroup*/) { NOT_BUILT(); }
    void RefreshText(int /*index*/, const std::string& /*text*/) { NOT_BUILT(); }
    void RefreshCount(int /*index*/, int /*maxCount*/) { NOT_BUILT(); }
    void CloseText(int /*index*/) { NOT_BUILT(); }
    void AddCount(int /*index*/, int /*count*/) { NOT_BUILT(); }
    void AllClearTask() { NOT_BUILT(); }
};
