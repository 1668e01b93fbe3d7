#include "scenes/SceneComponents.h"

#include "engine/object/Registration.h"
#include "scenes/lobby/CustomLobbyManager.h"

void RegisterSceneComponents() { REGISTER_COMPONENT(CustomLobbyManager, SingletonBase); }
