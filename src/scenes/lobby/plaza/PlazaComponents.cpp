/*
 * Registers the plaza's five component types, each with Component as its base, when
 * RegisterPlazaComponents is called; the includes are there because the macro is given the types
 * themselves.
 */
#include "scenes/SceneComponents.h"

#include "engine/animation/Animator.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/object/Registration.h"
#include "engine/render/Camera.h"
#include "scenes/lobby/plaza/CustomAni_Lobby.h"
#include "scenes/lobby/plaza/LobbyBackground.h"
#include "scenes/lobby/plaza/LobbyDirector.h"

void RegisterPlazaComponents() {
    REGISTER_COMPONENT(CustomAni_Lobby, Component);
    REGISTER_COMPONENT(LobbyCharacter, Component);
    REGISTER_COMPONENT(LobbyBackground, Component);
    REGISTER_COMPONENT(LobbyDirector, Component);
    REGISTER_COMPONENT(LobbyInitTouch, Component);
}
