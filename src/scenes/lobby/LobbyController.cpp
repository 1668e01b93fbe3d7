#include "scenes/lobby/LobbyController.h"

#include "engine/base/Log.h"

void LobbyController::Clear() { NOT_BUILT(); }
