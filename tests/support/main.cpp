#include "support/TestLog.h"

#include <gtest/gtest.h>

int main(int count, char** arguments) {
    testing::InitGoogleTest(&count, arguments);
    TestLog::Watch();
    return RUN_ALL_TESTS();
}
