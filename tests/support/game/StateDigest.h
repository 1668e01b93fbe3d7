#pragma once

#include <string>

class GameInfoManager;

// What the game holds of the player, as sorted lines: two games that know the same have the same text.
std::string StateDigest(GameInfoManager& state);
