#include "story/StoryComponents.h"

#include "engine/object/Registration.h"
#include "story/player/SceneSequnecePlayer.h"
#include "story/player/SequenceManager.h"

void RegisterStoryPlayerComponents() {
    REGISTER_COMPONENT(SceneSequnecePlayer, Component);
    REGISTER_COMPONENT(SequenceManager, Component);
}
