#pragma once

#include "core/consts/Item.h"
#include "engine/base/Numbers.h"

#include <cstdint>
#include <string>

// Something that the player is given, and how many.
struct RewardCellData {
    std::string Tid;
    Consts::ITEM_TYPE ItemType{};
    int Amount = 0;
    int CustomValue = 0;
    int Reinforce = 0;
    int Type = 0;  // as the server sent it

    // With the type that the tables of items and equipment give it.
    static RewardCellData Of(const std::string& tid, int amount);

    void AddAmount(int amount) { Amount = SaturatingCast<int>(std::int64_t{Amount} + amount); }
};
