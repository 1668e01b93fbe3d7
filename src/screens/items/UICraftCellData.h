#pragma once

#include <string>

// A recipe in the list of what can be crafted.
struct UICraftCellData {
    std::string StoreTid;  // the row with its price
    bool IsCraftAble = false;
};
