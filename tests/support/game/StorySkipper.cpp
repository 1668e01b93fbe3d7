#include "support/game/StorySkipper.h"

#include "engine/object/ComponentClass.h"
#include "engine/object/Registration.h"
#include "engine/object/World.h"
#include "story/player/SequenceManager.h"
#include "story/tutorial/TutorialManager.h"

void StorySkipper::Start() {
    if (!ComponentClass::Find("StorySkipper")) REGISTER_COMPONENT(StorySkipper, Component);
    Object& object = Object::Create("StorySkipper");
    object.Add<StorySkipper>();
    World::Current().MakePersistent(object);
}

void StorySkipper::OnFrame() {
    if (auto* story = World::Current().FindComponent<SequenceManager>()) story->ForceStop();
    if (TutorialManager* tutorials = TutorialManager::Instance(); tutorials && tutorials->isTutorialing)
        tutorials->Skip();
}
