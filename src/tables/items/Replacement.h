#pragma once

#include <string>

class TableManager;
struct Item_TableData;

// What comes in place of a hero, costume or frame that the player has already: the hero's pieces, or jade.
struct Replacement {
    std::string tid;
    int amount = 0;

    static Replacement Of(const Item_TableData& item, const TableManager& tables);
};
