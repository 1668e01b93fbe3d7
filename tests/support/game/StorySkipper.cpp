/*
 * Keeps stories and tutorials from holding up a test: a persistent component looks for them on
 * each frame and ends them, while WaitForOpening lets a battle's opening story pass first.
 */
#include "support/game/StorySkipper.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/script/EventController.h"
#include "core/GameManager.h"
#include "engine/object/ComponentClass.h"
#include "engine/object/Registration.h"
#include "engine/object/World.h"
#include "story/player/SequenceManager.h"
#include "story/tutorial/TutorialManager.h"
#include "support/Play.h"

void StorySkipper::Start() {
    // Start may run more than once in a process, but the class is registered only if it is not yet
    // known.
    if (!ComponentClass::Find("StorySkipper")) REGISTER_COMPONENT(StorySkipper, Component);
    Object& object = Object::Create("StorySkipper");
    object.Add<StorySkipper>();
    World::Current().MakePersistent(object);
}

bool StorySkipper::WaitForOpening() {
    const EventController* script = GameManager::CurrentBattle()->EventController();
    const std::string stage = script ? script->StageNumber() : "";
    if (stage != "stage_main_01_01" && stage != "stage_main_02_01") return true;
    const auto plays = [] { return GameManager::Instance()->IsStoryActive(); };
    // The story gets one second to appear, and none by then counts as success. Without this first
    // wait, a story still to come would pass for one that is over.
    return !WaitFor(plays, 1) || WaitFor([&] { return !plays(); });
}

void StorySkipper::OnFrame() {
    // The search goes through the whole world, so it waits until there is something to find.
    if (const GameManager* game = GameManager::Instance(); game && game->IsStoryActive())
        if (auto* story = World::Current().FindComponent<SequenceManager>()) story->ForceStop();
    if (TutorialManager* tutorials = TutorialManager::Instance(); tutorials && tutorials->isTutorialing)
        tutorials->Skip();
}
