/*
 * Sends each log line to the error output and then to the registered listeners, and turns caught
 * exceptions into error lines. The listeners and the set of texts already reported share one
 * mutex.
 */
#include "engine/base/Log.h"

#include <cstdio>
#include <exception>
#include <map>
#include <mutex>
#include <set>

namespace {

struct Listeners {
    std::mutex mutex;
    std::map<int, Log::Listener> all;
    std::set<std::string> reported;
    int next = 1;
};

Listeners& Shared() {
    static Listeners listeners;
    return listeners;
}

constexpr const char* Prefix[] = {"", "warning: ", "error: "};

}  // namespace

void Log::Write(LogLevel level, const std::string& text) {
    std::map<int, Listener> listeners;
    {
        auto& shared = Shared();
        const std::lock_guard lock(shared.mutex);
        std::fprintf(stderr, "%s%s\n", Prefix[static_cast<int>(level)], text.c_str());
        // Listeners run from a copy, after the lock is released, so one may itself log or remove
        // itself without a deadlock. One removed meanwhile by another thread may still get this
        // line.
        listeners = shared.all;
    }
    for (const auto& [number, listener] : listeners) listener(level, text);
}

void Log::WriteOnce(LogLevel level, const std::string& text) {
    auto& shared = Shared();
    std::unique_lock lock(shared.mutex);
    // The level is not part of the key: a text reported as a warning is not repeated as an error.
    if (!shared.reported.insert(text).second) return;
    // Write takes the same mutex, which is not recursive.
    lock.unlock();
    Write(level, text);
}

void Log::ForgetReported() {
    auto& shared = Shared();
    const std::lock_guard lock(shared.mutex);
    shared.reported.clear();
}

int Log::AddListener(Listener listener) {
    auto& shared = Shared();
    const std::lock_guard lock(shared.mutex);
    shared.all.emplace(shared.next, std::move(listener));
    return shared.next++;
}

void Log::RemoveListener(int number) {
    auto& shared = Shared();
    const std::lock_guard lock(shared.mutex);
    shared.all.erase(number);
}

void ReportCaughtError(std::string_view place) {
    std::string text = fmt::format("an error in {}", place);
    try {
        // Rethrows the error being handled to learn its type; outside a catch block this would end
        // the program.
        throw;
    } catch (const std::exception& error) {
        text += fmt::format(": {}", error.what());
    } catch (...) {
    }
    Log::WriteOnce(LogLevel::Error, text);
}
