/*
 * Takes typed values out of a parsed reply and reports mismatches as a ServerValueError, which
 * ReadSection catches. Most readers find the wrapped member through Need or ArrayMember and hand
 * it to ReadNumber or ReadText; what happens to a number out of range is up to the caller of
 * ReadNumber. ServerMap puts lookup, iteration and merging on top of these readers. Tokens point
 * into the reply, so it has to outlive them and the handling of an error.
 */
#include "state/ServerValues.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"

#include <boost/json/serialize.hpp>
#include <boost/json/value.hpp>

#include <limits>

namespace {

[[noreturn]] void Fail(const std::string& problem, JToken where) {
    throw ServerValueError("unexpected server value: " + problem, where);
}

// A member that holds a JSON null counts as present; what null means is left to the reader.
const boost::json::value& Need(JToken token, std::string_view name) {
    const JToken member = ExtensionMethod::Member(token, name);
    if (!member) Fail("\"" + std::string(name) + "\" is missing", token);
    return *member;
}

// A whole number, or none when it lies outside 64 bits. Anything else fails.
std::optional<std::int64_t> ReadNumber(const boost::json::value& value) {
    if (const auto* number = value.if_int64()) return *number;
    // The parser picks the unsigned kind only for numbers too large for a signed one.
    if (value.is_uint64()) return std::nullopt;
    if (const auto* number = value.if_double()) {
        const double rounded = RoundHalfEven(*number);
        // The upper bound is 2^63 itself and is excluded, since the largest 64-bit number has no
        // exact double. The negated test also turns NaN away, which the cast could not take.
        if (!(rounded >= -9223372036854775808.0 && rounded < 9223372036854775808.0)) return std::nullopt;
        return static_cast<std::int64_t>(rounded);
    }
    const auto* text = value.if_string();
    if (!text) Fail("expected a number", &value);
    const auto number = Parse<std::int64_t>(*text);
    // Parse gives nothing in two cases that must be told apart: a text of twenty nines is a whole
    // number out of range and gives none, while "12a" fails.
    if (!number && !IsWholeNumber(*text)) Fail("a text is no whole number", &value);
    return number;
}

int ReadInt(const boost::json::value& value) {
    const auto number = ReadNumber(value);
    // The cast clamps, so a changed value shows that the number didn't fit: 3000000000 becomes
    // 2147483647.
    if (!number || *number != SaturatingCast<int>(*number)) Fail("a number is too large", &value);
    return static_cast<int>(*number);
}

std::int64_t ReadLong(const boost::json::value& value) {
    const auto number = ReadNumber(value);
    if (!number) Fail("a number is too large", &value);
    return *number;
}

// An absent token fails, but a token without this member, or with something other than a list in
// it, gives none.
const boost::json::array* ArrayMember(JToken token, std::string_view name) {
    if (!token) Fail("a list is missing", token);
    const JToken member = ExtensionMethod::Member(token, name);
    return member ? member->if_array() : nullptr;
}

template <class Result, class Read>
std::vector<Result> ReadList(const boost::json::array& items, std::string_view kind, Read read) {
    std::vector<Result> list;
    list.reserve(items.size());
    // Each item has its own wrapping. One bad item throws, and the whole list is dropped with it.
    for (const auto& item : items) list.push_back(read(Need(&item, kind)));
    return list;
}

std::string ReadText(const boost::json::value& value) {
    if (const auto* text = value.if_string()) return std::string(*text);
    if (value.is_null()) return {};
    // Boost would write 1.5 as 1.5E0, so doubles are converted separately. Whole numbers and
    // booleans are left to the last line.
    if (const auto* number = value.if_double()) return ToText(*number);
    if (value.is_object() || value.is_array()) Fail("expected a text", &value);
    return boost::json::serialize(value);
}

// The way from a value down to one inside it, such as ".M.EL0.L[2]". It is searched for only once something
// is wrong, so that reading a sound reply doesn't pay for it.
std::optional<std::string> PathTo(const boost::json::value& from, JToken target) {
    // Addresses are compared, not contents, so an equal value elsewhere is not mistaken for the
    // target. The path grows on the way back: "", then "[1]", then ".L[1]".
    if (&from == target) return "";
    if (const auto* members = from.if_object())
        for (const auto& member : *members)
            if (const auto rest = PathTo(member.value(), target))
                return "." + std::string(member.key()) + *rest;
    if (const auto* items = from.if_array())
        for (std::size_t i = 0; i < items->size(); ++i)
            if (const auto rest = PathTo((*items)[i], target)) return fmt::format("[{}]{}", i, *rest);
    return std::nullopt;
}

template <class Field, class Reader>
bool ReadIfPresent(JToken token, Field& field, Reader reader) {
    // The reader finishes before the assignment, so a value that fails leaves the field as it was.
    if (token) field = reader(token);
    return token != nullptr;
}

}  // namespace

JToken ExtensionMethod::Member(JToken token, std::string_view name) {
    const auto* members = token ? token->if_object() : nullptr;
    return members ? members->if_contains(name) : nullptr;
}

JToken ExtensionMethod::M_JToken(JToken token) {
    if (!token || !token->is_object()) Fail("expected a map", token);
    return Member(token, "M");
}

// A missing attribute fails, while one that is there without an "M" gives none.
JToken ExtensionMethod::GetData(JToken token, std::string_view key) { return Member(&Need(token, key), "M"); }
const boost::json::array* ExtensionMethod::L_JArray(JToken token) { return ArrayMember(token, "L"); }
const boost::json::array* ExtensionMethod::NS_JArray(JToken token) { return ArrayMember(token, "NS"); }
const boost::json::array* ExtensionMethod::SS_JArray(JToken token) { return ArrayMember(token, "SS"); }
std::string ExtensionMethod::S_String(JToken token) { return ReadText(Need(token, "S")); }

int ExtensionMethod::N_Int(JToken token) {
    const auto number = ReadNumber(Need(token, "N"));
    constexpr int most = std::numeric_limits<int>::max();
    // Unlike ReadInt this doesn't fail on a large number; -3000000000 also comes out as
    // 2147483647. A missing "N" still fails.
    return number && *number == SaturatingCast<int>(*number) ? static_cast<int>(*number) : most;
}

std::int64_t ExtensionMethod::N_Long(JToken token) { return ReadLong(Need(token, "N")); }

float ExtensionMethod::N_Float(JToken token) {
    // Going through text keeps the fraction, which ReadNumber would round away.
    const auto number = Parse<float>(ReadText(Need(token, "N")));
    if (!number) Fail("expected a number", token);
    return *number;
}

DateTime ExtensionMethod::N_DateTime(JToken token) {
    const auto ticks = ReadNumber(Need(token, "N"));
    // Only a number beyond 64 bits gives the unset time. One that fits but is negative, or reaches
    // the year 10000, fails below.
    if (!ticks) return {};
    if (*ticks < 0 || *ticks >= DateTime(10000, 1, 1).Ticks())
        Fail("a time lies outside the calendar", token);
    return DateTime(*ticks);
}

int ExtensionMethod::ToInt(JToken token, std::string_view key) {
    return ReadInt(Need(&Need(token, key), "N"));
}

std::string ExtensionMethod::PlainText(JToken token) {
    if (!token) Fail("a text is missing", token);
    return ReadText(*token);
}

int ExtensionMethod::PlainInt(JToken token) {
    if (!token) Fail("a number is missing", token);
    return ReadInt(*token);
}

std::int64_t ExtensionMethod::PlainLong(JToken token) {
    if (!token) Fail("a number is missing", token);
    return ReadLong(*token);
}

std::optional<std::vector<int>> ExtensionMethod::ToIntList(JToken token) {
    // The token is tested first because L_JArray fails on an absent one, for which this reader has
    // an answer.
    const auto* items = token ? L_JArray(token) : nullptr;
    if (!items) return std::nullopt;
    return ReadList<int>(*items, "N", ReadInt);
}

std::vector<std::int64_t> ExtensionMethod::ToLongList(JToken token) {
    const auto* items = L_JArray(token);
    // There is no optional result here, so a token without a list fails like an absent one.
    if (!items) Fail("a list is missing", token);
    return ReadList<std::int64_t>(*items, "N", ReadLong);
}

std::optional<std::vector<std::string>> ExtensionMethod::ToStringList(JToken token) {
    const auto* items = token ? L_JArray(token) : nullptr;
    if (!items) return std::nullopt;
    return ReadList<std::string>(*items, "S", ReadText);
}

std::vector<int> ExtensionMethod::IntsOf(JToken token) {
    return ToIntList(token).value_or(std::vector<int>());
}
std::vector<std::string> ExtensionMethod::StringsOf(JToken token) {
    return ToStringList(token).value_or(std::vector<std::string>());
}

bool ExtensionMethod::IsNullOrEmpty(JToken token) {
    if (!token || token->is_null()) return true;
    if (const auto* text = token->if_string()) return text->empty();
    if (const auto* items = token->if_array()) return items->empty();
    if (const auto* members = token->if_object()) return members->empty();
    // Numbers and booleans are never empty, not even 0 and false.
    return false;
}

ServerMap::Entry ServerMap::Iterator::operator*() const {
    // Without a map, begin and end are both at place 0, so a loop never gets here with a null
    // pointer.
    const auto& member = _members->get_object().begin()[_place];
    return {std::string(member.key()), &member.value()};
}

// A JSON null counts as absent; any other value that is no object fails.
ServerMap::ServerMap(JToken members) : _members(members && !members->is_null() ? members : nullptr) {
    if (_members && !_members->is_object()) Fail("expected a map", members);
}

// The outer map reads the wrapping and the inner one its "M". A wrapping without "M" thus gives a
// map without members and doesn't fail.
ServerMap ServerMap::Of(JToken wrapped) { return ServerMap(ServerMap(wrapped)["M"]); }
std::size_t ServerMap::size() const { return _members ? _members->get_object().size() : 0; }
// The leading colons reach the helper above; without them the name would mean this method.
JToken ServerMap::Need(std::string_view key) const { return &::Need(_members, key); }

bool ServerMap::Read(std::string_view key, int& field) const {
    return ReadIfPresent((*this)[key], field, ExtensionMethod::N_Int);
}
bool ServerMap::Read(std::string_view key, std::int64_t& field) const {
    return ReadIfPresent((*this)[key], field, ExtensionMethod::N_Long);
}
bool ServerMap::Read(std::string_view key, DateTime& field) const {
    return ReadIfPresent((*this)[key], field, ExtensionMethod::N_DateTime);
}
bool ServerMap::Read(std::string_view key, std::string& field) const {
    return ReadIfPresent((*this)[key], field, ExtensionMethod::S_String);
}
bool ServerMap::Read(std::string_view key, std::vector<int>& field) const {
    return ReadIfPresent((*this)[key], field, ExtensionMethod::IntsOf);
}
bool ServerMap::Read(std::string_view key, std::vector<std::string>& field) const {
    return ReadIfPresent((*this)[key], field, ExtensionMethod::StringsOf);
}
bool ServerMap::Read(std::string_view key, OrderedMap<std::string, int>& field) const {
    return ReadIfPresent((*this)[key], field, [](JToken map) {
        // The numbers are gathered apart and assigned together, so names that the reply lacks
        // disappear, and a bad number leaves the old map whole.
        OrderedMap<std::string, int> numbers;
        for (const auto [name, number] : Of(map)) numbers.Set(name, ExtensionMethod::N_Int(number));
        return numbers;
    });
}

int ReadNumberInName(std::string_view digits, JToken where) {
    const auto number = Parse<int>(digits);
    if (!number) Fail("expected a number in the name", where);
    return *number;
}

bool ReadSection(std::string_view name, JToken section, const std::function<void()>& read) {
    try {
        read();
        return true;
    } catch (const ServerValueError& error) {
        // An error without a place, or with one outside this section, finds no path and is logged
        // with the name alone. Other kinds of exceptions pass through to the caller.
        const auto path = section ? PathTo(*section, error.Where) : std::nullopt;
        Log::Error("{}{}: {}", name, path.value_or(""), error.what());
        return false;
    }
}
