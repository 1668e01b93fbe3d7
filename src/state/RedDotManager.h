#pragma once

#include "core/Singleton.h"
#include "engine/base/Ordered.h"
#include "state/RedDotInfo.h"

#include <memory>
#include <string>

// The tree of red dots that tell the player where something new waits.
class RedDotManager : public Singleton<RedDotManager> {
public:
    // All nodes by their kind, then by their key.
    OrderedMap<std::string, OrderedMap<int, std::shared_ptr<RedDotInfo>>> RedDotDic;
};
