/*
 * Converts between counts of ticks, calendar dates and texts. A tick is a ten-thousandth of a
 * millisecond, and a DateTime counts them from the start of the year 1, while std::chrono counts
 * days from 1970; EpochDays lies between the two. Writing and ParseExact cut their formats up with
 * the same TakePiece. Both parsers take what they recognise off the front of the text and collect
 * it in Parts, whose Make checks the ranges; text that is left over makes them fail.
 */
#include "engine/base/DateTime.h"

#include "engine/base/Numbers.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <chrono>

namespace {

using std::chrono::days;
using std::chrono::sys_days;
using std::chrono::year_month_day;

constexpr std::int64_t TicksPerDay = 86400 * TimeSpan::TicksPerSecond;
// Days from the start of the year 1 to the start of 1970.
constexpr std::int64_t EpochDays = -sys_days(std::chrono::year(1) / 1 / 1).time_since_epoch().count();

// The division drops the time of day. It rounds toward zero, so the ticks must not be negative.
year_month_day Calendar(std::int64_t ticks) { return sys_days(days(ticks / TicksPerDay - EpochDays)); }
std::int64_t TicksOf(year_month_day date) {
    return (sys_days(date).time_since_epoch().count() + EpochDays) * TicksPerDay;
}

// One piece of a date or time format: a run of one letter, or a character that stands for itself.
struct FormatPiece {
    char letter = 0;
    int count = 0;  // 0 for a character that stands for itself
};

// Takes the next piece off the front of a format that must not be empty. "yyyy-MM" gives y with 4,
// then '-' with 0, then M with 2. A backslash makes the character after it stand for itself; at
// the very end it stands for itself.
FormatPiece TakePiece(std::string_view& format, std::string_view letters) {
    const char first = format.front();
    if (first == '\\' && format.size() > 1) {
        const FormatPiece piece{format[1], 0};
        format.remove_prefix(2);
        return piece;
    }
    const bool isLetter = letters.find(first) != std::string_view::npos;
    // A run that reaches the end of the format gives npos, which the minimum turns into the
    // length.
    const auto end = isLetter ? std::min(format.find_first_not_of(first), format.size()) : 1;
    format.remove_prefix(end);
    return {first, isLetter ? static_cast<int>(end) : 0};
}

// The digits are a least width and cut nothing off: 7 with two digits is "07", 123 stays "123".
void AppendPadded(std::string& text, std::int64_t number, int digits) {
    const std::string written = std::to_string(number);
    if (static_cast<int>(written.size()) < digits) text.append(digits - written.size(), '0');
    text += written;
}

// The first digits of the part below a second.
void AppendFraction(std::string& text, std::int64_t ticks, int digits) {
    std::string written;
    // All seven digits are written first so that leading zeros count: 500000 ticks, 0.05 s, are
    // "0500000", and two digits of that are "05". The rest is cut off, not rounded.
    AppendPadded(written, ticks % TimeSpan::TicksPerSecond, 7);
    written.resize(digits, '0');
    text += written;
}

// Takes a number with at least and at most so many digits off a text.
std::optional<int> TakeNumber(std::string_view& text, std::size_t least, std::size_t most) {
    // Digits beyond the most stay in the text for the next piece, which is how "20240131" can be
    // read as "yyyyMMdd". On failure nothing is taken.
    const auto digits = std::min({text.find_first_not_of("0123456789"), text.size(), most});
    if (digits < least) return std::nullopt;
    int number = 0;
    std::from_chars(text.data(), text.data() + digits, number);
    text.remove_prefix(digits);
    return number;
}

// The parts of a calendar time as they are read from a text.
struct Parts {
    // What a text doesn't mention keeps these values, so a time alone falls on the first day of
    // the year 1.
    int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
    std::int64_t ticks = 0;
    std::optional<bool> afternoon;  // set for a clock of twelve hours

    std::optional<DateTime> Make() {
        if (afternoon) {
            if (hour < 1 || hour > 12) return std::nullopt;
            // Twelve counts as zero before the half of the day is added: 12 AM is 0, 12 PM is 12
            // and 3 PM is 15.
            hour = hour % 12 + (*afternoon ? 12 : 0);
        }
        const year_month_day date = std::chrono::year(year) / month / day;
        // The DateTime constructor checks nothing, so days such as 30 February have to be turned
        // away here.
        if (year < 1 || year > 9999 || !date.ok() || hour > 23 || minute > 59 || second > 59)
            return std::nullopt;
        return DateTime(year, month, day, hour, minute, second) + TimeSpan(ticks);
    }
    bool TakeFraction(std::string_view& text, std::size_t least, std::size_t most) {
        const std::size_t before = text.size();
        const auto number = TakeNumber(text, least, most);
        ticks = number.value_or(0);
        // Scales the digits that were taken up to seven: "25" becomes 2500000 ticks, a quarter of
        // a second.
        for (std::size_t i = before - text.size(); i < 7; ++i) ticks *= 10;
        return number.has_value();
    }
    // When neither half is found, afternoon stays unset and Make takes the hour as one of 24.
    // Parse can therefore ignore the result.
    bool TakeHalfOfDay(std::string_view& text) {
        const bool late = text.starts_with("PM") || text.starts_with("pm");
        if (!late && !text.starts_with("AM") && !text.starts_with("am")) return false;
        afternoon = late;
        text.remove_prefix(2);
        return true;
    }
};

// Takes one character if it is among the signs, and otherwise leaves the text as it was. Callers
// ignore the result where the character is optional.
bool TakeSign(std::string_view& text, std::string_view signs) {
    if (text.empty() || signs.find(text.front()) == std::string_view::npos) return false;
    text.remove_prefix(1);
    return true;
}

}  // namespace

TimeSpan TimeSpan::FromSeconds(double value) {
    return TimeSpan(SaturatingCast<std::int64_t>(RoundHalfEven(value * TicksPerSecond)));
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, int millisecond)
    : _ticks(TicksOf(std::chrono::year(year) / month / day) +
             ((hour * 60LL + minute) * 60 + second) * TimeSpan::TicksPerSecond + millisecond * 10'000LL) {}

DateTime DateTime::FromUnixMilliseconds(std::int64_t milliseconds) {
    return DateTime(EpochDays * TicksPerDay + milliseconds * 10'000);
}

std::int64_t DateTime::ToUnixMilliseconds() const { return (_ticks - EpochDays * TicksPerDay) / 10'000; }

int DateTime::Year() const { return static_cast<int>(Calendar(_ticks).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(Calendar(_ticks).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(Calendar(_ticks).day())); }
// The first day of the year 1 was a Monday, so adding 1 makes Sunday 0 and Saturday 6.
int DateTime::DayOfWeek() const { return static_cast<int>((_ticks / TicksPerDay + 1) % 7); }

DateTime DateTime::AddMonths(int months) const {
    const year_month_day date = Calendar(_ticks);
    const auto month = date.year() / date.month() + std::chrono::months(months);
    // A day that the new month lacks becomes its last one: 31 January 2024 and one month give 29
    // February. Going back a month from there gives 29 January, not 31.
    const auto last = (month / std::chrono::last).day();
    return DateTime(TicksOf(month / std::min(date.day(), last))) + TimeOfDay();
}

std::string TimeSpan::ToString(std::string_view format) const {
    // The pieces are written from the size of the span. The sign appears only with the empty
    // format, which writes it before calling this method again: -1.5 s becomes
    // "-00:00:01.5000000".
    const TimeSpan span = _ticks < 0 ? -*this : *this;
    std::string text;
    if (format.empty()) {
        if (_ticks < 0) text += '-';
        if (span.Days() > 0) text += std::to_string(span.Days()) + '.';
        return text + span.ToString(span._ticks % TicksPerSecond == 0 ? "hh:mm:ss" : "hh:mm:ss.fffffff");
    }
    while (!format.empty()) {
        const auto [letter, count] = TakePiece(format, "dhmsf");
        if (count == 0)
            text += letter;
        else if (letter == 'f')
            AppendFraction(text, span._ticks, count);
        else
            AppendPadded(text,
                         letter == 'd'   ? span.Days()
                         : letter == 'h' ? span.Hours()
                         : letter == 'm' ? span.Minutes()
                                         : span.Seconds(),
                         count);
    }
    return text;
}

std::string DateTime::ToString(std::string_view format) const {
    std::string text;
    while (!format.empty()) {
        const auto [letter, count] = TakePiece(format, "yMdHhmsft");
        if (count == 0) {
            text += letter;
            continue;
        }
        switch (letter) {
            // One or two letters give the year within its century, so 2024 with "yy" is "24".
            case 'y': AppendPadded(text, count > 2 ? Year() : Year() % 100, count); break;
            case 'M': AppendPadded(text, Month(), count); break;
            case 'd': AppendPadded(text, Day(), count); break;
            case 'H': AppendPadded(text, Hour(), count); break;
            // Midnight and noon both come out as 12, and 13 as 1.
            case 'h': AppendPadded(text, (Hour() + 11) % 12 + 1, count); break;
            case 'm': AppendPadded(text, Minute(), count); break;
            case 's': AppendPadded(text, Second(), count); break;
            case 'f': AppendFraction(text, _ticks, count); break;
            default: text += Hour() < 12 ? "AM" : "PM";
        }
    }
    return text;
}

std::optional<DateTime> DateTime::ParseExact(std::string_view text, std::string_view format) {
    Parts parts;
    while (!format.empty()) {
        const auto [letter, count] = TakePiece(format, "yMdHhmsft");
        if (count == 0) {
            // A character that stands for itself has to be in the text exactly, spaces included.
            if (!TakeSign(text, {&letter, 1})) return std::nullopt;
            continue;
        }
        if (letter == 't' || letter == 'f') {
            if (!(letter == 't' ? parts.TakeHalfOfDay(text) : parts.TakeFraction(text, count, count)))
                return std::nullopt;
            continue;
        }
        // A single letter takes one or two digits; a longer run takes exactly as many as it has
        // letters.
        const auto number = TakeNumber(text, count, std::max(count, 2));
        if (!number) return std::nullopt;
        switch (letter) {
            // Short years belong to this century: "99" is 2099.
            case 'y': parts.year = count > 2 ? *number : 2000 + *number; break;
            case 'M': parts.month = *number; break;
            case 'd': parts.day = *number; break;
            case 'm': parts.minute = *number; break;
            case 's': parts.second = *number; break;
            default: parts.hour = *number;
        }
    }
    return text.empty() ? parts.Make() : std::nullopt;
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    const auto skipSpace = [&] { text.remove_prefix(std::min(text.find_first_not_of(" \t"), text.size())); };
    skipSpace();
    std::array<int, 3> date{};
    // Four digits in front mean year, month, day. Otherwise the month comes first, so "1/2/2024"
    // is 2 January.
    const bool yearFirst = text.find_first_not_of("0123456789") == 4;
    for (std::size_t i = 0; i < date.size(); ++i) {
        if (i > 0 && !TakeSign(text, "-/.")) return std::nullopt;
        const bool isYear = i == (yearFirst ? 0 : 2);
        const auto number = TakeNumber(text, isYear ? 4 : 1, isYear ? 4 : 2);
        if (!number) return std::nullopt;
        date[i] = *number;
    }
    Parts parts;
    if (yearFirst)
        parts.year = date[0], parts.month = date[1], parts.day = date[2];
    else
        parts.month = date[0], parts.day = date[1], parts.year = date[2];

    TakeSign(text, "T");
    skipSpace();
    // The time may be missing, but an hour needs its minutes. Seconds may be left out and are then
    // 0, though a colon without digits after it fails.
    if (const auto hour = TakeNumber(text, 1, 2)) {
        if (!TakeSign(text, ":")) return std::nullopt;
        const auto minute = TakeNumber(text, 1, 2);
        const auto second = TakeSign(text, ":") ? TakeNumber(text, 1, 2) : 0;
        if (!minute || !second) return std::nullopt;
        parts.hour = *hour, parts.minute = *minute, parts.second = *second;
        // An eighth digit would be left over and make the whole text fail.
        if (TakeSign(text, ".") && !parts.TakeFraction(text, 1, 7)) return std::nullopt;
        skipSpace();
        parts.TakeHalfOfDay(text);
    }
    // The Z is passed over without any shift between zones. An offset such as "+02:00" is not
    // taken, so a text with one fails.
    TakeSign(text, "Z");
    skipSpace();
    return text.empty() ? parts.Make() : std::nullopt;
}
