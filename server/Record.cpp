/*
 * Turns plain JSON into its typed form, and reads and changes maps inside such a document. A
 * record holds no data, only a pointer to the document and a path, and walks that path again from
 * the top at each use. Reads go through Members and Find to the unwrapping helpers, which give
 * null or empty on a wrong kind, so that a default comes out instead of an error. Set goes through
 * Typed into Put, which makes the missing maps.
 */
#include "server/Record.h"

#include "server/Request.h"

#include "engine/base/Numbers.h"

#include <algorithm>

namespace server {
namespace {

// A null pointer, a value that is no object and a wrapping of another kind all give null, so
// lookups can be chained untested.
const Json* Unwrap(const Json* typed, std::string_view kind) {
    const JsonObject* wrapping = typed ? typed->if_object() : nullptr;
    return wrapping ? wrapping->if_contains(kind) : nullptr;
}

Json Wrap(std::string_view kind, Json value) {
    JsonObject wrapping;
    wrapping[kind] = std::move(value);
    return wrapping;
}

std::string_view Written(const Json* typed, std::string_view kind) {
    const Json* value = Unwrap(typed, kind);
    return value && value->is_string() ? std::string_view(value->get_string()) : std::string_view();
}

// The const_cast lets reading and writing share one walk; the result may be changed only where the
// document itself isn't const.
JsonObject* MapIn(const Json* typed) {
    const Json* map = Unwrap(typed, "M");
    return map ? const_cast<Json*>(map)->if_object() : nullptr;
}

template <class Read>
auto ListIn(const Json* typed, Read read) {
    std::vector<std::invoke_result_t<Read, const Json&>> items;
    if (const Json* list = Unwrap(typed, "L"); list && list->is_array())
        for (const Json& item : list->get_array()) items.push_back(read(item));
    return items;
}

}  // namespace

namespace {

constexpr int DeepestRecord = 16;

// The innermost value uses up a level too: a number inside 15 lists passes, inside 16 it refuses.
// {"a": [true]} becomes {"M": {"a": {"L": [{"N": "1"}]}}}.
Json TypedWithin(const Json& plain, int levelsLeft) {
    Require(levelsLeft > 0, "This is nested too deeply.");
    if (const JsonObject* members = plain.if_object()) {
        JsonObject map;
        for (const auto& member : *members) map[member.key()] = TypedWithin(member.value(), levelsLeft - 1);
        return Wrap("M", std::move(map));
    }
    if (const JsonArray* items = plain.if_array()) {
        JsonArray list;
        for (const Json& item : *items) list.push_back(TypedWithin(item, levelsLeft - 1));
        return Wrap("L", std::move(list));
    }
    if (plain.is_bool()) return Wrap("N", plain.get_bool() ? "1" : "0");
    if (plain.is_number()) return Wrap("N", Json(WriteJson(plain)));
    // Null has no kind of its own here and becomes an empty text.
    return Wrap("S", plain.is_string() ? plain : Json(""));
}

}  // namespace

Json Typed(const Json& plain) { return TypedWithin(plain, DeepestRecord); }

bool AreSame(const Json& one, const Json& other) {
    if (one.is_object() && other.is_object())
        return std::ranges::equal(one.get_object(), other.get_object(), [](const auto& a, const auto& b) {
            return a.key() == b.key() && AreSame(a.value(), b.value());
        });
    if (one.is_array() && other.is_array())
        return std::ranges::equal(one.get_array(), other.get_array(), AreSame);
    return one == other;
}

std::string TextIn(const Json& typed) { return std::string(Written(&typed, "S")); }
double NumberIn(const Json& typed) { return Parse<double>(Written(&typed, "N")).value_or(0); }

Record Record::operator[](std::string_view key) const {
    Record inner = *this;
    inner._path.emplace_back(key);
    return inner;
}

JsonObject* Record::Members() const {
    JsonObject* members = MapIn(_document);
    // With an empty path this is the document's own map; the first step that is missing or no map
    // makes the result null.
    for (const std::string& key : _path)
        if (members) members = MapIn(members->if_contains(key));
    return members;
}

const Json* Record::Find(std::string_view key) const {
    const JsonObject* members = Members();
    return members ? members->if_contains(key) : nullptr;
}

Texts Record::Keys() const {
    Texts keys;
    if (const JsonObject* members = Members())
        for (const auto& member : *members) keys.emplace_back(member.key());
    return keys;
}

std::int64_t Record::Long(std::string_view key, std::int64_t fallback) const {
    return Parse<std::int64_t>(Written(Find(key), "N")).value_or(fallback);
}

// A stored number beyond the range of int is clamped to the nearer end instead of wrapping.
int Record::Int(std::string_view key, int fallback) const { return SaturatingCast<int>(Long(key, fallback)); }
std::string Record::Text(std::string_view key) const { return std::string(Written(Find(key), "S")); }
Texts Record::TextList(std::string_view key) const { return ListIn(Find(key), TextIn); }

std::vector<int> Record::IntList(std::string_view key) const {
    return ListIn(Find(key), [](const Json& item) { return SaturatingCast<int>(NumberIn(item)); });
}

bool Record::Lists(std::string_view key, std::string_view text) const {
    const Texts list = TextList(key);
    return std::ranges::find(list, text) != list.end();
}

bool Record::Enlist(std::string_view key, const std::string& text) {
    if (Lists(key, text)) return false;
    Texts list = TextList(key);
    list.push_back(text);
    Set(key, list);
    return true;
}

void Record::Erase(std::string_view key) {
    // stable_erase keeps the order of the other members, which AreSame compares; the plain erase
    // would move the last one into the gap.
    if (JsonObject* members = Members()) members->stable_erase(key);
}

Json Record::Wire() const {
    const JsonObject* members = Members();
    // This is a copy, so later changes to the record don't reach it; a missing record gives {"M":
    // {}}.
    return Wrap("M", members ? *members : JsonObject());
}

void Record::Put(std::string_view key, Json typed) {
    const auto open = [](Json& value) -> JsonObject& {
        // Whatever is no map is replaced by an empty one and lost, be it a text or the null that
        // [] has just inserted for a new step.
        if (!MapIn(&value)) value = Wrap("M", JsonObject());
        return *MapIn(&value);
    };
    JsonObject* members = &open(*_document);
    for (const std::string& step : _path) members = &open((*members)[step]);
    (*members)[key] = std::move(typed);
}

}  // namespace server
