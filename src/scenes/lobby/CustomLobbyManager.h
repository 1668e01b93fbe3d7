#pragma once

#include "core/Singleton.h"
#include "engine/base/Log.h"

// The player's own arrangements of the lobby.
class CustomLobbyManager : public Singleton<CustomLobbyManager> {
public:
    void LoadLobbyData() { NOT_BUILT(); }
    void RefreshLobby() { NOT_BUILT(); }
};
