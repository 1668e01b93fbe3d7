#pragma once

#include "core/consts/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Ordered.h"

#include <string>

// The player's progress in the dungeons.
class DungeonInfo {
public:
    // The stages of a content that were cleared, in that order.
    OrderedSet<std::string> GetClearList(Consts::CONTENTS_TYPE_ID /*content*/) const {
        NOT_BUILT();
        return {};
    }
};
