#pragma once

#include "core/Singleton.h"

// The player's own arrangements of the lobby.
class CustomLobbyManager : public Singleton<CustomLobbyManager> {};
