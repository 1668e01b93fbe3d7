#include "story/StoryComponents.h"

#include "engine/object/Registration.h"
#include "story/tutorial/TutorialManager.h"

void RegisterTutorialComponents() { REGISTER_COMPONENT(TutorialManager, SingletonBase); }
