/*
 * Registers no class itself; it runs the three lists in turn.
 */
#include "story/StoryComponents.h"

#include "engine/object/Registration.h"

void RegisterStoryComponents() {
    RegisterStoryListComponents();
    RegisterStoryPlayerComponents();
    RegisterTutorialComponents();
}
