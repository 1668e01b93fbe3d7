#pragma once

#include "engine/base/DateTime.h"

#include <boost/json/fwd.hpp>

#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// A value that is not what its reader expects. It ends the reading of the one reply that it stands in.
class ServerValueError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The game server wraps every value in an object whose single member tells its kind: "M" holds a map, "L" a
// list, "S" a text, "N" a whole number, "NS" and "SS" sets. These readers take one value out of its wrapping.
// A token may be absent; where a reader has no answer for that it throws a ServerValueError.
namespace ExtensionMethod {

using JToken = const boost::json::value*;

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
DateTime N_DateTime(JToken token);              // steps of 100 ns; out of range gives the unset time
int ToInt(JToken token, std::string_view key);  // of the attribute `key`

// The same for values that come without a wrapping.
std::string PlainText(JToken token);
int PlainInt(JToken token);

// Lists; the first and the last have no value where there is no list.
std::optional<std::vector<int>> ToIntList(JToken token);
std::vector<std::int64_t> ToLongList(JToken token);
std::optional<std::vector<std::string>> ToStringList(JToken token);

// Absent, null, or an empty text, list or object.
bool IsNullOrEmpty(JToken token);

}  // namespace ExtensionMethod
