#include "story/StoryComponents.h"

#include "engine/object/Registration.h"
#include "story/player/SceneSequnecePlayer.h"
#include "story/player/SequenceManager.h"
#include "story/tutorial/TutorialManager.h"

void RegisterStoryComponents() {
    REGISTER_COMPONENT(SceneSequnecePlayer, Component);
    REGISTER_COMPONENT(SequenceManager, Component);
    REGISTER_COMPONENT(TutorialManager, SingletonBase);
}
