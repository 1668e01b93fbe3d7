#pragma once

#include <functional>
#include <source_location>
#include <string>
#include <string_view>

// Passes messages, with the place in the code that they come from, to whoever listens. It may be used from
// any thread.
namespace Log4Cs {

using Listener = std::function<void(const std::string& line)>;

// Returns a number to take the listener out with.
int AddListener(Listener listener);
void RemoveListener(int number);

using Place = std::source_location;
void Log(std::string_view message, Place place = Place::current());
inline void LogInfo(std::string_view message, Place place = Place::current()) { Log(message, place); }
inline void LogWarning(std::string_view message, Place place = Place::current()) { Log(message, place); }
inline void LogError(std::string_view message, Place place = Place::current()) { Log(message, place); }

}  // namespace Log4Cs
