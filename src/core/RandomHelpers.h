#pragma once

#include "engine/base/Random.h"

#include <glm/vec2.hpp>

#include <iterator>
#include <span>
#include <utility>

namespace ExtensionMethod {

// Puts a list into any order.
template <class List>
void Shuffle(List& list) {
    for (int n = static_cast<int>(std::size(list)); n > 1;) {
        const int k = Random::Range(0, n);
        std::swap(list[k], list[--n]);
    }
}

inline float Ranmdom(glm::vec2 range) { return Random::Range(range.x, range.y); }

}  // namespace ExtensionMethod

namespace Utils {

// Puts a list into any order, from its front on.
template <class List>
List& ShuffleList(List& list) {
    const int count = static_cast<int>(std::size(list));
    for (int i = 0; i < count; ++i) std::swap(list[i], list[Random::Range(i, count)]);
    return list;
}

// A position by chance, each as often as its weight says; `maxValue` is the sum of the weights. Without
// weights -1.
int GetPickRandom(std::span<const int> weights, int maxValue);

}  // namespace Utils
