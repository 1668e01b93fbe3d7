#pragma once

#include "engine/base/Json.h"
#include "state/GameInfoManager.h"
#include "state/ServerValues.h"

#include <initializer_list>
#include <string_view>

// What the source files of the requests share.

inline GameInfoManager& PlayerState() { return *GameInfoManager::Instance(); }

// The value at the end of a way through objects, or none: At(reply, {"result", "postinfo", "M"}).
inline JToken At(JToken token, std::initializer_list<std::string_view> path) {
    for (const std::string_view name : path) token = ExtensionMethod::Member(token, name);
    return token;
}
inline JToken ResultOf(JToken reply) { return ExtensionMethod::Member(reply, "result"); }

// The items of a plain list; anything else has none.
inline const boost::json::array& ItemsOf(JToken list) {
    static const boost::json::array none;
    return list && list->is_array() ? list->get_array() : none;
}
inline JToken NthOf(JToken list, std::size_t place) { return ItemsOf(list).if_contains(place); }

// The list of entries in a reply whose "result" is a list: result[0].json.response.
inline JToken EntryListOf(JToken reply) { return At(NthOf(ResultOf(reply), 0), {"json", "response"}); }

// A time that stands as a plain number of ticks.
inline DateTime TimeIn(JToken ticks) {
    const DateTime time(ExtensionMethod::PlainLong(ticks));
    if (time < DateTime() || time >= DateTime(10000, 1, 1))
        throw ServerValueError("unexpected server value: a time lies outside the calendar");
    return time;
}

template <class T>
std::string ToIndentedJson(const T& value) {
    return ToJsonText(value, JsonLayout::Indented);
}

// Puts a field into a body unless its text is empty.
inline void SetIfGiven(OrderedMap<std::string, std::string>& body, const std::string& name,
                       const std::string& text) {
    if (!text.empty()) body.Set(name, text);
}
