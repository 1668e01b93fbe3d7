/*
 * Converts between values and text: fills numbered places such as {0,5:N1} with arguments, and
 * reads numbers out of text. Format copies the plain text, splits each place into index, width and
 * format, and has the argument write itself. A number first becomes decimal digits, then a pattern
 * taken from the format decides rounding, padding and grouping. Parse accepts a text only if all
 * of it, apart from outer space, is a number.
 */
#include "engine/base/Format.h"

#include "engine/base/Utf8.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace {

// A number in decimal digits: 0.DIGITS times ten to the power of `point`. Halves in formats are those of the
// number that a reader sees, not of its binary neighbour.
struct Decimal {
    bool negative = false;
    std::string digits;
    int point = 0;

    // Cuts the number to this many decimals, with halves away from zero, since the sign is kept
    // apart. 12.345 is digits 12345 with point 2; two decimals keep four digits, the fifth is 5,
    // so 1234 becomes 1235 and the number 12.35.
    void Round(int decimals) {
        const int kept = point + decimals;
        if (kept >= static_cast<int>(digits.size())) return;
        const bool up = kept >= 0 && digits[kept] >= '5';
        digits.resize(std::max(kept, 0));
        if (!up) return;
        while (!digits.empty() && digits.back() == '9') digits.pop_back();
        // Nines at the end were dropped because they carry. If nothing is left, the number gains a
        // place: 9.996 at two decimals becomes digits 1 with point 2, which is 10.
        if (!digits.empty()) {
            ++digits.back();
        } else {
            digits = "1";
            ++point;
        }
    }
    bool IsZero() const { return digits.find_first_not_of('0') == std::string::npos; }
    std::string Whole() const {
        if (point <= 0) return {};
        std::string whole = digits.substr(0, point);
        whole.resize(point, '0');
        return whole;
    }
    std::string Fraction() const {
        // A negative point stands for zeros after the decimal point: 0.05 is digits 5 with point
        // -1.
        std::string fraction = point >= 0 ? digits.substr(std::min<std::size_t>(point, digits.size()))
                                          : std::string(-point, '0') + digits;
        fraction.erase(fraction.find_last_not_of('0') + 1);
        return fraction;
    }
};

template <class T>
Decimal ToDecimal(T value) {
    char buffer[40];
    Decimal decimal;
    if constexpr (std::is_integral_v<T>) {
        decimal.digits.assign(buffer, std::to_chars(std::begin(buffer), std::end(buffer), value).ptr);
    } else {
        // Fewer digits than an exact round trip needs, which hides the binary error: the double
        // 2.675 is stored as slightly less, but reads 2.67500000000000 here, so two decimals give
        // 2.68.
        constexpr int significant = std::is_same_v<T, float> ? 7 : 15;
        const auto end = std::to_chars(std::begin(buffer), std::end(buffer), value,
                                       std::chars_format::scientific, significant - 1)
                             .ptr;
        const std::string_view text(buffer, end);
        const auto exponent = text.find('e');
        decimal.digits = text.substr(0, exponent);
        std::erase(decimal.digits, '.');
        std::string_view power = text.substr(exponent + 1);
        if (power.starts_with('+')) power.remove_prefix(1);
        std::from_chars(power.data(), power.data() + power.size(), decimal.point);
    }
    if (decimal.digits.starts_with('-')) {
        decimal.negative = true;
        decimal.digits.erase(0, 1);
    }
    // Scientific text has one digit before its point and this form has none, so the exponent grows
    // by one: 2.5e+03 gets point 4.
    if constexpr (std::is_integral_v<T>)
        decimal.point = static_cast<int>(decimal.digits.size());
    else
        ++decimal.point;
    // Zero keeps no digits, so the pattern alone decides whether a 0 appears: format "0" gives
    // "0", format "#" an empty text.
    if (decimal.IsZero()) decimal.digits.clear(), decimal.point = 0;
    return decimal;
}

struct Pattern {
    int leastWhole = 1;
    int leastDecimals = 0;
    int mostDecimals = 0;
    bool grouped = false;
    std::string_view before, after;
};

std::string Write(Decimal number, const Pattern& pattern) {
    number.Round(pattern.mostDecimals);
    std::string whole = number.Whole();
    if (static_cast<int>(whole.size()) < pattern.leastWhole)
        whole.insert(0, pattern.leastWhole - whole.size(), '0');
    // Goes from the right, so that the places still to come do not shift: 1234567 becomes 1234,567
    // and then 1,234,567.
    if (pattern.grouped)
        for (int place = static_cast<int>(whole.size()) - 3; place > 0; place -= 3)
            whole.insert(place, 1, ',');
    std::string fraction = number.Fraction();
    if (static_cast<int>(fraction.size()) < pattern.leastDecimals)
        fraction.resize(pattern.leastDecimals, '0');

    // Tested after rounding: -0.004 with two decimals is 0.00 without a sign.
    std::string text = number.negative && !number.IsZero() ? "-" : "";
    text.append(pattern.before).append(whole);
    if (!fraction.empty()) text.append(".").append(fraction);
    return text.append(pattern.after);
}

// 0.0001 has point -3 and is written plainly; 0.00001 has point -4 and becomes 1E-05. Whole-number
// types have no more places than digits, so they stay plain at any length. A plain fraction has at
// most 18 decimals here, so the limit of 30 rounds nothing.
std::string WriteShortest(const Decimal& number) {
    // Very large and very small fractions would be zeros for the most part.
    const int largest = std::max(15, static_cast<int>(number.digits.size()));
    if (number.point <= largest && number.point > -4) return Write(number, {.mostDecimals = 30});
    Decimal mantissa = number;
    mantissa.point = 1;
    const int power = number.point - 1;
    return Write(mantissa, {.mostDecimals = 30}) + (power < 0 ? "E-" : "E+") +
           Write(ToDecimal(std::abs(power)), {.leastWhole = 2});
}

// "N0", "d2", "F": a letter and the number of digits.
std::optional<Pattern> NamedPattern(std::string_view format) {
    if (format.empty() || format.size() > 3) return std::nullopt;
    const auto digits = format.substr(1);
    // Parse would also take signs and spaces. Without digits it gives none, and the defaults below
    // apply.
    if (digits.find_first_not_of("0123456789") != std::string_view::npos) return std::nullopt;
    const auto count = Parse<int>(digits);
    switch (format.front() | 0x20) {
        case 'd': return Pattern{.leastWhole = std::max(count.value_or(1), 1)};
        case 'f': return Pattern{.leastDecimals = count.value_or(2), .mostDecimals = count.value_or(2)};
        case 'n':
            return Pattern{
                .leastDecimals = count.value_or(2), .mostDecimals = count.value_or(2), .grouped = true};
        default: return std::nullopt;
    }
}

// "00", "0.0", "#,0", "##.##": a place of "0" is always there, one of "#" only when needed.
std::optional<Pattern> OwnPattern(std::string_view format) {
    const auto first = format.find_first_of("0#");
    if (first == std::string_view::npos) return std::nullopt;
    const auto last = format.find_last_of("0#.,");
    Pattern pattern{.leastWhole = 0, .before = format.substr(0, first), .after = format.substr(last + 1)};
    if (pattern.before.ends_with('.')) pattern.before.remove_suffix(1);
    const auto places = format.substr(pattern.before.size(), last + 1 - pattern.before.size());
    const auto point = std::min(places.find('.'), places.size());
    const auto whole = places.substr(0, point), decimals = places.substr(point);
    pattern.grouped = whole.find(',') != std::string_view::npos;
    // After the first 0, each # counts as a fixed place too: "0#" asks for two digits, "#,0" for
    // one.
    bool always = false;
    for (const char place : whole) {
        always |= place == '0';
        if (always && (place == '0' || place == '#')) ++pattern.leastWhole;
    }
    for (const char place : decimals) {
        if (place != '0' && place != '#') continue;
        ++pattern.mostDecimals;
        // A 0 also fixes the decimals before it: ".#0" asks for two decimals, ".0#" for at least
        // one.
        if (place == '0') pattern.leastDecimals = pattern.mostDecimals;
    }
    return pattern;
}

std::string Write(const Decimal& number, std::string_view format) {
    auto pattern = NamedPattern(format);
    if (!pattern) pattern = OwnPattern(format);
    return pattern ? Write(number, *pattern) : WriteShortest(number);
}

struct TextOf {
    std::string_view format;

    std::string operator()(std::monostate) const { return {}; }
    std::string operator()(const std::string& text) const { return text; }
    std::string operator()(bool value) const { return value ? "True" : "False"; }
    std::string operator()(DateTime time) const {
        return format.empty() ? time.ToString() : time.ToString(format);
    }
    std::string operator()(TimeSpan span) const { return span.ToString(format); }
    template <class Number>
    std::string operator()(Number value) const {
        // to_chars writes these as words without an exponent, which ToDecimal could not take
        // apart.
        if constexpr (std::is_floating_point_v<Number>) {
            if (std::isnan(value)) return "NaN";
            if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
        }
        return Write(ToDecimal(value), format);
    }
};

// One "{index,width:format}" at the start of a text.
struct Place {
    std::size_t length = 0;  // in the text, 0 when it is broken
    std::size_t index = 0;
    int width = 0;
    std::string_view format;
};

// The text must start with the opening brace. "{0,-5:N1}" gives length 9, index 0, width -5 and
// format N1.
Place ReadPlace(std::string_view text) {
    const auto end = text.find('}');
    if (end == std::string_view::npos) return {};
    std::string_view inside = text.substr(1, end - 1);
    Place place{.length = end + 1};
    // The format is cut off first, because it may hold commas of its own, as in {0:#,0}.
    if (const auto colon = inside.find(':'); colon != std::string_view::npos) {
        place.format = inside.substr(colon + 1);
        inside = inside.substr(0, colon);
    }
    constexpr int widest = 1000;
    if (const auto comma = inside.find(','); comma != std::string_view::npos) {
        const auto width = Parse<int>(inside.substr(comma + 1));
        if (!width || std::abs(*width) > widest) return {};
        place.width = *width;
        inside = inside.substr(0, comma);
    }
    const auto index = Parse<std::size_t>(inside);
    if (!index) return {};
    place.index = *index;
    return place;
}

std::string_view TrimSpace(std::string_view text) {
    constexpr std::string_view space = " \t\r\n\v\f";
    const auto first = text.find_first_not_of(space);
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(space) - first + 1);
}

// Takes the separators out of "1,234,567.8"; anything else with a comma is left as it is.
std::string WithoutSeparators(std::string_view text) {
    std::string plain(text);
    // Each comma must stand a multiple of four characters before the point or the end. In
    // 1,234,567.8 the point is at 9 and the commas at 1 and 5, so both fit. In 1,23 the distance
    // is 3; the comma stays and Parse refuses the text.
    const auto point = std::min(text.find('.'), text.size());
    for (auto comma = text.find(','); comma != std::string_view::npos; comma = text.find(',', comma + 1))
        if (comma == 0 || comma > point || (point - comma) % 4 != 0) return plain;
    std::erase(plain, ',');
    return plain;
}

}  // namespace

std::string FormatArgument::ToText(std::string_view format) const {
    return std::visit(TextOf{format}, _value);
}

std::string Format(std::string_view text, std::span<const FormatArgument> arguments) {
    std::string filled;
    while (!text.empty()) {
        const auto brace = std::min(text.find_first_of("{}"), text.size());
        filled += text.substr(0, brace);
        text.remove_prefix(brace);
        if (text.empty()) break;
        if (text.size() > 1 && text[1] == text[0]) {
            filled += text[0];
            text.remove_prefix(2);
            continue;
        }
        const Place place = text[0] == '{' ? ReadPlace(text) : Place();
        if (place.length == 0 || place.index >= arguments.size()) {
            // A broken place gives up only its first brace, and the rest is read on as text; one
            // whose index is too high is copied whole. At least one character goes, so the loop
            // ends.
            const auto kept = std::max<std::size_t>(place.length, 1);
            filled += text.substr(0, kept);
            text.remove_prefix(kept);
            continue;
        }
        const std::string value = arguments[place.index].ToText(place.format);
        // A positive width puts the spaces in front, a negative one behind: abc at width 6 gets
        // three spaces before it. A longer value is not cut.
        const int missing = std::abs(place.width) - static_cast<int>(place.width ? Utf16Length(value) : 0);
        const std::string padding(std::max(missing, 0), ' ');
        filled += place.width > 0 ? padding + value : value + padding;
        text.remove_prefix(place.length);
    }
    return filled;
}

template <class T>
    requires(std::is_arithmetic_v<T> && !std::same_as<T, bool>)
std::optional<T> Parse(std::string_view text) {
    text = TrimSpace(text);
    // from_chars takes no plus. The one in "+-5" stays, so that the text is refused and not read
    // as -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    T value{};
    if constexpr (std::is_integral_v<T>) {
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
        if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    } else {
        const std::string plain = WithoutSeparators(text);
        // from_chars would also read inf and nan; this keeps them out, along with commas that were
        // not separators.
        if (plain.find_first_not_of("0123456789+-.eE") != std::string::npos) return std::nullopt;
        const auto [end, error] = std::from_chars(plain.data(), plain.data() + plain.size(), value);
        if (error != std::errc() || end != plain.data() + plain.size()) return std::nullopt;
    }
    return value;
}

// The body of Parse is in this source file, so other files can link only against the types listed
// here.
template std::optional<signed char> Parse(std::string_view);
template std::optional<unsigned char> Parse(std::string_view);
template std::optional<short> Parse(std::string_view);
template std::optional<unsigned short> Parse(std::string_view);
template std::optional<int> Parse(std::string_view);
template std::optional<unsigned> Parse(std::string_view);
template std::optional<long> Parse(std::string_view);
template std::optional<unsigned long> Parse(std::string_view);
template std::optional<long long> Parse(std::string_view);
template std::optional<unsigned long long> Parse(std::string_view);
template std::optional<float> Parse(std::string_view);
template std::optional<double> Parse(std::string_view);

// Looks at the form, not at the range: thirty digits pass here, although Parse gives none for them
// as an int. A sign alone does not pass.
bool IsWholeNumber(std::string_view text) {
    text = TrimSpace(text);
    if (text.starts_with('+') || text.starts_with('-')) text.remove_prefix(1);
    return !text.empty() && text.find_first_not_of("0123456789") == std::string_view::npos;
}
