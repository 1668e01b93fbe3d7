#pragma once

#include "engine/base/Ref.h"

#include <fmt/format.h>

#include <functional>
#include <string>
#include <string_view>

enum class LogLevel { Info, Warning, Error };

// The program's log. It goes to the error output, and to listeners such as the on-screen log and tests. Never
// log secrets: log-in keys, tokens, passwords.
class Log {
public:
    using Listener = std::function<void(LogLevel, const std::string&)>;

    template <class... Args>
    static void Info(fmt::format_string<Args...> format, Args&&... args) {
        Write(LogLevel::Info, fmt::format(format, std::forward<Args>(args)...));
    }
    template <class... Args>
    static void Warning(fmt::format_string<Args...> format, Args&&... args) {
        Write(LogLevel::Warning, fmt::format(format, std::forward<Args>(args)...));
    }
    template <class... Args>
    static void Error(fmt::format_string<Args...> format, Args&&... args) {
        Write(LogLevel::Error, fmt::format(format, std::forward<Args>(args)...));
    }
    // For what would otherwise be said in every frame: the same text is written only the first time.
    template <class... Args>
    static void ErrorOnce(fmt::format_string<Args...> format, Args&&... args) {
        WriteOnce(LogLevel::Error, fmt::format(format, std::forward<Args>(args)...));
    }

    static void WriteOnce(LogLevel level, const std::string& text);
    // Lets what was written once be written again, as each test needs it.
    static void ForgetReported();
    static void Write(LogLevel level, const std::string& text);

    // Returns a number to take the listener out with. Listeners may be added and removed from any thread.
    static int AddListener(Listener listener);
    static void RemoveListener(int number);
};

// For a catch block: reports the error, unless the same one was reported from the same place.
void ReportCaughtError(std::string_view place);

// Runs a piece of the game for the engine. An error that leaves it ends this piece alone: it is reported,
// each one once, and the game goes on.
template <class Piece>
void RunSafely(std::string_view place, Piece&& piece) {
    try {
        piece();
    } catch (...) {
        ReportCaughtError(place);
    }
}
