#pragma once

#include "engine/base/Json.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace server {

using Json = boost::json::value;
using JsonObject = boost::json::object;
using JsonArray = boost::json::array;
using Texts = std::vector<std::string>;

// Plain JSON in the form that goes on the wire: objects become {"M": …}, lists {"L": …}, texts {"S": …} and
// numbers {"N": "3"}. What is nested deeper than any of the game's records refuses the request: a document
// can only be read again down to some depth.
Json Typed(const Json& plain);

// One map in a document that is kept in that form. A record is only a path, so it stays good whatever else
// changes. Reading what isn't there gives 0 or nothing, and writing makes the maps on the way:
//
//     Record cleared = player.Data("stage")["CS"];
//     if (!cleared.Has(tid)) cleared.Set(tid, std::vector{1, 0, 0, 1});
class Record {
public:
    // The document is {"M": …}, and outlives its records.
    explicit Record(Json& document) : _document(&document) {}

    Record operator[](std::string_view key) const;
    bool Exists() const { return Members() != nullptr; }
    bool Has(std::string_view key) const { return Find(key) != nullptr; }
    Texts Keys() const;

    std::int64_t Long(std::string_view key, std::int64_t fallback = 0) const;
    int Int(std::string_view key, int fallback = 0) const;
    std::string Text(std::string_view key) const;
    std::vector<int> IntList(std::string_view key) const;
    Texts TextList(std::string_view key) const;
    bool Lists(std::string_view key, std::string_view text) const;

    // Takes whatever can be JSON: numbers, texts, lists, maps, records with FIELDS.
    template <class T>
    void Set(std::string_view key, const T& value) {
        if constexpr (std::is_constructible_v<Json, const T&> && !std::is_floating_point_v<T>)
            Put(key, Typed(Json(value)));
        else
            Put(key, Typed(ToJson(value)));
    }
    void Add(std::string_view key, std::int64_t amount) { Set(key, Long(key) + amount); }
    // Adds a text to a list unless it is there, and says whether it was new.
    bool Enlist(std::string_view key, const std::string& text);
    void Erase(std::string_view key);

    // The same in the form of the wire: the whole record, one member (none when it is missing), a new member.
    Json Wire() const;
    const Json* Find(std::string_view key) const;
    void Put(std::string_view key, Json typed);

private:
    JsonObject* Members() const;

    Json* _document;
    Texts _path;
};

// Whether nothing is different, the order of the members included. The library's own == copies all that it
// compares, once for each level above it.
bool AreSame(const Json& one, const Json& other);

// What an item of a typed list holds; 0 or empty when it is of another kind.
std::string TextIn(const Json& typed);
double NumberIn(const Json& typed);

}  // namespace server
