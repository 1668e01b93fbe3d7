/*
 * Registers the player's state and the red dots as components under SingletonBase.
 */
#include "state/StateComponents.h"

#include "engine/object/Registration.h"
#include "state/GameInfoManager.h"
#include "state/RedDotManager.h"

void RegisterStateComponents() {
    REGISTER_COMPONENT(GameInfoManager, SingletonBase);
    REGISTER_COMPONENT(RedDotManager, SingletonBase);
}
