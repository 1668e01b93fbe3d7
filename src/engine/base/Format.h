#pragma once

#include "engine/base/DateTime.h"
#include "engine/base/Enum.h"

#include <concepts>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

// A value that a text can show: a number, a text, a truth value, an enumeration value (by its name), a date
// or a length of time. An empty argument shows nothing.
class FormatArgument {
public:
    FormatArgument() = default;
    FormatArgument(std::nullptr_t) {}
    FormatArgument(std::string text) : _value(std::move(text)) {}
    FormatArgument(std::string_view text) : _value(std::string(text)) {}
    FormatArgument(const char* text) : _value(std::string(text)) {}
    FormatArgument(DateTime time) : _value(time) {}
    FormatArgument(TimeSpan span) : _value(span) {}
    FormatArgument(std::same_as<bool> auto value) : _value(value) {}
    FormatArgument(std::floating_point auto value) : _value(value) {}
    template <std::integral T>
        requires(!std::same_as<T, bool>)
    FormatArgument(T value) {
        if constexpr (std::same_as<T, char>)
            _value = std::string(1, value);
        else if constexpr (std::unsigned_integral<T>)
            _value = static_cast<std::uint64_t>(value);
        else
            _value = static_cast<std::int64_t>(value);
    }
    template <NamedEnum T>
    FormatArgument(T value) : _value(NameOf(value)) {}
    template <class T>
    FormatArgument(const std::optional<T>& value) {
        if (value) *this = FormatArgument(*value);
    }

    // The value in one number, date or time format; a format that does not suit the value is left out of
    // account.
    //
    //   (none)   whole numbers in full, float with up to 7 and double with up to 15 significant digits
    //   D3       at least three digits: 007          N0, N1   thousands separators and fixed decimals:
    //   1,234.5 F2       fixed decimals: 1.50                0, #     own patterns: 00, 0.0, 0., #,0, ##.##
    //
    // Halves are rounded away from zero. Dates and spans take the formats of their ToString.
    std::string ToText(std::string_view format = {}) const;

private:
    std::variant<std::monostate, std::string, bool, std::int64_t, std::uint64_t, float, double, DateTime,
                 TimeSpan>
        _value;
};

using FormatArguments = std::vector<FormatArgument>;

// Fills the places of a text from tables: "{0}", "{1:0.0}", "{0,5}" (at least five wide, to the right); "{{"
// and "}}" are braces. A place that is broken, or has no argument, stays in the text as it is written. The
// arguments' own braces mean nothing.
std::string Format(std::string_view text, std::span<const FormatArgument> arguments);

template <std::convertible_to<FormatArgument>... Arguments>
std::string Format(std::string_view text, const Arguments&... arguments) {
    const FormatArgument list[] = {FormatArgument(), FormatArgument(arguments)...};
    return Format(text, std::span(list).subspan(1));
}

// One value as text: ToText(0.5f) is "0.5", ToText(7, "D2") is "07".
inline std::string ToText(const FormatArgument& value, std::string_view format = {}) {
    return value.ToText(format);
}

// Reads a whole text as a decimal number, whatever the device's language is. White space around it is
// allowed. Fractions may have an exponent; a text that is no number, or out of range, gives none.
template <class T>
    requires(std::is_arithmetic_v<T> && !std::same_as<T, bool>)
std::optional<T> Parse(std::string_view text);

// Whether a text is a whole number of any length, so that a failed Parse means that it is out of range.
bool IsWholeNumber(std::string_view text);
