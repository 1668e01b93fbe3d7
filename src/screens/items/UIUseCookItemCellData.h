#pragma once

#include <string>

// A dish in the list of what the player can eat before a battle.
struct UIUseCookItemCellData {
    std::string Tid;
    int Amount = 0;  // how many the player had when the list was made

    bool IsExist() const { return Amount > 0; }
};
