#pragma once

#include "engine/object/Component.h"

#include <string>
#include <vector>

// The script of a stage.
class EventController : public Component {
public:
    // The places where a character comes up.
    virtual std::vector<Object*> GetSpawnTr(const std::string& characterTid) const;
};
