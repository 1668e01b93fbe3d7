#pragma once

#include <string>

struct Item_TableData;

// A stack of one kind of item in the inventory.
class ItemInfo {
public:
    static constexpr int StackLimit = 99'999'999;

    // The first is for a record that is not in the inventory.
    ItemInfo(std::string tid, int amount);
    ItemInfo(std::string tid, std::string uid, int amount);

    std::string Tid;
    std::string Uid;                           // its key in the inventory
    const Item_TableData* ItemData = nullptr;  // none for an unknown item
    int Amount = 1;
    int MaxAmount = 1;

    // A stack that comes to exactly 0 leaves the inventory, which may be the end of this record. Only adding
    // keeps to the limit.
    void AddAmount(int amount);
    void SetAmount(int amount);
    void RemoveItem();
    bool IsMax() const { return Amount >= MaxAmount; }
};
