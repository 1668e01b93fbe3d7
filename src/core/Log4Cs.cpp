/*
 * Keeps the listeners in a numbered map under one mutex and hands each message, with its place, to
 * a copy of that map.
 */
#include "core/Log4Cs.h"

#include <fmt/format.h>

#include <map>
#include <mutex>

namespace {

std::mutex hubMutex;
std::map<int, Log4Cs::Listener> hubListeners;
int lastHubListener = 0;

}  // namespace

int Log4Cs::AddListener(Listener listener) {
    const std::lock_guard lock(hubMutex);
    hubListeners.emplace(++lastHubListener, std::move(listener));
    return lastHubListener;
}

void Log4Cs::RemoveListener(int number) {
    const std::lock_guard lock(hubMutex);
    hubListeners.erase(number);
}

void Log4Cs::Log(std::string_view message, Place place) {
    std::unique_lock lock(hubMutex);
    // Calling the copy without the lock lets a listener log, or add and remove listeners, without
    // a deadlock.
    const auto listeners = hubListeners;
    lock.unlock();
    for (const auto& [number, listener] : listeners)
        listener(fmt::format("{}(Line:{}) {}:\n{}", place.file_name(), place.line(), place.function_name(),
                             message));
}
