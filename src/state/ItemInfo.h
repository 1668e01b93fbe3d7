#pragma once

#include <string>

// A stack of one kind of item in the inventory.
struct ItemInfo {
    std::string Uid;
    std::string Tid;
    int Amount = 1;
};
