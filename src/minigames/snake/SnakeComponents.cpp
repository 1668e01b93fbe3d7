/*
 * Makes the component types of the snake game known to the engine in a single call. SnakeUnit has
 * no line of its own, since it only serves as the base of SnakeAnimal and SnakeCharacter, which
 * are registered separately.
 */
#include "core/input/Joystick.h"
#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "minigames/MinigameComponents.h"
#include "minigames/snake/MinigameSnake.h"
#include "minigames/snake/SnakeCameraControl.h"
#include "minigames/snake/SnakeGameManager.h"
#include "minigames/snake/SnakeMapControl.h"
#include "minigames/snake/SnakeUnit.h"
#include "minigames/snake/UISnakeGame.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterSnakeComponents() {
    REGISTER_COMPONENT(MinigameSnake, Component);
    REGISTER_COMPONENT(SnakeAnimal, Component);
    REGISTER_COMPONENT(SnakeCameraControl, Component);
    REGISTER_COMPONENT(SnakeCharacter, Component);
    REGISTER_COMPONENT(SnakeControl, Component);
    REGISTER_COMPONENT(SnakeGameManager, Component);
    REGISTER_COMPONENT(SnakeMapControl, Component);
    REGISTER_COMPONENT(UIDpad, Component);
    REGISTER_COMPONENT(UISnakeGame, Component);
}
