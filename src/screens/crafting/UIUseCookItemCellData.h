#pragma once

#include "core/consts/Combat.h"

#include <functional>
#include <string>

// A dish in the list of what the player can eat before a battle.
struct UIUseCookItemCellData {
    std::string Tid;
    int Amount = 0;                 // how many the player had when the list was made
    Consts::STAT_APPLY StatType{};  // that it raises
    bool IsSelect = false;
    bool IsUsing = false;  // chosen for the content already
    std::function<void(const std::string& tid)> OnClickCallback;

    bool IsExist() const { return Amount > 0; }
};
