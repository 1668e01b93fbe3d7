#include "support/TestLog.h"

#include <gtest/gtest.h>

#include <csignal>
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

// Otherwise nobody would know which test has crashed.
void NameTheTest(int crash) {
    if (const auto* test = testing::UnitTest::GetInstance()->current_test_info())
        std::cerr << "crashed: " << test->test_suite_name() << '.' << test->name() << std::endl;
    std::signal(crash, SIG_DFL);
    std::raise(crash);
}

}  // namespace

int main(int count, char** arguments) {
    testing::InitGoogleTest(&count, arguments);
    TestLog::Watch();
    for (const int crash : {SIGABRT, SIGSEGV}) {
        struct sigaction present{};
        sigaction(crash, nullptr, &present);
        if (present.sa_handler == SIG_DFL) std::signal(crash, NameTheTest);  // a sanitizer has its own
    }
    const int status = RUN_ALL_TESTS();
    if (!HasNothingToRun()) return status;
    std::cerr << "No test matches the filter " << GTEST_FLAG_GET(filter) << '\n';
    return 1;
}
