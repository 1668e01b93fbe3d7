/*
 * Checks that a Value converts between numbers and between pointers, and gives the fallback when
 * it is empty or holds another type.
 */
#include "engine/base/Value.h"

#include "support/TestLog.h"

#include <gtest/gtest.h>

TEST(ValueTest, NumbersAndPointersConvertAndOtherMismatchesAreReportedOnce) {
    EXPECT_EQ(Value(std::size_t{3}).Get<int>(), 3);
    EXPECT_EQ(Value(2).Get<float>(), 2.0f);
    // Too large for an int, so the result stops at the largest one.
    EXPECT_EQ(Value(1e30).Get<int>(), std::numeric_limits<int>::max());
    int row = 0;
    EXPECT_EQ(Value(&row).Get<const int*>(), &row);
    EXPECT_EQ(Value().Get(7), 7);
    EXPECT_EQ(Value(nullptr).Get(7), 7);
    EXPECT_TRUE(TestLog::TakeErrors().empty());

    // The same mismatch happens twice but must be logged once.
    for (int twice = 0; twice < 2; ++twice) EXPECT_EQ(Value("3").Get(7), 7);
    EXPECT_EQ(TestLog::TakeErrors("is read as int"), 1);
}
