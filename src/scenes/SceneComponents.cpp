#include "scenes/SceneComponents.h"

#include "engine/object/Registration.h"
#include "scenes/intro/IntroRestApiManager.h"
#include "scenes/intro/IntroSceneManager.h"
#include "scenes/lobby/CustomLobbyManager.h"
#include "scenes/lobby/LobbyController.h"

void RegisterSceneComponents() {
    REGISTER_COMPONENT(CustomLobbyManager, SingletonBase);
    REGISTER_COMPONENT(IntroRestApiManager, Component);
    REGISTER_COMPONENT(IntroSceneManager, Component);
    REGISTER_COMPONENT(LobbyController, Component);
}
