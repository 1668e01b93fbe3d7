#pragma once

#include <string>

// Opens the storage for the accounts of one server. The game forgets a log-in that a server doesn't know, so
// each has a folder of its own: the server that the game starts for itself has `Storage::DefaultFolder`, and
// the others have one each below that. What the player has set for the device, such as the language, holds
// on all of them.
void OpenServerFolder(const std::string& address);  // empty: the game's own
