/*
 * Checks that StableSort keeps every element when the comparison throws halfway, which matters for
 * elements that can only be moved.
 */
#include "engine/base/Sort.h"

#include <gtest/gtest.h>

#include <memory>
#include <stdexcept>

namespace {

TEST(SortTest, AFailingComparisonLosesNothing) {
    std::vector<std::unique_ptr<int>> items;
    for (const int number : {3, 1, 2, 5, 4}) items.push_back(std::make_unique<int>(number));
    // The sixth comparison throws. After that the count goes below zero, so the second sort runs
    // through.
    int left = 6;
    const auto less = [&](const auto& a, const auto& b) {
        if (--left == 0) throw std::runtime_error("no such row");
        return *a < *b;
    };
    EXPECT_THROW(StableSort(items, less), std::runtime_error);
    for (const auto& item : items) ASSERT_TRUE(item);
    StableSort(items, less);
    for (int i = 0; i < 5; ++i) EXPECT_EQ(*items[i], i + 1);
}

}  // namespace
