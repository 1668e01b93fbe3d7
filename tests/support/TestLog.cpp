/*
 * Collects log messages in two buffers that one mutex guards. Watch() connects both ends: a log
 * listener fills the buffers, and a test listener empties them after each test and turns every
 * error left there into a failure.
 */
#include "support/TestLog.h"

#include "engine/base/Log.h"

#include <gtest/gtest.h>

#include <mutex>
#include <utility>

namespace {

// The game server logs from its own threads.
std::mutex logMutex;
std::vector<std::string> errors;
std::string lines;

class Watcher : public testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override {
        for (const std::string& error : TestLog::TakeErrors()) ADD_FAILURE() << "unexpected error: " << error;
        TestLog::TakeText();
        Log::ForgetReported();
    }
};

}  // namespace

std::vector<std::string> TestLog::TakeErrors() {
    const std::lock_guard lock(logMutex);
    return std::exchange(errors, {});
}

int TestLog::TakeErrors(std::string_view words) {
    const std::lock_guard lock(logMutex);
    return static_cast<int>(
        std::erase_if(errors, [&](const std::string& error) { return error.find(words) != error.npos; }));
}

void TestLog::ExpectError(std::string_view words) {
    // The lock is taken inside TakeErrors(); holding it here as well would deadlock, as the mutex
    // is not recursive.
    if (TakeErrors(words) == 0) ADD_FAILURE() << "no error says: " << words;
}

std::string TestLog::TakeText() {
    const std::lock_guard lock(logMutex);
    return std::exchange(lines, {});
}

void TestLog::Watch() {
    Log::AddListener([](LogLevel level, const std::string& text) {
        const std::lock_guard lock(logMutex);
        lines += text + '\n';
        if (level == LogLevel::Error) errors.push_back(text);
    });
    // GoogleTest owns the listener from here on and deletes it.
    testing::UnitTest::GetInstance()->listeners().Append(new Watcher);
}
