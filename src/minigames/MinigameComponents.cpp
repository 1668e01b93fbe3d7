/*
 * Gathers the component registrations of the host and the games into one call.
 */
#include "minigames/MinigameComponents.h"

void RegisterMinigameComponents() {
    RegisterMinigameHostComponents();
    RegisterFlappyComponents();
    RegisterShaftComponents();
    RegisterSnakeComponents();
}
