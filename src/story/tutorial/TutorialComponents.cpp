/*
 * Registers the tutorial's component types with the engine, each with a base: `UITutorial` goes
 * under `UIBase`, `TutorialManager` under `SingletonBase`, and the rest directly under
 * `Component`.
 */
#include "story/StoryComponents.h"

#include "combat/visuals/UISpeech.h"
#include "engine/object/Registration.h"
#include "engine/ui/Canvas.h"
#include "story/tutorial/TutorialExecuter.h"
#include "story/tutorial/TutorialManager.h"
#include "story/tutorial/TutorialTarget.h"
#include "story/tutorial/UITutorial.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterTutorialComponents() {
    REGISTER_COMPONENT(TutorialArrow, Component);
    REGISTER_COMPONENT(TutorialExecuter, Component);
    REGISTER_COMPONENT(TutorialManager, SingletonBase);
    REGISTER_COMPONENT(TutorialSkillIgnore, Component);
    REGISTER_COMPONENT(TutorialTarget, Component);
    REGISTER_COMPONENT(UITutorial, UIBase);
}
