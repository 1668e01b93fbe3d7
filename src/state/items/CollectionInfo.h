#pragma once

#include <string>

// A monster in the player's collection.
struct CollectionInfo {
    std::string Tid;
    int Coin = 0;  // its souls
    int Level = 0;
};
