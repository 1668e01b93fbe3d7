#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

#include <functional>
#include <memory>
#include <string>

class Sequence_Table;

// One story to play, and what happens around it.
struct StoryPlayData {
    std::string sheetName;
    std::shared_ptr<const Sequence_Table> sequenceTable;
    std::string storyName;  // the group of the sheet that is played
    std::function<void()> OnStoryEnterEvent;
    std::function<void()> OnStoryExitEvent;
};

// The story player. One lives through the whole run.
class SequenceManager : public Component {
public:
    void PrePlay();
    // Without new data it plays again what it has. When it answers false, nothing plays and no event runs.
    bool PlayStory(std::shared_ptr<StoryPlayData> data, bool firstDim);
    // Ends the story that plays, if any, with its exit event.
    void ForceStop() { NOT_BUILT(); }
};
