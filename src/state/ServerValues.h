#pragma once

#include "engine/base/DateTime.h"
#include "engine/base/Enum.h"
#include "engine/base/Ordered.h"

#include <boost/json/fwd.hpp>

#include <cstdint>
#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// A value in a reply of the server; none when the reply doesn't have it.
using JToken = const boost::json::value*;

// A value that is not what its reader expects. It ends the reading of the section that it stands in.
class ServerValueError : public std::runtime_error {
public:
    explicit ServerValueError(const std::string& problem, JToken where = nullptr)
        : std::runtime_error(problem), Where(where) {}

    JToken Where;  // the value, or the one that lacks it; good for as long as the reply is
};

// The game server wraps every value in an object whose single member tells its kind: "M" holds a map, "L" a
// list, "S" a text, "N" a whole number, "NS" and "SS" sets. These readers take one value out of its wrapping.
// A token may be absent; where a reader has no answer for that it throws a ServerValueError.
namespace ExtensionMethod {

using ::JToken;

// The member of an object, or none.
JToken Member(JToken token, std::string_view name);

JToken M_JToken(JToken token);                       // none without "M"
JToken GetData(JToken token, std::string_view key);  // the map that an attribute holds
const boost::json::array* L_JArray(JToken token);    // none when it is no list
const boost::json::array* NS_JArray(JToken token);
const boost::json::array* SS_JArray(JToken token);

std::string S_String(JToken token);  // a null text reads as empty
int N_Int(JToken token);             // out of range on either side gives the maximum
std::int64_t N_Long(JToken token);
float N_Float(JToken token);
DateTime N_DateTime(JToken token);              // steps of 100 ns; out of range gives the unset time
int ToInt(JToken token, std::string_view key);  // of the attribute `key`

// The same for values that come without a wrapping.
std::string PlainText(JToken token);
int PlainInt(JToken token);
std::int64_t PlainLong(JToken token);

// Lists; the first and the last have no value where there is no list.
std::optional<std::vector<int>> ToIntList(JToken token);
std::vector<std::int64_t> ToLongList(JToken token);
std::optional<std::vector<std::string>> ToStringList(JToken token);
// The same with an empty list where there is none.
std::vector<int> IntsOf(JToken token);
std::vector<std::string> StringsOf(JToken token);

// Absent, null, or an empty text, list or object.
bool IsNullOrEmpty(JToken token);

}  // namespace ExtensionMethod

// The members of a map from the server, in the reply's order. Records merge: `Read` changes a field only when
// the map has its key.
//
//     const auto entry = ServerMap::Of(token);
//     entry.Read("L", Level);
//     for (const auto [tid, count] : entry.Map("IL")) Items.Set(tid, ExtensionMethod::N_Int(count));
class ServerMap {
public:
    struct Entry {
        std::string Name;
        JToken Value;
    };
    class Iterator {
    public:
        Iterator(JToken members, std::size_t place) : _members(members), _place(place) {}
        Entry operator*() const;
        Iterator& operator++() { return ++_place, *this; }
        bool operator==(const Iterator&) const = default;

    private:
        JToken _members;
        std::size_t _place;
    };

    // From the members themselves, and from their wrapping {"M": members}. What is absent has no members.
    explicit ServerMap(JToken members);
    static ServerMap Of(JToken wrapped);

    // Whether there is a map at all, if only an empty one.
    explicit operator bool() const { return _members != nullptr; }
    JToken Token() const { return _members; }
    std::size_t size() const;
    bool empty() const { return size() == 0; }
    Iterator begin() const { return {_members, 0}; }
    Iterator end() const { return {_members, size()}; }

    // A member as it stands, or none; `Need` fails without it.
    JToken operator[](std::string_view key) const { return ExtensionMethod::Member(_members, key); }
    JToken Need(std::string_view key) const;
    // The members of a member that is a wrapped map.
    ServerMap Map(std::string_view key) const { return Of((*this)[key]); }

    // These say whether the key was there. A list that has no "L" reads as an empty one.
    bool Read(std::string_view key, int& field) const;
    bool Read(std::string_view key, std::int64_t& field) const;
    bool Read(std::string_view key, DateTime& field) const;
    bool Read(std::string_view key, std::string& field) const;
    bool Read(std::string_view key, std::vector<int>& field) const;
    bool Read(std::string_view key, std::vector<std::string>& field) const;
    // A map of numbers, which replaces the field's.
    bool Read(std::string_view key, OrderedMap<std::string, int>& field) const;

private:
    JToken _members;
};

// The value of an enumeration that the server gives by name or number, at the place `where`.
template <NamedEnum T>
T ReadEnum(std::string_view name, JToken where) {
    if (const auto value = ParseNameOrNumber<T>(name)) return *value;
    throw ServerValueError("unexpected server value: \"" + std::string(name) + "\" is unknown", where);
}
// The same for a number that is a part of a key.
int ReadNumberInName(std::string_view digits, JToken where);

// Reads one section of a reply and says whether that worked. A ServerValueError ends this section alone: it
// is reported with the path of the value from `name` on, and what was read up to there stays.
bool ReadSection(std::string_view name, JToken section, const std::function<void()>& read);
