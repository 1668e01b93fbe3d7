/*
 * Takes over the server's food choices; contents that it doesn't name keep theirs.
 */
#include "state/items/FoodInfo.h"

void FoodInfo::UpdateFood(JToken token) {
    ReadSection("food", token, [&] {
        for (const auto [content, item] : ServerMap::Of(token))
            FoodDict.Set(content, ExtensionMethod::S_String(item));
    });
}
