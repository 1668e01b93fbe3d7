#pragma once

#include "engine/object/Component.h"

// Skips every story and tutorial as soon as it shows, so that a test gets on with what it is about.
class StorySkipper : public Component {
public:
    // One for the current world, which lives through all its scenes.
    static void Start();
    // For the beginning of a battle: until the story with which some stages begin is over.
    [[nodiscard]] static bool WaitForOpening();

    void OnFrame() override;
};
