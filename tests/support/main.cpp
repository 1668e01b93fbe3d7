#include "support/TestLog.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <iostream>
#include <string_view>

// On a desktop SDL calls on the session's message bus, whose library never gives all of its memory back.
extern "C" const char* __lsan_default_suppressions() { return "leak:libdbus-1.so"; }

namespace {

// A filter that matches no test is a mistake, such as an old name, and would pass without a word. Of several
// shards only the first one always has a test.
bool HasNothingToRun() {
    const char* shard = std::getenv("GTEST_SHARD_INDEX");
    return testing::UnitTest::GetInstance()->test_to_run_count() == 0 && !GTEST_FLAG_GET(list_tests) &&
           (!shard || std::string_view(shard) == "0");
}

}  // namespace

int main(int count, char** arguments) {
    testing::InitGoogleTest(&count, arguments);
    TestLog::Watch();
    const int status = RUN_ALL_TESTS();
    if (!HasNothingToRun()) return status;
    std::cerr << "No test matches the filter " << GTEST_FLAG_GET(filter) << '\n';
    return 1;
}
