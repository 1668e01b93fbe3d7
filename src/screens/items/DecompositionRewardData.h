#pragma once

#include <string>

// A line in the preview of what taking things apart gives.
struct DecompositionRewardData {
    std::string Tid;
    int Amount = 0;
};
