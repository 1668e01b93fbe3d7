#include "story/StoryComponents.h"

#include "engine/object/Registration.h"
#include "story/tutorial/TutorialManager.h"

void RegisterStoryComponents() { REGISTER_COMPONENT(TutorialManager, SingletonBase); }
