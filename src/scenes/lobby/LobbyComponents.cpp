#include "scenes/SceneComponents.h"

#include "engine/object/Registration.h"
#include "scenes/lobby/CustomLobbyManager.h"
#include "scenes/lobby/LobbyController.h"
#include "scenes/lobby/UILobby.h"

void RegisterLobbyComponents() {
    REGISTER_COMPONENT(CustomLobbyManager, SingletonBase);
    REGISTER_COMPONENT(LobbyController, Component);
    REGISTER_COMPONENT(UILobby, UIBase);
}
