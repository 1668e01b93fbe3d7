#include "state/ServerValues.h"

#include "engine/base/Numbers.h"

#include <boost/json/serialize.hpp>
#include <boost/json/value.hpp>

#include <charconv>
#include <limits>

namespace {

using ExtensionMethod::JToken;

[[noreturn]] void Fail(const std::string& problem) {
    throw ServerValueError("unexpected server value: " + problem);
}

const boost::json::value& Need(JToken token, std::string_view name) {
    const JToken member = ExtensionMethod::Member(token, name);
    if (!member) Fail("\"" + std::string(name) + "\" is missing");
    return *member;
}

// A whole number, or none when it lies outside 64 bits. Anything else fails.
std::optional<std::int64_t> ReadNumber(const boost::json::value& value) {
    if (const auto* number = value.if_int64()) return *number;
    if (value.is_uint64()) return std::nullopt;
    if (const auto* number = value.if_double()) {
        const double rounded = RoundHalfEven(*number);
        if (!(rounded >= -9223372036854775808.0 && rounded < 9223372036854775808.0)) return std::nullopt;
        return static_cast<std::int64_t>(rounded);
    }
    const auto* text = value.if_string();
    if (!text) Fail("expected a number");
    std::string_view digits(*text);
    constexpr std::string_view blanks = " \t\n\v\f\r";
    digits.remove_prefix(std::min(digits.find_first_not_of(blanks), digits.size()));
    digits = digits.substr(0, digits.find_last_not_of(blanks) + 1);
    if (digits.starts_with('+') && !digits.starts_with("+-")) digits.remove_prefix(1);
    std::int64_t number = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    if (end != digits.data() + digits.size() || error == std::errc::invalid_argument)
        Fail("a text is no whole number");
    if (error == std::errc::result_out_of_range) return std::nullopt;
    return number;
}

int ReadInt(const boost::json::value& value) {
    const auto number = ReadNumber(value);
    if (!number || *number != SaturatingCast<int>(*number)) Fail("a number is too large");
    return static_cast<int>(*number);
}

std::int64_t ReadLong(const boost::json::value& value) {
    const auto number = ReadNumber(value);
    if (!number) Fail("a number is too large");
    return *number;
}

const boost::json::array* ArrayMember(JToken token, std::string_view name) {
    if (!token) Fail("a list is missing");
    const JToken member = ExtensionMethod::Member(token, name);
    return member ? member->if_array() : nullptr;
}

template <class Result, class Read>
std::vector<Result> ReadList(const boost::json::array& items, std::string_view kind, Read read) {
    std::vector<Result> list;
    list.reserve(items.size());
    for (const auto& item : items) list.push_back(read(Need(&item, kind)));
    return list;
}

std::string ReadText(const boost::json::value& value) {
    if (const auto* text = value.if_string()) return std::string(*text);
    if (value.is_null()) return {};
    if (value.is_object() || value.is_array()) Fail("expected a text");
    return boost::json::serialize(value);
}

}  // namespace

JToken ExtensionMethod::Member(JToken token, std::string_view name) {
    const auto* members = token ? token->if_object() : nullptr;
    return members ? members->if_contains(name) : nullptr;
}

JToken ExtensionMethod::M_JToken(JToken token) {
    if (!token || !token->is_object()) Fail("expected a map");
    return Member(token, "M");
}

JToken ExtensionMethod::GetData(JToken token, std::string_view key) { return Member(&Need(token, key), "M"); }
const boost::json::array* ExtensionMethod::L_JArray(JToken token) { return ArrayMember(token, "L"); }
const boost::json::array* ExtensionMethod::NS_JArray(JToken token) { return ArrayMember(token, "NS"); }
const boost::json::array* ExtensionMethod::SS_JArray(JToken token) { return ArrayMember(token, "SS"); }
std::string ExtensionMethod::S_String(JToken token) { return ReadText(Need(token, "S")); }

int ExtensionMethod::N_Int(JToken token) {
    const auto number = ReadNumber(Need(token, "N"));
    constexpr int most = std::numeric_limits<int>::max();
    return number && *number == SaturatingCast<int>(*number) ? static_cast<int>(*number) : most;
}

std::int64_t ExtensionMethod::N_Long(JToken token) { return ReadLong(Need(token, "N")); }

DateTime ExtensionMethod::N_DateTime(JToken token) {
    const auto ticks = ReadNumber(Need(token, "N"));
    if (!ticks) return {};
    if (*ticks < 0 || *ticks >= DateTime(10000, 1, 1).Ticks()) Fail("a time lies outside the calendar");
    return DateTime(*ticks);
}

int ExtensionMethod::ToInt(JToken token, std::string_view key) {
    return ReadInt(Need(&Need(token, key), "N"));
}

std::string ExtensionMethod::PlainText(JToken token) {
    if (!token) Fail("a text is missing");
    return ReadText(*token);
}

int ExtensionMethod::PlainInt(JToken token) {
    if (!token) Fail("a number is missing");
    return ReadInt(*token);
}

std::optional<std::vector<int>> ExtensionMethod::ToIntList(JToken token) {
    const auto* items = token ? L_JArray(token) : nullptr;
    if (!items) return std::nullopt;
    return ReadList<int>(*items, "N", ReadInt);
}

std::vector<std::int64_t> ExtensionMethod::ToLongList(JToken token) {
    const auto* items = L_JArray(token);
    if (!items) Fail("a list is missing");
    return ReadList<std::int64_t>(*items, "N", ReadLong);
}

std::optional<std::vector<std::string>> ExtensionMethod::ToStringList(JToken token) {
    const auto* items = token ? L_JArray(token) : nullptr;
    if (!items) return std::nullopt;
    return ReadList<std::string>(*items, "S", ReadText);
}

bool ExtensionMethod::IsNullOrEmpty(JToken token) {
    if (!token || token->is_null()) return true;
    if (const auto* text = token->if_string()) return text->empty();
    if (const auto* items = token->if_array()) return items->empty();
    if (const auto* members = token->if_object()) return members->empty();
    return false;
}
