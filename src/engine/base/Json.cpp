/*
 * Reads texts into JSON values, writes them back, and converts single values between kinds for the
 * typed readers. Writing runs through one recursive Writer that handles containers, texts and
 * fractions itself and leaves whole numbers, truth values and null to Boost. Broken UTF-8 is
 * repaired in both directions, and a conversion that does not fit gives none.
 */
#include "engine/base/Json.h"

#include "engine/base/Log.h"
#include "engine/base/Utf8.h"

#include <boost/json/parse.hpp>
#include <boost/json/serialize.hpp>

#include <charconv>
#include <cmath>

namespace {

// The server's typed values wrap every record twice, and a list of records nests them again.
constexpr int DeepestNesting = 128;

// Takes the shortest digits that read back as the same double. Digits without point or exponent
// get ".0", so 3.0 is written as 3.0 and not 3, and is read again as a double. JSON has no
// infinity or NaN, hence null.
void WriteNumber(double number, std::string& text) {
    if (!std::isfinite(number)) {
        text += "null";
        return;
    }
    char buffer[32];
    const auto end = std::to_chars(std::begin(buffer), std::end(buffer), number).ptr;
    const std::string_view digits(buffer, end);
    text += digits;
    if (digits.find_first_of(".e") == std::string_view::npos) text += ".0";
}

class Writer {
public:
    explicit Writer(JsonLayout layout) : _indented(layout == JsonLayout::Indented) {}

    void Write(const boost::json::value& value) {
        if (const auto* members = value.if_object()) {
            WriteList('{', '}', *members, [&](const auto& member) {
                WriteText(member.key());
                text += _indented ? ": " : ":";
                Write(member.value());
            });
        } else if (const auto* items = value.if_array()) {
            WriteList('[', ']', *items, [&](const auto& item) { Write(item); });
        } else if (const auto* string = value.if_string()) {
            WriteText(*string);
        } else if (const auto* number = value.if_double()) {
            WriteNumber(*number, text);
        } else {
            text += boost::json::serialize(value);
        }
    }

    std::string text;

private:
    template <class List, class WriteItem>
    void WriteList(char open, char close, const List& list, WriteItem writeItem) {
        text += open;
        ++_depth;
        bool first = true;
        for (const auto& item : list) {
            if (!std::exchange(first, false)) text += ',';
            NewLine();
            writeItem(item);
        }
        --_depth;
        // An empty list stays on one line as {} or []. The depth is already lowered, so the
        // closing bracket lines up with the line that opened the list.
        if (!first) NewLine();
        text += close;
    }
    void WriteText(std::string_view string) {
        text += boost::json::serialize(boost::json::string(RepairUtf8(string)));
    }
    void NewLine() {
        if (!_indented) return;
        text += '\n';
        text.append(2 * _depth, ' ');
    }

    bool _indented;
    std::size_t _depth = 0;
};

}  // namespace

std::optional<boost::json::value> ParseJson(std::string_view text) {
    constexpr std::string_view mark = "\xEF\xBB\xBF";
    // Boost's parser would refuse a leading byte order mark as a syntax error.
    if (text.starts_with(mark)) text.remove_prefix(mark.size());
    boost::json::parse_options options;
    options.max_depth = DeepestNesting;
    boost::json::error_code error;
    auto value = IsUtf8(text) ? boost::json::parse(text, error, {}, options)
                              : boost::json::parse(RepairUtf8(text), error, {}, options);
    if (error) return std::nullopt;
    return value;
}

std::string WriteJson(const boost::json::value& value, JsonLayout layout) {
    Writer writer(layout);
    writer.Write(value);
    return std::move(writer.text);
}

// Goes through the float's shortest digits: 0.1f prints as 0.1 and is read as the double 0.1,
// where a cast gives 0.10000000149011612.
boost::json::value json::FromFloat(float value) {
    // The nearest double of 0.1f has many more digits than 0.1.
    char buffer[32];
    const auto end = std::to_chars(std::begin(buffer), std::end(buffer), value).ptr;
    double wide = value;
    std::from_chars(buffer, end, wide);
    return wide;
}

std::optional<std::int64_t> json::ToWhole(const boost::json::value& json, JsonReading reading) {
    if (const auto* whole = json.if_int64()) return *whole;
    if (reading == JsonReading::Exact) return std::nullopt;
    // The bound lies below 2^63, about 9.22e18, so the cast cannot overflow, and NaN fails the
    // comparison. Fractions are cut toward zero: -2.9 gives -2.
    if (const auto* real = json.if_double(); real && std::abs(*real) < 9e18)
        return static_cast<std::int64_t>(*real);
    if (const auto* truth = json.if_bool()) return *truth;
    if (const auto* text = json.if_string()) return Parse<std::int64_t>(*text);
    return std::nullopt;
}

// Whole numbers pass even an exact reading, as JSON may write 2 for 2.0; only texts need a lenient
// one.
std::optional<double> json::ToReal(const boost::json::value& json, JsonReading reading) {
    if (const auto* real = json.if_double()) return *real;
    if (const auto* whole = json.if_int64()) return static_cast<double>(*whole);
    if (const auto* whole = json.if_uint64()) return static_cast<double>(*whole);
    if (const auto* text = json.if_string(); text && reading == JsonReading::Lenient)
        return Parse<double>(*text);
    return std::nullopt;
}

std::optional<std::string> json::ToText(const boost::json::value& json, JsonReading reading) {
    if (const auto* text = json.if_string()) return std::string(*text);
    // Null gives none rather than the text "null".
    if (reading == JsonReading::Exact || json.is_structured() || json.is_null()) return std::nullopt;
    if (const auto* truth = json.if_bool()) return FormatArgument(*truth).ToText();
    return WriteJson(json);
}
