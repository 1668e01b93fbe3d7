#include "support/TestLog.h"

#include <gtest/gtest.h>

// On a desktop SDL calls on the session's message bus, whose library never gives all of its memory back.
extern "C" const char* __lsan_default_suppressions() { return "leak:libdbus-1.so"; }

int main(int count, char** arguments) {
    testing::InitGoogleTest(&count, arguments);
    TestLog::Watch();
    return RUN_ALL_TESTS();
}
