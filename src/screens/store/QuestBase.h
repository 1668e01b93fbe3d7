#pragma once

#include "engine/base/Log.h"

// The quests of all kinds.
class QuestBase {
public:
    // Counts anew how many rewards wait.
    static void UpdateQuestRedDot() { NOT_BUILT(); }
};
