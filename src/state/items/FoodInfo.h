#pragma once

#include "engine/base/Ordered.h"
#include "state/ServerValues.h"

#include <string>

// The food that the player takes into the battles of each content.
class FoodInfo {
public:
    // The item by the content's name as ToContentString gives it; empty once the food is used up.
    OrderedMap<std::string, std::string> FoodDict;

    // The "food" of "datainfo", with its wrapping.
    void UpdateFood(JToken token);
};
