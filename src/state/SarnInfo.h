#pragma once

#include <string>

// A hero that the player owns.
class SarnInfo {
public:
    std::string Tid;
};
