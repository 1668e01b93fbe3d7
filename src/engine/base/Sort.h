#pragma once

#include <algorithm>
#include <iterator>
#include <utility>
#include <vector>

// Sorts stably and stays in bounds whatever the comparison answers, also when it contradicts itself. `less`
// tells whether its first argument belongs before the second.
template <class Range, class Less>
void StableSort(Range& range, Less less) {
    using Item = typename std::iterator_traits<decltype(std::begin(range))>::value_type;
    // The items stay in their places until all is compared: a comparison may fail with an error.
    std::vector<Item*> from;
    for (Item& item : range) from.push_back(&item);
    std::vector<Item*> to(from.size());
    for (std::size_t width = 1; width < from.size(); width *= 2) {
        for (std::size_t start = 0; start < from.size(); start += 2 * width) {
            std::size_t left = start, right = std::min(start + width, from.size());
            const std::size_t leftEnd = right, rightEnd = std::min(start + 2 * width, from.size());
            for (std::size_t place = start; place < rightEnd; ++place) {
                const bool takeRight =
                    left == leftEnd ||
                    (right < rightEnd && less(std::as_const(*from[right]), std::as_const(*from[left])));
                to[place] = from[takeRight ? right++ : left++];
            }
        }
        std::swap(from, to);
    }
    std::vector<Item> sorted;
    sorted.reserve(from.size());
    for (Item* item : from) sorted.push_back(std::move(*item));
    std::move(sorted.begin(), sorted.end(), std::begin(range));
}

// The same for comparisons that answer with a number below, at or above 0.
template <class Range, class Compare>
void StableSortBy(Range& range, Compare compare) {
    StableSort(range, [&](const auto& a, const auto& b) { return compare(a, b) < 0; });
}
