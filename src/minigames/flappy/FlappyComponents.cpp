/*
 * Registers the component types of the flight game, with Component as the base even where a class
 * derives from it through FlappyObject or Minigame. UIFlappyBird.h only forward-declares Animator
 * and ExTMPUI, so their full headers are included here.
 */
#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "minigames/MinigameComponents.h"
#include "minigames/flappy/FlappyBlockControl.h"
#include "minigames/flappy/FlappyItemCandy.h"
#include "minigames/flappy/MinigameFlappyBird.h"
#include "minigames/flappy/UIFlappyBird.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterFlappyComponents() {
    REGISTER_COMPONENT(FlappyBirdControl, Component);
    REGISTER_COMPONENT(FlappyBlock, Component);
    REGISTER_COMPONENT(FlappyBlockControl, Component);
    REGISTER_COMPONENT(FlappyCharacterControl, Component);
    REGISTER_COMPONENT(FlappyItemCandy, Component);
    REGISTER_COMPONENT(FlappyWall, Component);
    REGISTER_COMPONENT(MinigameFlappyBird, Component);
    REGISTER_COMPONENT(UIFlappyBird, Component);
}
