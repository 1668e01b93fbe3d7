#pragma once

#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "support/TempFolder.h"
#include "support/TestLog.h"

// A world, and a folder for the content that a test writes itself.
class ContentFolder : public TempFolder {
public:
    // What was reported since the last question.
    std::vector<std::string> Problems() { return TestLog::TakeErrors(); }

    World world;
};
