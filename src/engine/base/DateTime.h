#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A length of time in steps of 100 ns.
class TimeSpan {
public:
    static constexpr std::int64_t TicksPerSecond = 10'000'000;

    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(std::int64_t ticks) : _ticks(ticks) {}
    static constexpr TimeSpan FromMilliseconds(std::int64_t value) { return TimeSpan(value * 10'000); }
    static constexpr TimeSpan FromSeconds(std::int64_t value) { return TimeSpan(value * TicksPerSecond); }
    static TimeSpan FromSeconds(double value);
    static constexpr TimeSpan FromMinutes(std::int64_t value) { return FromSeconds(value * 60); }
    static constexpr TimeSpan FromHours(std::int64_t value) { return FromSeconds(value * 3600); }
    static constexpr TimeSpan FromDays(std::int64_t value) { return FromSeconds(value * 86400); }

    constexpr std::int64_t Ticks() const { return _ticks; }

    // The parts of the span, each within its own range: 26 hours are 1 day and 2 hours.
    constexpr int Days() const { return static_cast<int>(_ticks / (86400 * TicksPerSecond)); }
    constexpr int Hours() const { return static_cast<int>(_ticks / (3600 * TicksPerSecond) % 24); }
    constexpr int Minutes() const { return static_cast<int>(_ticks / (60 * TicksPerSecond) % 60); }
    constexpr int Seconds() const { return static_cast<int>(_ticks / TicksPerSecond % 60); }
    constexpr int Milliseconds() const { return static_cast<int>(_ticks / 10'000 % 1000); }

    // The whole span in one unit.
    constexpr double TotalDays() const { return TotalSeconds() / 86400; }
    constexpr double TotalHours() const { return TotalSeconds() / 3600; }
    constexpr double TotalMinutes() const { return TotalSeconds() / 60; }
    constexpr double TotalSeconds() const { return static_cast<double>(_ticks) / TicksPerSecond; }
    constexpr double TotalMilliseconds() const { return static_cast<double>(_ticks) / 10'000; }

    // Formats with hh, mm, ss, fff, d and escaped characters: "hh\:mm\:ss".
    std::string ToString(std::string_view format) const;

    constexpr auto operator<=>(const TimeSpan&) const = default;
    constexpr TimeSpan operator+(TimeSpan other) const { return TimeSpan(_ticks + other._ticks); }
    constexpr TimeSpan operator-(TimeSpan other) const { return TimeSpan(_ticks - other._ticks); }
    constexpr TimeSpan operator-() const { return TimeSpan(-_ticks); }

private:
    std::int64_t _ticks = 0;
};

// A calendar time without a time zone, in steps of 100 ns since the start of the year 1. 0 means "not set".
class DateTime {
public:
    constexpr DateTime() = default;
    constexpr explicit DateTime(std::int64_t ticks) : _ticks(ticks) {}
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, int millisecond = 0);
    static DateTime FromUnixMilliseconds(std::int64_t milliseconds);

    constexpr std::int64_t Ticks() const { return _ticks; }
    std::int64_t ToUnixMilliseconds() const;

    int Year() const;
    int Month() const;
    int Day() const;
    int DayOfWeek() const;  // Sunday is 0.
    int Hour() const { return TimeOfDay().Hours(); }
    int Minute() const { return TimeOfDay().Minutes(); }
    int Second() const { return TimeOfDay().Seconds(); }
    int Millisecond() const { return TimeOfDay().Milliseconds(); }
    constexpr TimeSpan TimeOfDay() const { return TimeSpan(_ticks % TimeSpan::FromDays(1).Ticks()); }
    constexpr DateTime Date() const { return DateTime(_ticks - TimeOfDay().Ticks()); }

    DateTime AddMonths(int months) const;  // The day is cut to the length of the month.
    constexpr DateTime AddDays(std::int64_t days) const { return *this + TimeSpan::FromDays(days); }
    constexpr DateTime AddHours(std::int64_t hours) const { return *this + TimeSpan::FromHours(hours); }

    // Formats with yyyy, yy, MM, M, dd, d, HH, H, hh, h, mm, m, ss, s, fff and tt.
    std::string ToString(std::string_view format = "yyyy-MM-dd HH:mm:ss") const;
    // Reads a text that has exactly this format.
    static std::optional<DateTime> ParseExact(std::string_view text, std::string_view format);
    // Reads the usual forms: year first or month first, with "-", "/" or "." between, time and "T" and "Z"
    // optional.
    static std::optional<DateTime> Parse(std::string_view text);

    constexpr auto operator<=>(const DateTime&) const = default;
    constexpr DateTime operator+(TimeSpan span) const { return DateTime(_ticks + span.Ticks()); }
    constexpr DateTime operator-(TimeSpan span) const { return DateTime(_ticks - span.Ticks()); }
    constexpr TimeSpan operator-(DateTime other) const { return TimeSpan(_ticks - other._ticks); }

private:
    std::int64_t _ticks = 0;
};
